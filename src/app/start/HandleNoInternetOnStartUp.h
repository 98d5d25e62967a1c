#pragma once

#include "framework/core/BaseBehaviour.h"

/// Tells the player when the internet stays away while the game starts.
class HandleNoInternetOnStartUp : public BaseBehaviour
{
public:
	int _NoInternetTime = 7;										// seconds without it until the message comes

	DESCRIBE(HandleNoInternetOnStartUp, BASE(BaseBehaviour), _NoInternetTime)

protected:
	void Started() override;

private:
	Routine CheckInternet();										// each second

	int timeElapsedSinceLastInternet = 0;							// seconds
};
