#pragma once

/// What the player has achieved, counted over all matches.
class TDGooglePlayAchievementManager
{
public:
	static void Init()												{ }
	static void IncrementAchievement(int inIndex, int inAmount)		{ }
};
