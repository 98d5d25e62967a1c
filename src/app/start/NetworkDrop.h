#pragma once

#include "platform/scene/Component.h"

/// Does nothing yet but wait.
class UIClientNetworkDrop : public Component
{
public:
	static Routine CheckNetworkStabilityEvery(float inSeconds)
	{
		for (;;)
			co_await Seconds{inSeconds};
	}
	DESCRIBE(UIClientNetworkDrop)
};

/// The sign for a weak connection.
class UINetworkDropComponent : public Component
{
public:
	void Show()														{ }
	void Reset()
	{
		if (UILowGraphic)
			UILowGraphic->pActive(false);
	}

	Ref<SceneObject> UILowGraphic;

	DESCRIBE(UINetworkDropComponent, UILowGraphic, METHOD(Show), METHOD(Reset))
};
