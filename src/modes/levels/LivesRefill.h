#pragma once

#include <cstdint>

/// The level mode's lives: one takes a missed kick back. Spent ones come back with time, until there are as many as new players
/// have.
namespace LivesRefill
{
	bool	Spend();												// false when there is none
	int64_t	Update();												// gives what has come back; the seconds until the next one, or 0
}
