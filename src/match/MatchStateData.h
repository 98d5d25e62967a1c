#pragma once

#include "match/MatchScoreRecord.h"
#include "platform/data/Asset.h"

class ScenarioData;

enum class MatchChangeType { Goal, Miss, Mulligan, Empty };

/// The match that is being played: which free kick it has come to, what the shots have brought, and its clock.
class MatchStateData
{
public:
	MatchStateData() = default;
	MatchStateData(int inMatchID, MatchType inType);

	Event<MatchChangeType> OnChange;								// of the record
	MatchScoreRecord matchScoreRecord;

	int		currentScenario() const									{ return _currentScenario; }		// counted from 0; -1 before the first
	void	currentScenario(int inIndex)							{ _currentScenario = std::max(inIndex, -1); }
	int		ScenariosPerMatch() const;
	std::vector<AssetOf<ScenarioData>>* GetScenarios() const;		// of the match or its round, or none

	int		goals() const											{ return matchScoreRecord.Goals(); }
	int		misses() const											{ return matchScoreRecord.Misses(); }
	int		goalStreak() const										{ return Streak(true); }			// at the end of the record
	int		missStreak() const										{ return Streak(false); }
	int		GetLastShotScore() const;
	int		GetLastShotScorePercentage() const;

	void	GoalKickResult(float inMultiplier, Vec2 inRelBallPos, int inScoreRangeIdx, int inScoreBonus);
	void	MissedKickResult();
	void	TriggerOnChange(MatchChangeType inType)					{ OnChange(inType); }

	// Taking a shot back
	void	ResetMulligan()											{ canMulligan = true; }
	void	UndoMulligan()											{ canMulligan = false; }
	bool	CanMulligan(bool inKicked) const						{ return (_currentScenario > 0 || inKicked) && canMulligan; }
	void	DoMulligan(bool inKicked, bool inGoalMissHappened);

	// The clock of timed matches, in seconds
	float	TimeRemaining() const									{ return timeRemaining; }
	static float MaxVraskTime();
	bool	DeductVraskTime(float inSeconds);						// true when it has run out
	void	ResetVraskTime()										{ timeRemaining = MaxVraskTime(); }

private:
	int		Streak(bool inGoals) const;
	ScenarioScoreRecord Record(bool inGoal, float inMultiplier, Vec2 inRelBallPos, int inScoreRangeIdx, int inScoreBonus) const;
	void	Keep(const ScenarioScoreRecord& inRecord);

	int _currentScenario = 0;
	float timeRemaining = -1.0f;
	bool canMulligan = true;
};
