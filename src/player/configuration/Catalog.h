#pragma once

#include "player/configuration/AssetBundleConfig.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSLocalization.h"
#include "player/configuration/records/CareerModeRewards.h"
#include "player/configuration/records/FaceItem.h"
#include "player/configuration/records/Gacha.h"
#include "player/configuration/records/GameItem.h"
#include "player/configuration/records/Offer.h"
#include "player/configuration/records/PVPData.h"
#include "player/configuration/records/Placements.h"
#include "player/configuration/records/RewardTables.h"
#include "player/configuration/records/TieredSpender.h"
#include "player/configuration/records/TutorialData.h"
#include "player/configuration/records/UpgradePath.h"
#include "player/configuration/records/VirtualGood.h"

/// A language that the game offers.
struct SupportedLanguages
{
	std::string _id;												// its code: "en"
	std::string language;											// as the player reads it
	DESCRIBE(SupportedLanguages, _id, language)
};

/// The tables of the catalogue, by which nearly every screen, reward and rule of a match goes.
///
/// `cOffline` in GSConfiguration.cpp names those that come with the game. Only a backend would fill the others:
/// they are empty.
struct Catalog
{
	/// A level of the player, which he reaches by experience.
	struct LevelData
	{
		std::string _id;											// the level
		int xpRequired = 0;
		int hcAwarded = 0;											// hard currency
		DESCRIBE(LevelData, _id, xpRequired, hcAwarded)
	};
	struct CareerData
	{
		uint32_t _id = 0;											// the chapter
		uint32_t maxEnergy = 0;										// while the player is in it
		DESCRIBE(CareerData, _id, maxEnergy)
	};
	/// Something of which the device reminds the player.
	struct LocalNotifications
	{
		std::string _NotificationTitle, _NotificationBody;			// keys of the localisation
		float _TriggerTimeInHours = 0.0f;							// after the game was left
		DESCRIBE(LocalNotifications, _NotificationTitle, _NotificationBody, _TriggerTimeInHours)
	};

	// Single values of `properties`, or the default.
	std::string	GetStringProperty(const std::string& inKey, const std::string& inDefault) const;
	int			GetIntProperty(const std::string& inKey, int inDefault) const;
	double		GetDoubleProperty(const std::string& inKey, double inDefault) const;
	bool		GetBoolProperty(const std::string& inKey, bool inDefault) const;

	void		SetBotNames(std::vector<std::string> inNames)		{ botNames = {{"BotNames", std::move(inNames)}}; }
	/// What a ball's upgrade to that level is worth; -1 for legendary balls, which have no upgrades.
	int			GetItemUpgradeValueBasedOnRarityAndLevel(Rarity inRarity, int inLevel) const;
	const auto&	currentChallengeData() const						{ return ftueChallengeData; }

	OrderedMap<std::string, AssetBundleConfig> assetBundles;
	std::optional<DailyLogin> dailyLogin;
	int64_t serverResetTime = 0;									// seconds of `ServerTimeManager`
	OrderedMap<std::string, Gacha> gacha;
	OrderedMap<std::string, GameItem> gameItems;
	OrderedMap<std::string, FaceItem> faceItems;
	OrderedMap<std::string, GSLocalization> localization;
	OrderedMap<std::string, Offer> offers;
	OrderedMap<std::string, SupportedLanguages> supportedLanguages;
	std::optional<TieredSpender> tieredSpender;
	OrderedMap<std::string, UpgradePath> upgradePaths;
	OrderedMap<std::string, std::vector<VIPSystemTiers>> vipSystem;
	OrderedMap<std::string, VirtualGood> virtualGoods;
	OrderedMap<std::string, PVPReward> pvpRewards;
	OrderedMap<int, LevelData> levelData;
	std::optional<OrderedMap<std::string, CommonData>> common;		// none until it has arrived
	std::vector<LocalNotifications> localNotification;
	OrderedMap<int, PVPMedalConfig> pvpMedals;						// by arena, from 1
	OrderedMap<std::string, AdPlacement> adPlacements;
	OrderedMap<std::string, AdReward> adRewards;
	OrderedMap<std::string, std::vector<std::string>> botNames;		// under "BotNames"
	OrderedMap<int, PVPBetting> pvpBettings;						// by arena, from 1
	OrderedMap<int, BallXPUpgradeData> ballXPUpgradeData;			// by the ball's level
	OrderedMap<int, StatsUpdgradeData> statsUpgradeData;
	OrderedMap<std::string, FreeCashAndRewardData> freeCashAndRewardData;
	OrderedMap<std::string, CareerModeRewards> careerModeRewards;	// by chapter, from "1"
	OrderedMap<int, CareerData> careerData;							// by chapter, from 1
	OrderedMap<std::string, PVPBaseChallengeData> pvpChallengeData, ftueChallengeData;
	OrderedMap<std::string, TutorialData> tutorialData;
	OrderedMap<std::string, PopupPriorityData> popupPriorityData;
	OrderedMap<std::string, Value> properties;
	int64_t weeklyLBReset = 0, dailyLBReset = 0;					// Unix seconds, not stored

	DESCRIBE(Catalog, assetBundles, dailyLogin, serverResetTime, gacha, gameItems, faceItems, localization, offers, supportedLanguages, tieredSpender,
		upgradePaths, vipSystem, virtualGoods, pvpRewards, levelData, common, localNotification, pvpMedals, adPlacements, adRewards, botNames, pvpBettings,
		ballXPUpgradeData, statsUpgradeData, freeCashAndRewardData, careerModeRewards, careerData, pvpChallengeData, ftueChallengeData, tutorialData,
		popupPriorityData, properties)
};
