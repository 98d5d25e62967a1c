#include "player/backend/GSCareerModeMatch.h"

#include "framework/util/TimeUtilities.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PaidAhead.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

void GSCareerModeMatch::StartCareerGame(int inEnergyToDeduct, int, int, const Callback<const CareerModeMatchStartResponse&>& inCallback)
{
	const int before = UserData::GetBalance(CurrencyType::Energy);
	PlayerIOManager::UserData().SubtractCurrency(CurrencyType::Energy, inEnergyToDeduct);
	PaidAhead{.energy = before - UserData::GetBalance(CurrencyType::Energy)}.Note();
	inCallback({UserData::GetBalance(CurrencyType::Energy), TimeUtilities::GetEpochTime(), UserData::mPlayer().lastEnergyCreditedTime});
}

void GSCareerModeMatch::ContinueCareerGame(int inEnergyToDeduct, int inHardCurrencyToDeduct, const Callback<bool, int, int, const std::string&>& inCallback)
{
	UserData& profile = PlayerIOManager::UserData();
	const bool isPaid = EnergyManager::GetInstance()->HasEnergy(inEnergyToDeduct) && profile.SubtractHardCurrency(inHardCurrencyToDeduct)
		&& profile.SubtractCurrency(CurrencyType::Energy, inEnergyToDeduct);
	inCallback(isPaid, UserData::GetBalance(CurrencyType::Energy), UserData::GetHardcurrency(), isPaid ? "" : "api_fail_response");
}
