#pragma once

/// Sells energy in passing, when a level costs more than there is. There is no such popup yet.
class UiQuickBuyEnergy
{
public:
	static void ShowQuickBuyEnergy()								{ }
};
