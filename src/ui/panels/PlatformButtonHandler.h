#pragma once

#include "framework/assets/PlatformUtilities.h"
#include "framework/core/BaseBehaviour.h"

/// Hides its object, and others with it, on some platforms.
class PlatformButtonHandler : public BaseBehaviour
{
public:
	void	TakeAction();

	std::vector<PlatformUtilities::Platform> _DisableOnPlatforms;
	std::vector<Ref<SceneObject>> _Dependencies;

	DESCRIBE(PlatformButtonHandler, BASE(BaseBehaviour), AS_NAME(_DisableOnPlatforms), _Dependencies, METHOD(TakeAction))

protected:
	void	Enabled() override										{ TakeAction(); }
};
