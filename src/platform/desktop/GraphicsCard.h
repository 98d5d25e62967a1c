#pragma once

#include <string>

/// The first graphics card of the computer; all empty when the processor draws.
struct GraphicsCard
{
	std::string mName, mVendor;										// their numbers, where no list names them
	int mMemory = 0;												// MB; 0 where the driver doesn't say

	/// As the system's folder of cards and the list "pci.ids" have it.
	static GraphicsCard Find(const std::string& inCards, const std::string& inNames);
};
