#pragma once

#include "platform/data/DataAsset.h"

// What the level mode gives and sells. The balls and pieces of clothing are articles of the catalogue.

/// What winning a level brings: money, and a new card in the wardrobe. The ball or costume on the card is still to be bought.
struct LevelWiseRewardData
{
	int _CurrencyToReward = 0;
	std::string _RewardedGameItem;									// a ball's id or a costume's name, which is `_IsHidden` until then; or none

	DESCRIBE(LevelWiseRewardData, _CurrencyToReward, _RewardedGameItem)
};

class SwazzleRewardData : public DataAsset
{
public:
	std::vector<LevelWiseRewardData> _Rewards;						// by level

	int CurrencyOf(int inLevel) const;								// counted from 1; of the last level for those beyond
	DESCRIBE(SwazzleRewardData, _Rewards)
};

class SwazzleBallData : public DataAsset
{
public:
	struct BallData
	{
		std::string _GameItemId, _BallRewardIcon;
		int _Price = 100;
		bool _CanUnlockWithVideoAd = false;
		bool _IsHidden = false;										// until it is owned, or the level is won that brings its card

		DESCRIBE(BallData, _GameItemId, _BallRewardIcon, _Price, _CanUnlockWithVideoAd, _IsHidden)
	};

	std::string _DefaultBallName;
	std::vector<BallData> _Balls;

	DESCRIBE(SwazzleBallData, _DefaultBallName, _Balls)
};

/// Clothes that belong together.
struct StrikoraCostumeData
{
	std::string _CostumeName, _CostumeIcon, _CostumeRewardIcon;
	std::string _BottomGameItemId, _HeadGearGameItemId, _ShoesGameItemId, _SocksGameItemId, _TopGameItemId;
	std::vector<std::string> GameItemIds() const					{ return {_BottomGameItemId, _HeadGearGameItemId, _ShoesGameItemId, _SocksGameItemId, _TopGameItemId}; }
	int _Price = 100;
	bool _CanUnlockWithVideoAd = false;
	bool _IsHidden = false;

	DESCRIBE(StrikoraCostumeData, _CostumeName, _CostumeIcon, _CostumeRewardIcon, _BottomGameItemId, _HeadGearGameItemId, _ShoesGameItemId,
		_SocksGameItemId, _TopGameItemId, _Price, _CanUnlockWithVideoAd, _IsHidden)
};

class SwazzleCostumeData : public DataAsset
{
public:
	std::string _DefaultCostumeName;
	std::vector<StrikoraCostumeData> _Costumes;
	std::vector<std::string> _Skins;								// articles
	std::string _DefaultFaceId;
	std::vector<std::string> _defendersExcludeNames;				// costumes that no defender wears

	const StrikoraCostumeData* Find(std::string_view inName) const;
	DESCRIBE(SwazzleCostumeData, _DefaultCostumeName, _Costumes, _Skins, _DefaultFaceId, _defendersExcludeNames)
};
