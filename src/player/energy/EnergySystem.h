#pragma once

#include "platform/core/Event.h"
#include "platform/core/Routine.h"

#include <string>

struct LocalPlayerData;

/// The player's energy, which career play spends and time gives back. It stands in the player's record; this keeps it moving
/// and tells the screens.
class EnergySystem : public Tracked
{
public:
	static EnergySystem& Instance();

	int				pCurrentEnergy() const;
	int				pMaxEnergy() const;								// by how far the player has come in the career
	int				pEnergyCoolDownTime() const;					// seconds for each point
	int				pTimeLeft() const								{ return mTimeLeft; }		// seconds until the next point

	void			SetNewEnergy(int inEnergy);
	void			HandleEnergyOnUserChange();						// the player's record is another one now
	void			CheckAndStartUpdatingEnergyIfRequired();

	/// What time has given back: Unix seconds, and the energy by now.
	void			OnEnergyCredited(int64_t inLastEnergyCreditedTime, int64_t inServerTime, int inEnergyBalance);

	Event<int, int>	OnEnergyUpdated;								// current and maximum
	Event<const std::string&> OnEnergyTimeLeftUpdated;				// until the next point, "14m:59s"
	Event<>			OnEnergyFull;

private:
	LocalPlayerData& Player() const;								// with the energy of the last run
	void			SetEnergy(int inEnergy, int64_t inLastCredited);
	void			Credit();
	Routine			UpdateEnergy();
	int				SecondsLeft() const;

	RoutineHandle mEnergyUpdater;
	int mTimeLeft = 0;												// seconds
};
