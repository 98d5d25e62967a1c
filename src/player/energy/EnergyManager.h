#pragma once

#include "platform/core/Describe.h"
#include "platform/core/Event.h"

struct LocalPlayerData;

/// What a round costs.
struct RoundBasedEnergy
{
	int energyCost = 0;
	bool consumeEnergyOnLevelComplete = false;

	DESCRIBE(RoundBasedEnergy, energyCost, consumeEnergyOnLevelComplete)
};

/// What screens ask about the player's energy before a round, and what they add to it. The number itself and its refill with
/// time are the matter of `EnergySystem`; here are time without limit, and the one video a day that gives energy.
class EnergyManager : public Tracked
{
public:
	static void		Init()											{ GetInstance(); }
	static EnergyManager* GetInstance();							// never none

	int				EnergyCount() const;
	int				_RemainingEnergy() const						{ return EnergyCount(); }
	int				MaxEnergy() const;
	int				pEnergyEmpty() const							{ return MaxEnergy() - EnergyCount(); }		// below 0 with more than the maximum
	int				MaxRewardableEnergy() const;					// until it is full
	bool			pHasFullEnergy() const							{ return pEnergyEmpty() <= 0; }
	bool			HasEnergy(int inCount) const					{ return pIsUnlimitedEnergyOn() || EnergyCount() >= inCount; }

	void			AddEnergy(int inCount, bool inClamp);
	void			SetPlayerCurrentEnergy(int inEnergy);
	void			SetEnergyData(const LocalPlayerData&);			// the record is another one now
	void			CheckEnergyStatus();							// and tell

	// Without limit, for a while
	bool			pIsUnlimitedEnergyOn() const					{ return UnlimitedSecondsLeft() > 0; }
	int64_t			UnlimitedSecondsLeft() const;
	void			AddUnlimitedEnergy(int inSeconds);

	// By video, once each day of the game's clock
	bool			HasAdsLimitReached() const;
	bool			CanShowVideoAd() const							{ return !pIsUnlimitedEnergyOn() && !pHasFullEnergy() && !HasAdsLimitReached(); }
	void			AddEnergyViaAd(int inQuantity);

	Event<int>		EnergyRefill;									// seconds until the next point
	Event<int, int>	OnEnergyUpdate;									// current and maximum
	Event<>			OnEnergyFull;

private:
	friend struct EnergyManagerOwner;
	EnergyManager();

	void			EnergyUpdate(int inCurrent, int inMax)			{ OnEnergyUpdate(inCurrent, inMax); }
	void			OnFullEnergy()									{ OnEnergyFull(); }
	void			UpdateUI();
};
