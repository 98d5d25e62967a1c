#pragma once

#include "app/CareerModeRewards.h"
#include "app/CommonData.h"
#include "app/GameItem.h"
#include "app/GSLocalization.h"
#include "framework/assets/AssetBundleConfig.h"
#include "platform/core/Callback.h"

/// A language that the game offers, by its code.
struct SupportedLanguages
{
	std::string language;											// display name
	DESCRIBE(SupportedLanguages, language)
};

/// The catalogue that comes with the game.
struct Catalog
{
	OrderedMap<std::string, AssetBundleConfig> assetBundles;
	OrderedMap<std::string, GameItem> gameItems;
	OrderedMap<std::string, SupportedLanguages> supportedLanguages;
	std::optional<OrderedMap<std::string, CommonData>> common;		// none until it has arrived
	OrderedMap<std::string, CareerModeRewards> careerModeRewards;	// by chapter
	OrderedMap<std::string, GSLocalization> localization;
	int64_t serverResetTime = 0;									// seconds of `ServerTimeManager`

	DESCRIBE(Catalog, assetBundles, gameItems, supportedLanguages, common, careerModeRewards, localization, serverResetTime)
};

class GSConfiguration
{
public:
	/// The tables of the catalogue, by the names of its members.
	enum class DataSet
	{
		achievements, assetBundles, dailyBags, dailyLogin, dailySpinner, eventSystem, gacha, gameItems, localization, offers, supportedLanguages,
		tieredSpender, upgradePaths, vipSystem, virtualGoods, pvpRewards, levelData, faceItems, common, localNotification, pvpMedals, league,
		leagueRewards, adPlacements, adRewards, pvpBettings, ballXPUpgradeData, statsUpgradeData, freeCashAndRewardData, careerModeRewards, careerData,
		pvpChallengeData, ftueChallengeData, spinner, tutorialData, popupPriorityData, dailyMissionData, weeklyMissionData
	};

	/// Replaces one table by what a JSON text holds.
	static void InjectOfflineCalalog(DataSet inSet, std::string_view inJson);

	static Catalog& mCatalog();
	static bool pIsReady()											{ return mCatalog().common.has_value(); }
	static void GetServerTime(const Callback<int64_t>&)				{ }		// nobody answers
};
