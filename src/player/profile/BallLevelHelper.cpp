#include "player/profile/BallLevelHelper.h"

#include "player/configuration/GSConfiguration.h"

int BallLevelHelper::GetAdjustedBallLevelFromGameItemId(const std::string& inId, int inLevel, bool inIsInitial)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto item = items.find(inId);
	if (!inIsInitial || item == items.end())
		return inLevel;
	switch (item->second.rarity)
	{
	case Rarity::Rare:	return inLevel + 2;
	case Rarity::Epic:	return inLevel + 3;
	default:			return inLevel;
	}
}
