#pragma once

#include "app/Rewards.h"
#include "platform/core/Callback.h"

/// What the backend does with matches of the career. There is none yet: nothing is sent, and nobody answers.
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

	static void StartCareerGame(int inEnergyToDeduct, int inChapter, int inLevel, const Callback<const CareerModeMatchStartResponse&>&)	{ }
	static void ContinueCareerGame(int inEnergyToDeduct, int inHardCurrencyToDeduct, const Callback<bool, int, int, const std::string&>&)	{ }
	static void GetFTUEGacha(const Callback<const std::string&, const Rewards&>&)														{ }
	static void PostResult(int inScore, const std::vector<std::string>& inAbilitiesUsed, const Callback<bool, const std::vector<Rewards>&>&)	{ }
};
