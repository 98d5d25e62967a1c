#pragma once

/// The player's energy.
class EnergyManager
{
public:
	static EnergyManager* GetInstance()								{ return nullptr; }
	bool HasEnergy(int inCount) const								{ return false; }
};
