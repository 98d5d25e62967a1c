#pragma once

#include "player/configuration/records/Rewards.h"

/// A product of the store.
struct VirtualGood
{
	enum class VGoodTags
	{
		none, catOffers, catGold, catCash, catEnergy, catBags, gacha, stockpile, hasRewards, isItem, isOffer, catVideo, catCurrency, catSurvey, catSpl, noAds, spinner
	};

	const std::string&	GetProductId() const						{ return androidProductId; }
	bool				IsIAPItem() const							{ return !androidProductId.empty(); }		// costs real money
	bool				isDiscounted() const;

	std::string _id;
	std::string name, description;
	std::vector<VGoodTags> tags;									// categories of the store, and marks
	int priority = 0;												// order in the store
	int hardCurrencyValue = 0;										// what it costs when there is no discount
	int numberOfRareCards = 0, numberOfEpicCards = 0;
	std::string imgAssetId;
	std::string flagText;											// in the corner of its card
	std::string androidProductId, iosProductId;						// at the platforms' stores
	OrderedMap<Currencies, int> currencyCosts;
	Rewards rewards;

	DESCRIBE(VirtualGood, _id, name, description, tags, priority, hardCurrencyValue, numberOfRareCards, numberOfEpicCards, imgAssetId, flagText,
		androidProductId, iosProductId, currencyCosts, rewards)
};

/// A step of the VIP system.
struct VIPSystemTiers
{
	int vipPoints = 0;												// needed
	int goldPer100VIP = 0;
	int dailyBagBonus = 0;
	std::vector<std::string> additionalGachas;						// ids
	double gachaDurationMultiplier = 0.0;

	DESCRIBE(VIPSystemTiers, vipPoints, goldPer100VIP, dailyBagBonus, additionalGachas, gachaDurationMultiplier)
};
