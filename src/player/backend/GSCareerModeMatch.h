#pragma once

#include "platform/core/Callback.h"
#include "player/configuration/records/Rewards.h"

/// What the backend does with matches of the career. There is none yet. What they cost is taken from the player's record, at
/// once; nobody answers the rest.
class GSCareerModeMatch
{
public:
	struct CareerModeMatchStartResponse
	{
		int energyBalance = 0;										// after the start
		int64_t serverTime = 0;
		int64_t lastEnergyCreditedTime = 0;
		std::string error;											// empty on success
		DESCRIBE(CareerModeMatchStartResponse, energyBalance, serverTime, lastEnergyCreditedTime, error)
	};

	static void StartCareerGame(int inEnergyToDeduct, int inChapter, int inLevel, const Callback<const CareerModeMatchStartResponse&>& inCallback);
	/// Tells success, the new balances of energy and hard currency, and what went wrong.
	static void ContinueCareerGame(int inEnergyToDeduct, int inHardCurrencyToDeduct, const Callback<bool, int, int, const std::string&>& inCallback);
};
