#include "match/hud/PauseMenu.h"

#include "economy/energy/LivesRefillPanel.h"
#include "framework/sound/AudioController.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "match/quests/QuestManager.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiListener.h"
#include "player/energy/EnergyManager.h"
#include "ui/panels/PauseManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(PauseMenu)

namespace
{
	struct Choices
	{
		Event<> mOnRestarting, mOnGivingUp;
	};

	RoundData* Round()
	{
		const Ref<QuestManager> quests = QuestManager::Instance();
		return quests ? quests->GetRoundData() : nullptr;
	}

	bool Is(bool (MatchLogic::* inState)() const)
	{
		const Ref<MatchLogic> match = Scenes::First<MatchLogic>();
		return match && ((*match).*inState)();
	}

	/// The first kick has taken its energy; who begins anew pays again.
	int RestartCost()
	{
		const RoundData* round = Round();
		const Ref<ScenarioLogic> kick = Scenes::First<ScenarioLogic>();
		const bool hasBegun = round && ((kick && kick->Kicked()) || round->GetRoundGoals() + round->GetRoundMisses() + round->GetMulliganRecordCount() > 0);
		return hasBegun ? StageManager::GetLivesForCurrentRound() : 0;
	}

	void SetFailReason(const char* inReason)
	{
		if (RoundData* round = Round())
			round->_FailReason = inReason;
	}
}

Event<>& PauseMenu::OnRestarting()									{ return State<Choices>().mOnRestarting; }
Event<>& PauseMenu::OnGivingUp()									{ return State<Choices>().mOnGivingUp; }

void PauseMenu::Created()
{
	GuiPanel::Created();
	OnAnyPanelShow().AddOnce(*this, &PauseMenu::HandleOnAnyPanelShow);		// also of one that comes in the same frame
}

void PauseMenu::Started()
{
	for (const Ref<TDWidget>& button : {_ContinueBtn, _RestartBtn, _GiveUpBtn, _CloseBtn})
		if (button)
			UiListener::Of(*button).OnClick.AddOnce(*this, &PauseMenu::OnClick);
}

void PauseMenu::OnShown()
{
	GuiPanel::OnShown();
	if (_Sounds)
		_Sounds->pValue(!AudioController::SoundMuted());
	if (_Music)
		_Music->pValue(!AudioController::MusicMuted());
	if (!std::exchange(mIsPausing, true))
		PauseManager::Pause();

	const MatchType type = StageManager::CurrentMatchType();
	const bool isCareer = type == MatchType::Career, isWon = Is(&MatchLogic::IsWon);
	if (_GiveUpBtn)
		_GiveUpBtn->SetText(Localization::Text(isWon ? "finish" : "give_up"));
	const Ref<QuestManager> quests = QuestManager::Instance();
	if (_RestartBtn)
	{
		_RestartBtn->SetText(Localization::Text(isCareer && quests && quests->IsRoundBasedLevel() ? "restartRound" : "restart"));
		_RestartBtn->pObject().pActive((isCareer && !isWon) || (type == MatchType::Vrask && !QuestTimer::pStartTimer()));	// elsewhere it would do nothing
		if (const Ref<Grid> buttons = _RestartBtn->Above<Grid>())
			buttons->LayOutNow();
	}
	WriteText(_RestartLivesWidget, std::to_string(isCareer ? RestartCost() : 0));
	const bool isUnlimited = EnergyManager::GetInstance()->pIsUnlimitedEnergyOn();
	ShowPart(_RestartLivesWidget, !isUnlimited);
	ShowPart(_UnlimitedLifeWidget, isUnlimited);
}

void PauseMenu::OnHidden()
{
	if (std::exchange(mIsPausing, false))
		PauseManager::Unpause();
}

/// Who pauses in the very moment in which the match ends wants to see its result.
void PauseMenu::HandleOnAnyPanelShow(GuiPanel& inPanel)
{
	if (isShown && &inPanel != this && Is(&MatchLogic::IsDecided))
		Hide(false);
}

void PauseMenu::OnToggleSound()
{
	AudioController::ToggleSoundAndVOMute();
}

void PauseMenu::OnToggleMusic()
{
	AudioController::ToggleMusicMute();
}

void PauseMenu::OnClick(SceneObject& inButton)
{
	const auto is = [&](const Ref<TDWidget>& inWidget) { return inWidget && &inWidget->pObject() == &inButton; };
	const bool isOver = Is(&MatchLogic::IsDecided) && StageManager::CurrentMatchType() != MatchType::FREEKICK;		// cards follow each other
	if (is(_ContinueBtn) || is(_CloseBtn) || isOver)
		Hide(true);
	else if (is(_RestartBtn))
		Restart();
	else if (is(_GiveUpBtn))
		GiveUp();
}

void PauseMenu::Restart()
{
	if (StageManager::CurrentMatchType() == MatchType::Vrask)
	{
		if (!QuestTimer::pStartTimer())
			RestartRound();
	}
	else if (StageManager::CurrentMatchType() == MatchType::Career)
	{
		SetFailReason("restart");
		if (!EnergyManager::GetInstance()->HasEnergy(RestartCost()))
			return LivesRefillPanel::ShowEnergyPanel();
		RestartRound();
	}
}

void PauseMenu::RestartRound()
{
	Hide(true);
	StageManager::shouldIntroduceStage(true);
	OnRestarting()();
	const StageManager::Match match = StageManager::GetMatch();
	if (TDQuestData* quests = match ? match->_QuestData.Get() : nullptr)
		quests->ShuffleScenarios();
}

void PauseMenu::GiveUp()
{
	SetFailReason("gaveup");
	Hide(true);
	WayOut::Take();
}
