#pragma once

#include <string>

/// What a match against another costs and brings, by arena, counted from 0.
namespace BettingSystemUtilities
{
	int			GetBettingAmountForArena(int inArenaId);			// coins; -1 for an arena that isn't listed
	int			GetRewardAmountForArena(int inArenaId);				// both stakes without the house's part; 0 for one that isn't listed, so the next
	int			GetMaxMedalForArena(int inArenaId);
	std::string	GetRematchOfferIdForArena(int inArenaId);			// empty when there is none
	std::string	GetMedalForWinningMatchInArena(int inArenaId);		// "5"
	std::string	GetMedalForLoosingMatchInArena(int inArenaId);		// "-3"
}
