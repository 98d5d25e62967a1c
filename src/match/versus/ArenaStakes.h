#pragma once

#include "match/versus/MultiplayerScoreCard.h"

/// What the player risks and wins in the arenas, and how he rises from one to the next. Arenas are counted from 0.
namespace ArenaStakes
{
	struct Outcome
	{
		int mCoins = 0;												// paid out
		int mMedals = 0;											// won, or below 0 lost
	};
	constexpr const char* cNewArena = "NewArena";					// in the profile: it has opened, and hasn't been announced

	int		OwnArena();												// the highest that he has reached
	bool	IsFull(int inArena);									// a victory there brings no more medals
	int		MedalsFor(int inArena, MultiplayerMatchResult inResult);	// won, or below 0 lost
	bool	CanPay(int inArena);
	bool	Pay(int inArena);										// the stake. False: he can't
	Outcome	Settle(int inArena, MultiplayerMatchResult inResult);	// once for each match
}
