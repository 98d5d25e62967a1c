#pragma once

#include <string>

/// Rare balls begin at a higher level.
struct BallLevelHelper
{
	/// The level that the player sees. `inIsInitial`: the level is the stored one, not yet raised by the ball's rarity.
	static int GetAdjustedBallLevelFromGameItemId(const std::string& inId, int inLevel, bool inIsInitial);
};
