#include "player/profile/VipPoints.h"

#include "player/configuration/GSConfiguration.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

static constexpr const char* cPoints = "VipPoints";

/// The tiers that the player has reached, in their order.
static std::vector<VIPSystemTiers> Reached()
{
	std::vector<VIPSystemTiers> reached;
	for (const auto& [key, tiers] : GSConfiguration::mCatalog().vipSystem)
		for (const VIPSystemTiers& tier : tiers)
			if (UserData::GetInt(cPoints, 0) >= tier.vipPoints)
				reached.push_back(tier);
	return reached;
}

void VipPoints::Add(int inPoints)
{
	const int before = UserData::GetInt(cPoints, 0), after = before + std::max(inPoints, 0);
	UserData::AddData(cPoints, after);
	if (const std::vector<VIPSystemTiers> tiers = Reached(); !tiers.empty())
		PlayerIOManager::UserData().AddHardCurrency((after / 100 - before / 100) * tiers.back().goldPer100VIP);
}

int VipPoints::Tier()												{ return static_cast<int>(Reached().size()); }
