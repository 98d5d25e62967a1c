#include "modes/levels/SwazzleManager.h"

#include "app/configuration/GSConfiguration.h"
#include "app/configuration/ServerTime.h"
#include "avatar/articles/Hair.h"
#include "avatar/lockerroom/LockerRoomLogic.h"
#include "framework/log/TDDebug.h"
#include "modes/levels/SwazzleWardrobe.h"
#include "platform/data/Preferences.h"
#include "platform/device/RemoteSettings.h"
#include "services/adverts/TDAdManager.h"
#include "services/publisher/GameApplication.h"

#include <algorithm>

REGISTER(SwazzleManager)

static constexpr const char* cSessions = "SessionCountKey";
static constexpr const char* cInstallDate = "install_date";
static constexpr int cRevives = 3;

void SwazzleManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	if (!Preferences::Has(SwazzleUserData::SAVEUSERDATA))
		RemoteSettings::OnCompleted().Add(*this, &SwazzleManager::OnRemoteSettingsLoaded);
	userData = SwazzleUserData::GetUserData(initialCurrency, defaultPlayerName, cRevives);
}

/// They say with what new players begin.
void SwazzleManager::OnRemoteSettingsLoaded(bool, bool, int)
{
	RemoteSettings::OnCompleted().Remove(*this, &SwazzleManager::OnRemoteSettingsLoaded);
	if (userData.IsSwipFTUEDone)									// they come late: what has been won since stays
		return;
	userData.TotalCurrency(RemoteSettings::Get(REMOTE_CURRENCY_KEY, initialCurrency));
	userData.Lives = RemoteSettings::Get(REMOTE_REVIVE_KEY, cRevives);
}

void SwazzleManager::Started()
{
	const int sessions = static_cast<int>(userData.GetMiscUserData(cSessions).AsWhole());
	if (sessions == 0)
		userData.SetMiscUserData(cInstallDate, ServerTime::pCurrentTimeString());
	CurrentSession = sessions + 1;
	userData.SetMiscUserData(cSessions, CurrentSession);
	userData.OnTrophiesAdded.Add(*this, &SwazzleManager::HandleOnTrophiesAdded);
	TDAdManager::Init();
	GameApplication::Instance().Load();								// for scenes without the start-up
}

/// Friends see them.
void SwazzleManager::HandleOnTrophiesAdded()
{
	AccountManager::UpdateUserScore("fb1", userData.trophies, {*this, [this](const AccountManager::Score& inStored) {
		if (inStored && mPVLeaderboardUserModel)
			mPVLeaderboardUserModel->_LeaderboardUserScore = inStored;
	}});
}

int SwazzleManager::LevelCompleted()
{
	SwazzleManager& manager = Instance();
	if (!manager.mLevelData && manager.userData.LevelCompleted >= manager.maxLevels)
		manager.userData.LevelCompleted = 0;
	return manager.userData.LevelCompleted;
}

int SwazzleManager::NextRotationLevel()
{
	SwazzleLevelData* levels = pLevelData().Get();
	return levels ? levels->GetRandomLevel(CurrentLevelNo()) : CurrentLevelNo();
}

void SwazzleManager::SkipLevel()
{
	LevelCompleted(std::max(LevelCompleted(), CurrentLevelNo()));	// one that was chosen again is no progress
	Save();
}

void SwazzleManager::OnLevelCompleted(int inActualLevel)
{
	if (SwazzleLevelData* levels = pLevelData().Get())
	{
		bool changed = false;
		const std::vector<int> played = levels->SetPlayedLevels(inActualLevel, changed);
		if (changed)
			Instance().userData.SetMiscUserData(SwazzleLevelData::RANDOM_BUCKET, Value::List(played.begin(), played.end()));
	}
	LevelCompleted(std::max(LevelCompleted(), CurrentLevelNo()));
}

void SwazzleManager::GiveRewardCurrency(int inAmount)
{
	Instance().userData.AddCurrency(inAmount);
	Save();
}

bool SwazzleManager::TakeCurrency(int inAmount)
{
	if (inAmount < 0 || Instance().userData.TotalCurrency() < inAmount)
		return false;
	GiveRewardCurrency(-inAmount);
	return true;
}

void SwazzleManager::SetLevelData(AssetOf<SwazzleLevelData> inData)
{
	Instance().mLevelData = std::move(inData);
	if (SwazzleLevelData* levels = pLevelData().Get())
		levels->InitilizeRandomSystem(Instance().userData.GetMiscUserArrayData(SwazzleLevelData::RANDOM_BUCKET));
}

void SwazzleManager::SetBall(const SwazzleBallData& inBalls)
{
	SwazzleUserData& profile = Instance().userData;
	if (!profile.EquippedBall.empty())
		return;
	profile.EquippedBall = inBalls._DefaultBallName;
	profile.PurchasedGameItems.push_back(inBalls._DefaultBallName);
	Save();
}

LocalPlayerData::EquippedItems SwazzleManager::SetEquipedInventory(const SwazzleCostumeData& inCostumes)
{
	if (const auto own = SwazzleWardrobe::OwnLook())
		return *own;
	SwazzleUserData& profile = Instance().userData;
	const StrikoraCostumeData* costume = inCostumes.Find(profile.EquippedCostume);
	if (!costume)
	{
		costume = inCostumes.Find(inCostumes._DefaultCostumeName);
		if (!costume)
		{
			TDDebug::LogException("Default name provided in costume data does not match with any item");
			return {};
		}
		profile.EquippedCostume = costume->_CostumeName;
		profile.PurchasedGameItems.push_back(costume->_CostumeName);
		Save();
	}

	LocalPlayerData::EquippedItems equipped;
	const auto& items = GSConfiguration::mCatalog().gameItems;
	for (const std::string& id : costume->GameItemIds())
		if (const auto item = items.find(id); item != items.end())
			equipped[item->second.type] = id;
	if (!inCostumes._Skins.empty())
		equipped[GameItem::ItemType::SkinType] = inCostumes._Skins.front();
	if (std::ranges::find(inCostumes._Skins, inCostumes._DefaultFaceId) != inCostumes._Skins.end())
		equipped[GameItem::ItemType::Face] = inCostumes._DefaultFaceId;
	return equipped;
}

void SwazzleManager::AddDefendersExcludeItems(const SwazzleCostumeData& inCostumes)
{
	std::vector<std::string>& excluded = Instance().defendersExclude;
	excluded.clear();
	for (const StrikoraCostumeData& costume : inCostumes._Costumes)
		if (std::ranges::find(inCostumes._defendersExcludeNames, costume._CostumeName) != inCostumes._defendersExcludeNames.end())
			for (const std::string& id : costume.GameItemIds())
				if (!id.empty() && std::ranges::find(excluded, id) == excluded.end())
					excluded.push_back(id);

	const AssetOf<ArticleCatalogue>& catalogue = LockerRoomLogic::mArticleCat();
	for (const Ref<Hair>& hair : catalogue->hair)
		if (std::ranges::find(excluded, hair->ID) == excluded.end())
			catalogue->defenderHair.push_back(hair);
}
