#include "modes/bonus/FreeKickMiniGameData.h"

#include "platform/core/Random.h"
#include "platform/core/Text.h"

#include <algorithm>

bool MiniGameStageData::IsCommonBag() const							{ return Type == CurrencyType::Bag && EqualsIgnoringCase(SubType, "Common"); }

int MiniGameStageData::Weight(int inJokerIndex) const
{
	if (Probability.empty())
		return 0;
	return IsJoker() ? Probability[std::min(static_cast<size_t>(inJokerIndex), Probability.size() - 1)] : Probability.front();
}

const MiniGameStageData* FreeKickMiniGameData::GetStageData(int inStage, int inJokerIndex) const
{
	std::vector<const MiniGameStageData*> candidates;
	int sum = 0;
	for (const MiniGameRewardData& card : MiniGameCard)
		if (inStage < std::ssize(card.StageData))
		{
			candidates.push_back(&card.StageData[static_cast<size_t>(inStage)]);
			sum += candidates.back()->Weight(inJokerIndex);
		}
	if (candidates.empty())
		return nullptr;
	int drawn = Random::Whole(1, std::max(sum, 1) + 1);
	for (const MiniGameStageData* candidate : candidates)
		if ((drawn -= candidate->Weight(inJokerIndex)) <= 0)
			return candidate;
	return candidates.back();
}

bool FreeKickMiniGameData::ContainsBagForShot(int inStage) const
{
	return std::ranges::any_of(MiniGameCard, [&](const MiniGameRewardData& card) {
		return inStage < std::ssize(card.StageData) && card.StageData[static_cast<size_t>(inStage)].Type == CurrencyType::Bag;
	});
}

int FreeKickMiniGameData::GetMaximumReward() const
{
	int sum = 0;
	for (size_t stage = 0; stage < ContinueCost.size(); ++stage)
	{
		int most = 0;
		for (const MiniGameRewardData& card : MiniGameCard)
			if (stage < card.StageData.size() && card.StageData[stage].Type == CurrencyType::SoftCurrency)
				most = std::max(most, card.StageData[stage].Reward);
		sum += most;
	}
	return sum;
}

MiniGamePrize FreeKickMiniGameData::GetTotalPrize(const std::vector<MiniGameStageData>& inRewards)
{
	MiniGamePrize prize;
	for (const MiniGameStageData& reward : inRewards)
	{
		if (reward.Type == CurrencyType::SoftCurrency)
			prize.cash += reward.Reward;
		else if (reward.Type == CurrencyType::HardCurrency)
			prize.gold += reward.Reward;
		else if (reward.Type == CurrencyType::Bag)
			++(reward.IsCommonBag() ? prize.commonBag : prize.premiumBag);
	}
	return prize;
}
