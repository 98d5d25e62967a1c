#pragma once

#include "gameplay/powers/PowerupType.h"
#include "platform/core/Describe.h"
#include "platform/core/Event.h"

#include <vector>

/// What one shot was worth. Zones: 1 inner, 2 middle, 3 outer; others score nothing of their own.
class ScenarioScoreRecord
{
public:
	struct Zone { int mPoints, mPercentage; };

	/// Points of a zone for all records; the scoring settings replace them.
	static Zone	ZoneValue(int inZone);
	static void	ZoneValue(int inZone, Zone inValue);
	static Event<int, int>& OnScoreRecorded();						// score and zone

	ScenarioScoreRecord() = default;								// a miss
	ScenarioScoreRecord(float inMultiplier, Vec2 inBallPos);		// a goal without points
	ScenarioScoreRecord(bool inGoal, float inMultiplier, Vec2 inBallPos, int inScenarioID, std::vector<PowerupType> inPowerupsUsed, bool inBroadcastEvent,
						int inScoreRange, int inScoreBonus);
	/// From stored data; throws when a member is missing or of another kind.
	explicit ScenarioScoreRecord(const Value& inStored);

	bool	Goal() const											{ return !miss; }
	void	Goal(bool inGoal)										{ miss = !inGoal; }
	float	ScenarioMultiplier() const								{ return _scenarioMultiplier; }
	void	ScenarioMultiplier(float inValue)						{ _scenarioMultiplier = std::max(inValue, 1.0f); }
	Vec2	relBallPosition() const									{ return {relBallPositionX, relBallPositionY}; }
	int		CalcScore(int inZone);
	void	UpdatePercentageValue(int inZone);
	/// How far a point of the goal's frame lies from the corner that counts most.
	static float CalcScoringDistance(Vec2 inPosition);
	std::string ToString() const;

	float relBallPositionX = 0.0f, relBallPositionY = 0.0f;			// where the ball crossed the goal, from its bottom centre
	std::vector<PowerupType> powerupsUsed;
	int score = 0;
	int percentageValue = 0;
	int mScoreBonus = 0;
	bool miss = true;
	int scenarioID = 0;												// index in the match

private:
	float _scenarioMultiplier = 0.0f;

	int pStoredMultiplier() const									{ return static_cast<int>(_scenarioMultiplier); }
	std::string pGestureResult() const								{ return {}; }					// of older games

	DESCRIBE(ScenarioScoreRecord, GETTER("ScenarioMultiplier", pStoredMultiplier), relBallPositionX, relBallPositionY, GETTER("gestureResult", pGestureResult),
		AS_NAME(powerupsUsed), score, miss, scenarioID)
};
