#include "match/quests/RoundObjectives.h"

#include "framework/util/TextExtensions.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Text.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

std::string GoalsInWords(int inGoals)
{
	return Replace(Localization::Text(inGoals == 1 ? "goal_objective" : "goals_objective"), "{x}", std::to_string(inGoals));
}

std::string PointsInWords(int inPoints)
{
	return Replace(Localization::Text("scores_objective"), "{x}", Korvath::ToUSNumber(inPoints));
}

std::vector<RoundObjective> ObjectivesOf(const RoundData& inRound, const ObjectiveIcons& inIcons)
{
	std::vector<RoundObjective> all{
		{inRound._Goals(), inRound.GetRoundGoals(), inIcons.mGoals, false, GoalsInWords(inRound._Goals())},
		{inRound._Score(), inRound.GetRoundScore(), inIcons.mScore, true, PointsInWords(inRound._Score())},
		{inRound._CollectStarsCount(), inRound.pCollecedtStarsCount(), inIcons.mStars},
	};
	const Ref<QuestManager> quests = QuestManager::Instance();
	for (const QuestCollectData& item : inRound._CollectData())
		all.push_back({item.collectCount, item.mCollectCount, quests ? quests->GetIconPath(item.collectibleType) : std::string()});
	std::erase_if(all, [](const RoundObjective& o) { return o.mRequired <= 0; });
	return all;
}

void RoundObjectives::Deactivate()
{
	if (_ParentContainer)
		_ParentContainer->pActive(false);
}

void RoundObjectives::SetTypeWidget(Quest_Type inType, const std::string& inText)
{
	if (inType == Quest_Type::NONE)
		return;
	const bool timed = inType == Quest_Type::TIMER;
	ShowPart(_ShootType, !timed);
	ShowPart(_TimerType, timed);
	if (timed && _TimerType)
		_TimerType->SetText(inText);
	else if (!timed && _ShootType)
		_ShootType->SetText(inText + " " + Localization::Text("kicks"));
}

void RoundObjectives::Show(const RoundData& inRound, const ObjectiveIcons& inIcons, bool inWithResult)
{
	if (_ParentContainer)
		_ParentContainer->pActive(true);
	if (_Container)
		_Container->Play("Pop");
	ShowPart(_RoundComplete, inWithResult && inRound.IsRoundCompleted());
	ShowPart(_RoundFailed, inWithResult && !inRound.IsRoundCompleted());

	const int seconds = static_cast<int>(inRound._Timer());
	SetTypeWidget(inRound._Type(), inRound._Type() == Quest_Type::TIMER ? Format("{0:00}:{1:00}", seconds / 60, seconds % 60) : std::to_string(inRound._NumberOfShots()));

	const std::vector<RoundObjective> objectives = ObjectivesOf(inRound, inIcons);
	const std::array widgets{_Objective1, _Objective2, _Objective3}, ticks{_Objective1_Completed, _Objective2_Completed, _Objective3_Completed};
	const std::array fillers{_Objective1_Filler, _Objective2_Filler, _Objective3_Filler};
	for (size_t i = 0; i < widgets.size(); ++i)
	{
		const bool isUsed = i < objectives.size();
		ShowPart(widgets[i], isUsed);
		ShowPart(fillers[i], isUsed && inWithResult);
		ShowPart(ticks[i], isUsed && inWithResult && objectives[i].mReached >= objectives[i].mRequired);
		if (!isUsed)
			continue;

		const RoundObjective& objective = objectives[i];
		const bool isReached = objective.mReached >= objective.mRequired;
		if (widgets[i])
		{
			widgets[i]->SetSprite(objective.mIcon, !objective.mIcon.empty());
			widgets[i]->SetText(inWithResult && !isReached && !objective.mIsScore ? Format("{0}/{1}", objective.mReached, objective.mRequired)
				: objective.mWords.empty() ? std::to_string(objective.mRequired) : objective.mWords);
			if (inWithResult)
				widgets[i]->PlayAnim("Pop");
		}
		if (fillers[i])
		{
			fillers[i]->pFillAmount(static_cast<float>(objective.mReached) / static_cast<float>(objective.mRequired));
			fillers[i]->pColor(isReached ? Color{0.0f, 1.0f, 0.0f} : Color{1.0f, 0.0f, 0.0f});
		}
	}
	if (_Grid)
		_Grid->LayOutNow();
}

void RoundObjectives::ShowAll(std::vector<RoundObjectives>& ioBlocks, const std::vector<RoundData>& inRounds, const ObjectiveIcons& inIcons, bool inWithResult)
{
	for (RoundObjectives& block : ioBlocks)
		block.Deactivate();
	const size_t first = inRounds.size() == 1 ? 0 : 1;
	for (size_t i = 0; i < inRounds.size() && first + i < ioBlocks.size(); ++i)
		ioBlocks[first + i].Show(inRounds[i], inIcons, inWithResult);
}
