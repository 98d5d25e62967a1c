#pragma once

#include "platform/core/Event.h"
#include "platform/core/Maths.h"
#include "player/configuration/records/CollectibleType.h"

#include <vector>

class ScenarioLogic;

/// Counts what the player achieves in a round of a career level.
class CareerModeObjectiveTracker : public Tracked
{
public:
	struct CollectibleCount
	{
		CollectibleSubType collectibleSubType{};
		int count = 0;
	};

	CareerModeObjectiveTracker();

	void	DeInit();												// stops and forgets, but for shields and colours
	void	CollectCollectiableForSkipShot();						// as if the shot had hit what it was meant to

	int		pTotalShotsPlayed() const								{ return pNumberOfGoals + pNumberOfMiss; }

	/// After each hit, also one that doesn't count: how many count so far.
	Event<int> AfterCollectablesCollected;

	int pNumberOfGoals = 0, pNumberOfMiss = 0;
	int pTotalScore = 0, pShieldsCollected = 0, pTotalCollectiblesCollected = 0;
	std::vector<CollectibleCount> pCollectiblesCount;				// by colour

private:
	void	Listen(bool inListens);
	void	OnGoalScenarioBased(ScenarioLogic& inScenario, float inMultiplier, Vec2 inPlace, int inShields);
	void	OnMiss()												{ ++pNumberOfMiss; }
	void	OnCollectingCollectible(CollectibleType inType, CollectibleSubType inSubType);
};
