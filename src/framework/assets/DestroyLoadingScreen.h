#pragma once

#include "framework/core/BaseBehaviour.h"

/// Lets go of the loading screen when the next scene has loaded, and of itself.
class DestroyLoadingScreen : public BaseBehaviour
{
	DESCRIBE(DestroyLoadingScreen, BASE(BaseBehaviour))

protected:
	void Created() override;

private:
	void HandleSceneLoaded(const std::string&);
};
