#include "player/profile/UserData.h"

#include "framework/assets/ProductSettings.h"
#include "framework/device/TDSocialPlayServices.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "player/profile/GameMode.h"

using Tier = UserData::GameMode::Tier;

// Modes and tiers ----------------------------------------------------------------------------------------------------

Tier& UserData::GameMode::GetTierInfo(int inTier)
{
	const auto found = std::find_if(_Tiers.begin(), _Tiers.end(), [&](const Tier& tier) { return tier.TierNo() == inTier; });
	return found == _Tiers.end() ? _Tiers.emplace_back(inTier) : *found;
}

static void LogTier(const char* inWhat, const Tier& inTier)
{
	TDDebug::Log(Format("Tier {0} Updated, Total Matches: {1} Win {2} Loses {3}", inWhat, inTier.TotalMatches(), inTier.TotalWins(), inTier.TotalLoses()), TDDebug::Mask::UserData);
}

void Tier::AddWins(int inCount)
{
	_mWins += inCount;
	_mTotalMatches += inCount;
	LogTier("Win", *this);
}

void Tier::AddLose(int inCount)
{
	_mTotalMatches += inCount;
	LogTier("Lose", *this);
}

void UserData::UpdateStreakFor(const std::string& inMode, bool inWon)
{
	UserData* profile = pInstance();
	if (!profile)
		return;
	const auto count = [&](int& ioStreak) { ioStreak = inWon ? ioStreak + 1 : 0; };
	count(profile->TotalStreak);
	if (inMode == "OneVsOne")
		count(profile->VsGlobalWinStreak);
	else if (inMode == "KOTournament")
		count(profile->TournamentWinStreak);
	else if (inMode == "ChallengeFriends")
		count(profile->PWFWinStreak);
}

// Averages for each city ---------------------------------------------------------------------------------------------

static int ValueOr(const OrderedMap<std::string, int>& inValues, const std::string& inKey, int inDefault)
{
	const auto found = inValues.find(inKey);
	return found == inValues.end() ? inDefault : found->second;
}

int UserData::GetTotalMatchesPlayedInTier(const std::string& inCity) const	{ return ValueOr(TotalMatchesPlayed, inCity, 1); }
int UserData::GetMultiplayerAvgScore(const std::string& inCity) const		{ return ValueOr(MultiplayerAvgScore, inCity, 0); }
int UserData::GetAvgSuccessfulShots(const std::string& inCity) const		{ return ValueOr(TurnbasedSuccessfulShots, inCity, 0); }

/// `inMatches` with the new one.
static int NewAverage(int inOld, int inNew, int inMatches)
{
	return static_cast<int>((inNew + static_cast<int64_t>(inOld) * (inMatches - 1)) / inMatches);
}

int UserData::UpdateMultiplayerAvgScore(const std::string& inCity, const std::string&, int inScore)
{
	const int matches = ++TotalMatchesPlayed[inCity];
	const int old = GetMultiplayerAvgScore(inCity);
	const int average = NewAverage(old, inScore, matches);
	TDDebug::Log(Format("Updating the player average score in city: {0}\tPrevious Average Score: {1}\tCurrent Match score for Update{2}\tTotal Matches count{3}Updated Avg Score{4}",
		inCity, old, inScore, matches, average));
	return MultiplayerAvgScore[inCity] = average;
}

int UserData::UpdateSuccessfulShots(const std::string& inCity, int inShots)
{
	const int matches = std::max(TotalMatchesPlayed[inCity], 1);		// `UpdateMultiplayerAvgScore` counts them
	return TurnbasedSuccessfulShots[inCity] = NewAverage(GetAvgSuccessfulShots(inCity), inShots, matches);
}

// Medals and score ---------------------------------------------------------------------------------------------------

void UserData::UpdateCurrentMedalCount(int inCount, bool inAdd)
{
	UserData* profile = pInstance();
	if (!profile)
		return;
	int& medals = profile->CurrentMedals;
	if (inAdd)
		medals += inCount;
	else if (medals > 0)
		medals = std::max(0, medals - inCount);
	InvokeUpdatedEvent();
}

void UserData::UpdateTotalMedals(int inAmount)
{
	UserData* profile = pInstance();
	if (!profile)
		return;
	profile->TotalMedals += inAmount;
	if (const auto settings = ProductSettings::pInstance())
		TDSocialPlayServices::PostLeadboardScore(settings->_TotalMedalsLeaderboard, profile->TotalMedals);
	InvokeUpdatedEvent();
}

void UserData::AddScore(int inValue)
{
	Score += inValue;
	InvokeUpdatedEvent();
}

int UserData::TotalMatchesWonInChallenge() const
{
	return ChallengeProgress ? ChallengeProgress->TotalMatchesPlayed - ChallengeProgress->TotalLosses : -1;
}
