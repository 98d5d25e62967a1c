#include "economy/bags/CardManager.h"

#include "economy/bags/TDItemsHistoryManager.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "player/profile/UserData.h"

namespace
{
	constexpr int cRequired = 3;									// for each item

	void Say(const std::string& inText)								{ TDDebug::Log("[CardManager] ~~> " + inText, TDDebug::Mask::Gameplay); }

	std::string GetKey(const std::string& inID)						{ return "Card_" + inID; }

	void SetQuantityForItem(const std::string& inID, int inCardsAmount)
	{
		Say("Adding " + std::to_string(inCardsAmount) + " card/cards for " + GetKey(inID) + " to owned list.");
		UserData::pInstance()->PlayerOwnedItems[GetKey(inID)] = std::to_string(inCardsAmount);
	}

	void AddToOwnedItems(const std::string& inID)
	{
		Say("Player has all the required cards for item, adding item to owned list " + inID);
		UserData::pInstance()->AddToOwnedItems(inID, 1);
	}
}

int CardManager::GetOwnedForItem(const std::string& inID)
{
	const UserData* profile = UserData::pInstance();
	if (!profile)
		return 0;
	const auto cards = profile->PlayerOwnedItems.find(GetKey(inID));
	return cards == profile->PlayerOwnedItems.end() ? 0 : static_cast<int>(ParseWhole(cards->second).value_or(0));
}

int CardManager::GetRequiredQuantityForItem(const std::string&)		{ return cRequired; }
int CardManager::GetRemainingQuantityForItem(const std::string& inID)	{ return cRequired - GetOwnedForItem(inID); }

void CardManager::AddQuanitityForItem(const std::string& inID, int inCardsAmount)
{
	if (!UserData::pInstance())
		return;
	if (inCardsAmount >= GetRemainingQuantityForItem(inID))
		AddToOwnedItems(inID);
	else
	{
		TDItemsHistoryManager::AddItem(TDItemsHistoryManager::_BallsID, inID, inCardsAmount);
		SetQuantityForItem(inID, GetOwnedForItem(inID) + inCardsAmount);
	}
}
