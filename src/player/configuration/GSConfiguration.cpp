#include "player/configuration/GSConfiguration.h"

#include "framework/log/TDDebug.h"
#include "framework/util/JsonExtensions.h"
#include "platform/core/Service.h"

#include <algorithm>

namespace
{
	using enum GSConfiguration::DataSet;

	constexpr GSConfiguration::DataSet cOffline[]{assetBundles, gameItems, localization, supportedLanguages, faceItems, common, localNotification, upgradePaths, virtualGoods,
		pvpBettings, pvpMedals, levelData, careerData, careerModeRewards, ballXPUpgradeData, popupPriorityData, vipSystem};
	constexpr int64_t cNoReset = 1527724800;						// 2018-05-31

	struct Configuration
	{
		Catalog mCatalog;
		bool mIsReady = false;
		Event<const Catalog&> mLoaded;
		Event<const Catalog&, GSConfiguration::DataSet> mUpdated;
	};

	bool Set(Catalog& outCatalog, GSConfiguration::DataSet inSet, std::string_view inJson)
	{
		if (std::ranges::find(cOffline, inSet) == std::end(cOffline))
			return true;
		const Member* table = Catalog::StaticClass().Field(EnumName(inSet));
		void* content = table->In(&outCatalog);
		table->mType->mClear(content);
		return Json::Read(inJson, *table->mType, content, JsonSettings());
	}
}

Catalog&	GSConfiguration::mCatalog()								{ return State<Configuration>().mCatalog; }
bool		GSConfiguration::pIsReady()								{ return State<Configuration>().mIsReady; }
int64_t		GSConfiguration::pDailyLBReset()						{ return pIsReady() ? mCatalog().dailyLBReset : cNoReset; }
int64_t		GSConfiguration::pWeeklyLBReset()						{ return pIsReady() ? mCatalog().weeklyLBReset : cNoReset; }

bool GSConfiguration::InjectOfflineCalalog(DataSet inSet, std::string_view inJson)
{
	State<Configuration>().mIsReady = true;
	return Set(mCatalog(), inSet, inJson);
}

void GSConfiguration::InjectOfflineCalalog(const OrderedMap<DataSet, std::string>& inJsonBySet)
{
	Catalog catalog;
	for (const auto& [set, json] : inJsonBySet)
		Set(catalog, set, json);
	mCatalog() = std::move(catalog);
	State<Configuration>().mIsReady = true;
}

const GameItem* GSConfiguration::FindItem(const std::string& inId)
{
	const auto& items = mCatalog().gameItems;
	const auto found = items.find(inId);
	return found == items.end() ? nullptr : &found->second;
}

const GameItem* GSConfiguration::GetItem(const std::string& inId)
{
	const GameItem* item = FindItem(inId);
	if (!item)
		TDDebug::LogError("Failed to fetch item that isn't present in game items " + inId);
	return item;
}

GameItem::ItemType GSConfiguration::GetGameItemType(const std::string& inId)
{
	const GameItem* item = FindItem(inId);
	return item ? item->type : GameItem::ItemType::None;
}

Event<const Catalog&>& GSConfiguration::OnConfigLoaded()			{ return State<Configuration>().mLoaded; }
Event<const Catalog&, GSConfiguration::DataSet>& GSConfiguration::OnConfigUpdated()		{ return State<Configuration>().mUpdated; }

void GSConfiguration::AddConfigLoadedListener(const Callback<const Catalog&>& inCallback)
{
	if (pIsReady())
		inCallback(mCatalog());
	else if (inCallback)
		OnConfigLoaded().Add(inCallback);
}

void GSConfiguration::AddConfigUpdatedListener(const Callback<const Catalog&, DataSet>& inCallback)
{
	if (inCallback)
		OnConfigUpdated().Add(inCallback);
}

void GSConfiguration::RemoveConfigLoadedListener(const Callback<const Catalog&>& inCallback)				{ OnConfigLoaded().Remove(inCallback); }
void GSConfiguration::RemoveConfigUpdatedListener(const Callback<const Catalog&, DataSet>& inCallback)		{ OnConfigUpdated().Remove(inCallback); }
void GSConfiguration::TriggerConfigUpdate(DataSet inSet)			{ OnConfigUpdated()(mCatalog(), inSet); }
