#pragma once

#include "match/RandomVrask.h"
#include "platform/core/Callback.h"

/// A match of the timed mode.
struct VraskData
{
	RandomVrask randomVrask;
	DESCRIBE(VraskData, randomVrask)
};

/// Makes the matches of the timed mode on the device.
class OfflineVraskServer
{
public:
	void GetVraskdData(const Callback<const VraskData&>& inCallback)		{ inCallback({}); }		// at once
};
