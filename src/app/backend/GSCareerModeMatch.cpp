#include "app/backend/GSCareerModeMatch.h"

#include "app/profile/UserData.h"
#include "economy/energy/EnergySystem.h"
#include "framework/util/TimeUtilities.h"

void GSCareerModeMatch::StartCareerGame(int inEnergyToDeduct, int, int, const Callback<const CareerModeMatchStartResponse&>& inCallback)
{
	const LocalPlayerData& player = UserData::mPlayer();
	inCallback({EnergySystem::Instance().pCurrentEnergy() - inEnergyToDeduct, TimeUtilities::GetEpochTime(), player.lastEnergyCreditedTime});
}

void GSCareerModeMatch::ContinueCareerGame(int inEnergyToDeduct, int inHardCurrencyToDeduct, const Callback<bool, int, int, const std::string&>& inCallback)
{
	LocalPlayerData& player = UserData::mPlayer();
	const int energy = EnergySystem::Instance().pCurrentEnergy() - inEnergyToDeduct, hardCurrency = player.hardCurrency - inHardCurrencyToDeduct;
	if (energy < 0 || hardCurrency < 0)
		return inCallback(false, player.energy, player.hardCurrency, "api_fail_response");
	EnergySystem::Instance().SetNewEnergy(energy);
	player.SetHardCurrency(hardCurrency);
	inCallback(true, energy, hardCurrency, "");
}
