#pragma once

#include <string>

/// Cards that the player collects for an item. With enough of them it is his.
class CardManager
{
public:
	static int	GetOwnedForItem(const std::string& inID);
	static int	GetRequiredQuantityForItem(const std::string& inID);
	static int	GetRemainingQuantityForItem(const std::string& inID);
	static void	AddQuanitityForItem(const std::string& inID, int inCardsAmount);		// and saves the profile
};
