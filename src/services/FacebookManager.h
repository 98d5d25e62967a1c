#pragma once

#include "platform/core/Event.h"
#include "platform/core/Service.h"
#include "platform/render/Texture.h"

#include <optional>
#include <string>

/// The player's account in the social network.
class FacebookManager
{
public:
	struct User
	{
		std::string FirstName;
		AssetOf<Texture> Picture;									// none until it has arrived
	};

	static bool pIsLoggedIn()										{ return false; }
	static std::optional<User> pCurrentUser()						{ return {}; }
	static void GetUserData(const Callback<std::optional<User>>& inCallback)		{ inCallback(pCurrentUser()); }

	static Event<bool>& OnGetFriends()								// whether the list has come
	{
		struct Listeners { Event<bool> mOnGetFriends; };
		return State<Listeners>().mOnGetFriends;
	}
};
