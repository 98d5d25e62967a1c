#include "check_content/Checks.h"

#include "economy/purchases/StoreData.h"
#include "match/MatchData.h"
#include "match/boosters/BoosterData.h"
#include "modes/bonus/FreeKickMiniGameData.h"
#include "modes/league/LeagueData.h"
#include "platform/core/Text.h"
#include "platform/data/Json.h"
#include "platform/data/Xml.h"
#include "player/configuration/Catalog.h"
#include "player/profile/BagDrop.h"
#include "presentation/effects/QualityManager.h"

#include <fmt/format.h>

#include <fstream>
#include <regex>
#include <sstream>

static std::string TextOf(const std::filesystem::path& inFile)
{
	std::ostringstream text;
	text << std::ifstream(inFile).rdbuf();
	return text.str();
}

/// Reads a loose file as the game does. The game skips what it doesn't know; here it is a fault, which comes by the log.
static void FromJson(const std::filesystem::path& inFile, const FieldType& inType, void* outRecord)
{
	Json::Read(TextOf(inFile), inType, outRecord, {.mKnownOnly = true, .mFile = inFile.string()});
}

template <class T>
static T FromJson(const SourceTree& inSources, const char* inName)
{
	T record{};
	if (const auto file = inSources.mLoose.find(inName); file != inSources.mLoose.end())
		FromJson(file->second, cFieldType<T>, &record);
	return record;
}

template <class T>
static T FromXml(const SourceTree& inSources, const char* inName, Faults& outFaults, std::string_view inRoot = {})
{
	const auto file = inSources.mLoose.find(inName);
	if (file == inSources.mLoose.end())
		return {};
	const std::string text = TextOf(file->second);
	T record{};
	try { record = Xml::Read<T>(text, inRoot, file->second.string()); }
	catch (const ReadError& error) { outFaults.AddLine(error.what()); return {}; }

	const std::string known = Xml::Write(record, "utf-8", inRoot);
	static const std::regex cElement("<\\w+>");
	for (std::sregex_iterator element(text.begin(), text.end(), cElement), end; element != end; ++element)
		if (known.find(element->str()) == std::string::npos)
			outFaults.AddAt(inName, element->str(), "nothing reads " + element->str());
	return record;
}

static bool BringsNothing(const Rewards& inRewards)
{
	const auto isNone = [](int inAmount) { return inAmount <= 0; };
	const bool hasMoney = inRewards.currencies && !inRewards.currencies->empty(), hasItems = inRewards.items && !inRewards.items->empty();
	return (!hasMoney && !hasItems && !inRewards.energy && !inRewards.unboundedEnergy) || isNone(inRewards.energy.value_or(1)) ||
		   (hasMoney && std::ranges::any_of(*inRewards.currencies, [&](const auto& c) { return isNone(c.second); })) ||
		   (hasItems && std::ranges::any_of(*inRewards.items, [&](const Rewards::Item& i) { return isNone(i.qty); }));
}

void CheckRecords(const SourceTree& inSources, Faults& outFaults)
{
	Catalog catalog;
	for (const auto& [name, file] : inSources.mLoose)
		if (const Member* table = name.starts_with("offline/") ? Catalog::StaticClass().Field(file.stem().string()) : nullptr)
			FromJson(file, *table->mType, table->In(&catalog));
	FromJson<TDQualityConfigs>(inSources, "quality_setting.json");

	const auto expectText = [&](const std::string& inFile, const std::string& inKey) {
		if (!catalog.localization.contains(inKey))
			outFaults.AddAt(inFile, inFile.ends_with(".xml") ? '>' + inKey + '<' : '"' + inKey + '"', fmt::format("there is no text \"{}\"", inKey));
	};

	static constexpr const char *cItems = "offline/gameItems.json", *cGoods = "offline/virtualGoods.json", *cStore = "store_data_Plumvane.json", *cLeagues = "leaderboard.json";
	for (const auto& [id, item] : catalog.gameItems)
		if (item.type == GameItem::ItemType::Ball)
		{
			expectText(cItems, item.displayName);
			expectText(cItems, item.description);
			if (!catalog.upgradePaths.contains(item.upgradePath))
				outFaults.AddAt(cItems, '"' + id + '"', fmt::format("the ball \"{}\" has no upgradePath \"{}\"", id, item.upgradePath));
		}
	for (const auto& [id, path] : catalog.upgradePaths)
		for (size_t i = 0; i < path.levels.size(); ++i)
			if (path.levels[i].level != static_cast<int>(i) + 1)
				outFaults.AddAt("offline/upgradePaths.json", '"' + id + '"', fmt::format("\"{}\": expected level {}, found {}", id, i + 1, path.levels[i].level));
	for (const auto& [id, good] : catalog.virtualGoods)
	{
		expectText(cGoods, good.name);
		if (!inSources.Find(good.imgAssetId) && !inSources.Find("storeicons/" + good.imgAssetId))
			outFaults.AddAt(cGoods, '"' + good.imgAssetId + '"', fmt::format("there is no picture \"storeicons/{}\"", good.imgAssetId));
		if (std::ranges::find(good.tags, VirtualGood::VGoodTags::noAds) == good.tags.end() && BringsNothing(good.rewards))
			outFaults.AddAt(cGoods, '"' + id + '"', fmt::format("\"{}\" brings nothing, or 0 of something", id));
		for (const Rewards::Item& item : good.rewards.items.value_or(std::vector<Rewards::Item>()))
			if (!catalog.gameItems.contains(item.id))
				outFaults.AddAt(cGoods, '"' + item.id + '"', fmt::format("there is no article \"{}\"", item.id));
	}
	for (const auto& [arena, stake] : catalog.pvpBettings)
		if (!inSources.Find("tierimages/" + stake.stadiumName))
			outFaults.AddAt("offline/pvpBettings.json", '"' + stake.stadiumName + '"', fmt::format("there is no picture \"tierimages/{}\"", stake.stadiumName));
	int before = -1;
	for (const auto& [level, needs] : catalog.levelData)
		if (needs.xpRequired <= std::exchange(before, needs.xpRequired))
			outFaults.AddAt("offline/levelData.json", '"' + std::to_string(level) + '"', fmt::format("level {} needs no more xpRequired than the one before", level));
	for (const Catalog::LocalNotifications& notice : catalog.localNotification)
		for (const std::string& key : {notice._NotificationTitle, notice._NotificationBody})
			expectText("offline/localNotification.json", key);

	for (const MarketItemData& item : FromJson<StoreData>(inSources, cStore).marketItems)
	{
		expectText(cStore, item.titleKey);
		const RewardData::Reward reward = item.reward.value_or(RewardData::Reward());
		if (reward.good && !catalog.virtualGoods.contains(*reward.good))
			outFaults.AddAt(cStore, '"' + *reward.good + '"', fmt::format("{} has no \"{}\"", cGoods, *reward.good));
		if (reward.GetRewardCount() <= 0 && reward.energy.value_or(0) <= 0 && reward.unlimitedEnergy.value_or(0) <= 0 && !reward.good && !reward.noAds)
			outFaults.AddAt(cStore, '"' + item.id + '"', fmt::format("\"{}\" brings nothing", item.id));
	}
	before = 0;
	for (const LeaderBoardLeagueData& league : FromJson<LeaderBoardPromotionData>(inSources, cLeagues).leaderBoardLeagueDatas)
	{
		if (league.leagueTrophiesRequiredToPass <= std::exchange(before, league.leagueTrophiesRequiredToPass))
			outFaults.AddAt(cLeagues, '"' + league.leagueName + '"', fmt::format("the league \"{}\" needs no more trophies than the one before", league.leagueName));
		expectText(cLeagues, league.leagueName);
		if (std::ranges::none_of(league.leagueRewardData.rewards, [](const RewardData::Reward& r) { return r.GetRewardCount() > 0; }))
			outFaults.AddAt(cLeagues, '"' + league.leagueName + '"', fmt::format("the league \"{}\" brings nothing", league.leagueName));
	}

	static constexpr const char *cStages = "stage_unlock_data.xml", *cPowers = "booster_data.xml", *cCards = "free_kick_minigame_data.xml", *cBags = "bag_drops.xml";
	for (const BagDrop::Saga::Drop& drop : FromXml<XMLBagDrop>(inSources, cBags, outFaults, "BagDrops").mBagDrop.mSaga.Drops)
		if (!catalog.virtualGoods.contains(drop.RewardBagID))
			outFaults.AddAt(cBags, '>' + drop.RewardBagID + '<', fmt::format("{} has no \"{}\"", cGoods, drop.RewardBagID));
	for (const StageData& stage : FromXml<StageDatabase>(inSources, cStages, outFaults, "StageDataBase").StageDataList)
	{
		expectText(cStages, stage._DisplayName);
		if (!stage._AssetPath.empty() && !inSources.Find(stage._AssetPath))
			outFaults.AddAt(cStages, stage._AssetPath, fmt::format("there is no asset \"{}\"", stage._AssetPath));
	}
	for (const PowerUpUsageDetail& power : FromXml<BoosterPricingData>(inSources, cPowers, outFaults)._BoosterData)
		expectText(cPowers, power._Description);
	for (const MiniGameRewardData& card : FromXml<FreeKickMiniGameData>(inSources, cCards, outFaults).MiniGameCard)
		for (const MiniGameStageData& round : card.StageData)
			if (round.Reward == 0)
				outFaults.AddAt(cCards, "<Reward>0<", "a card holds nothing; a joker is -1");
			else if (round.Type == CurrencyType::Bag && !round.IsCommonBag() && !EqualsIgnoringCase(round.SubType, "Premium"))
				outFaults.AddAt(cCards, '>' + round.SubType + '<', fmt::format("a bag is Common or Premium, not \"{}\"", round.SubType));
}
