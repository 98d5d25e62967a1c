#include "player/configuration/records/Gacha.h"

#include <cmath>

Gacha::DropRate::DropRate(std::string inGachaId, std::string inId, std::string inType, std::string inRarity, std::vector<std::string> inTags, std::optional<int> inWeight,
	int inMinPulls, double inWeightMultiplier, double inAmountMultiplier, int inMaxPulls, std::vector<int> inAmount)
	: gachaId(std::move(inGachaId)), _id(std::move(inId)), type(std::move(inType)), rarity(std::move(inRarity)), tags(std::move(inTags)), weight(inWeight),
	  weightMultiplier(inWeightMultiplier), minPulls(inMinPulls), maxPulls(inMaxPulls), amount(std::move(inAmount)), amountMultiplier(inAmountMultiplier)
{
}

int Gacha::GetMinCardsBasedOnRarity(Rarity inRarity, int inTier) const
{
	int cards = 0;
	for (const DropRate& drop : dropRates)
		if (drop.rarity == EnumName(inRarity) && drop.minPulls > 0)
		{
			const float perPull = static_cast<float>(inTier - 1) * static_cast<float>(drop.amountMultiplier) + static_cast<float>(drop.amount.at(0));
			cards += static_cast<int>(std::floor(perPull * static_cast<float>(drop.minPulls)));
		}
	return cards;
}
