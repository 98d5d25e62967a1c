#pragma once

#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "player/configuration/records/MatchTypes.h"

/// All shots of one match, those that were taken back, and the score that they make.
class MatchScoreRecord
{
public:
	MatchScoreRecord() = default;
	MatchScoreRecord(MatchType inType, int inMatchID, Stage inStage) : matchType(inType), matchID(inMatchID), stage(inStage) { }
	/// From stored data; throws when a member is missing or of another kind.
	explicit MatchScoreRecord(std::string_view inJson);

	std::vector<ScenarioScoreRecord> scenarioScores;				// in the order of the shots
	std::vector<ScenarioScoreRecord> mulligans;						// shots that were taken back
	std::vector<PowerupType> powerupsUsed;							// on the shot that is being played
	MatchType matchType{};
	int matchID = 0;
	Stage stage{};

	int		Goals() const;
	int		Misses() const											{ return static_cast<int>(scenarioScores.size()) - Goals(); }
	int		StageInt() const										{ return static_cast<int>(stage); }
	int		Score() const;											// by the rules of the match that is being played
	OrderedMap<std::string, int> UsedPowerupCount() const;			// in how many shots; the golden ball doesn't count

	void	Mulligan(int inScenarioID);								// takes back the last shot of this free kick
	void	RecordMulligan(const ScenarioScoreRecord& inRecord)		{ mulligans.push_back(inRecord); }

	DESCRIBE(MatchScoreRecord, scenarioScores, mulligans, AS_NAME(matchType), matchID, GETTER("UsedPowerupCount", UsedPowerupCount),
		GETTER("StageInt", StageInt), GETTER("Score", Score))
};
