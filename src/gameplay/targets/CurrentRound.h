#pragma once

#include "gameplay/targets/CareerModeRoundData.h"
#include "platform/core/Event.h"

/// The round of the level that is being played: what its kicks shall hit.
class CurrentRound
{
public:
	static CareerModeRoundData&	Data();
	static CollectibleType&		Placed();							// that the next free kicks place
	static int&					Kicks();							// made so far in the level
	static Event<>&				OnExtended();						// by more kicks or more time

	static bool					AsksForTargets();					// a goal alone is worth nothing in it
	/// The colour that the round asks for after so many kicks; the last one for all that come later, `NONE` when it asks for none.
	static CollectibleSubType	ColorAfter(int inKicks);
	static CollectibleSubType	WantedColor()						{ return ColorAfter(Kicks()); }
};
