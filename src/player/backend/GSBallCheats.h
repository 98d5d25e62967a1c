#pragma once

#include "platform/core/Callback.h"

/// For developers: changes the balls that the backend knows of. There is none yet: nothing is sent, and nobody answers.
class GSBallCheats
{
public:
	static void AddAllBalls(const std::string& inPlayerId, const Callback<bool>&)						{ }
	static void SetAllBallLevel(const std::string& inPlayerId, int inLevel, const Callback<bool>&)		{ }
};
