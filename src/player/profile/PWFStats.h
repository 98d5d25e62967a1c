#pragma once

#include <string>

/// How matches against one friend ended. The profile keeps them as "W:3,L:1,D:0".
struct PWFStats
{
	PWFStats() = default;
	explicit PWFStats(const std::string& inData);					// what is no number counts as 0

	static PWFStats	Load(const std::string& inUuid);				// all 0 when there is nothing that can be read
	void			Save(const std::string& inUuid) const;

	int				TotalMatchesPlayed() const						{ return Wins + Losses + Draws; }
	std::string		ToString() const;

	int Wins = 0, Losses = 0, Draws = 0;
};
