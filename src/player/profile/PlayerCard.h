#pragma once

#include "player/profile/PlayerData.h"

/// What screens tell of the player. They read it from his record, which is empty at the start: nobody but this device fills it.
namespace PlayerCard
{
	// What was counted, with the profile
	inline constexpr const char* cShots = "TotalShots";
	inline constexpr const char* cBlocked = "TotalGoalsBlocked";
	inline constexpr const char* cMatches = "TotalMatches";
	inline constexpr const char* cWon = "TotalMatchesWon";
	inline constexpr const char* cCareerWon = "CareerMatchesWon";	// each time

	/// Into the record: name, level, trophies, what was counted, and how well his ball flies.
	void	FillRecord();
	void	FillName();												// and country: what is known before the catalogue is there
	void	AddBallExperience(int inAmount);						// for an upgraded ball; stored by the next `UserData::Save`
	void	SetPlayerName(const std::string& inName);				// and stores it
	void	SetPicture(const std::string& inName);					// of the bundle "avatars"; and stores it

	int		ExperienceFor(int inGoals, int inWon);
	std::optional<int> LevelFor(int inExperience);					// the highest for which it suffices; none without a table
	PlayerData::Stats StatsOf(const std::string& inBall, int inLevel);	// how well it flies, each out of 10

	std::string StageName();										// where his next match takes place: in his arena
	void	StageName(const std::string& inName);					// or there
}
