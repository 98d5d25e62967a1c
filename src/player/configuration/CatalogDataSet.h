#pragma once

/// Tables of the catalogue, most by the names of its members.
enum class CatalogDataSet
{
	achievements, assetBundles, dailyBags, dailyLogin, dailySpinner, eventSystem, gacha, gameItems, localization, offers, supportedLanguages,
	tieredSpender, upgradePaths, vipSystem, virtualGoods, pvpRewards, levelData, faceItems, common, localNotification, pvpMedals, league,
	leagueRewards, adPlacements, adRewards, pvpBettings, ballXPUpgradeData, statsUpgradeData, freeCashAndRewardData, careerModeRewards, careerData,
	pvpChallengeData, ftueChallengeData, spinner, tutorialData, popupPriorityData, dailyMissionData, weeklyMissionData
};
