#include "player/profile/LocalPlayerData.h"

#include "framework/log/TDDebug.h"
#include "platform/device/Device.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/configuration/records/Offer.h"
#include "player/configuration/records/Rewards.h"
#include "player/configuration/records/RotatingDeal.h"
#include "player/energy/EnergySystem.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/BallLevelHelper.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "player/profile/VipPoints.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "player/reports/TDAnalyticsManager.h"

LocalPlayerData::LocalPlayerData() = default;
LocalPlayerData::LocalPlayerData(const LocalPlayerData&) = default;
LocalPlayerData& LocalPlayerData::operator=(const LocalPlayerData&) = default;
LocalPlayerData::~LocalPlayerData() = default;

int InventoryEntry::level() const
{
	return itemType == EnumName(GameItem::ItemType::Ball) ? BallLevelHelper::GetAdjustedBallLevelFromGameItemId(_id, mLevel, true) : mLevel;
}

int64_t LocalPlayerData::dailySpinnerNext() const
{
	const auto next = publicData.find("DailyFreeSpinNext");
	return next == publicData.end() ? ServerTime::pEpochTime() : next->second.AsWhole();
}

int LocalPlayerData::totalBallsUnlocked() const
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	return static_cast<int>(std::count_if(inventory.begin(), inventory.end(), [&](const auto& entry) {
		const auto item = items.find(entry.first);
		return item != items.end() && item->second.type == GameItem::ItemType::Ball;
	}));
}

int LocalPlayerData::GetSessionCount() const
{
	return static_cast<int>(SwazzleManager::Instance().userData.GetMiscUserData(UserData::SESSION_COUNT_KEY).AsWhole());
}

// Rewards and inventory ----------------------------------------------------------------------------------------------

void LocalPlayerData::AddReward(const Rewards& inRewards, bool inCurrencyUpdated)
{
	if (inCurrencyUpdated && inRewards.currencies)
		for (const auto& [currency, amount] : *inRewards.currencies)
		{
			if (currency == Currencies::softCurrency)
				softCurrency = PurseWith(softCurrency, amount);
			else if (currency == Currencies::hardCurrency)
				hardCurrency = PurseWith(hardCurrency, amount);
			else if (currency == Currencies::vipPoints)
				VipPoints::Add(amount);
		}
	if (inRewards.energy)
		EnergySystem::Instance().SetNewEnergy(EnergySystem::Instance().pCurrentEnergy() + *inRewards.energy);
	if (!inRewards.items)
		return;
	const auto& catalogue = GSConfiguration::mCatalog().gameItems;
	for (const Rewards::Item& item : *inRewards.items)
	{
		if (const auto owned = inventory.find(item.id); owned != inventory.end())
			owned->second.SetItemOwned(item.qty);
		else if (const auto known = catalogue.find(item.id); known != catalogue.end())
			inventory[item.id] = {item.id, 1, item.qty, EnumName(known->second.type)};
		else
			TDDebug::LogError("A reward holds an item that isn't in the catalogue: " + item.id);
	}
	if (UserData* profile = UserData::pInstance())
		profile->UpdatePreviousPlayerData();
}

void LocalPlayerData::SetDefaultData(const std::vector<std::string>& inOwnedItems, const std::vector<std::string>& inEquippedItems)
{
	publicData = {};
	inventory = {};
	equippedItems = {};
	const auto holds = [](const std::vector<std::string>& inIds, const std::string& inId) { return std::find(inIds.begin(), inIds.end(), inId) != inIds.end(); };
	for (const auto& [id, item] : GSConfiguration::mCatalog().gameItems)
	{
		if (!holds(inOwnedItems, id))
			continue;
		inventory[id] = {id, 1, 1, EnumName(item.type)};
		if (holds(inEquippedItems, id))
			equippedItems[item.type] = id;
	}
}

void LocalPlayerData::InjectInventoryItems(Inventory inInventory, EquippedItems inEquipped)
{
	inventory = std::move(inInventory);
	equippedItems = std::move(inEquipped);
}

void LocalPlayerData::SetAudibles(std::vector<std::string> inAudibles)
{
	if (audibles)
		audibles = std::move(inAudibles);
}

void LocalPlayerData::SetRewardSlots(const OrderedMap<std::string, PVPRewards>& inSlots)
{
	rewardSlots = inSlots;
}

void LocalPlayerData::SetDailyBagData(std::optional<std::vector<int>> inNext, std::optional<std::vector<int>> inProgress, std::optional<std::vector<int>> inTier)
{
	if (inNext)
		dailyBagsNext = std::move(*inNext);
	if (inProgress)
		dailyBagsProgress = std::move(*inProgress);
	if (inTier)
		dailyBagsTier = std::move(*inTier);
}

// What others hear of ------------------------------------------------------------------------------------------------

void LocalPlayerData::SetShowAds(bool inShowAds)
{
	Log::Info(std::string("SetShowAds called : ") + (inShowAds ? "True" : "False"));
	_ShowAds = inShowAds;
	OnAdsPurchased(inShowAds);
}

void LocalPlayerData::SetIsNewPlayer(bool inIsNewPlayer)
{
	isNewPlayer = inIsNewPlayer;
	if (!inIsNewPlayer || GetSessionCount() > 1)					// each start makes the record anew
		return;
	PlayerCard::FillName();
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	const LocalPlayerData& player = UserData::mPlayer();
	TDAnalyticsManager::SendCustomEvent(names.InstallDate, {
		{names.DisplayName, player.displayName},
		{names.PlayerId, player.playerId.empty() ? Device::Get().pId() : player.playerId},		// nobody else has given him one yet
		{names.InstallDate, ServerTime::pCurrentTime()},
		{names.InstallCountry, player.countryCode}});
}

void LocalPlayerData::RecordAdjustEvents() const
{
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	const OrderedMap<int, std::string> bySession{{1, names.FirstLaunch}, {2, names.SecondLaunch}, {3, names.ThirdLaunch}, {4, names.FourthLaunch},
		{5, names.FifthLaunch}, {10, names.TenthLaunch}, {20, names.TwentiethLaunch}};
	if (const auto name = bySession.find(GetSessionCount()); name != bySession.end())
		TDAnalyticsManager::SendCustomEvent(name->second, {});
}
