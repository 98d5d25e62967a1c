#pragma once

#include "match/versus/MultiplayerBotProfileData.h"
#include "match/versus/MultiplayerScoreCard.h"
#include "match/versus/MultiplayerStats.h"
#include "platform/scene/Component.h"

/// Stands in for a missing opponent: looks like a player, and plans the results of a whole match beforehand.
///
/// In a timed match the results come in by themselves: `Init`, `StartMatch`, then `OnUpdate` each frame. Where its shots are seen,
/// the match asks for each intention and tells what became of it.
class MultiplayerBot : public Tracked
{
public:
	struct BotScoringShot
	{
		int _Score = 0;												// of the zone; 0 for a miss
		float _ScoreTime = 0.0f;									// seconds from the start of the match
	};

	MultiplayerBot(const MultiplayerBotProfileData& inProfileData, const std::vector<std::string>& inSupportedCountiesIcon, IntRange inBotCoinsRange);

	Event<const MultiplayerScoreCard&> OnBotScoreUpdate;			// after each result

	MultiplayerStats& pBotProfile()									{ return mBotPlayerStats; }
	const MultiplayerScoreCard& pScoreCard() const					{ return mScoreCard; }
	void	UpdateBotprofile(const MultiplayerBotProfileData& inProfiledata)	{ mBotProfileData = inProfiledata; }		// for the next `Init`

	void	Init();													// plans a match
	void	StartMatch(int inBetAmount);
	void	OnUpdate();												// once a frame
	void	EndMatch(MultiplayerMatchResult inMatchResult, int inPlayerReward);
	const std::vector<BotScoringShot>& pScoringSequence() const		{ return mScoringSequence; }

	// Shot by shot
	int		pIntendedScore() const;									// of the next shot
	void	OnShotSeen(int inScore);								// what it has brought

	int _MaxMultiplierAllowed = 0;									// goals in a row that still count single

private:
	void	GenerateProfile(const std::vector<std::string>& inCountries);
	void	PrepareScoreSequence();
	void	OnBotShot(int inScore);

	MultiplayerBotProfileData mBotProfileData;
	MultiplayerStats mBotPlayerStats;
	std::vector<int> mScoringValues;								// a miss, and the points of each zone
	std::vector<BotScoringShot> mScoringSequence;
	MultiplayerScoreCard mScoreCard;
	float mBotScoreUpdateTimer = 0.0f;								// seconds of the match
	bool mIsMatchInProgress = false;
	size_t mCurrentShotIndex = 0;									// of the next result
	IntRange mCoinsRangeSet;
};

/// Marks a bot, with how it plays.
class Bot : public Component
{
public:
	enum class MutiplayerType { beginner = 1, veteran, king };
	enum class BotDifficulty { easy, med, hard, bounme };

	MutiplayerType mutiplayerType = MutiplayerType::beginner;
	BotDifficulty botDifficulty{};

	DESCRIBE(Bot, AS_NAME(mutiplayerType), AS_NAME(botDifficulty))
};

namespace BotNames
{
	/// Names that a player might choose, too, from "bot_names.json". None when there is no such list.
	void GetBotNames(Callback<const std::vector<std::string>&> inCallback);
	/// Of a file like this one. None when it isn't there.
	void ReadList(const std::string& inFile, const std::string& inList, Callback<const std::vector<std::string>&> inCallback);
}
