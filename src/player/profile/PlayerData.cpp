#include "player/profile/PlayerData.h"

#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticsManager.h"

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
