#pragma once

#include "platform/core/Describe.h"

/// One article named by its type and id.
struct Articles
{
	std::string _ArticleType, _ArticleID;
	DESCRIBE(Articles, _ArticleType, _ArticleID)
};

/// Settings and counters that are stored beside the profile. `Data` has the one that counts.
class PersistentData
{
public:
	enum class UserTypes { none, user, facebook };

	bool		IsTutorialComplete(const std::string& inName);
	void		reloadAllCompletedTuts()							{ mAllCompletedTuts.reset(); }

	// By the number of the match; 0 for one that was never played. The last two count the new attempt.
	int			GetAttempts(int inLevelId) const;
	int			GetSuccessAttempts(int inLevelId)					{ return CountUp(_LevelSuccessAttempts, inLevelId); }
	int			GetFailedAttempts(int inLevelId)					{ return CountUp(_LevelFailedAttempts, inLevelId); }

	/// Under which preference the player's tutorials stand: names with "|" between them.
	static std::string GetTutorialPlayerPrefsKeyForLocalPlayer();
	/// Where the device and the player's record differ, the longer list of tutorials counts.
	void		SyncLatestTutorialIfRequired();

	std::string sampleData = "sample";
	bool ofAge = false, pastDue = false;
	UserTypes userType{};
	bool showDebugOverlays = false;
	bool hardGoalies = false;										// for developers: the keeper plays at its scene's difficulty
	bool hasFinishedFTUE = false;
	int numTimesEnteringTheHomeMenu = 0;
	std::string lastClothingAlert;
	std::vector<std::string> clothingHistory;
	std::vector<Articles> _Articles;								// unlocked and not seen yet
	std::vector<int> _LevelAttempts, _LevelSuccessAttempts, _LevelFailedAttempts;		// by the number of the match
	int adInterval = -1, currentAdInterval = 0;
	int score = 0;													// of all goals, for this run
	int challengerScore = 0, challengeScore = 0, challengeCrownsDelta = 0;
	int articlesUnlockedSinceLastLockerRoomVisit = 0;

private:
	static int CountUp(std::vector<int>& ioCounts, int inLevelId);

	std::optional<std::vector<std::string>> mAllCompletedTuts;		// read on first use

	DESCRIBE(PersistentData, sampleData, ofAge, pastDue, showDebugOverlays, hardGoalies, hasFinishedFTUE, numTimesEnteringTheHomeMenu,
		lastClothingAlert, clothingHistory, _Articles, _LevelAttempts, _LevelSuccessAttempts, _LevelFailedAttempts, adInterval, currentAdInterval,
		challengerScore, challengeScore, challengeCrownsDelta, articlesUnlockedSinceLastLockerRoomVisit, AS_NAME(userType))
};
