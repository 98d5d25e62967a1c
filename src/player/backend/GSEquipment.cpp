#include "player/backend/GSEquipment.h"

#include "platform/device/OutsideService.h"
#include "player/configuration/Catalog.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"

/// Balls whose path isn't there go by "Common". None without one, and after the last level.
static const UpgradePath::UpgradeRequirements* Step(const Catalog& inCatalog, const std::string& inPath, int inLevel)
{
	const auto& paths = inCatalog.upgradePaths;
	const auto named = paths.find(inPath), path = named == paths.end() ? paths.find("Common") : named;
	return path != paths.end() && inLevel >= 0 && inLevel < std::ssize(path->second.levels) ? &path->second.levels[static_cast<size_t>(inLevel)] : nullptr;
}

int GSEquipment::GetSoftCurrencyCostRequiredToUpgrate(const std::string& inUpgradePath, int inCurrentLevel, const Catalog& inCatalog)
{
	const auto* step = Step(inCatalog, inUpgradePath, inCurrentLevel);
	return step ? step->softCurrencyCost : -1;
}

int GSEquipment::GetReqQuantityToUpgrade(const std::string& inUpgradePath, int inCurrentLevel, const Catalog& inCatalog)
{
	const auto* step = Step(inCatalog, inUpgradePath, inCurrentLevel);
	return step ? step->qtyRequired : -1;
}

/// Whether there was enough for it.
static bool Upgrade(const std::string& inItemId)
{
	const Catalog& catalogue = GSConfiguration::mCatalog();
	LocalPlayerData& player = UserData::mPlayer();
	const auto item = catalogue.gameItems.find(inItemId);
	const auto entry = player.inventory.find(inItemId);
	if (item == catalogue.gameItems.end() || entry == player.inventory.end())
		return false;
	const int level = entry->second.level();
	const int cards = GSEquipment::GetReqQuantityToUpgrade(item->second.upgradePath, level, catalogue);
	const int coins = GSEquipment::GetSoftCurrencyCostRequiredToUpgrate(item->second.upgradePath, level, catalogue);
	if (level >= std::ssize(item->second.levels) || cards <= 0 || entry->second.owned < cards || !UserData::pInstance()->SubtractSoftCurrency(coins))
		return false;
	entry->second.owned -= cards;
	++entry->second.mLevel;
	PlayerCard::AddBallExperience(catalogue.GetItemUpgradeValueBasedOnRarityAndLevel(item->second.rarity, entry->second.level()));
	return true;
}

void GSEquipment::EquipmentUpgrade(const std::string& inItemId, const Callback<const std::string&>& inCallback)
{
	Answers::Later([=] { inCallback(Upgrade(inItemId) ? inItemId : ""); });
}

void GSEquipment::SaveLoadout(const std::vector<std::string>& inLoadout, const Callback<const std::vector<std::string>&>& inCallback)
{
	Answers::Later([=] {
		LocalPlayerData& player = UserData::mPlayer();
		if (!std::ranges::all_of(inLoadout, [&](const std::string& inId) { return player.inventory.contains(inId); }))
			return inCallback({});
		player.SetLoadout(inLoadout);
		inCallback(inLoadout);
	});
}
