#pragma once

#include "platform/scene/Component.h"

/// Marks the object of a scene that stands for the profile.
class UserDataBehaviorHelper : public Component
{
	DESCRIBE(UserDataBehaviorHelper)
};
