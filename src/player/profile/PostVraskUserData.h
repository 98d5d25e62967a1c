#pragma once

#include "platform/core/Describe.h"

#include <string>

/// A row in the result of a timed match.
struct PostVraskUserData
{
	PostVraskUserData() = default;
	/// From a JSON object; members may be missing, numbers lose their fraction.
	explicit PostVraskUserData(const Value& inHash)
		: username(inHash["username"].AsText()), rank(static_cast<int>(inHash["rank"].AsDouble())), score(static_cast<int>(inHash["score"].AsDouble())),
		  profileImage(inHash["profileImage"].AsText()) { }

	std::string username;
	int rank = 0, score = 0;
	std::string profileImage;										// address

	DESCRIBE(PostVraskUserData, username, rank, score, profileImage)
};
