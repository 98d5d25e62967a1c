#pragma once

#include "platform/core/Describe.h"

/// What was paid for a kick that hasn't been taken yet. It comes back when the match is left before, or the game ends.
struct PaidAhead
{
	int cash = 0, gems = 0, energy = 0, lives = 0;

	void		Note() const;										// in the frame in which it is paid
	static void	Spend();											// the kick has come
	static void	GiveBack();

	DESCRIBE(PaidAhead, cash, gems, energy, lives)
};
