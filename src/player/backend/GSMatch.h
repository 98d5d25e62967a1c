#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Service.h"

#include <string>

/// What the backend does with matches. There is none yet: nothing is sent, and nobody answers.
class GSMatch
{
public:
	static std::string& MatchID()									{ return State<Running>().mMatchID; }

	static void MatchResults(const std::string& inMatchID, int inScore, int inSuccess, const Callback<bool>&)		{ }

private:
	struct Running { std::string mMatchID; };
};
