#pragma once

#include "platform/data/DataAsset.h"
#include "player/configuration/records/CurrencyType.h"
#include "player/reports/AdState.h"

/// The steps that players go through one after the other, and how far they get.
struct TDUpsightFunnel
{
	std::string _FunnelName;
	std::vector<std::string> _Events;								// in order
	DESCRIBE(TDUpsightFunnel, _FunnelName, _Events)
};

/// What events and their values are called at the providers of analytics: the built-in resource "TDAnalyticsEventsData".
/// Texts that it doesn't set are those below.
class TDAnalyticEventsData : public DataAsset
{
public:
	static constexpr const char* CAREER_MODE_EXTRAKICK = "careermode_extrakick";		// a place for `_TriggerLocation`

	static TDAnalyticEventsData& pInstance();

	/// From 1; 0 for an unknown funnel or event.
	int				GetStepNumber(const std::string& inFunnelName, const std::string& inEventName) const;
	void			RecordCurrencySpentEvent(CurrencyType inType, int inAmount, const std::string& inPlacement) const;
	void			AddEventsWithState(AdState inCurrentState, AdType inCurrentAdType) const;

	std::string StandardEvent = "standard_event", EventTime = "event_time", EventId = "event_id", SessionId = "session_id";
	std::string GameVersion = "game_version", Platform = "platform", OSVersion = "os_version", DeviceId = "device_id", FormFactor = "form_factor";
	std::string AudioEnabled = "audio_enabled", GraphicsState = "graphics_state", ItemEarned = "item_earned", DeviceName = "device_name";
	std::string InstallDate = "install_date", Language = "language", Country = "country", SessionCount = "session_count";
	std::string FacebookConnect = "facebook_connect", PayingUser = "paying_user", InstallCountry = "install_country";
	std::string InstallVersion = "install_version", AppId = "app_id", DaysAged = "days_aged", TotalMatchesPlayed = "total_matches_played";
	std::string BagsInSlot = "bags_in_slot", BagIdUnlocking = "bag_id_unlocking", IPAddress = "ip_address";
	std::string CurrentStadiumTier = "current_stadium_tier", HighestStadiumTierUnlocked = "highest_stadium_tier_unlocked";
	std::string MedalBalance = "medal_balance", MatchEvent = "match_event", MatchAction = "match_action", FailureReason = "failure_reason";
	std::string OpponentName = "opponent_name", MatchType = "match_type", MatchId = "match_id", MapId = "map_id", BallsEquipped = "balls_equipped";
	std::string PlayerTurnStatus = "player_turn_status", BallChosen = "ball_chosen", BallUsed = "ball_used", AbilityBarFilled = "ability_bar_filled";
	std::string AbilityUsed = "ability_used", CurveApplied = "curve_applied", BallKickTime = "ball_kick_time";
	std::string BallPositionBeforeShoot = "ball_position_before_shoot", BallPositionNearGoalPost = "ball_position_near_goal_post";
	std::string ScenarioChosen = "scenario_chosen", GoaliePosition = "goalie_position", AudiblesShown = "audibles_shown";
	std::string AudibleChosen = "audible_chosen", AudibleChosenTime = "audible_chosen_time", MatchOutcome = "match_outcome";
	std::string GoalStatus = "goal_status", PlayerAbilitiesUsed = "player_abilities_used", OpponentAbilitiesUsed = "opponent_abilities_used";
	std::string DefenderSaves = "defender_saves", GoalieSaves = "goalie_saves", MatchTime = "match_time", MatchLootBag = "match_loot_bag";
	std::string Bot = "bot", GachaEvent = "gacha_event", GachaId = "gacha_id", GachaAction = "gacha_action", GachaSource = "gacha_source";
	std::string PurchaseAction = "purchase_action", ItemPurchase = "item_purchase", Quantity = "quantity", ItemCategory = "item_category";
	std::string IAPAction = "iap_action", IAPId = "iap_id", IAPSource = "iap_source", Revenue = "revenue", IAPItems = "iap_items";
	std::string ItemUpgrade = "item_upgrade", CardsSunk = "cards_sunk", ItemRarity = "item_rarity", NewLevel = "new_level";
	std::string UpgradeAction = "upgrade_action", CardUpgraded = "card_upgraded", RateAction = "rate_action", InterstitialAd = "interstitial_ad";
	std::string TriggerLocation = "trigger_location", VideoAdViews = "video_ad_views", RewardAd = "reward_ad";
	std::string MatchStartDuration = "match_start_duration", BundleStarter = "bundle_starter", GoldMini = "gold_mini", GoldStack = "gold_stack";
	std::string GoldVault = "gold_vault", GoldWallet = "gold_wallet", GoldBox = "gold_box", CashMini = "cash_mini", CashStack = "cash_stack";
	std::string FirstLaunch = "first_launch", FifthLaunch = "fifth_launch", FourthLaunch = "fourth_launch", SecondLaunch = "second_launch";
	std::string TenthLaunch = "tenth_launch", ThirdLaunch = "third_launch", TwentiethLaunch = "twentieth_launch", CompletedFtue = "completed_ftue";
	std::string BagDiamond = "bag_diamond", BagGold = "bag_gold", BagPlatinum = "bag_platinum", GameProgressFunnel = "game_progress";
	std::string SessionTime = "current_session_time", TimeZone = "timezone", SoftCurrencyBalance = "sc_balance", HardCurrencyBalance = "hc_balance";
	std::string DisplayName = "user_name", PlayerId = "user_id", NumberOfBagsInSlot = "num_bags_in_slots", PlayerGoalScored = "player_goals_scored";
	std::string OpponentGoalScored = "opponent_goals_scored", MedalsEarned = "medals", ResourceManagerReady = "resource_ready";
	std::string HardCurrencySunk = "hc_sunk", SoftCurrencySunk = "sc_sunk", HardCurrencyEarned = "hc_earned", SoftCurrencyEarned = "sc_earned";
	std::string UpgradedCategory = "upgrade_category", RateGameEvents = "rate_game", TutorialId = "step_id", TutorialNumber = "step_number";
	std::string VideoStarted = "started", VideoCompleted = "ended", VideoCancelled = "cancelled", GoldMoutain = "gold_mountain";
	std::string CashValut = "cash_vault", Completed10Matches = "completed_10matches", Completed1Match = "completed_1matches";
	std::string Completed2Matches = "completed_2matches", Completed5Matches = "completed_5matches", RewardedVideoCash = "rewardedvideo_cash";
	std::string RewardedVideoGold = "rewardedvideo_gold", RewardedViewMM = "rewardedvideo_mm", RewardedVideoSurvey = "rewardedvideo_survey";
	std::string RewardedVideoBag = "rewardedvideo_bag", CareerChapter = "Career_Chapter", LevelAttempts = "attemptsLevel";
	std::string RoundAttempts = "attemptsRound", RoundSuccess = "RoundSuccess", RoundFail = "RoundFail", RoundTimeRemaining = "RoundTimeRemaining";
	std::string RoundShotsRemaining = "RoundShotsRemaining", RoundRetries = "RoundRetries", RoundExtras = "RoundExtras", RoundGiveUp = "RoundGiveUp";
	std::string RoundBoosterUsed = "RoundBoosterUsed", RoundBoosterType = "RoundBoosterType_", GoalScoreArea = "GoalScoreArea";
	std::string ChallengeModeEvents = "ChallengeModeEvents", ChallengeStart = "Challenge_Start", ChallengeMatchPlayed = "Challenge_MatchPlayed";
	std::string ChallengeMatchAgainstBot = "Challenge_AgainstBot", ChallengeMatchAgainstPlayer = "Challenge_AgainstPlayer";
	std::string ChallengeMatchWon = "Challenge_Won", ChallengeMatchLost = "Challenge_Lost", ChallengeAbandoned = "Challenge_Abandoned";
	std::string ChallengeMatchTied = "Challenge_Tied", ChallengeRewardClaimed = "Challenge_Reward_Claimed";
	std::string ChallengeStrikeOut = "Challenge_Strike_Out", ChallengeComplete = "Challenge_Complete", ChallengeRestart = "Challenge_Restart";
	std::string DailyMissionEvents = "DailyMissionEvents", WeeklyMissionEvents = "WeeklyMissionEvents";
	std::string DailyMissionStarted = "Daily_Mission_Started", WeeklyMissionStarted = "Weekly_Mission_Started";
	std::string DailyMissionEnded = "Daily_Mission_Ended", WeeklyMissionEnded = "Weekly_Mission_Ended", FreeCashAndReward = "FreeCashAndReward";

	std::string _TriggerLocation;									// where the next video is asked for
	std::vector<TDUpsightFunnel> _Funnels;

	DESCRIBE(TDAnalyticEventsData, StandardEvent, EventTime, EventId, SessionId, GameVersion, Platform, OSVersion, DeviceId, FormFactor,
		AudioEnabled, GraphicsState, ItemEarned, DeviceName, InstallDate, Language, Country, SessionCount, FacebookConnect, PayingUser,
		InstallCountry, InstallVersion, AppId, DaysAged, TotalMatchesPlayed, BagsInSlot, BagIdUnlocking, IPAddress, CurrentStadiumTier,
		HighestStadiumTierUnlocked, MedalBalance, MatchEvent, MatchAction, FailureReason, OpponentName, MatchType, MatchId, MapId, BallsEquipped,
		PlayerTurnStatus, BallChosen, BallUsed, AbilityBarFilled, AbilityUsed, CurveApplied, BallKickTime, BallPositionBeforeShoot,
		BallPositionNearGoalPost, ScenarioChosen, GoaliePosition, AudiblesShown, AudibleChosen, AudibleChosenTime, MatchOutcome, GoalStatus,
		PlayerAbilitiesUsed, OpponentAbilitiesUsed, DefenderSaves, GoalieSaves, MatchTime, MatchLootBag, Bot, GachaEvent, GachaId, GachaAction,
		GachaSource, PurchaseAction, ItemPurchase, Quantity, ItemCategory, IAPAction, IAPId, IAPSource, Revenue, IAPItems, ItemUpgrade, CardsSunk,
		ItemRarity, NewLevel, UpgradeAction, CardUpgraded, RateAction, InterstitialAd, TriggerLocation, VideoAdViews, RewardAd, MatchStartDuration,
		BundleStarter, GoldMini, GoldStack, GoldVault, GoldWallet, GoldBox, CashMini, CashStack, FirstLaunch, FifthLaunch, FourthLaunch,
		SecondLaunch, TenthLaunch, ThirdLaunch, TwentiethLaunch, CompletedFtue, BagDiamond, BagGold, BagPlatinum, GameProgressFunnel, SessionTime,
		TimeZone, SoftCurrencyBalance, HardCurrencyBalance, DisplayName, PlayerId, NumberOfBagsInSlot, PlayerGoalScored, OpponentGoalScored,
		MedalsEarned, ResourceManagerReady, HardCurrencySunk, SoftCurrencySunk, HardCurrencyEarned, SoftCurrencyEarned, UpgradedCategory,
		RateGameEvents, TutorialId, TutorialNumber, VideoStarted, VideoCompleted, VideoCancelled, GoldMoutain, CashValut, Completed10Matches,
		Completed1Match, Completed2Matches, Completed5Matches, RewardedVideoCash, RewardedVideoGold, RewardedViewMM, RewardedVideoSurvey,
		RewardedVideoBag, CareerChapter, LevelAttempts, RoundAttempts, RoundSuccess, RoundFail, RoundTimeRemaining, RoundShotsRemaining,
		RoundRetries, RoundExtras, RoundGiveUp, RoundBoosterUsed, RoundBoosterType, GoalScoreArea, ChallengeModeEvents, ChallengeStart,
		ChallengeMatchPlayed, ChallengeMatchAgainstBot, ChallengeMatchAgainstPlayer, ChallengeMatchWon, ChallengeMatchLost, ChallengeAbandoned,
		ChallengeMatchTied, ChallengeRewardClaimed, ChallengeStrikeOut, ChallengeComplete, ChallengeRestart, DailyMissionEvents, WeeklyMissionEvents,
		DailyMissionStarted, WeeklyMissionStarted, DailyMissionEnded, WeeklyMissionEnded, FreeCashAndReward, _TriggerLocation, _Funnels)
};
