#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/CollectibleType.h"
#include "player/configuration/records/Rewards.h"

#include <string>
#include <vector>

enum class Quest_Type { NONE, SHOOT, TIMER };

/// So many items of a kind that a level asks for.
struct QuestCollectData
{
	CollectibleType collectibleType{};
	int collectCount = 0;
	int mCollectCount = 0;											// in this attempt

	void	OnCollect(int inCount)									{ mCollectCount += inCount; }
	int		GetCollectCount() const									{ return mCollectCount; }
	void	Reset()													{ mCollectCount = 0; }

	DESCRIBE(QuestCollectData, AS_NAME(collectibleType), collectCount)
};

/// The settings of a level of the campaign.
struct CampaignLevel
{
	int _id = 0;													// its number, counted from 1
	Rewards rewards;												// for completing it
	int numberOfShots = 0;
	float time = 0.0f;												// seconds
	int goals = 0, score = 0;
	Quest_Type questType{};
	int energyCost = 0;
	bool trainingRound = false;
	int collectStarsCount = 0;
	std::vector<QuestCollectData> collectData;

	std::string leaderboard() const									{ return "campaignRealtime.level." + std::to_string(_id); }

	DESCRIBE(CampaignLevel, _id, rewards, numberOfShots, time, goals, score, AS_NAME(questType), energyCost, trainingRound, collectStarsCount, collectData)
};
