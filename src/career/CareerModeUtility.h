#pragma once

#include "career/CareerModeRoundData.h"
#include "platform/core/Event.h"

class Body;
class CareerModeMatch;
class ColorTargetLogic;

/// What the running career match tells everybody.
class CareerModeUtility
{
public:
	static Ref<Body> pBallOfMatch();								// of its player, or none

	static CollectibleType&			_CurrentCollectibleType();		// that the next free kicks place
	static CareerModeRoundData&		_CurrentRoundData();
	static Ref<CareerModeMatch>&	_CareerModeMatch();
	static Ref<ColorTargetLogic>&	_ColorTargetLogic();			// of the pitch

	static int						trackKicks();					// made so far in the level
	/// The colour that the round asks for after so many kicks; the last one for all that come later, `NONE` when it asks for none.
	static CollectibleSubType		GetCollectibleSubType(int inKicks);
	static CollectibleSubType		pCurrentCollectibleSubType()	{ return GetCollectibleSubType(trackKicks()); }

	static Event<>&					OnMatchExtended();				// by more kicks or more time
};
