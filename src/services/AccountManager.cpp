#include "services/AccountManager.h"

#include "framework/util/TimeUtilities.h"

#include <algorithm>

static LeaderboardUserScore ToScore(const PlayerScore& inScore)
{
	return {inScore.mPlayerId, static_cast<int>(inScore.mScore), inScore.mName, inScore.mPhotoAddress, TimeUtilities::GetEpochTime()};
}

void AccountManager::Login(SignInWith inProvider, bool inSilent, Callback<> inOnSuccess, Callback<> inOnFailure, Callback<>)
{
	PlayerAccounts::Get().SignIn(inProvider, inSilent, Callback<SignInResult>::Free([inOnSuccess, inOnFailure](SignInResult inResult) {
		(inResult == SignInResult::Success ? inOnSuccess : inOnFailure)();
	}));
}

void AccountManager::GetTopFriendScores(const std::string& inBoard, int inTotal, Callback<const Scores&> inOnSuccess, Callback<> inOnFailure)
{
	PlayerAccounts::Get().GetFriendScores(inBoard, inTotal, PlayerAccounts::ScoresAnswer::Free([inOnSuccess, inOnFailure](const std::optional<std::vector<PlayerScore>>& inScores) {
		if (!inScores)
			return inOnFailure();
		Scores scores;
		std::ranges::transform(*inScores, std::back_inserter(scores), ToScore);
		inOnSuccess(scores);
	}));
}

void AccountManager::UpdateUserScore(const std::string& inBoard, int inScore, Callback<const Score&> inOnFinished)
{
	PlayerAccounts::Get().SendScore(inBoard, inScore, Callback<const std::optional<PlayerScore>&>::Free([inOnFinished](const std::optional<PlayerScore>& inStored) {
		inOnFinished(inStored ? Score(ToScore(*inStored)) : Score());
	}));
}
