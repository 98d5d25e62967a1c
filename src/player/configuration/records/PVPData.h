#pragma once

#include "player/configuration/records/Rewards.h"

/// Matches against other players with rewards along the way, for a limited time.
struct PVPBaseChallengeData
{
	struct RewardProgress
	{
		int WinNumber = 0;											// wins that earn it
		Rewards Reward;
		DESCRIBE(RewardProgress, WinNumber, Reward)
	};

	std::string Id;
	int TotalMatches = 0;
	int64_t DisplayStartTime = 0, StartTime = 0, EndTime = 0;		// Unix seconds
	std::string Name, Description, ImageAssetId;
	std::vector<RewardProgress> RewardProgresses;
	int ChargeToRestart = 0;
	std::string TrophyAssetId;

	DESCRIBE(PVPBaseChallengeData, Id, TotalMatches, DisplayStartTime, StartTime, EndTime, Name, Description, ImageAssetId, RewardProgresses, ChargeToRestart, TrophyAssetId)
};
struct PVPChallengeData : PVPBaseChallengeData						{ DESCRIBE(PVPChallengeData, BASE(PVPBaseChallengeData)) };
struct FTUEChallengeData : PVPBaseChallengeData						{ DESCRIBE(FTUEChallengeData, BASE(PVPBaseChallengeData)) };

struct GSChallengeData
{
	enum class MatchStatus { Win, Lose, Draw };
};

/// What two players play for in an arena.
struct PVPBetting
{
	int _id = 0;													// the arena, from 1
	std::string stadiumName;
	int softCurrency = 0;											// each player's stake
	int rewardCutPercentage = 0;									// of both stakes, not paid out
	int maxMedals = 0;
	int xpPerMatch = 0;
	std::string rematchOfferId;

	DESCRIBE(PVPBetting, _id, stadiumName, softCurrency, rewardCutPercentage, maxMedals, xpPerMatch, rematchOfferId)
};

/// Medals in an arena.
struct PVPMedalConfig
{
	int _id = 0;													// the arena, from 1
	std::string stadiumName;										// its picture is "tierimages/" and this name
	int promoteMedals = 0;											// needed to move up
	int victoryMedals = 0, loseMedals = 0;

	DESCRIBE(PVPMedalConfig, _id, stadiumName, promoteMedals, victoryMedals, loseMedals)
};

struct LeagueLeaderboard
{
	std::string playerId;
	DESCRIBE(LeagueLeaderboard, playerId)
};

struct LeagueLeaderboardEntry
{
	std::string playerId, playerName;
	int64_t score = 0;
	std::string profileUrl;											// of the player's picture
	int64_t rank = 0;
	std::string country;

	DESCRIBE(LeagueLeaderboardEntry, playerId, playerName, score, profileUrl, rank, country)
};
