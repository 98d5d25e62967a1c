#pragma once

#include "services/accounts/AccountManagerImpl.h"
#include "services/accounts/UserDatabase.h"
#include "services/publisher/Singletons.h"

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

/// The player's account at the publisher, his record there, and the scores of friends. Guests have none of it, and play on.
class AccountManager : public Plumvane::SingletonPersistentAutoCreate<AccountManager>
{
public:
	using Score = std::optional<LeaderboardUserScore>;
	using Scores = std::vector<LeaderboardUserScore>;

	static constexpr const char* SignInStateSaveString = "sign_in_state";
	static constexpr const char* CachedScorePrefixSaveString = "cached_score";
	static constexpr int FRIEND_LIST_TIMEOUT = 1800;				// seconds for which a list of friends holds

	/// What it works with, and the routine that sets it up: wait for it. Without it the defaults of this platform hold.
	Routine				Init(std::unique_ptr<AccountManagerImpl> inImpl, std::unique_ptr<IUserDatabase> inUserDatabase);

	/// Calls exactly one of the three; the last one when device and account both hold data: then ask the player, and
	/// `SetMergeResult`. A silent one shows nothing to the player. Nothing for `UNKNOWN`.
	static void			Login(SignInState inState, bool inSilent, Callback<> inOnSuccess, Callback<> inOnFailure, Callback<> inOnMerge = {});
	static void			LoginGuest();
	static bool			CanLogin(SignInState inState);				// this device has that provider
	/// Whose data count: those of the device, or those of the account.
	void				SetMergeResult(bool inLocal);

	static SignInState	pSignInState()								{ return Instance().signInState; }
	static bool			HasLoggedIn();								// not as a guest
	static std::string	GetUserId();								// empty for guests, like the next two
	static std::string	GetUserDisplayName();
	static std::string	GetUserPhotoUrl();

	// The record on this device and the publisher's; none when it is of another class, or isn't there.
	template <class T> T* GetUserData()								{ auto* records = Database<T>(); return records ? &records->GetData() : nullptr; }
	template <class T> T* GetRemoteUserData()						{ auto* records = Database<T>(); return records ? records->GetRemoteData() : nullptr; }
	void				MarkUserDataChanged()						{ userDatabase->MarkUserDataChanged(); }

	static void			GetTopFriendScores(const std::string& inSubPath, int inTotal, Callback<const Scores&> inOnSuccess, Callback<> inOnFailure);
	/// Answers with the stored score, or none. A score that couldn't be sent goes along with the next one.
	static void			UpdateUserScore(const std::string& inSubPath, int inScore, Callback<const Score&> inOnFinished);

	Event<const std::string&, const std::string&> OnUserScoreChanged;		// board and score

	DataConflictType dataConflictType = DataConflictType::NONE;
	std::string googleWebClientID;
	std::string databaseRootPath = "strikora", userDatabaseSubPath = "users", leaderboardSubPath = "leaderboards";		// in the database
	bool allowFriends = true;

	DESCRIBE(AccountManager, googleWebClientID, databaseRootPath, userDatabaseSubPath, leaderboardSubPath, allowFriends)

protected:
	void				Created() override;

private:
	template <class T> FirebaseUserDatabase<T>* Database()			{ return dynamic_cast<FirebaseUserDatabase<T>*>(userDatabase.get()); }

	Routine				LoginRoutine(SignInState inState, bool inSilent, Callback<> inOnSuccess, Callback<> inOnFailure, Callback<> inOnMerge);
	Routine				GetFriendList();
	Routine				PullRemoteData(std::string inUserId);
	void				SetSignInState(SignInState inState);		// and stores it
	std::string			Path(const std::string& inSubPath) const;

	std::unique_ptr<AccountManagerImpl> impl;
	std::unique_ptr<IUserDatabase> userDatabase;
	SignInState signInState = SignInState::UNKNOWN, otherSignInState = SignInState::UNKNOWN;
	double friendListRequestTime = -FRIEND_LIST_TIMEOUT;			// real time
};
