#pragma once

#include "framework/core/Singleton.h"

/// What is stored of the player's way through the level mode.
struct SwazzleUserData
{
	int mTotalCurrency = 0;
	int LevelCompleted = 0;											// how many
	DESCRIBE(SwazzleUserData, mTotalCurrency, LevelCompleted)
};

/// The level mode.
class SwazzleManager : public Singleton<SwazzleManager>
{
public:
	SwazzleUserData userData;

protected:
	void Created() override
	{
		BaseBehaviour::Created();
		RegisterSingleton(*this);
	}

	DESCRIBE(SwazzleManager, BASE(BaseBehaviour))
};
