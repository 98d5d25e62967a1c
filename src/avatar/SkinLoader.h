#pragma once

#include "platform/scene/Component.h"

/// Hands out the materials of the player's skin.
class SkinLoader : public Component
{
	DESCRIBE(SkinLoader)
};
