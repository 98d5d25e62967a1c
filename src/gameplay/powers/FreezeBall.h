#pragma once

#include "platform/core/Event.h"

/// The power that turns wall and dummies to ice.
class FreezeBall
{
public:
	static Event<>& OnFreezeActivated();
	static Event<>& OnFreezeDeactivated();							// may come twice
};
