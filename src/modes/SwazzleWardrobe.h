#pragma once

#include "modes/SwazzleData.h"

/// Puts what the level mode sells onto the player's figure, and keeps the choice in the profile.
namespace SwazzleWardrobe
{
	void Wear(const std::string& inBall);							// its id
	void Wear(const StrikoraCostumeData& inCostume);

	void Own(const std::string& inItem);							// a ball's id or a costume's name
}
