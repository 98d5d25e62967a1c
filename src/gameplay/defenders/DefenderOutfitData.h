#pragma once

#include <string>

/// What the wall of a match wears.
struct DefenderOutfitData
{
	std::string _Gender = "Male";
};
