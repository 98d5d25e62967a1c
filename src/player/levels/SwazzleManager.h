#pragma once

#include "framework/core/Singleton.h"
#include "player/levels/SwazzleData.h"
#include "player/levels/SwazzleLevelData.h"
#include "player/levels/SwazzleUserData.h"
#include "player/profile/Inventory.h"

/// The level mode: the player's profile in it, its levels, and what it pays.
class SwazzleManager : public Singleton<SwazzleManager>
{
public:
	static constexpr const char* REMOTE_REVIVE_KEY = "AppLevelReviveCount";
	static constexpr const char* REMOTE_CURRENCY_KEY = "AppInitialCurrency";

	// Of the profile.
	static int	LevelCompleted();
	static void	LevelCompleted(int inLevels)						{ Instance().userData.LevelCompleted = inLevels; }
	static int	CurrentLevelNo()									{ return LevelCompleted() + 1; }
	static int	TotalScore()										{ return Instance().userData.TotalScore; }
	static void	TotalScore(int inScore)								{ Instance().userData.TotalScore = inScore; }

	static int	NextRotationLevel();								// whose asset is played next; one that was drawn stays until it is done
	static void	OnLevelCompleted(int inActualLevel);				// whose asset was played
	static void	GiveDefaultRewardCurrency()							{ GiveRewardCurrency(Instance().defaultRewardCurrency); }
	// The level mode's coins. Both store the profile.
	static void	GiveRewardCurrency(int inAmount);
	static bool	TakeCurrency(int inAmount);							// all of it, or nothing and says no

	static int	RewardMultiplier()									{ return Instance().rewardMultiplier; }
	static int	MaxLevel()											{ return Instance().maxLevels; }
	static const std::string& DefaultPlayerName()					{ return Instance().defaultPlayerName; }
	static const AssetOf<SwazzleLevelData>& pLevelData()			{ return Instance().mLevelData; }		// none until it is loaded
	static void	SetLevelData(AssetOf<SwazzleLevelData> inData);

	// What the mode's players have and wear, all of the catalogue.
	static const Inventory& AllGameItems()							{ return Instance().inventoryEntries; }
	static const std::vector<std::string>& DefendersExcludeItems()	{ return Instance().defendersExclude; }		// ids that no defender wears
	static void	SetBall(const SwazzleBallData& inBalls);			// gives new players the default one
	static void	SetInventory(Inventory inItems)						{ Instance().inventoryEntries = std::move(inItems); }
	static void	AddDefendersExcludeItems(const SwazzleCostumeData& inCostumes);

	SwazzleUserData userData;
	int CurrentSession = 0;											// counted from 1, over all runs

	DESCRIBE(SwazzleManager, BASE(BaseBehaviour), maxLevels, initialCurrency, defaultRewardCurrency, rewardMultiplier, defaultPlayerName)

protected:
	void Created() override;
	void Started() override;

private:
	void OnRemoteSettingsLoaded(bool, bool, int);

	int maxLevels = 20;												// while there are no level data
	int initialCurrency = 100, defaultRewardCurrency = 150;
	int rewardMultiplier = 3;										// for a video after a level
	std::string defaultPlayerName = "GUEST";

	AssetOf<SwazzleLevelData> mLevelData;
	Inventory inventoryEntries;
	std::vector<std::string> defendersExclude;
};
