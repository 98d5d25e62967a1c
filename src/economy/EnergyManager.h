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
	void AddEnergyViaAd(int inQuantity)								{ }
	int	 _RemainingEnergy() const									{ return 0; }
	int	 MaxEnergy() const											{ return 0; }
	bool pHasFullEnergy() const										{ return true; }
	bool pIsUnlimitedEnergyOn() const								{ return false; }
	bool CanShowVideoAd() const										{ return false; }
	bool HasAdsLimitReached() const									{ return true; }
};
