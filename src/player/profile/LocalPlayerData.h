#pragma once

#include "platform/core/Event.h"
#include "platform/core/SharedField.h"
#include "player/backend/GSCareerLevelProgress.h"
#include "player/profile/Inventory.h"
#include "player/profile/PlayerData.h"

struct Offer;
struct PVPRewards;
struct Rewards;
struct RotatingDeal;

/// The player on this device: what he owns, his balances and energy, and counters that begin anew each day.
///
/// The start makes it empty; the inventory is handed in when the catalogue is there. `UserData::mPlayer()` has it.
struct LocalPlayerData : PlayerData
{
	static constexpr const char* FAVORITE_BALL_KEY = "FAVORITE_BALL";
	static constexpr const char* FAVORITE_BALL_LEVEL_KEY = "favoriteBallLevel";
	static constexpr const char* FIRST_EQUIP_KEY = "FIRST_EQUIP";
	static constexpr const char* BALLS_USE_KEY = "BALLS_USE_KEY";
	static constexpr const char* LEAGUE_RANK_KEY = "LEAGUE_RANK_KEY";

	using InventoryEntry = ::InventoryEntry;
	using Inventory = ::Inventory;
	using EquippedItems = OrderedMap<GameItem::ItemType, std::string>;

	struct ArenaProgress
	{
		int ArenaTier = 0, MedalCount = 0, Win = 0, Loss = 0;
		DESCRIBE(ArenaProgress, ArenaTier, MedalCount, Win, Loss)
	};

	LocalPlayerData();												// its offers, deals and rewards are only declared here
	LocalPlayerData(const LocalPlayerData&);
	LocalPlayerData& operator=(const LocalPlayerData&);
	~LocalPlayerData();

	int64_t	dailySpinnerNext() const;								// Unix seconds of the next free spin; now when nothing is known
	int		totalBallsUnlocked() const;
	int		GetSessionCount() const;								// of the level mode, from 1
	int		GetNumberOfAchievementsUnlocked() const					{ return 0; }

	/// Adds what the reward holds. Its currencies only count when `inCurrencyUpdated`.
	void	AddReward(const Rewards& inRewards, bool inCurrencyUpdated);
	/// Entries for those catalogue items that are owned, and what is worn of them.
	void	SetDefaultData(const std::vector<std::string>& inOwnedItems, const std::vector<std::string>& inEquippedItems);
	void	InjectInventoryItems(Inventory inInventory, EquippedItems inEquipped);
	void	SetEquippedItem(GameItem::ItemType inType, const std::string& inId)		{ equippedItems[inType] = inId; }
	void	SetInventory(Inventory inInventory)						{ inventory = std::move(inInventory); }
	void	SetLoadout(std::vector<std::string> inItems)			{ loadout = std::move(inItems); }
	void	SetAudibles(std::vector<std::string> inAudibles);		// nothing while the record has no list of them
	void	SetRewardSlots(const OrderedMap<std::string, PVPRewards>& inSlots);

	void	UpdateEnergy(int inEnergy)								{ energy = inEnergy; }
	void	SetCurrency(int inSoft, int inHard)						{ softCurrency = inSoft; hardCurrency = inHard; }
	void	SetHardCurrency(int inHard)								{ hardCurrency = inHard; }
	void	SetSinglePlayerMatchId(std::string inId)				{ singlePlayerMatchId = std::move(inId); }
	void	SetCurrentReward(int inReward)							{ currentReward = inReward; }
	void	SetCurrentCashReward(int inReward)						{ currentCashReward = inReward; }
	void	SetVideoRewardSCPerDay(int inCount)						{ videoRewardSCPerDay = inCount; }
	void	SetVideoRewardHCPerDay(int inCount)						{ videoRewardHCPerDay = inCount; }
	void	SetVideoRewardMysteryPerDay(int inCount)				{ rewardAdsWatched = inCount; }
	void	SetRematchOfferPerDay(int inCount)						{ rematchOfferPerDay = inCount; }
	void	SetDisplayNameCanChange(bool inCanChange)				{ canChangeDisplayName = inCanChange; }
	/// Each only when given.
	void	SetDailyBagData(std::optional<std::vector<int>> inNext, std::optional<std::vector<int>> inProgress, std::optional<std::vector<int>> inTier);

	void	SetShowAds(bool inShowAds);								// and tells
	void	SetIsNewPlayer(bool inIsNewPlayer);						// a new one is told to analytics
	void	RecordAdjustEvents() const;								// tells analytics of certain sessions

	Event<bool> OnAdsPurchased;										// whether adverts are shown from now on

	int softCurrency = 0, hardCurrency = 0;
	int energy = 0;
	bool isNewPlayer = false;
	int arenaTierHighest = 0;
	std::vector<ArenaProgress> ArenaWiseProgress;
	OrderedMap<std::string, Value> vipBonuses;
	int vipTier = 0;
	std::vector<int> dailyBagsNext;									// Unix seconds for each slot
	std::vector<int> dailyBagsProgress, dailyBagsTier;				// for each slot
	int dailyLoginToRedeem = 0;										// how many
	int64_t dailyLoginNext = 0;										// Unix seconds; so are the other times
	std::string singlePlayerMatchId;
	int singlePlayerLevelCompleted = 0;
	Inventory inventory;
	int energyMax = 0;
	int64_t energyUpdateNext = 0;
	int ticketsMax = 0, ticketsCurrent = 0;
	int64_t ticketsUpdateNext = 0;
	std::optional<std::vector<std::string>> audibles;				// owned powers for defending
	OrderedMap<std::string, PVPRewards> rewardSlots;
	int xp = 0;
	OrderedMap<std::string, RotatingDeal> rotatingDeals;
	int64_t currentRotatingDealStartTime = 0;
	std::string leagueLeaderboard;
	std::optional<int64_t> currentLeagueEndTime;
	std::vector<std::string> leagueReward;
	OrderedMap<std::string, Offer> offers;
	std::optional<int> videoRewardSCPerDay, videoRewardHCPerDay, rewardAdsWatched, rematchOfferPerDay, surveyShownPerDay;		// today
	std::optional<bool> canChangeDisplayName;
	std::optional<int64_t> firstLoginDate;
	int64_t lastEnergyCreditedTime = 0;
	std::optional<int> currentReward, currentCashReward;
	std::optional<int> totalMatchesPlayedForUnlockingStarterPack;
	std::shared_ptr<Rewards> rewardsForReporting;
	GSCareerLevelProgress::CareerLevelProgressResponse careerModeProgress;
	bool _ShowAds = true;

	DESCRIBE(LocalPlayerData, BASE(PlayerData), softCurrency, hardCurrency, energy, arenaTierHighest, WRITE_ONLY(ArenaWiseProgress), vipBonuses, vipTier,
		dailyBagsNext, dailyBagsProgress, dailyBagsTier, dailyLoginToRedeem, dailyLoginNext, singlePlayerMatchId, singlePlayerLevelCompleted, inventory,
		energyMax, energyUpdateNext, ticketsMax, ticketsCurrent, ticketsUpdateNext, audibles, rewardSlots, xp, rotatingDeals, currentRotatingDealStartTime,
		leagueLeaderboard, currentLeagueEndTime, leagueReward, offers, videoRewardSCPerDay, videoRewardHCPerDay, rewardAdsWatched, rematchOfferPerDay,
		surveyShownPerDay, canChangeDisplayName, firstLoginDate, lastEnergyCreditedTime, currentReward, currentCashReward,
		totalMatchesPlayedForUnlockingStarterPack, rewardsForReporting, _ShowAds)
};

/// What the level mode says that he owns and wears.
struct SwazzleInventory
{
	LocalPlayerData::Inventory mInventory;
	LocalPlayerData::EquippedItems mEquipped;
};
