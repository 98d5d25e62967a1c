#pragma once

#include "platform/data/DataAsset.h"

/// One step of an achievement.
struct TDGooglePlayAchievementsInfo
{
	std::string _Name;
	std::string _AchievementId;										// at the platform
	int _UnlockValue = 0;											// counted from the first step on
	DESCRIBE(TDGooglePlayAchievementsInfo, _Name, _AchievementId, _UnlockValue)
};

struct TDGooglePlayAchievements
{
	std::string _Category;
	std::vector<TDGooglePlayAchievementsInfo> _Steps;
	DESCRIBE(TDGooglePlayAchievements, _Category, _Steps)
};

/// The built-in resource "TDGooglePlayAchievements".
class TDGooglePlayAchievementsData : public DataAsset
{
public:
	std::vector<TDGooglePlayAchievements> _Achievements;			// in the order of `PLSocialPlayServicesConst`
	DESCRIBE(TDGooglePlayAchievementsData, _Achievements)
};

/// What the player has achieved, counted over all matches and kept on the device. Without its data it only logs.
class TDGooglePlayAchievementManager
{
public:
	static TDGooglePlayAchievementManager& Instance();
	static void		Init();											// loads the achievements
	static void		IncrementAchievement(int inIndexInData, int inIncrement);

private:
	AssetOf<TDGooglePlayAchievementsData> mData;
};
