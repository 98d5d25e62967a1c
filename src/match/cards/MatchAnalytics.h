#pragma once

#include "platform/core/Value.h"

#include <string>
#include <vector>

/// What is reported of matches against others.
class TDMatchEvents
{
public:
	static void RecordMatchTypeEvent(const std::string& inMatchType);
	static void RecordMatchIdEvent(int inMatchId);
	static void RecordMatchOutcomeEvent(const std::string& inStatus);
	static void RecordMatchTimeEvent(float inElapsedTime);
	static void RecordMatchLootBagEvent(const std::string& inBagId);
	static void RecordMedalsEarnedEvent(int inMedalsEarned);

	// A shot. Free kicks count from 1.
	static void RecordScenarioChosenEvent(const std::string& inScenarioName);
	static void RecordCurveAppliedEvent(float inCurveAmount);
	static void RecordKickedTimeEvent(float inElapsedTime);
	static void RecordBallPositionBeforeKickEvent(float inX, float inY, float inZ);
	static void RecordGoaliePositionOnMissOrGoal(float inX, float inY, float inZ);
	static void RecordGoalStatusEvent(bool inStatus);
	static void RecordDefenderSavesEvent(int inCount);
	static void RecordGoalieSavesEvent(int inCount);

	// Powers
	static void RecordAudiblesShownEvent(const std::vector<std::string>& inAudibles);
	static void RecordAudiblesChosenEvent(const std::string& inAudible);
	static void RecordAudiblesChosenTimeEvent(float inTimeElapsed);
	static void RecordPlayerAbilitiesUsed(int inAmount);
	static void RecordOpponentAbilitiesUsed(int inAmount);
};

/// What is reported of the player's current challenge.
class TDChallengeModeAnalytics
{
public:
	static void RecordChallengeStart();								// only before its first match
	static void RecordChallengeResult(bool inWon);
	static void RecordGenericChallengeEvent(const std::string& inKey, const std::string& inValue);
	static void RecordFTUEChallenge(int inMatchNumber);
};
