#pragma once

#include "framework/core/BaseBehaviour.h"

/// What covers the way from one scene to the next, as far as it matters here. `UiLoadingScreen` is the one that there is.
class LoadingScreen : public BaseBehaviour
{
public:
	virtual void Destroy() = 0;										// comes to its end quickly

	Event<> _OnLoadingComplete;										// once, at 1
	Event<> _OnLoadingScreenDestroyed;
};
