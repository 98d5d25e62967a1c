#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/CurrencyType.h"

#include <string>
#include <vector>

// The file "free_kick_minigame_data.xml": what the mini-game's cards hold, and what it costs to go on.

/// What a card holds in one round of the chain.
struct MiniGameStageData
{
	static constexpr int cJoker = -1;

	std::vector<int> Probability;									// weight; of a joker one for each paid continue
	int Reward = 0;													// amount, or a joker: nothing, but the chain goes on
	CurrencyType Type{};											// soft or hard currency, or a bag
	std::string SubType;											// of a bag

	bool	IsJoker() const											{ return Reward == cJoker; }
	bool	IsCommonBag() const;
	int		Weight(int inJokerIndex) const;

	DESCRIBE(MiniGameStageData, FLAT(Probability, "Probability"), Reward, AS_NAME(Type), SubType)
};

struct MiniGameRewardData
{
	std::vector<MiniGameStageData> StageData;						// by round
	DESCRIBE(MiniGameRewardData, FLAT(StageData, "MiniGameStageData"))
};

struct MiniGameContinueCost
{
	int Cost = 0;
	CurrencyType Type{};
	DESCRIBE(MiniGameContinueCost, Cost, NAMED(Type, "CurrencyType"))
};

/// All that the player has won in a chain.
struct MiniGamePrize
{
	int cash = 0, gold = 0, commonBag = 0, premiumBag = 0;
	DESCRIBE(MiniGamePrize, cash, gold, commonBag, premiumBag)
};

struct FreeKickMiniGameData
{
	float ConsolationPrecentage = 0.0f;								// the manager's own share counts
	int RetryCost = 0;												// hard currency
	std::vector<MiniGameContinueCost> ContinueCost;					// after a miss, by round
	std::vector<MiniGameRewardData> MiniGameCard;

	int		GetStageLength() const									{ return MiniGameCard.empty() ? -1 : static_cast<int>(MiniGameCard.front().StageData.size()); }
	/// One of what the cards hold in a round, by the cards' weights; none when there is no such round.
	const MiniGameStageData* GetStageData(int inStage, int inJokerIndex) const;
	bool	ContainsBagForShot(int inStage) const;
	int		GetMaximumReward() const;								// the most cash that can be won

	static MiniGamePrize GetTotalPrize(const std::vector<MiniGameStageData>& inRewards);

	DESCRIBE(FreeKickMiniGameData, ConsolationPrecentage, RetryCost, FLAT(ContinueCost, "ContinueCost"), FLAT(MiniGameCard, "MiniGameCard"))
};
