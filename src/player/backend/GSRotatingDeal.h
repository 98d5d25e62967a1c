#pragma once

#include "platform/core/Callback.h"
#include "player/configuration/records/Offer.h"
#include "player/configuration/records/RotatingDeal.h"

/// The store's deals of the day: cards of balls for gems. There is no backend: they follow from the date, the player's record on
/// this device pays, and the answers come in a later frame.
class GSRotatingDeal
{
public:
	using RotatingDeal = ::RotatingDeal;

	static double SecondsLeft();									// of those on show; none when others are due
	static int	NewDeals();											// that wait in the store
	static void	PriceAnew();										// a ball may have come another way since: its next card is cheaper
	/// With the time at which they began, in milliseconds since 1970.
	static void GetDeals(const Callback<int64_t, const std::vector<RotatingDeal>&>& inCallback);
	/// Takes the price and gives the card. Answers whether it was paid, with the slot and the price of the next card.
	static void BuyRotatingItem(const std::string& inItemId, const std::string& inSlotId, const std::optional<TDSpecialOffer>& inSpecialOffer,
		const Callback<bool, const std::string&, int>& inCallback);
};
