#pragma once

#include "platform/core/Event.h"
#include "platform/core/Routine.h"

#include <string>

/// The player's energy, which career play spends and time gives back. It stands in the player's record; this keeps it moving
/// and tells the screens.
class EnergySystem : public Tracked
{
public:
	static EnergySystem& Instance();

	int				pCurrentEnergy() const;
	int				pMaxEnergy() const;								// by how far the player has come in the career
	int				pEnergyCoolDownTime() const;					// seconds for each point

	void			SetNewEnergy(int inEnergy);
	void			HandleEnergyOnUserChange();						// the player's record is another one now
	void			CheckAndStartUpdatingEnergyIfRequired();

	/// The answer to the wish for energy: Unix seconds, and the energy by now.
	void			OnEnergyCredited(int64_t inLastEnergyCreditedTime, int64_t inServerTime, int inEnergyBalance);

	Event<int, int>	OnEnergyUpdated;								// current and maximum
	Event<const std::string&> OnEnergyTimeLeftUpdated;				// until the next point, "14m:59s"
	Event<>			OnEnergyFull;

private:
	void			StartUpdating();
	Routine			UpdateEnergy(int inDelay);
	int64_t			SecondsLeft() const;							// may be below 0

	RoutineHandle mEnergyUpdater;
	int mTimeLeft = 0;												// seconds
};
