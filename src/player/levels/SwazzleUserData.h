#pragma once

#include "platform/core/Describe.h"
#include "platform/core/Event.h"
#include "player/configuration/records/CurrencyType.h"

#include <string>
#include <vector>

/// The player's profile in the level mode, stored as one text among the preferences.
struct SwazzleUserData
{
	static constexpr const char* SAVEUSERDATA = "SAVEUSERDATA";

	SwazzleUserData() = default;
	SwazzleUserData(int inLevel, int inTotalScore, std::string inPlayerName, int inCurrency, int inInitialLives);
	/// The stored one, or a new one with these values.
	static SwazzleUserData GetUserData(int inCurrency, const std::string& inName, int inReviveCount);
	std::string	Text() const;										// as it is stored

	int			TotalCurrency() const								{ return mTotalCurrency; }
	void		TotalCurrency(int inCurrency)						{ mTotalCurrency = inCurrency; OnCurrencyUpdate(); }
	void		AddCurrency(int inCurrency)							{ TotalCurrency(PurseWith(mTotalCurrency, inCurrency)); }
	void		AddLives(int inLives);
	void		SetTrophies(int inTrophies);						// adds them
	void		UpdatePlayerRank(int inRank);
	void		UpdatePlayerLeague(std::string inLeague);
	void		UpdateBalance(int inRewardAmount);
	std::string	GetLangaugeCode();									// "en"; the device's until the player has chosen

	// Small values of all parts of the mode. None gives the type's default.
	void		SetMiscUserData(const std::string& inKey, Value inValue)		{ MiscUserData[inKey] = std::move(inValue); }
	Value		GetMiscUserData(const std::string& inKey) const;
	std::vector<int> GetMiscUserArrayData(const std::string& inKey) const;

	std::string PlayerName;
	int LevelCompleted = 0;											// how many
	int mTotalCurrency = 0;
	int Lives = 0;													// shots that can be taken back
	int TotalScore = 0;
	std::vector<std::string> PurchasedGameItems;					// balls by id, costumes by name
	std::vector<std::string> NewRewardedItems;						// that the player hasn't seen yet
	std::string EquippedBall, EquippedCostume;
	int CoinStoreAdSeen = 0;
	int64_t CoinStoreAdSeenResetTime = 0;
	int ReviveStoreAdSeen = 0;
	int64_t ReviveStoreAdSeenResetTime = 0;
	OrderedMap<std::string, Value> MiscUserData;
	std::string SelectedLanguage;									// its code
	bool IsAdsRemoved = false;
	int64_t PowerUpFireBallResetTImer = 0;
	bool IsRetryFTUEDone = false, IsPowerUpFTUEDone = false, IsSwipFTUEDone = false;		// tutorials
	bool IsColorTargetFTUEDone = false, IsTargetFTUEDone = false, IsRingTargetFTUEDone = false, IsDeflectorFTUEDone = false;
	int playerLeagueRank = 100;
	std::string playerLeague = "Beginner";
	int playerLeagueId = 1;
	int trophies = 0;
	int playerFbRank = 0;
	int sc_balance = 0;

	Event<> OnCurrencyUpdate;
	Event<int> OnLivesUpdated, OnSoftCurrencyUpdated;				// the new number

	DESCRIBE(SwazzleUserData, PlayerName, LevelCompleted, mTotalCurrency, Lives, TotalScore, PurchasedGameItems, NewRewardedItems, EquippedBall, EquippedCostume,
		CoinStoreAdSeen, CoinStoreAdSeenResetTime, ReviveStoreAdSeen, ReviveStoreAdSeenResetTime, MiscUserData, SelectedLanguage, IsAdsRemoved,
		PowerUpFireBallResetTImer, IsRetryFTUEDone, IsPowerUpFTUEDone, IsSwipFTUEDone, IsColorTargetFTUEDone, IsTargetFTUEDone, IsRingTargetFTUEDone,
		IsDeflectorFTUEDone, playerLeagueRank, playerLeague, playerLeagueId, trophies, playerFbRank, sc_balance)
};
