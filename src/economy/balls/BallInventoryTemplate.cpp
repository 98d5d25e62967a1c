#include "economy/balls/BallInventoryTemplate.h"

#include "platform/ui/Label.h"
#include "platform/ui/ProgressBar.h"
#include "player/backend/GSEquipment.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/panels/TDWidget.h"

REGISTER(BallInventoryTemplate)
REGISTER(BallsDataEditor)

void BallInventoryTemplate::InitItem(const GameItem& inItem)
{
	_BallItem->SetText(std::to_string(inItem.minTier));
	const auto& inventory = UserData::mPlayer().inventory;
	const auto owned = inventory.find(inItem._id);
	if (owned == inventory.end())
		return;
	const auto cost = [&](int inLevel) { return GSEquipment::GetSoftCurrencyCostRequiredToUpgrate(inItem.upgradePath, inLevel, GSConfiguration::mCatalog()); };
	const int level = owned->second.level(), paid = cost(level), next = cost(level + 1);
	_ProgressBar->pObject().pActive(true);
	_ProgressBar->pValue(next > 0 ? static_cast<float>(paid) / static_cast<float>(next) : 1.0f);
	_ProgressValue->pText(std::to_string(paid) + "/" + std::to_string(next));
}
