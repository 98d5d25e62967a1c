#include "app/profile/PlayerRecord.h"

#include "app/configuration/GSConfiguration.h"
#include "app/profile/UserData.h"
#include "career/play/CareerProgress.h"
#include "modes/levels/SwazzleManager.h"
#include "platform/core/Service.h"
#include "platform/data/Json.h"

namespace
{
	constexpr const char* cKey = "PlayerRecord";
	constexpr size_t cLoadout = 3;									// balls that a player takes along

	struct Kept { bool mIsRestored = false; };

	bool IsBall(const std::string& inId)							{ return GSConfiguration::GetGameItemType(inId) == GameItem::ItemType::Ball; }
	bool Holds(const std::vector<std::string>& inIds, const std::string& inId)		{ return std::ranges::find(inIds, inId) != inIds.end(); }
}

void PlayerRecord::Restore()
{
	LocalPlayerData& player = UserData::mPlayer();
	State<Kept>().mIsRestored = true;
	const PlayerRecord record = Json::Read<PlayerRecord>(UserData::GetString(cKey, "{}")).value_or(PlayerRecord());
	if (record.careerModeProgress)
		player.careerModeProgress.careerLevelProgress = *record.careerModeProgress;
	else
		CareerProgress::TakeOver();
	player.arenaTier = record.arenaTier;
	player.medals = record.medals;
	player.ArenaWiseProgress = record.arenas;
	for (const auto& [key, value] : record.publicData)
		player.publicData[key] = value;
	if (UserData::HasKey(cKey))
	{
		player.SetCurrency(record.softCurrency, record.hardCurrency);
		for (const auto& [id, entry] : record.balls)
			if (IsBall(id))
				player.inventory[id] = entry;
		player.SetLoadout(record.loadout);
		player.rotatingDeals = record.rotatingDeals;
		player.currentRotatingDealStartTime = record.currentRotatingDealStartTime;
		player.isMale = record.isMale;
	}
	if (SwazzleManager::HasInstance())
		player._ShowAds = !SwazzleManager::Instance().userData.IsAdsRemoved;
	ShareBalls();
}

void PlayerRecord::ShareBalls()
{
	if (!SwazzleManager::HasInstance())
		return;
	LocalPlayerData& player = UserData::mPlayer();
	std::vector<std::string>& bought = SwazzleManager::Instance().userData.PurchasedGameItems;
	for (const std::string& id : bought)
		if (IsBall(id) && !player.inventory.contains(id))
			player.inventory[id] = {id, 1, 1, EnumName(GameItem::ItemType::Ball)};
	const size_t before = bought.size();
	for (const auto& [id, entry] : player.inventory)
		if (IsBall(id))
		{
			if (!Holds(bought, id))
				bought.push_back(id);
			if (player.loadout.size() < cLoadout && !Holds(player.loadout, id))
				player.loadout.push_back(id);
		}
	if (bought.size() > before)
		SwazzleManager::Save();
}

void PlayerRecord::PutFirst(const std::string& inBall)
{
	std::vector<std::string>& loadout = UserData::mPlayer().loadout;
	if (!UserData::mPlayer().inventory.contains(inBall))
		return;
	std::erase(loadout, inBall);
	loadout.insert(loadout.begin(), inBall);
	loadout.resize(std::min(loadout.size(), cLoadout));
	UserData::Save();
}

void PlayerRecord::Keep()
{
	if (!State<Kept>().mIsRestored)
		return;
	const LocalPlayerData& player = UserData::mPlayer();
	PlayerRecord record{player.softCurrency, player.hardCurrency, {}, player.loadout, player.rotatingDeals, player.currentRotatingDealStartTime,
		player.careerModeProgress.careerLevelProgress, player.isMale, player.arenaTier, player.medals, player.ArenaWiseProgress, player.publicData};
	for (const auto& [id, entry] : player.inventory)
		if (IsBall(id))
			record.balls[id] = entry;
	UserData::AddData(cKey, Json::Write(record));
}
