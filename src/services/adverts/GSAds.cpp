#include "services/adverts/GSAds.h"

#include "platform/device/OutsideService.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "services/adverts/AdLogic.h"

void GSAds::GetVideoRewards(bool inIsRewardHardCurrency, const Callback<const AdsData&, bool, bool>& inCallback)
{
	UserData& profile = PlayerIOManager::UserData();
	profile.UpdatePreviousPlayerData();								// against which the screens show what has come
	if (inIsRewardHardCurrency)
		profile.AddHardCurrency(AdLogic::GetRewardValueForType(VideoRewardTypes::Cash));
	else
		profile.AddSoftCurrency(AdLogic::GetRewardValueForType(VideoRewardTypes::Coins));
	Answers::Later([=] {
		const LocalPlayerData& player = UserData::mPlayer();
		inCallback({player.videoRewardHCPerDay.value_or(0) + inIsRewardHardCurrency, player.hardCurrency, player.videoRewardSCPerDay.value_or(0) + !inIsRewardHardCurrency,
			player.softCurrency}, inIsRewardHardCurrency, false);
	});
}
