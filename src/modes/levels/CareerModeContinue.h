#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Ref.h"

class CareerModeMatch;

/// Another try in the running career match: which round, and whether it only gets more kicks or seconds.
struct CareerModeContinue
{
	Ref<CareerModeMatch> mCareerModeMatch;
	int mRountToStart = 1;											// counted from 1
	bool mIsExtendingRound = false;
	int mNumberOfShotOrTimeToExtend = 0;

	/// Pays and goes on; the callback comes when it does. With too little energy it offers some instead, other troubles are told.
	void Ask(int inEnergy, int inHardCurrency, const Callback<>& inDone) const;
	void GoOn() const;												// free of charge

	/// A later round costs one more each.
	static int RestartCost(const CareerModeMatch& inMatch, int inRound);
};
