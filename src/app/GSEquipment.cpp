#include "app/GSEquipment.h"

#include "app/Catalog.h"
#include "platform/core/Log.h"

static const UpgradePath::UpgradeRequirements* Step(const UpgradePath& inPath, int inLevel)
{
	return inLevel >= 0 && inLevel < static_cast<int>(inPath.levels.size()) ? &inPath.levels[static_cast<size_t>(inLevel)] : nullptr;
}

int GSEquipment::GetSoftCurrencyCostRequiredToUpgrate(const std::string& inUpgradePath, int inCurrentLevel, const Catalog& inCatalog)
{
	const UpgradePath& path = inCatalog.upgradePaths.at(inUpgradePath);
	if (path.levels.empty())
		Log::Error("Levels are empty for the item");
	const auto* step = Step(path, inCurrentLevel);
	return step ? step->softCurrencyCost : -1;
}

int GSEquipment::GetReqQuantityToUpgrade(const std::string& inUpgradePath, int inCurrentLevel, const Catalog& inCatalog)
{
	const auto& paths = inCatalog.upgradePaths;
	const auto* step = Step(paths.at(paths.contains(inUpgradePath) ? inUpgradePath : "Common"), inCurrentLevel);
	return step ? step->qtyRequired : -1;
}
