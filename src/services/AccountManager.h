#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/device/PlayerAccounts.h"

struct LeaderboardUserScore
{
	std::string userId;
	int score = 0;
	std::string userName;
	std::string photoUrl;
	int64_t timestamp = 0;											// Unix seconds

	DESCRIBE(LeaderboardUserScore, userId, score, userName, photoUrl, timestamp)
};

/// The player's last known score at the publisher.
class PVLeaderboardUserModel : public KVModel
{
public:
	std::optional<LeaderboardUserScore> _LeaderboardUserScore;
	DESCRIBE(PVLeaderboardUserModel, BASE(KVModel), _LeaderboardUserScore)
};

/// The player's account at the publisher, and the scores of friends.
class AccountManager
{
public:
	using Score = std::optional<LeaderboardUserScore>;
	using Scores = std::vector<LeaderboardUserScore>;

	static bool			HasLoggedIn()								{ return !GetUserId().empty(); }		// not as a guest
	static std::string	GetUserId()									{ return PlayerAccounts::Get().pId(); }
	static std::string	GetUserDisplayName()						{ return PlayerAccounts::Get().pName(); }
	static std::string	GetUserPhotoUrl()							{ return PlayerAccounts::Get().pPhotoAddress(); }

	/// Calls exactly one of the three; the last one when device and account both hold data, which can't be told apart yet.
	static void Login(SignInWith inProvider, bool inSilent, Callback<> inOnSuccess, Callback<> inOnFailure, Callback<> inOnMerge = {});
	static void GetTopFriendScores(const std::string& inBoard, int inTotal, Callback<const Scores&> inOnSuccess, Callback<> inOnFailure);
	/// Answers with the stored score, or none.
	static void UpdateUserScore(const std::string& inBoard, int inScore, Callback<const Score&> inOnFinished);
};
