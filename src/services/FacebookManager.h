#pragma once

#include "framework/core/Singleton.h"
#include "platform/render/Texture.h"

#include <optional>

/// The player and his friends in the social network. There is no network yet: nobody can log in.
class FacebookManager : public Singleton<FacebookManager>
{
public:
	/// Somebody in the network.
	struct User
	{
		std::string ID, FirstName, LastName;
		std::string UrlToPicture;									// a small one
		AssetOf<Texture> Picture;									// none until it has arrived
	};

	static bool pIsLoggedIn()										{ return false; }
	static std::optional<User> pCurrentUser()						{ return {}; }
	AssetOf<Texture> GetProfilePicture() const						{ return {}; }
	static void GetUserData(const Callback<std::optional<User>>& inCallback)		{ inCallback(pCurrentUser()); }

	// A given callback hears the event that answers.
	void Login(Callback<bool> inCallback = {})						{ inCallback(false); OnLogin(false); }
	std::vector<User>& InvitableFriends()							{ return mInvitableFriends; }
	void InviteFriends(const std::vector<User>&)					{ OnInviteFriend(false, 0); }

	Event<bool> OnLogin;											// whether it went well
	Event<bool, int> OnInviteFriend;								// and for how many
	Event<std::optional<User>> OnGetUserData;
	Event<const AssetOf<Texture>&> OnUserPictureLoaded;

	static Event<bool>& OnGetFriends()								// whether the list has come
	{
		struct Listeners { Event<bool> mOnGetFriends; };
		return State<Listeners>().mOnGetFriends;
	}

	DESCRIBE(FacebookManager, BASE(BaseBehaviour))

private:
	std::vector<User> mInvitableFriends;
};
