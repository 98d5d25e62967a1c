#include "app/profile/PlayerData.h"

#include "app/profile/UserData.h"
#include "services/reports/TDAnalyticsManager.h"

void PlayerData::SetArenaTier(int inTier, bool inShowTierDetail)
{
	if (inTier == arenaTier)
		return;
	if (inShowTierDetail)
	{
		const std::string tier = std::to_string(inTier);
		TDAnalyticsManager::SendCustomEvent("ArenaProgress" + tier, {
			{"ArenaProgressSC" + tier, UserData::GetSoftcurrency()},
			{"ArenaProgressHC" + tier, UserData::GetHardcurrency()}});
		_NewArenaUnlocked = true;
	}
	arenaTier = inTier;
}
