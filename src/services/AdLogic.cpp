#include "services/AdLogic.h"

#include "app/CommonData.h"
#include "platform/core/Service.h"

#include <memory>

namespace
{
	struct AdCounts { int mInSession = 0, mInDay = 0; };
}

int& AdLogic::pAdsWatchedInSession()								{ return State<AdCounts>().mInSession; }
int& AdLogic::pAdsWatchedInDay()									{ return State<AdCounts>().mInDay; }

void AdLogic::ShowRewardAds(VideoRewardTypes, Callback<AdState> inCallback, const std::string&)
{
	if (!Adverts::Get().IsReady(AdvertKind::Rewarded))
		return inCallback(AdState::AdFailedToDisplay);
	const auto isEarned = std::make_shared<bool>(false);
	Adverts::Get().ShowRewarded(Callback<bool>::Free([isEarned](bool inEarned) { *isEarned = inEarned; }),
		Callback<>::Free([isEarned, inCallback] { inCallback(*isEarned ? AdState::AdRewardValid : AdState::AdCloseAborted); }));
}

int AdLogic::GetRewardValueForType(VideoRewardTypes inRewardType)
{
	switch (inRewardType)
	{
	case VideoRewardTypes::Coins:	return 50;
	case VideoRewardTypes::Cash:	return 5;
	case VideoRewardTypes::Energy:	return 1;
	default:						return 0;
	}
}

void AdLogic::ShowInterstitials(AdsPlacementType)
{
	if (CommonData::GetBool("interstitial_status") && Adverts::Get().IsReady(AdvertKind::Interstitial))
		Adverts::Get().ShowInterstitial({});
}
