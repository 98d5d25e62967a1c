#include "player/profile/UserData.h"

#include "framework/log/TDDebug.h"
#include "framework/util/JsonExtensions.h"
#include "framework/util/NewerMembers.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/energy/EnergyManager.h"
#include "player/energy/EnergySystem.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/BagSlots.h"
#include "player/profile/GameMode.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/MatchInfo.h"
#include "player/profile/PlayerRecord.h"
#include "player/profile/PreviousPlayerData.h"
#include "player/profile/TDPurchaseHistory.h"

static constexpr const char* mPlayerDataFileName = "playerData.json";
static constexpr const char* cLastStart = "playerData.last.json";		// as it was read then, in case the newer one is damaged
static constexpr const char* cNotifications = "mLocalNotificationsEnabled";

namespace
{
	struct Profile
	{
		std::unique_ptr<UserData> mInstance;
		LocalPlayerData mPlayer;
		std::unique_ptr<PreviousPlayerData> mPreviousPlayerData;
		NewerMembers mNewer;
		std::string playerLeagueTier;
		bool mLoggedIn = false;

		Event<UserData&> OnPlayerDataUpdatedEvent;
		Event<> OnFacebookLinkedWithBackend;
	};

	/// For operations that do nothing without a profile.
	UserData* Current()												{ return State<Profile>().mInstance.get(); }
}

LocalPlayerData&		UserData::mPlayer()							{ return State<Profile>().mPlayer; }
PreviousPlayerData*		UserData::pPreviousPlayerData()				{ return State<Profile>().mPreviousPlayerData.get(); }
std::string&			UserData::pPlayerLeagueTier()				{ return State<Profile>().playerLeagueTier; }
bool&					UserData::pLoggedIn()						{ return State<Profile>().mLoggedIn; }
Event<UserData&>&		UserData::OnPlayerDataUpdatedEvent()		{ return State<Profile>().OnPlayerDataUpdatedEvent; }
Event<>&				UserData::OnFacebookLinkedWithBackend()		{ return State<Profile>().OnFacebookLinkedWithBackend; }

// Creation and storage -----------------------------------------------------------------------------------------------

UserData::UserData() = default;
UserData::UserData(UserData&&) noexcept = default;
UserData& UserData::operator=(UserData&&) noexcept = default;
UserData::~UserData() = default;

UserData* UserData::pInstance()
{
	if (!Current())
		Log::Error("UserData Instance not ready");
	return Current();
}

void UserData::Initialize()
{
	if (!Current())
		State<Profile>().mInstance = std::make_unique<UserData>();
}

/// Not before the stored profile was read: an empty one would take its place.
static void KeepProfile()
{
	Preferences::Keep(mPlayerDataFileName, [] {
		PlayerRecord::Keep();
		return std::optional(State<Profile>().mNewer.AddTo(UserData::LoadLocalJson()));
	});
}

UserData& UserData::CreateDefaultUserData()
{
	Initialize();
	Current()->JersyData = {{JERSY_COLOR, static_cast<int>(CustomJerseyColor::WHITE)}};		// the first shirt is blue
	KeepProfile();
	return *Current();
}

void UserData::ResetPlayerData()									{ CreateDefaultUserData(); }

void UserData::ResetCareerProgress()
{
	if (!Current())
		return;
	Current()->mCareerProgress.clear();
}

/// Throws when the text holds no profile at all; a member that doesn't fit keeps its default.
static UserData ReadProfile(const std::string& inJson)
{
	const Value stored = Json::Parse(inJson);
	if (stored.pKind() != ValueKind::Map)
		throw std::runtime_error("The stored profile is no record");
	UserData profile;
	ReadMembers(stored, UserData::StaticClass(), &profile, JsonSettings());
	if (stored["UnlockedGates"].IsNone())							// the same list stands under both names
		ReadValue(stored["pUnlockedGates"], cFieldType<std::optional<std::vector<std::string>>>, &profile.UnlockedGates, JsonSettings());
	if (const Value& enabled = stored["LocalNotificationsEnabled"]; !enabled.IsNone() && !Preferences::Has(cNotifications))		// which is newer
		UserData::LocalNotificationsEnabled(enabled.AsBool(true));
	return profile;
}

/// None when there is none, or when it can't be read, which is said.
static std::optional<UserData> ReadProfileOf(const char* inKey)
{
	const std::string stored = Preferences::Text(inKey);
	if (stored.empty())
		return {};
	try
	{
		UserData profile = ReadProfile(stored);
		State<Profile>().mNewer.Find(stored, UserData::StaticClass());
		return profile;
	}
	catch (const std::exception& error)
	{
		TDDebug::LogException(error);
		return {};
	}
}

UserData& UserData::LoadFromLocal()
{
	std::optional<UserData> read = ReadProfileOf(mPlayerDataFileName);
	if (read)
		Preferences::SetText(cLastStart, Preferences::Text(mPlayerDataFileName));
	else
		read = ReadProfileOf(cLastStart);

	if (read)
	{
		Initialize();
		*Current() = std::move(*read);								// in place: whoever listens to the profile goes on listening
		KeepProfile();
	}
	else
		CreateDefaultUserData();
	InvokeUpdatedEvent();
	return *Current();
}

std::string UserData::LoadLocalJson()
{
	if (!Current())
		return {};
	std::string json = ToJson(*Current());
	Current()->pUnlockedGates();									// from now on there is a list
	return json;
}

void UserData::OnSaveEvent(WebServiceEvent inEvent)
{
	if (inEvent == WebServiceEvent::ERROR)
		TDDebug::LogError("Save failed");
}

std::vector<std::string>& UserData::pUnlockedGates()
{
	return UnlockedGates ? *UnlockedGates : UnlockedGates.emplace();
}

// Events -------------------------------------------------------------------------------------------------------------

void UserData::AddListener(const Callback<UserData&>& inListener)
{
	OnPlayerDataUpdatedEvent().Add(inListener);
	if (UserData* profile = pInstance())
		inListener(*profile);
}

void UserData::RemoveListener(const Callback<UserData&>& inListener)
{
	OnPlayerDataUpdatedEvent().Remove(inListener);
}

void UserData::InvokeUpdatedEvent()
{
	if (UserData* profile = pInstance())
		OnPlayerDataUpdatedEvent()(*profile);
}

void UserData::RefreshData()
{
	if (EnergyManager* energy = EnergyManager::GetInstance())
		energy->SetEnergyData(mPlayer());
	OnCurrencyUpdate();
	OnPlayerDataUpdatedEvent()(*this);
}

// The player's record --------------------------------------------------------------------------------------------------

std::string	UserData::GetName()										{ return mPlayer().displayName; }
std::string	UserData::GetPlayerID()									{ return mPlayer().playerId; }
std::string	UserData::BuddyCode() const								{ return mPlayer().buddyCode; }
std::string	UserData::GetPlayerBuddycodeGS()						{ return mPlayer().buddyCode; }
std::string	UserData::GetCountryGS()								{ return mPlayer().countryCode; }
std::string	UserData::GetLanguage()									{ return mPlayer().language; }
int			UserData::GetEnergy()									{ return mPlayer().energy; }
int			UserData::GetVipTier()									{ return mPlayer().vipTier; }
int64_t		UserData::GetDailyLoginNext()							{ return mPlayer().dailyLoginNext; }
int			UserData::GetDailyLoginToRedeem()						{ return mPlayer().dailyLoginToRedeem; }
int64_t		UserData::GetDailySpinnerNext()							{ return mPlayer().dailySpinnerNext(); }

void UserData::SetPlayerData(const std::string& inJson)
{
	PlayerRecord::Release();										// an empty purse must not replace the stored one
	LocalPlayerData player;
	player.isMale = true;
	if (!inJson.empty())
		player = FromJson<LocalPlayerData>(inJson).value_or(player);
	mPlayer() = std::move(player);									// in place, with its listeners
	mPlayer().SetIsNewPlayer(inJson.empty());
}

void UserData::InjectSwazzleInventory(SwazzleInventory inItems)
{
	mPlayer().InjectInventoryItems(std::move(inItems.mInventory), std::move(inItems.mEquipped));
	PlayerRecord::Restore();
	if (UserData* profile = pInstance())
		profile->UpdatePreviousPlayerData();						// what comes from now on is new
}

void UserData::UpdatePreviousPlayerData()
{
	const LocalPlayerData& player = mPlayer();
	const int energy = EnergySystem::Instance().pCurrentEnergy();
	if (PreviousPlayerData* snapshot = pPreviousPlayerData())
		snapshot->UpdateData(player.softCurrency, player.hardCurrency, player.energy, player.inventory, energy);
	else
		State<Profile>().mPreviousPlayerData = std::make_unique<PreviousPlayerData>(player.softCurrency, player.hardCurrency, player.energy, player.inventory, energy);
}

void UserData::AddDailyBagData(std::optional<std::vector<int>> inNext, std::optional<std::vector<int>> inProgress, std::optional<std::vector<int>> inTier)
{
	mPlayer().SetDailyBagData(std::move(inNext), std::move(inProgress), std::move(inTier));
}

/// The slot whose bag comes first; the last one of several.
static size_t EarliestBag()
{
	const std::vector<int>& next = UserData::mPlayer().dailyBagsNext;
	size_t earliest = 0;
	for (size_t i = 1; i < next.size(); ++i)
		if (next[i] <= next[earliest])
			earliest = i;
	return earliest;
}

static int At(const std::vector<int>& inNumbers, size_t inIndex)
{
	return inIndex < inNumbers.size() ? inNumbers[inIndex] : 0;
}

int UserData::GetDailyBagsNext()									{ return At(mPlayer().dailyBagsNext, EarliestBag()); }
int UserData::GetDailyBagsProgress()								{ return At(mPlayer().dailyBagsProgress, EarliestBag()); }
int UserData::GetDailyBagsTiers()									{ return At(mPlayer().dailyBagsTier, 0); }

std::string UserData::GetPlayerLeaderboard()
{
	const std::string& name = mPlayer().leagueLeaderboard;
	return name.substr(name.rfind('.') + 1);
}

double UserData::GetDaysAged()
{
	constexpr float cDay = 86400.0f;
	const int64_t seconds = Clock::pUtc().UnixSeconds() - mPlayer().firstLoginDate.value_or(0);
	return std::round(static_cast<float>(seconds) / cDay);
}

// Money --------------------------------------------------------------------------------------------------------------

int	UserData::GetSoftcurrency()										{ return mPlayer().softCurrency; }
int	UserData::GetHardcurrency()										{ return mPlayer().hardCurrency; }

int UserData::GetBalance(CurrencyType inType)
{
	switch (inType)
	{
	case CurrencyType::SoftCurrency:	return mPlayer().softCurrency;
	case CurrencyType::HardCurrency:	return mPlayer().hardCurrency;
	case CurrencyType::Energy:			return EnergySystem::Instance().pCurrentEnergy();
	default:							return 0;
	}
}

void UserData::SetBalance(CurrencyType inType, int inBalance)
{
	const int balance = std::max(inBalance, 0);
	switch (inType)
	{
	case CurrencyType::SoftCurrency:	return UpdateCurrency(balance, mPlayer().hardCurrency);
	case CurrencyType::HardCurrency:	return UpdateCurrency(mPlayer().softCurrency, balance);
	case CurrencyType::Energy:			return EnergySystem::Instance().SetNewEnergy(balance);
	default:							return TDDebug::LogError(EnumName(inType) + " can't be counted");
	}
}

void UserData::AddCurrency(CurrencyType inType, int inValue)
{
	if (inValue > 0)
		SetBalance(inType, PurseWith(GetBalance(inType), inValue));
}

bool UserData::SubtractCurrency(CurrencyType inType, int inValue)
{
	if (inType == CurrencyType::Energy && EnergyManager::GetInstance()->pIsUnlimitedEnergyOn())
		return true;
	const bool canPay = inType == CurrencyType::SoftCurrency || inType == CurrencyType::HardCurrency || inType == CurrencyType::Energy;
	if (!canPay || inValue < 0 || GetBalance(inType) < inValue)
		return false;
	if (inValue > 0)
		SetBalance(inType, GetBalance(inType) - inValue);
	return true;
}

void UserData::UpdateCurrency(int inSoft, int inHard)
{
	mPlayer().SetCurrency(inSoft, inHard);
	OnCurrencyUpdate();
	InvokeUpdatedEvent();
}

void UserData::AddRewards(const Rewards& inRewards, bool inCurrencyUpdated)
{
	mPlayer().AddReward(inRewards, inCurrencyUpdated);
	PlayerRecord::ShareBalls();
	OnRewardAdded();
	OnCurrencyUpdate();
	InvokeUpdatedEvent();
}

// Small values -------------------------------------------------------------------------------------------------------

/// The value of a key, or none.
static const Value* FindData(const std::string& inKey)
{
	if (!Current())
		return nullptr;
	const auto& values = Current()->CustomData;
	const auto found = values.find(inKey);
	return found == values.end() ? nullptr : &found->second;
}

static std::optional<int> AsInt(const Value& inValue)
{
	if (inValue.pKind() != ValueKind::Whole || !std::in_range<int>(inValue.GetWhole()))
		return {};
	return static_cast<int>(inValue.GetWhole());
}

void UserData::SetCustomData(const std::string& inKey, Value inValue)
{
	CustomData[inKey] = std::move(inValue);
}

void UserData::AddData(const std::string& inKey, Value inValue)
{
	if (Current())
		Current()->CustomData[inKey] = std::move(inValue);
}

void UserData::RemoveKey(const std::string& inKey)
{
	if (Current())
		Current()->CustomData.erase(inKey);
}

bool UserData::HasKey(const std::string& inKey)						{ return FindData(inKey) != nullptr; }

const Value& UserData::GetData(const std::string& inKey)
{
	if (const Value* value = FindData(inKey))
		return *value;
	throw std::out_of_range("The profile has no \"" + inKey + "\"");
}

Value UserData::GetData(const std::string& inKey, Value inDefault)
{
	const Value* value = FindData(inKey);
	return value ? *value : std::move(inDefault);
}

int UserData::GetInt(const std::string& inKey)
{
	if (const auto number = AsInt(GetData(inKey)))
		return *number;
	throw std::invalid_argument("The profile's \"" + inKey + "\" is no whole number");
}

int UserData::GetInt(const std::string& inKey, int inDefault)
{
	const Value* value = FindData(inKey);
	return value ? AsInt(*value).value_or(inDefault) : inDefault;
}

std::string UserData::GetString(const std::string& inKey)			{ return GetData(inKey).GetText(); }

std::string UserData::GetString(const std::string& inKey, const std::string& inDefault)
{
	const Value* value = FindData(inKey);
	return value ? value->GetText() : inDefault;
}

Value UserData::GetCustomData(const std::string& inKey)
{
	if (!CustomData.contains(inKey))
		Log::Info("General data for Key not found, returning default : " + inKey);
	return CustomData[inKey];
}

// Items, purchases, other players --------------------------------------------------------------------------------------

int UserData::GetOwnedItemCount(const std::string& inId) const
{
	const auto found = PlayerOwnedItems.find(inId);
	return found == PlayerOwnedItems.end() ? 0 : static_cast<int>(Value(found->second).AsWhole());
}

void UserData::AddToOwnedItems(const std::string& inId, int inCount)
{
	PlayerOwnedItems[inId] = std::to_string(GetOwnedItemCount(inId) + inCount);
}

bool UserData::IsItemOwned(const std::string& inId)
{
	const auto isBought = [&] {
		const auto& bought = SwazzleManager::Instance().userData.PurchasedGameItems;
		return std::ranges::find(bought, inId) != bought.end();
	};
	return mPlayer().inventory.contains(inId) || IsPackOwned(inId) || (SwazzleManager::HasInstance() && isBought());
}

bool UserData::IsPackOwned(const std::string& inId)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto part = std::find_if(items.begin(), items.end(), [&](const auto& entry) {
		return entry.second.type != GameItem::ItemType::SkinType && entry.second.packId == inId;
	});
	return part != items.end() && mPlayer().inventory.contains(part->second._id);
}

TDPurchaseHistory UserData::GetPurchaseHistory()
{
	return Current() && Current()->PurchaseHistroy ? *Current()->PurchaseHistroy : TDPurchaseHistory();
}

void UserData::AddPurchaseToHistory(const TDMarkeItem& inItem)
{
	if (!Current())
		return;
	std::shared_ptr<TDPurchaseHistory>& history = Current()->PurchaseHistroy;
	if (!history)
		history = std::make_shared<TDPurchaseHistory>();
	history->AddPurchaseToHistory(inItem);
}

bool UserData::IsItemPurchased(const std::string& inProductId)
{
	const TDPurchaseHistory history = GetPurchaseHistory();
	return std::any_of(history._PurchaseHistory.begin(), history._PurchaseHistory.end(), [&](const auto& purchase) { return purchase._ProductId == inProductId; });
}

float	UserData::TotalDollarsSpent()								{ return GetPurchaseHistory()._TotalDollarsSpent(); }
bool	UserData::IsPayingUser()									{ return Current() && Current()->PurchaseHistroy && TDPurchaseHistory::pIsPayingUser(); }

void UserData::UpdateBlockedList(const std::string& inUuid, bool inIsBlocked)
{
	if (!Current())
		return;
	std::optional<std::vector<std::string>>& blocked = Current()->BlockedUsers;
	if (inIsBlocked)
		(blocked ? *blocked : blocked.emplace()).push_back(inUuid);
	else if (blocked)
		if (const auto found = std::find(blocked->begin(), blocked->end(), inUuid); found != blocked->end())
			blocked->erase(found);
}

bool UserData::IsBlocked(const std::string& inUuid)
{
	if (!Current() || !Current()->BlockedUsers)
		return false;
	const std::vector<std::string>& blocked = *Current()->BlockedUsers;
	return std::find(blocked.begin(), blocked.end(), inUuid) != blocked.end();
}

bool UserData::LocalNotificationsEnabled()
{
	if (!Preferences::Has(cNotifications))
		LocalNotificationsEnabled(true);
	return Preferences::Whole(cNotifications) == 1;
}

void UserData::LocalNotificationsEnabled(bool inEnabled)
{
	Preferences::SetWhole(cNotifications, inEnabled ? 1 : 0);
}
