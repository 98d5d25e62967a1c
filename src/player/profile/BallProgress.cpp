#include "player/profile/BallProgress.h"

#include "platform/ui/Localization.h"
#include "player/backend/GSEquipment.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallLevelHelper.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

std::string BallProgress::Text() const
{
	return HasNextLevel() ? std::to_string(mOwned) + "/" + std::to_string(mRequired) : Localization::Text("max_level");
}

BallProgress BallProgress::Of(const std::string& inId)
{
	BallProgress progress;
	progress.mLevel = BallLevelHelper::GetAdjustedBallLevelFromGameItemId(inId, 1, true);
	const auto& inventory = UserData::mPlayer().inventory;
	if (const auto entry = inventory.find(inId); entry != inventory.end())
	{
		progress.mIsOwned = true;
		progress.mLevel = entry->second.level();
		progress.mOwned = entry->second.owned;
	}
	const Catalog& catalogue = GSConfiguration::mCatalog();
	if (const auto item = catalogue.gameItems.find(inId); item != catalogue.gameItems.end())
	{
		progress.mRequired = GSEquipment::GetReqQuantityToUpgrade(item->second.upgradePath, progress.mLevel, catalogue);
		for (int level = progress.mLevel, cards = progress.mRequired; cards > 0; cards = GSEquipment::GetReqQuantityToUpgrade(item->second.upgradePath, ++level, catalogue))
			progress.mWanted += cards;
		progress.mPrice = GSEquipment::GetSoftCurrencyCostRequiredToUpgrate(item->second.upgradePath, progress.mLevel, catalogue);
	}
	return progress;
}
