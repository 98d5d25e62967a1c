#include "screens/BallProgress.h"

#include "app/GSConfiguration.h"
#include "app/GSEquipment.h"
#include "app/UserData.h"

BallProgress BallProgress::Of(const std::string& inId)
{
	BallProgress progress;
	const auto& inventory = UserData::mPlayer().inventory;
	if (const auto entry = inventory.find(inId); entry != inventory.end())
	{
		progress.mIsOwned = true;
		progress.mLevel = entry->second.level();
		progress.mOwned = entry->second.owned;
	}
	const Catalog& catalogue = GSConfiguration::mCatalog();
	if (const auto item = catalogue.gameItems.find(inId); item != catalogue.gameItems.end())
		progress.mRequired = GSEquipment::GetReqQuantityToUpgrade(item->second.upgradePath, progress.mLevel, catalogue);
	return progress;
}
