#include "player/profile/PlayerRecord.h"

#include "framework/util/NewerMembers.h"
#include "platform/core/Service.h"
#include "platform/data/Json.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/MatchInfo.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

namespace
{
	constexpr const char* cKey = "PlayerRecord";
	constexpr size_t cLoadout = 3;									// balls that a player takes along

	struct Kept
	{
		bool mIsRestored = false;
		LocalPlayerData::Inventory mOtherBalls;						// that this version doesn't have: the next one may
		NewerMembers mNewer;
	};

	bool IsBall(const std::string& inId)							{ return GSConfiguration::GetGameItemType(inId) == GameItem::ItemType::Ball; }
	bool Holds(const std::vector<std::string>& inIds, const std::string& inId)		{ return std::ranges::find(inIds, inId) != inIds.end(); }

	/// The map and the main screen once had one list, the map's: the main screen gets its copy, and what was open stays open.
	void TakeOverMap(std::vector<GSCareerLevelProgress::Chapter>& outChapters)
	{
		UserData& profile = PlayerIOManager::UserData();
		const std::vector<MatchInfo>& map = profile.pCareerProgress();
		if (map.empty())
			return;
		outChapters.resize(std::max<size_t>(outChapters.size(), 1));
		auto& levels = outChapters.front().levels;
		levels.resize(std::max(levels.size(), map.size()));
		for (size_t i = 0; i < map.size(); ++i)
		{
			levels[i].score = static_cast<int>(map[i].highScore);
			if (const std::string stage = EnumName(static_cast<Stage>(map[i].stageID)); !Holds(profile.pUnlockedGates(), stage))
				profile.pUnlockedGates().push_back(stage);
		}
	}
}

void PlayerRecord::Restore()
{
	LocalPlayerData& player = UserData::mPlayer();
	Kept& kept = State<Kept>() = {.mIsRestored = true};
	const std::string stored = UserData::GetData(cKey, {}).AsText("{}");
	const auto read = Json::Read<PlayerRecord>(stored);
	if (read)
		kept.mNewer.Find(stored, PlayerRecord::StaticClass());
	const PlayerRecord record = read.value_or(PlayerRecord());
	if (record.careerModeProgress)
		player.careerModeProgress.careerLevelProgress = *record.careerModeProgress;
	else
		TakeOverMap(player.careerModeProgress.careerLevelProgress.chapters);
	player.arenaTier = record.arenaTier;
	player.medals = record.medals;
	player.ArenaWiseProgress = record.arenas;
	for (const auto& [key, value] : record.publicData)
		player.publicData[key] = value;
	if (UserData::HasKey(cKey))
	{
		player.SetCurrency(record.softCurrency, record.hardCurrency);
		for (const auto& [id, entry] : record.balls)
			(IsBall(id) ? player.inventory : kept.mOtherBalls)[id] = entry;
		player.SetLoadout(record.loadout);
		std::erase_if(player.loadout, std::not_fn(&IsBall));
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
	for (const auto& [id, entry] : player.inventory)
		if (IsBall(id))
		{
			if (!Holds(bought, id))
				bought.push_back(id);
			if (player.loadout.size() < cLoadout && !Holds(player.loadout, id))
				player.loadout.push_back(id);
		}
}

void PlayerRecord::TakeAlong(const std::string& inBall, const std::string& inBefore)
{
	std::vector<std::string>& loadout = UserData::mPlayer().loadout;
	if (!UserData::mPlayer().inventory.contains(inBall) || Holds(loadout, inBall))
		return;
	if (loadout.size() < cLoadout)
		return loadout.push_back(inBall);
	const auto before = std::ranges::find(loadout, inBefore);
	(before == loadout.end() ? loadout.back() : *before) = inBall;
}

void PlayerRecord::Keep()
{
	const Kept& kept = State<Kept>();
	if (!kept.mIsRestored)
		return;
	const LocalPlayerData& player = UserData::mPlayer();
	PlayerRecord record{player.softCurrency, player.hardCurrency, kept.mOtherBalls, player.loadout, player.rotatingDeals, player.currentRotatingDealStartTime,
		player.careerModeProgress.careerLevelProgress, player.isMale, player.arenaTier, player.medals, player.ArenaWiseProgress, player.publicData};
	for (const auto& [id, entry] : player.inventory)
		if (IsBall(id))
			record.balls[id] = entry;
	UserData::AddData(cKey, kept.mNewer.AddTo(Json::Write(record)));
}

void PlayerRecord::Release()
{
	Keep();
	State<Kept>().mIsRestored = false;
}
