#pragma once

#include "platform/core/Describe.h"

class MadeAssets;

/// What can stand in the way of the ball, and what it should hit: bundle "props".
struct PropsRecipe
{
	std::string _Picture;									// file with the drawings of all of them, unless the recipe names another

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(PropsRecipe, _Picture)
};
