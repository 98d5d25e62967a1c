#pragma once

struct LocalPlayerData;

/// The player's energy.
class EnergyManager
{
public:
	static EnergyManager* GetInstance()								{ return nullptr; }
	bool HasEnergy(int inCount) const								{ return false; }
	void SetEnergyData(LocalPlayerData&)							{ }
	void AddEnergy(int inCount, bool inClamp, bool inSave)			{ }
};
