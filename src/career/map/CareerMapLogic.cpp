#include "career/map/CareerMapLogic.h"

#include "career/chapters/UICareerHud.h"
#include "career/map/CareerMap.h"
#include "career/map/CareerMapAudioManager.h"
#include "career/map/CareerMapHUD.h"
#include "career/map/CareerMapPanel.h"
#include "career/map/CareerProgress.h"
#include "career/map/PreLevelPanel.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "match/MatchLogic.h"
#include "match/NextLevel.h"
#include "match/SinglePlayerLogic.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "platform/scene/Scenes.h"
#include "player/profile/Data.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "presentation/sound/AudioGameplayController.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/OpenScreen.h"

REGISTER(CareerMapLogic)

void CareerMapLogic::Enter()
{
	StageManager::LoadStage(Callback<bool>::Free([](bool inLoaded) {
		if (!inLoaded || !TarrowFSM::pInstance())
			return;
		TarrowFSM::pInstance()->ChangeState(States::CareerMap);
		StageManager::SetMode(StageManager::Mode::Saga);
	}));
}

void CareerMapLogic::Leave()
{
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::MainMenu);
	if (!MenuStrip::Instance())										// then the main screen stands over the next level
		NextLevel::Get().mReturn();
}

void CareerMapLogic::Started()
{
	StageManager::LoadStage({});									// levels that are won from now on know their stage
	if (_PreLevelUI)
		_PreLevelUI->OnPlayPressed.AddOnce(*this, &CareerMapLogic::HandleOnPlayPressed);
}

bool CareerMapLogic::pCanEnterCareerMode() const					{ return QuestManager::Instance() && QuestManager::Instance()->pIsQuestDataReady(); }

void CareerMapLogic::Init()
{
	StateBase::Init();
	if (!pCanEnterCareerMode())
		return ShowErrorMessage();
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->Hide(true);
	NextLevel::Get().mShowMenus(false);
	HideMatchHud();
	_CareerMap->pObject().pActive(true);
	HandleMatchInfo(PlayerIOManager::UserData().pCareerProgress());
	if (const TarrowFiniteState* previous = fsm->pPreviousState(); previous && previous->name() == States::PostMatch)
		CareerMap::pMovePlayer() = SinglePlayerLogic::pIsFirstWin() && StageManager::currentMatch() == CareerProgress::PlayedLevels() - 1;
	_CareerMapHud->Show(true);
	if (const Ref<CareerMapHUD> bar = Scenes::First<CareerMapHUD>(true))
		bar->Show(true);
	if (const Ref<CareerMapAudioManager> sound = AudioController::MusicMuted() ? nullptr : _CareerMap->pAudioManager())
		AudioController::MusicVolume(sound->pMainMenuBGVolume());
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->PlayBackGroundMusic();								// other modes have ended it
	_CareerMap->Init();
	fsm->OnStateChange.AddOnce(*this, &CareerMapLogic::HandleOnStateChange);
}

void CareerMapLogic::HandleMatchInfo(std::vector<MatchInfo> inMatches)
{
	StageManager::CurrentStageMatchInfo(std::move(inMatches));
	careerMapPanel->Show(true);
}

void CareerMapLogic::DeInit()
{
	StateBase::DeInit();
	_CareerMap->pObject().pActive(false);
	_CareerMap->DeInit();
	fsm->OnStateChange.Remove(*this, &CareerMapLogic::HandleOnStateChange);
	HideUI();
	ShowMatchHud();													// after it, or they would go, too
}

/// At once: a film would stop them halfway, and they would be back after it.
void CareerMapLogic::HideUI()
{
	_CareerMapHud->Hide(false);
	CareerMap::HideMap();
	careerMapPanel->Hide(false);
	if (_PreLevelUI)
		_PreLevelUI->Hide(false);
	for (const Ref<GuiPanel>& panel : std::vector(GuiPanel::activePanels()))
		if (panel && panel->pObject().pActiveInTree() && panel->isShown)
			panel->Hide(false);
}

void CareerMapLogic::HandleOnStateChange()
{
	const Ref<PopupPanel> popup = GuiManager::HasInstance() ? GuiManager::Instance().popupPanel : nullptr;
	if (popup && popup->isShown && TarrowFSM::pCurrentStateName() != States::CareerMap)
		popup->CancelPanel();
}

// Without settings of the levels there is no map ---------------------------------------------------------------------

void CareerMapLogic::ShowErrorMessage()
{
	if (!GuiManager::HasInstance() || !GuiManager::Instance().popupPanel)
		return;
	PopupData message;
	message.title = "error_title";
	message.message = "webservice_failed";
	message.okayText = "ok";
	message.showOk = true;
	message.onOkayClicked = CallbackTo<&CareerMapLogic::OnOkayClicked>(*this);
	GuiManager::Instance().popupPanel->ShowPanel(message, true);
}

void CareerMapLogic::OnOkayClicked()								{ fsm->ChangeState(States::MainMenu); }

// A level from the map's panel ---------------------------------------------------------------------------------------

void CareerMapLogic::OnMatchButtonPressed(int inId)
{
	TDDebug::Log("Match ID: " + std::to_string(inId));
	StageManager::currentMatch(inId);
	StageManager::CurrentMatchType(MatchType::Career);
	StageManager::shouldIntroduceStage(true);
	if (!CareerMapPanel::pShowPreLevelUI() || std::exchange(mIsLoadingPreLevelUI, true))
		return;
	if (_PreLevelUI)
		return InitPreLevelPanel();
	OpenScreen<PreLevelPanel>("prelevelpanel/Panel - PreLevelUI", GuiManager::Instance()._StatePanels, Callback<PreLevelPanel&>(*this, [this](PreLevelPanel& inPanel) {
		_PreLevelUI = inPanel;
		inPanel.OnPlayPressed.Add(*this, &CareerMapLogic::HandleOnPlayPressed);
		InitPreLevelPanel();
	}), CallbackTo<&CareerMapLogic::HandleOnTweenOutComplete>(*this));
}

void CareerMapLogic::InitPreLevelPanel()
{
	_PreLevelUI->OnTweenOutComplete.AddOnce(*this, &CareerMapLogic::HandleOnTweenOutComplete);
	if (!_PreLevelUI->isShown)
		_PreLevelUI->Show(true);
}

// The match ----------------------------------------------------------------------------------------------------------

void CareerMapLogic::HandleOnPlayPressed()
{
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->StopBackgroundMusic();
	fsm->ChangeState(States::SinglePlayer);
}
