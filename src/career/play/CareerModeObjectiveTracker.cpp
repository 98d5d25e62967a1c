#include "career/play/CareerModeObjectiveTracker.h"

#include "career/play/CareerModeUtility.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/Collectible.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"

/// Of the kick that was made last.
static CollectibleSubType ExpectedColor()
{
	return CareerModeUtility::GetCollectibleSubType(CareerModeUtility::trackKicks() - 1);
}

CareerModeObjectiveTracker::CareerModeObjectiveTracker()
{
	Init();
	CareerModeUtility::_CurrentObjectiveTracker() = *this;
}

void CareerModeObjectiveTracker::Init()
{
	Goal::OnMiss().Add(*this, &CareerModeObjectiveTracker::OnMiss);
	Collectible::OnCollected().Add(*this, &CareerModeObjectiveTracker::OnCollectingCollectible);
	ScenarioLogic::OnGoal().Add(*this, &CareerModeObjectiveTracker::OnGoalScenarioBased);
}

void CareerModeObjectiveTracker::DeInit()
{
	Goal::OnMiss().Remove(*this, &CareerModeObjectiveTracker::OnMiss);
	Collectible::OnCollected().Remove(*this, &CareerModeObjectiveTracker::OnCollectingCollectible);
	ScenarioLogic::OnGoal().Remove(*this, &CareerModeObjectiveTracker::OnGoalScenarioBased);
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
	const CollectibleType type = CareerModeUtility::_CurrentRoundData()._CollectibleType;
	if (type != CollectibleType::NONE)
		OnCollectingCollectible(type, type == CollectibleType::CollectableColor ? ExpectedColor() : CollectibleSubType::NONE);
}
