#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/Rarity.h"

#include <optional>
#include <string>
#include <vector>

/// A bag of rewards that are drawn when it is opened.
struct Gacha
{
	/// Something that the bag can hold.
	struct DropRate
	{
		DropRate() = default;
		DropRate(std::string inGachaId, std::string inId, std::string inType, std::string inRarity, std::vector<std::string> inTags, std::optional<int> inWeight,
			int inMinPulls, double inWeightMultiplier, double inAmountMultiplier, int inMaxPulls, std::vector<int> inAmount);

		bool isItem() const											{ return type == "item"; }

		std::string gachaId, _id;
		std::string type;
		std::string rarity;											// a name of `Rarity`
		std::vector<std::string> tags;
		std::optional<int> weight;
		double weightMultiplier = 0.0;
		int minPulls = 0, maxPulls = 0;
		std::vector<int> amount;									// for each pull; the first is that of arena tier 1
		double amountMultiplier = 0.0;								// more for each further tier

		DESCRIBE(DropRate, gachaId, _id, type, rarity, tags, weight, weightMultiplier, minPulls, maxPulls, amount, amountMultiplier)
	};

	/// Something that the bag holds for sure.
	struct Guarantee
	{
		Guarantee() = default;
		Guarantee(std::string inDrop, int inQuantity, int inMax) : drop(std::move(inDrop)), quantity(inQuantity), max(inMax) { }

		std::string drop;											// id of the drop rate
		int quantity = 0, max = 0;

		DESCRIBE(Guarantee, drop, quantity, max)
	};

	/// How many cards of a rarity the bag holds at least, won in this arena tier (from 1).
	int GetMinCardsBasedOnRarity(Rarity inRarity, int inTier) const;

	bool allowDuplicateItems = false;								// in one draw
	std::vector<int> pulls;
	std::vector<DropRate> dropRates;
	double cardMultiplier = 0.0;									// more cards for each tier above 1
	std::string _id;
	std::string rarity;
	int totalCards = 0;												// at tier 1
	std::vector<Guarantee> guarantees;
	std::vector<int> softCurrency;									// lowest and highest at tier 1
	double scMultiplier = 0.0;										// more of it for each tier above 1
	std::vector<std::string> chaseItems;							// ids of items that stand on the bag
	float timeToUnlock = 0.0f;
	std::string imageAssetId;
	std::string name;
	float cooldownTime = 0.0f;
	int maxAds = 0;
	float AdButtonReappearTime = 0.0f;

	DESCRIBE(Gacha, allowDuplicateItems, pulls, dropRates, cardMultiplier, _id, rarity, totalCards, guarantees, softCurrency, scMultiplier, chaseItems,
		timeToUnlock, imageAssetId, name, cooldownTime, maxAds, AdButtonReappearTime)
};
