#include "app/backend/GSAds.h"

#include "app/profile/PlayerIOManager.h"
#include "platform/device/OutsideService.h"
#include "services/adverts/AdLogic.h"

void GSAds::GetVideoRewards(bool inIsRewardHardCurrency, const Callback<const AdsData&, bool, bool>& inCallback)
{
	Answers::Later([=] {
		if (UserData* profile = UserData::pInstance())
			profile->UpdatePreviousPlayerData();					// against which the screens show what has come
		const LocalPlayerData& player = UserData::mPlayer();
		PlayerIOManager::UserData().AddCurrency(inIsRewardHardCurrency ? CurrencyType::HardCurrency : CurrencyType::SoftCurrency,
			AdLogic::GetRewardValueForType(inIsRewardHardCurrency ? VideoRewardTypes::Cash : VideoRewardTypes::Coins));
		inCallback({player.videoRewardHCPerDay.value_or(0) + inIsRewardHardCurrency, player.hardCurrency, player.videoRewardSCPerDay.value_or(0) + !inIsRewardHardCurrency,
			player.softCurrency}, inIsRewardHardCurrency, false);
	});
}
