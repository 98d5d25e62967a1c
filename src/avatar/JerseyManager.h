#pragma once

#include "framework/core/Singleton.h"

class Shirt;

/// Draws the player's name and number on a shirt.
class JerseyManager : public Singleton<JerseyManager>
{
public:
	static void SetJerseyTexture(Ref<Shirt>)						{ }		// the shirt's own number stays

	DESCRIBE(JerseyManager, BASE(BaseBehaviour))
};
