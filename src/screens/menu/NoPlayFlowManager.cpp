
#include "career/map/CityUnlockPanel.h"
#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/NextLevel.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/core/Time.h"
#include "screens/menu/MainScreen.h"
#include "screens/menu/NoPlayFlowManager.h"
#include "screens/menu/UISwazzleTopBar.h"
#include "ui/messages/UiLoadingCursor.h"

REGISTER(NoPlayFlowManager)

void NoPlayFlowManager::Created()
{
	BaseBehaviour::Created();
	NextLevel& next = NextLevel::Get();
	next.mShowMenus.Add(*this, &NoPlayFlowManager::ShowAllMenu);
	next.mShowTopBar.Add(*this, [](bool inShow) { inShow ? UISwazzleTopBar::Show("levelComplete") : UISwazzleTopBar::Hide(); });
	next.mReturn.Add(*this, &NoPlayFlowManager::OnPlayerReady);
	next.mGoOn.Add(*this, &NoPlayFlowManager::OnHomeClick);
	next.mPlayAgain.Add(*this, &NoPlayFlowManager::OnRestartLevel);
}

void NoPlayFlowManager::GetMainScreen(MainScreen& inMainScreen)
{
	cacheMainScreen = inMainScreen;
	UISwazzleTopBar::Initialize();
}

void NoPlayFlowManager::OnPlayerReady()
{
	UiLoadingCursor::Show(false);
	LoadGamePlay();
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::CareerMode);
}

void NoPlayFlowManager::LoadGamePlay()
{
	CareerModeMatch::pIsFromMap() = false;
	Prepare(LevelRoad::Next());
	CityUnlockPanel::ShowNewCity();
}

void NoPlayFlowManager::Prepare(LevelRoad::Level inLevel)
{
	CareerModeMatch::SetCurrentChapter(inLevel.mChapter);
	CareerModeMatch::SetCareerModeLevelAndRound(1, inLevel.mLevel, inLevel.mNumber);
	ShowAllMenu(!CareerModeMatch::pIsFromMap());					// the chapter's map has menus of its own
	ScenarioLogic::OnKick().AddOnce(*this, &NoPlayFlowManager::CheckPlayerInput);
}

void NoPlayFlowManager::ShowAllMenu(bool inShow)
{
	if (inShow)
	{
		if (cacheMainScreen)
			cacheMainScreen->Show(true);
		UISwazzleTopBar::Show("");
		return;
	}
	UISwazzleTopBar::Hide();
	if (cacheMainScreen)
		cacheMainScreen->Hide(true);
}

void NoPlayFlowManager::CheckPlayerInput()
{
	ScenarioLogic::OnKick().Remove(*this, &NoPlayFlowManager::CheckPlayerInput);
	ShowAllMenu(false);
	CareerModeUtility::mLevelBegan() = Time::pGame();
}

void NoPlayFlowManager::OnHomeClick()
{
	LoadGamePlay();
	if (const Ref<CareerModeMatch> match = CareerModeUtility::_CareerModeMatch())
		match->Init();
}

void NoPlayFlowManager::OnRestartLevel()
{
	Prepare(LevelRoad::Played());
	if (const Ref<CareerModeMatch> match = CareerModeUtility::_CareerModeMatch())
		match->Init();
}
