#include "app/backend/GSAds.h"

#include "app/profile/UserData.h"
#include "platform/device/OutsideService.h"
#include "services/adverts/AdLogic.h"

void GSAds::GetVideoRewards(bool inIsRewardHardCurrency, const Callback<const AdsData&, bool, bool>& inCallback)
{
	Answers::Later([=] {
		if (UserData* profile = UserData::pInstance())
			profile->UpdatePreviousPlayerData();					// against which the screens show what has come
		LocalPlayerData& player = UserData::mPlayer();
		if (inIsRewardHardCurrency)
			player.SetHardCurrency(player.hardCurrency + AdLogic::GetRewardValueForType(VideoRewardTypes::Cash));
		else
			player.SetCurrency(player.softCurrency + AdLogic::GetRewardValueForType(VideoRewardTypes::Coins), player.hardCurrency);
		UserData::Save();
		inCallback({player.videoRewardHCPerDay.value_or(0) + inIsRewardHardCurrency, player.hardCurrency, player.videoRewardSCPerDay.value_or(0) + !inIsRewardHardCurrency,
			player.softCurrency}, inIsRewardHardCurrency, false);
	});
}
