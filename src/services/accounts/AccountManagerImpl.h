#pragma once

#include "platform/core/Routine.h"
#include "platform/device/PlayerAccounts.h"

class AccountManager;

/// Who the player has signed in as.
enum class SignInState { UNKNOWN, GUEST, FACEBOOK, GOOGLE_PLAY, APPLE, GOOGLE };		// UNKNOWN: hasn't chosen yet
enum class DataConflictType { NONE = -1, LOCAL_REMOTE, ACCOUNT_ACCOUNT };
enum class ProcessResult { UNKNOWN, SUCCESS, FAILURE, FAILURE_CONFLICT };

/// How a platform signs its players in. Each login is a routine that ends with a `processResult`.
class AccountManagerImpl : public Tracked
{
public:
	static constexpr int FACEBOOK_FRIEND_LIMIT = 50;

	virtual void	Init(AccountManager& inAccountManager);
	virtual void	Logout(SignInState inState);
	virtual Routine	LoginFacebook()									{ return SignIn(SignInWith::SocialNetwork, false); }
	virtual Routine	LoginGoogle(bool inSilent)						{ return SignIn(SignInWith::Google, inSilent); }
	virtual Routine	LoginGooglePlay()								{ return SignIn(SignInWith::GameService, false); }
	virtual Routine	LoginApple(bool inSilent)						{ return SignIn(SignInWith::Apple, inSilent); }

	// What is known of the player while the database doesn't say.
	virtual std::string GetCachedDisplayName(SignInState inState) const;
	virtual std::string GetCachedPhotoUrl(SignInState inState) const;
	virtual void	SetCachedDisplayName(SignInState inState, const std::string& inName);
	virtual void	SetCachedPhotoUrl(SignInState inState, const std::string& inUrl);

	ProcessResult processResult = ProcessResult::UNKNOWN;
	std::string facebookUserId;
	std::vector<std::string> facebookFriendIds;

protected:
	Routine			SignIn(SignInWith inProvider, bool inSilent);
};

class AccountManagerAndroidImpl : public AccountManagerImpl
{
public:
	struct GoogleSignInConfiguration
	{
		std::string mWebClientId;
		bool mRequestIdToken = true;
	};

	void			Init(AccountManager& inAccountManager) override;
	void			Logout(SignInState inState) override;
	Routine			LoginGoogle(bool inSilent) override;			// asks the player when it can't be done silently

private:
	GoogleSignInConfiguration googleSignInConfiguration;
};
