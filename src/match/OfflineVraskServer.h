#pragma once

#include "match/RandomVrask.h"
#include "platform/core/Callback.h"

/// A match of the timed mode.
struct VraskData
{
	RandomVrask randomVrask;
	DESCRIBE(VraskData, randomVrask)
};

/// Makes the matches of the timed mode on the device, and keeps the best score of the last one.
class OfflineVraskServer
{
public:
	void		GetVraskdData(const Callback<const VraskData&>& inCallback);	// at once; the matches of all stages must be there
	int			SaveBestScore(int inNewScore) const;				// gives the best one

private:
	static RandomVrask CreateRandomVraskMatch();
};
