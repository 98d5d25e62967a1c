#include "match/quests/UiObjectivePanel.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "match/StageManager.h"
#include "match/hud/HeaderTextManager.h"
#include "match/quests/QuestManager.h"
#include "match/quests/RoundObjectives.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/UiListener.h"
#include "player/profile/Data.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiObjectivePanel)

namespace
{
	struct Closed { Event<> mOnObjectiveUIClosed; };
}

Event<>& UiObjectivePanel::OnObjectiveUIClosed()					{ return State<Closed>().mOnObjectiveUIClosed; }

void UiObjectivePanel::SetEnabled(Ref<SceneObject> inObject, bool inEnabled)
{
	if (const Ref<SceneObject> parent = inObject ? inObject->pParent() : Ref<SceneObject>())
		parent->pActive(inEnabled);
}

void UiObjectivePanel::Started()
{
	if (_CloseButton)
		UiListener::Of(*_CloseButton).OnPress.AddOnce(*this, &UiObjectivePanel::OnClickClose);
}

void UiObjectivePanel::OnClickClose(SceneObject& inButton, bool)
{
	if (_CloseButton.Get() == &inButton && mIsShowing)
		Close();
}

void UiObjectivePanel::Close()
{
	Hide(true);
	RemoveExclusive(*this);
}

void UiObjectivePanel::Frame()
{
	GuiPanel::Frame();
	if (mLifeTime <= 0.0f || CutsceneManager::IsMovieAlive())
		return;
	mLifeTime -= Time::pStep();
	if (mLifeTime <= 0.0f)
		Close();
}

void UiObjectivePanel::OnShown()
{
	if (_ScenarioLogic)
		_ScenarioLogic->AcceptingSwipes(false);
	GuiPanel::OnShown();
	if (StageManager::pCurrentRound() == 0)
	{
		HeaderTextManager::ShowText(HeaderTextManager::TopTicker, "tap_to_start");
		CountAttempt();
	}
	ShowPart(_Hint, StageManager::pCurrentRound() == 0);
	ShowRound();
	ShowObjectives();
}

/// The newest match gets its entries at its first attempt.
void UiObjectivePanel::CountAttempt() const
{
	PersistentData& data = Data::Persistent();
	std::vector<int>& attempts = data._LevelAttempts;
	const size_t match = static_cast<size_t>(std::max(StageManager::currentMatch(), 0));
	if (attempts.size() < match)
		return;
	if (match < attempts.size())
		++attempts[match];
	else if (match == StageManager::CurrentStageMatchInfo().size())
	{
		attempts.push_back(1);
		data._LevelSuccessAttempts.push_back(0);
		data._LevelFailedAttempts.push_back(0);
	}
}

void UiObjectivePanel::ShowRound() const
{
	const Ref<QuestManager> quests = QuestManager::Instance();
	const TDQuestData* level = quests ? quests->GetXMLQuestData() : nullptr;
	if (!level || !_RoundWidget)
		return;
	const bool hasRounds = level->GetNumberOfRounds() > 1;
	if (_TitleLabel)
		_TitleLabel->pObject().pActive(!hasRounds);
	_RoundWidget->pObject().pActive(hasRounds);
	_RoundWidget->SetText(std::to_string(StageManager::pCurrentRound() + 1));
}

void UiObjectivePanel::ShowObjectives()
{
	const Ref<QuestManager> quests = QuestManager::Instance();
	const RoundData* round = quests ? quests->GetRoundData() : nullptr;
	if (!round)
		return;
	mLifeTime = _LifeTime;
	mIsShowing = true;

	const std::vector<RoundObjective> entries = ObjectivesOf(*round, {_GoalSpriteName, _ScoreSpriteName, _StartsSpriteName});
	const int goals = round->_Goals(), score = round->_Score(), stars = round->_CollectStarsCount();

	const std::array labels{_Objective_1_Label, _Objective_2_Label, _Objective_3_Label};
	const std::array sprites{_Objective_1_Sprite, _Objective_2_Sprite, _Objective_3_Sprite};
	for (size_t i = 0; i < labels.size(); ++i)
	{
		const bool isUsed = i < entries.size();
		if (labels[i])
		{
			SetEnabled(labels[i]->pObject(), isUsed);
			labels[i]->pText(isUsed ? std::to_string(entries[i].mRequired) : std::string());
		}
		if (sprites[i])
		{
			SetEnabled(sprites[i]->pObject(), isUsed);
			if (isUsed)
				sprites[i]->pName(entries[i].mIcon);
		}
	}

	const auto explain = [](const char* inKey, int inX, int inY = 0) {
		return Replace(Replace(Localization::Text(inKey), "{x}", std::to_string(inX)), "{y}", std::to_string(inY));
	};
	const bool isExplained = std::ssize(StageManager::CurrentStageMatchInfo()) < _InfoUptoLevel;
	if (_InfoWidget)
	{
		if (stars > 0)												// the others say themselves what they are
			_InfoWidget->SetText(Localization::Text("stars_objective"));
		else if (goals > 0 && score > 0)
			_InfoWidget->SetText(explain("gscr_objective", goals, score));
		else if (goals > 0)
			_InfoWidget->SetText(GoalsInWords(goals));
		else if (score > 0)
			_InfoWidget->SetText(explain("scores_objective", score));
		else if (!entries.empty())
			_InfoWidget->SetText(explain("collectible_objective", entries.front().mRequired));
		_InfoWidget->pObject().pActive(isExplained);
		SetEnabled(_InfoWidget->pObject(), isExplained);
	}
	if (const Ref<Grid> grid = Below<Grid>())
		grid->LayOutNow();
}

void UiObjectivePanel::OnHidden()
{
	mLifeTime = 0.0f;
	if (std::exchange(mIsShowing, false))
		OnObjectiveUIClosed()();
}
