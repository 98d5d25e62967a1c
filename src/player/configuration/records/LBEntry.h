#pragma once

#include "platform/core/Describe.h"

#include <string>

/// What a leaderboard tells of a player.
struct MemberData
{
	std::string picUrl, name, country;
	int goals = 0, levels = 0;

	DESCRIBE(MemberData, picUrl, name, country, goals, levels)
};

/// A row of a leaderboard.
struct LBEntry
{
	int64_t score = 0;
	int rank = 0;
	MemberData member_data;
	std::string member;												// id

	DESCRIBE(LBEntry, score, rank, member_data, member)
};
