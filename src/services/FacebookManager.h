#pragma once

#include <optional>
#include <string>

/// The player's account in the social network.
class FacebookManager
{
public:
	struct User
	{
		std::string FirstName;
	};

	static bool pIsLoggedIn()										{ return false; }
	static std::optional<User> pCurrentUser()						{ return {}; }
};
