#pragma once

#include "platform/core/Describe.h"

#include <string>

/// Which popup comes first when several want to be shown.
struct PopupPriorityData
{
	std::string _id;												// the popup's name: "Level_Up"
	int priority = 0;
	DESCRIBE(PopupPriorityData, _id, priority)
};

/// A moment of the game at which an advert may be shown.
struct AdPlacement
{
	std::string _id;
	std::string type;
	int frequency = 0;
	bool isEnabled = false;
	DESCRIBE(AdPlacement, _id, type, frequency, isEnabled)
};
