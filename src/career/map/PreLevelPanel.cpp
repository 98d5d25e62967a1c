#include "career/map/PreLevelPanel.h"

#include "career/chapters/UICareerHud.h"
#include "economy/energy/LivesRefillPanel.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "match/SinglePlayerLogic.h"
#include "match/StageManager.h"
#include "platform/core/Text.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/UiListener.h"
#include "player/energy/EnergyManager.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(PreLevelPanel)

namespace
{
	constexpr int cMatchesPerStage = 20;
	constexpr size_t cRoundsInFullSize = 2;							// more of them are smaller, to leave room for the best score
	constexpr float cSmall = 0.75f;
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
	WriteText(_LevelNumber, Format("{0} {1:00}", Localization::Text("level"), match + 1));
	const uint32_t best = StageManager::GetMatchHighScore(match);
	ShowPart(_BallsObject, best > 0);
	ShowPart(_HighScore, best > 0);
	WriteText(_HighScore, Format("{0:0000}", best));
	const bool isUnlimited = EnergyManager::GetInstance()->pIsUnlimitedEnergyOn();
	ShowPart(_LifeWidget, !isUnlimited && SinglePlayerLogic::EnergyCost() > 0);
	ShowPart(_UnlimitedEnergyIcon, isUnlimited);
	WriteText(_LifeWidget, std::to_string(SinglePlayerLogic::EnergyCost()));

	const StageManager::Matches& matches = StageManager::GetMatches();
	if (match >= 0 && match < std::ssize(matches))
	{
		if (const TDQuestData* quests = matches[static_cast<size_t>(match)]->_QuestData.Get())
		{
			RoundObjectives::ShowAll(_RoundUIData, quests->_RoundData, {_GoalSpriteName, _ScoreSpriteName, _StartsSpriteName}, false);
			if (_UiTable && best > 0 && quests->_RoundData.size() > cRoundsInFullSize)
				_UiTable->pTransform().pLocalScale({cSmall, cSmall, 1.0f});
		}
	}
	else
		TDDebug::LogError("Quest data is null for stage :" + std::to_string(GetStage()));
	if (_UiTable)
		_UiTable->LayOutLater();
	if (const Ref<UICareerHud> hud = UICareerHud::Instance())
		hud->Hide(true);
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
		if (const Ref<UICareerHud> hud = UICareerHud::Instance())
			hud->Show(true);
	}
	else if (_PlayBtn && &_PlayBtn->pObject() == &inButton)
		Play();
}

void PreLevelPanel::Play()
{
	if (!EnergyManager::GetInstance()->HasEnergy(SinglePlayerLogic::EnergyCost()))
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
