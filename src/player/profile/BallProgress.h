#pragma once

#include <string>

/// How far the player is with a ball: its level, and the cards that he has of those that the next level needs.
struct BallProgress
{
	static BallProgress Of(const std::string& inId);				// as it will come, without cards, for a ball that isn't his

	bool		HasNextLevel() const								{ return mRequired > 0; }
	bool		WantsCards() const									{ return mOwned < mWanted; }	// else more of them are of no use
	bool		CanUpgrade() const									{ return HasNextLevel() && mOwned >= mRequired; }
	float		Part() const										{ return HasNextLevel() ? static_cast<float>(mOwned) / static_cast<float>(mRequired) : 0.0f; }
	std::string	Text() const;										// "4/6", or that there is no further level

	bool mIsOwned = false;
	int mLevel = 1;
	int mOwned = 0;
	int mRequired = -1;												// at the last level
	int mWanted = 0;												// cards for all levels that are left
	int mPrice = -1;												// of the next level, in cash
};
