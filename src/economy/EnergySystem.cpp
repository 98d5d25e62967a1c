#include "economy/EnergySystem.h"

#include "app/UserData.h"
#include "platform/core/Service.h"

EnergySystem& EnergySystem::Instance()								{ return State<EnergySystem>(); }
int EnergySystem::pCurrentEnergy() const							{ return UserData::mPlayer().energy; }

void EnergySystem::SetNewEnergy(int inEnergy)
{
	UserData::mPlayer().UpdateEnergy(inEnergy);
	OnEnergyUpdated(inEnergy, UserData::mPlayer().energyMax);
}
