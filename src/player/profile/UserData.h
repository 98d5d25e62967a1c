#pragma once

#include "framework/device/WebServiceEvent.h"
#include "platform/core/Event.h"
#include "platform/core/SharedField.h"
#include "platform/data/Asset.h"
#include "player/configuration/records/ArticleType.h"
#include "player/configuration/records/ChallengeData.h"
#include "player/configuration/records/CurrencyType.h"
#include "player/configuration/records/CustomJerseyColor.h"
#include "player/profile/MetPlayer.h"

class PreviousPlayerData;
class Texture;
struct BagSlots;
struct LocalPlayerData;
struct MatchInfo;
struct Rewards;
struct SwazzleInventory;
struct TDMarkeItem;
struct TDPurchaseHistory;

/// The player's profile: statistics, flags, what he owns and wears, and a store of small values for all parts of the game.
/// One for the whole run, stored as one document: whatever is changed in it is on the disk by the end of the frame.
///
/// The player's record (`mPlayer`: names, balances, inventory) and the snapshot of its earlier values begin anew with each
/// run and are no part of the document.
class UserData
{
public:
	static constexpr const char* PLAYERS_FIRST_WIN = "PlayersFirstWin";
	static constexpr const char* JERSY_NAME = "jersyName";
	static constexpr const char* JERSY_NUMBER = "jersyNumber";
	static constexpr const char* JERSY_COLOR = "color";
	static constexpr const char* SKIN_KEY = "SkinKey";
	static constexpr const char* HAIR_KEY = "HairKey";
	static constexpr const char* SHIRT_KEY = "ShirtKey";
	static constexpr const char* SHORTS_KEY = "ShortsKey";
	static constexpr const char* SOCKS_KEY = "SocksKey";
	static constexpr const char* SHOES_KEY = "ShoesKey";
	static constexpr const char* BALL_KEY = "BallKey";
	static constexpr const char* FACESTYLE_KEY = "FaceStyleKey";
	static constexpr const char* EYEWEAR_KEY = "EyewearKey";
	static constexpr const char* FACIAL_HAIR_KEY = "FacialHairKey";
	static constexpr const char* PLAYER_PIC_KEY = "PlayerPictureKey";
	static constexpr const char* SESSION_COUNT_KEY = "SessionCountKey";

	struct GameMode;												// in GameMode.h

	UserData();
	UserData(UserData&&) noexcept;
	UserData& operator=(UserData&&) noexcept;
	~UserData();

	// The one profile -----------------------------------------------------------------------------------------------------

	static UserData*	pInstance();								// none, with an error line, before `Initialize`
	static void			Initialize();								// an empty profile when there is none
	/// The stored profile, or a default one when there is none that can be read.
	static UserData&	LoadFromLocal();
	static UserData&	CreateDefaultUserData();					// keeps the profile that is there
	static void			ResetPlayerData();							// keeps it, too
	static void			ResetCareerProgress();
	static std::string	LoadLocalJson();							// the document; empty without a profile
	static void			OnSaveEvent(WebServiceEvent inEvent);		// of the backend's copy

	static bool&		pLoggedIn();

	// Listeners are told at once when they are added.
	static void			AddListener(const Callback<UserData&>& inListener);
	static void			RemoveListener(const Callback<UserData&>& inListener);
	static void			InvokeUpdatedEvent();
	static Event<UserData&>& OnPlayerDataUpdatedEvent();
	void				RefreshData();								// tells of the balances and the profile

	Event<>				OnCurrencyUpdate;
	Event<>				OnRewardAdded;
	Event<float>		OnCurrencyUpdateWithAnimation;				// seconds
	static Event<>&		OnFacebookLinkedWithBackend();
	void				Dummy()										{ OnFacebookLinkedWithBackend()(); }

	// The player's record ---------------------------------------------------------------------------------------------------

	static LocalPlayerData&	mPlayer();
	static LocalPlayerData&	pPlayer()								{ return mPlayer(); }
	static PreviousPlayerData* pPreviousPlayerData();				// none before the first update
	void				UpdatePreviousPlayerData();
	static void			SetPlayerData(const std::string& inJson);	// a new player when empty
	static void			InjectSwazzleInventory(SwazzleInventory inItems);

	static std::string	GetName();
	static std::string	GetNameGS()									{ return GetName(); }
	static std::string	GetPlayerID();
	std::string			BuddyCode() const;
	static std::string	GetPlayerBuddycodeGS();
	static std::string	GetCountryGS();
	static std::string	GetLanguage();
	static int			GetEnergy();
	static int			GetVipTier();
	static int64_t		GetDailyLoginNext();						// Unix seconds
	static int			GetDailyLoginToRedeem();
	static int64_t		GetDailySpinnerNext();						// Unix seconds
	static void			AddDailyBagData(std::optional<std::vector<int>> inNext, std::optional<std::vector<int>> inProgress, std::optional<std::vector<int>> inTier);
	static int			GetDailyBagsNext();							// the earliest one; 0 when there is none
	static int			GetDailyBagsProgress();						// of that one
	static int			GetDailyBagsTiers();						// of the first slot
	static std::string	GetPlayerLeaderboard();						// "Gold" of "league.2.Gold"
	static double		GetDaysAged();								// whole days since the first login
	static std::string&	pPlayerLeagueTier();

	// Money -----------------------------------------------------------------------------------------------------------------
	// Soft and hard currency and energy come and go here alone. Each change is stored and told at once. The level mode has a
	// purse of its own, with the same pair: `SwazzleManager::GiveRewardCurrency` and `TakeCurrency`.

	void				AddCurrency(CurrencyType inType, int inValue);
	bool				SubtractCurrency(CurrencyType inType, int inValue);		// takes all of it, or nothing and says no
	void				AddSoftCurrency(int inValue)				{ AddCurrency(CurrencyType::SoftCurrency, inValue); }
	void				AddHardCurrency(int inValue)				{ AddCurrency(CurrencyType::HardCurrency, inValue); }
	bool				SubtractSoftCurrency(int inValue)			{ return SubtractCurrency(CurrencyType::SoftCurrency, inValue); }
	bool				SubtractHardCurrency(int inValue)			{ return SubtractCurrency(CurrencyType::HardCurrency, inValue); }
	void				AddRewards(const Rewards& inRewards, bool inCurrencyUpdated);		// currencies only when `inCurrencyUpdated`
	void				UpdateCurrency(int inSoft, int inHard);		// the new balances
	void				UpdateCurrencyWithAnimation(float inTime)	{ OnCurrencyUpdateWithAnimation(inTime); }
	static int			GetBalance(CurrencyType inType);			// 0 for kinds that can't be counted
	static int			GetSoftcurrency();
	static int			GetHardcurrency();
	static int			GetDifference(int inCost)					{ return inCost - GetSoftcurrency(); }		// what is missing

	// Small values of all parts of the game ---------------------------------------------------------------------------------

	void				SetCustomData(const std::string& inKey, Value inValue);	// and saves
	void				SaveObject(const std::string& inKey, const std::string& inValue)	{ SetCustomData(inKey, inValue); }
	static void			AddData(const std::string& inKey, Value inValue);
	static void			RemoveKey(const std::string& inKey);
	static bool			HasKey(const std::string& inKey);
	static bool			HasObjectExist(const std::string& inKey)	{ return HasKey(inKey); }

	// Without a default a missing key throws, and so does a value of another kind.
	static const Value&	GetData(const std::string& inKey);
	static Value		GetData(const std::string& inKey, Value inDefault);
	static int			GetInt(const std::string& inKey);
	static int			GetInt(const std::string& inKey, int inDefault);		// the default for other kinds, too
	static std::string	GetString(const std::string& inKey);
	static std::string	GetString(const std::string& inKey, const std::string& inDefault);		// throws when it is no text
	/// Enters an empty value under a missing key. An empty value is none.
	Value				GetCustomData(const std::string& inKey);

	// Items, purchases, other players ---------------------------------------------------------------------------------------

	int					GetOwnedItemCount(const std::string& inId) const;
	void				AddToOwnedItems(const std::string& inId, int inCount);
	static bool			IsItemOwned(const std::string& inId);		// in the inventory, with its pack, or bought as a whole costume
	static bool			IsPackOwned(const std::string& inId);

	static TDPurchaseHistory GetPurchaseHistory();
	static void			AddPurchaseToHistory(const TDMarkeItem& inItem);
	static bool			IsItemPurchased(const std::string& inProductId);
	static float		TotalDollarsSpent();
	static bool			IsPayingUser();

	static void			UpdateBlockedList(const std::string& inUuid, bool inIsBlocked);
	static bool			IsBlocked(const std::string& inUuid);

	static bool			LocalNotificationsEnabled();				// a preference of the device
	static void			LocalNotificationsEnabled(bool inEnabled);

	// Statistics ------------------------------------------------------------------------------------------------------------

	/// Modes with a streak of their own: "OneVsOne", "KOTournament", "ChallengeFriends".
	static void			UpdateStreakFor(const std::string& inMode, bool inWon);
	// Running averages for each city. Each call counts as a match of the city and gives the new average.
	int					UpdateMultiplayerAvgScore(const std::string& inCity, const std::string& inTierId, int inScore);
	int					UpdateSuccessfulShots(const std::string& inCity, int inShots);
	int					GetMultiplayerAvgScore(const std::string& inCity) const;
	int					GetAvgSuccessfulShots(const std::string& inCity) const;
	int					GetTotalMatchesPlayedInTier(const std::string& inCity) const;		// at least 1

	static void			UpdateCurrentMedalCount(int inCount, bool inAdd);
	static void			UpdateTotalMedals(int inAmount);
	int					GetTotalMedals() const						{ return TotalMedals; }
	void				AddScore(int inValue);
	void				SubtractScore(int inValue)					{ AddScore(-inValue); }
	int					GetTotalCashWinnings() const				{ return TotalSCWinningsMM + TotalSCWinningsFM + TotalSCWinningsMisc; }
	int					GetTotalWins() const						{ return TotalPWFWon + TotalTournamentsWon + TotalOnevsXWon; }
	int					TotalMatchesWonInChallenge() const;			// -1 without a challenge

	// Looks -----------------------------------------------------------------------------------------------------------------

	/// What the player's figure wears, by type of article. Costumes have no key of their own and share the empty one.
	void				SavePlayerCustomizationByType(ArticleType inType, const std::string& inId);
	Value				GetCustomizationName(const std::string& inKey) const;	// an id, or none
	static Event<ArticleType, const std::string&>& OnPlayerCustomizationUpdate();

	static bool			pIsMale();
	void				SaveGenderType(bool inIsMale);

	void				SetJersyInfo(const std::string& inName, const std::string& inNumber, CustomJerseyColor inColor, const Callback<bool>& = {});
	Value				GetJersyDataByKey(const std::string& inKey) const;		// or none

	static void			OnPlayerPicDone(AssetOf<Texture> inPicture);
	static Event<const AssetOf<Texture>&>& OnPlayerPicIsUpdated();	// black when there is no picture
	const AssetOf<Texture>& pAvatarPicture() const					{ return mAvatarPicture; }		// the last one, or none
	static AssetOf<Texture> pPicture();								// the same, or that of an earlier run
	static AssetOf<Texture> GetCountryFlag(const std::string& inCountry);
	static AssetOf<Texture> GetCountryFlag()						{ return GetCountryFlag(GetCountryGS()); }
	static AssetOf<Texture> GetCountryFlagGS()						{ return GetCountryFlag(); }

	// The document ----------------------------------------------------------------------------------------------------------

	std::vector<MatchInfo>&		pCareerProgress()					{ return mCareerProgress; }		// in the order of all matches
	std::vector<std::string>&	pUnlockedGates();					// of the career

	std::optional<ChallengeData> ChallengeProgress;
	int TotalTournamentsWon = 0;
	int TotalOnevsXWon = 0;
	int TotalPWFWon = 0;											// against friends
	int TotalSCWinningsMM = 0, TotalSCWinningsFM = 0;				// soft currency won in multiplayer and friend matches
	int PWFWinStreak = 0, VsGlobalWinStreak = 0, TournamentWinStreak = 0, TotalStreak = 0;
	int TotalSCWinningsMisc = 0;									// soft currency won otherwise
	int TotalMedals = 0, CurrentMedals = 0;
	int TotalWinningsLB = 0;										// counted for the league's leaderboard
	std::string Zone = "Beginner";									// of the league
	int Score = 0;
	int TotalGoals = 0;
	int FBConnectShown = 0;											// how often the player was asked to connect
	bool FBConnectRewarded = false;
	bool NotifyFriendOnline = true, NotifyChallengeReceived = true, NotifyGiftSent = true;
	bool ThreeRoundUnlocked = false, FourPlayersUnlocked = false;
	bool VsGlobalToggleClicked = false, TournamentToggleClicked = false;
	std::optional<std::string> FBID;
	OrderedMap<std::string, GameMode> _GameModeInfo;
	std::optional<std::vector<std::string>> UnlockedGates, BlockedUsers;
	std::shared_ptr<TDPurchaseHistory> PurchaseHistroy;				// none before the first purchase
	std::shared_ptr<BagSlots> _BagSlots;
	OrderedMap<std::string, Value> CustomData;
	std::optional<OrderedMap<std::string, Value>> JersyData, CustomizationData;
	OrderedMap<std::string, std::string> PlayerOwnedItems;			// id and count, a decimal text
	OrderedMap<std::string, int> MultiplayerAvgScore, TurnbasedSuccessfulShots, TotalMatchesPlayed;		// by city
	OrderedMap<std::string, int> TournamentsWon, TournamentsLost, EmojiUsedCount;
	OrderedMap<std::string, MetPlayer> MetPlayers;					// by name

private:
	void	SetBalance(CurrencyType inType, int inBalance);			// at least 0
	bool	StoredNotifications() const								{ return LocalNotificationsEnabled(); }
	std::string StoredID() const									{ return GetPlayerID(); }
	std::vector<std::string> StoredGates() const					{ return UnlockedGates.value_or(std::vector<std::string>()); }
	Value	StoredPicture() const									{ return {}; }		// pictures aren't stored

	std::vector<MatchInfo> mCareerProgress;
	AssetOf<Texture> mAvatarPicture;

	DESCRIBE(UserData, ChallengeProgress, TotalTournamentsWon, TotalOnevsXWon, TotalPWFWon, TotalSCWinningsMM, TotalSCWinningsFM, PWFWinStreak,
		VsGlobalWinStreak, TournamentWinStreak, TotalStreak, TotalSCWinningsMisc, TotalMedals, CurrentMedals, TotalWinningsLB, Zone, Score, TotalGoals,
		FBConnectShown, FBConnectRewarded, NotifyFriendOnline, NotifyChallengeReceived, NotifyGiftSent, ThreeRoundUnlocked, FourPlayersUnlocked,
		VsGlobalToggleClicked, TournamentToggleClicked, FBID, _GameModeInfo, UnlockedGates, BlockedUsers, PurchaseHistroy, _BagSlots, CustomData, JersyData,
		CustomizationData, PlayerOwnedItems, MultiplayerAvgScore, TurnbasedSuccessfulShots, TotalMatchesPlayed, TournamentsWon, TournamentsLost, EmojiUsedCount, MetPlayers,
		GETTER("LocalNotificationsEnabled", StoredNotifications), GETTER("BuddyCode", BuddyCode), GETTER("UUID", StoredID), GETTER("pUnlockedGates", StoredGates),
		NAMED(mCareerProgress, "pCareerProgress"), GETTER("pAvatarPicture", StoredPicture))
};
