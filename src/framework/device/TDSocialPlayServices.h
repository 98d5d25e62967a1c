#pragma once

#include "platform/core/Callback.h"

#include <cstdint>
#include <string>

/// The platform's games service. This build has none: nothing is reported, and nobody is signed in.
class TDSocialPlayServices
{
public:
	static void Activate()											{ }
	static void Authenticate(const Callback<bool>& inOnAuthenticateCallback)	{ }		// never called
	static void PostLeadboardScore(const std::string& inLeaderBoardId, int64_t inScore)		{ }
};

struct PLSocialPlayServicesConst
{
	// Leaderboards. Those of the Android store are settings.
	static constexpr const char* TotalCashEarnedLeagueGC = "t0talcash";
	static constexpr const char* TotalMedalsEanedLeagueGC = "t0talMedals";
	static std::string TotalCashEarnedLeagueGP();
	static std::string TotalMedalsEanedLeagueGP();

	/// Categories of achievements, by their place in `TDGooglePlayAchievementsData`.
	enum Achievement
	{
		SendCash, SpinToWin, AddFriends, Win1vs1Matches, SendOfflineChallenges, CompleteHostChallenge, SendEnergy, FreeKickFinalRound, WinTournaments,
		WinOnlineChallengeMatches, UseFireBoosters, UseFreezeBoosters, UseComboBooster, UseRetakeBooster, Win1vs3Matches, WinMaxShieldsInStage,
		Win3MatchesWithSameOpponent, CompleteCaribbeanStage, WinAfterTieBreaker, OpenBags, UnlockRareBall, UnlockPremiumBall, Rank1stInMyLeague, Unlock1vs3,
		UseNationalOutfit, CollectShields, UseEmotIcons
	};
};
