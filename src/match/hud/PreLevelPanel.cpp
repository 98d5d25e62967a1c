#include "match/hud/PreLevelPanel.h"

#include "economy/energy/EnergyManager.h"
#include "economy/energy/LivesRefillPanel.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "match/StageManager.h"
#include "platform/core/Text.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/UiListener.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/TDWidget.h"

REGISTER(PreLevelPanel)

namespace
{
	constexpr int cMatchesPerStage = 20;

	int EnergyCost()
	{
		const std::optional<CampaignLevel> level = StageManager::GetLivesForAllRounds(StageManager::currentMatch());
		return level ? level->energyCost : 0;
	}
}

void PreLevelPanel::Started()
{
	for (const Ref<TDWidget>& button : {_PlayBtn, _CloseBtn})
		if (button)
			UiListener::Of(*button).OnPressBegan.AddOnce(*this, &PreLevelPanel::OnClick);
	OnTweenOutComplete.AddOnce(*this, &PreLevelPanel::HandleOnTweenOutComplete);
}

void PreLevelPanel::Destroyed()
{
	GuiPanel::Destroyed();
	ResourceManager::Unload("prelevelpanel/Panel - PreLevelUI");
}

MatchInfo PreLevelPanel::Info() const								{ return StageManager::GetProgress(StageManager::currentMatch()); }

int PreLevelPanel::GetStage() const
{
	return std::max(StageManager::currentMatch() / cMatchesPerStage, 0);
}

void PreLevelPanel::OnShown()
{
	StageManager::pCurrentRound(0);
	GuiPanel::OnShown();
	const int match = StageManager::currentMatch();
	if (_LevelNumber)
		_LevelNumber->SetText(Format("{0} {1:00}", Localization::Text("level"), match + 1));

	const uint32_t best = StageManager::GetMatchHighScore(match);
	if (_BallsObject)
		_BallsObject->pActive(best > 0);
	if (_HighScore)
	{
		_HighScore->pObject().pActive(best > 0);
		_HighScore->SetText(Format("{0:0000}", best));
	}
	if (_LifeWidget)
		_LifeWidget->SetText(std::to_string(EnergyCost()));

	const StageManager::Matches& matches = StageManager::GetMatches();
	if (match >= 0 && match < std::ssize(matches))
	{
		if (const TDQuestData* quests = matches[static_cast<size_t>(match)]->_QuestData.Get())
			RoundObjectives::ShowAll(_RoundUIData, quests->_RoundData, {_GoalSpriteName, _ScoreSpriteName, _StartsSpriteName}, false);
	}
	else
		TDDebug::LogError("Quest data is null for stage :" + std::to_string(GetStage()));
	if (_UiTable)
		_UiTable->LayOutLater();
}

void PreLevelPanel::OnShopClose()
{
	pObject().pActive(true);
	if (_UiTable)
		_UiTable->LayOutLater();
}

void PreLevelPanel::OnClick(SceneObject& inButton)
{
	if (_CloseBtn && &_CloseBtn->pObject() == &inButton)
	{
		mClickedPlay = false;
		Hide(true);
		OnClosePressed();
	}
	else if (_PlayBtn && &_PlayBtn->pObject() == &inButton)
		Play();
}

void PreLevelPanel::Play()
{
	if (!EnergyManager::GetInstance()->HasEnergy(EnergyCost()))
		return LivesRefillPanel::ShowEnergyPanel();
	UiLoadingCursor::Show(true);
	mClickedPlay = true;
	AudioController::StopCategory("MainMenu");
	Hide(true);
}

void PreLevelPanel::HandleOnTweenOutComplete()
{
	if (!std::exchange(mClickedPlay, false))
		return;
	UiLoadingCursor::Show(false);
	OnPlayPressed();
}
