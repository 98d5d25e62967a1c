#include "player/backend/GSRotatingDeal.h"

#include "platform/device/OutsideService.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/BallProgress.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

namespace
{
	constexpr size_t cDeals = 3;
	constexpr double cDearer = 1.25;								// each further card while the deals last
	constexpr int cPrices[]{4, 8, 15, 30};							// gems, by rarity
	constexpr int cNewBall[]{4, 15, 50, 100};						// for the first card, which is the ball itself

	/// Seconds that deals are on show.
	int64_t Length()												{ return 60 * std::max(CommonData::GetInt("rotatingDealsRefresh", 0), 1); }

	/// Gems for its first card of these deals.
	int PriceOf(const GameItem& inBall)								{ return (BallProgress::Of(inBall._id).mIsOwned ? cPrices : cNewBall)[static_cast<size_t>(inBall.rarity)]; }

	/// The balls take turns. Those that have all their cards have no use for more.
	std::vector<RotatingDeal> DealsOf(int64_t inTime)
	{
		std::vector<const GameItem*> balls;
		for (const auto& [id, item] : GSConfiguration::mCatalog().gameItems)
			if (item.type == GameItem::ItemType::Ball && BallProgress::Of(id).WantsCards())
				balls.push_back(&item);
		std::vector<RotatingDeal> deals;
		for (size_t i = 0; i < std::min(cDeals, balls.size()); ++i)
		{
			const GameItem& ball = *balls[(static_cast<size_t>(inTime / Length()) * cDeals + i) % balls.size()];
			deals.push_back({ball._id, 0, 0, cDearer, PriceOf(ball)});
		}
		return deals;
	}
}

double GSRotatingDeal::SecondsLeft()
{
	const double length = static_cast<double>(Length());
	return ServerTime::SecondsLeft(Date::FromUnixSeconds(UserData::mPlayer().currentRotatingDealStartTime / 1000).PlusSeconds(length), length);
}

void GSRotatingDeal::PriceAnew()
{
	for (auto& [slot, deal] : UserData::mPlayer().rotatingDeals)
		if (const GameItem* ball = GSConfiguration::FindItem(deal.item); ball && deal.numOfPurchase == 0)
			deal.amount = PriceOf(*ball);
}

int GSRotatingDeal::NewDeals()
{
	return SecondsLeft() > 0.0 ? 0 : static_cast<int>(std::ssize(DealsOf(ServerTime::pEpochTime())));
}

void GSRotatingDeal::GetDeals(const Callback<int64_t, const std::vector<RotatingDeal>&>& inCallback)
{
	Answers::Later([=] {
		const int64_t now = ServerTime::pEpochTime(), start = now - now % Length();		// at the same hour each day, whenever the player comes
		const std::vector<RotatingDeal> deals = DealsOf(now);
		LocalPlayerData& player = UserData::mPlayer();
		player.rotatingDeals = {};
		for (size_t i = 0; i < deals.size(); ++i)
			player.rotatingDeals["Slot" + std::to_string(i)] = deals[i];
		player.currentRotatingDealStartTime = start * 1000;
		inCallback(start * 1000, deals);
	});
}

void GSRotatingDeal::BuyRotatingItem(const std::string& inItemId, const std::string& inSlotId, const std::optional<TDSpecialOffer>& inSpecialOffer,
	const Callback<bool, const std::string&, int>& inCallback)
{
	Answers::Later([=] {
		UserData& profile = PlayerIOManager::UserData();
		auto& deals = UserData::mPlayer().rotatingDeals;
		const auto deal = deals.find(inSlotId);
		const auto& balls = GSConfiguration::mCatalog().gameItems;
		const auto ball = balls.find(inItemId);
		if (deal == deals.end() || deal->second.item != inItemId || ball == balls.end())
			return inCallback(false, inSlotId, 0);
		const int amount = deal->second.amount;
		const int price = inSpecialOffer ? static_cast<int>(std::floor(inSpecialOffer->PriceFactor * static_cast<float>(amount))) : amount;
		if (!profile.SubtractHardCurrency(price))
			return inCallback(false, inSlotId, amount);
		++deal->second.numOfPurchase;
		deal->second.amount = BallProgress::Of(inItemId).mIsOwned ? static_cast<int>(std::ceil(amount * std::max(deal->second.priceScaler, 1.0)))
																  : cPrices[static_cast<size_t>(ball->second.rarity)];
		profile.AddRewards(Rewards::InitializeItemRewards({inItemId}), false);
		inCallback(true, inSlotId, deal->second.amount);
	});
}
