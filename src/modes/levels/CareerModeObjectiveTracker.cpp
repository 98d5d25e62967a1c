#include "modes/levels/CareerModeObjectiveTracker.h"

#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/Collectible.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "modes/levels/CareerModeUtility.h"

/// Of the kick that was made last.
static CollectibleSubType ExpectedColor()
{
	return CurrentRound::ColorAfter(CurrentRound::Kicks() - 1);
}

CareerModeObjectiveTracker::CareerModeObjectiveTracker()
{
	Listen(true);
	CareerModeUtility::_CurrentObjectiveTracker() = *this;
}

void CareerModeObjectiveTracker::Listen(bool inListens)
{
	const Listening each{*this, inListens};
	each(Goal::OnMiss(), &CareerModeObjectiveTracker::OnMiss);
	each(Collectible::OnCollected(), &CareerModeObjectiveTracker::OnCollectingCollectible);
	each(ScenarioLogic::OnGoal(), &CareerModeObjectiveTracker::OnGoalScenarioBased);
}

void CareerModeObjectiveTracker::DeInit()
{
	Listen(false);
	pTotalScore = pNumberOfGoals = pNumberOfMiss = pTotalCollectiblesCollected = 0;
}

void CareerModeObjectiveTracker::OnGoalScenarioBased(ScenarioLogic&, float, Vec2, int inShields)
{
	++pNumberOfGoals;
	pTotalScore += StageManager::matchStateData().GetLastShotScore();
	pShieldsCollected += inShields;
}

void CareerModeObjectiveTracker::OnCollectingCollectible(CollectibleType inType, CollectibleSubType inSubType)
{
	if (inType != CollectibleType::CollectableColor)
		++pTotalCollectiblesCollected;
	else if (inSubType == ExpectedColor())
	{
		const auto counted = std::ranges::find(pCollectiblesCount, inSubType, &CollectibleCount::collectibleSubType);
		if (counted == pCollectiblesCount.end())
			pCollectiblesCount.push_back({inSubType, 1});
		else
			++counted->count;
		++pTotalCollectiblesCollected;
	}
	AfterCollectablesCollected(pTotalCollectiblesCollected);
}

void CareerModeObjectiveTracker::CollectCollectiableForSkipShot()
{
	const CollectibleType type = CurrentRound::Data()._CollectibleType;
	if (type != CollectibleType::NONE)
		OnCollectingCollectible(type, type == CollectibleType::CollectableColor ? ExpectedColor() : CollectibleSubType::NONE);
}
