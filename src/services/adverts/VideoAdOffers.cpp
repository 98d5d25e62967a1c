#include "services/adverts/VideoAdOffers.h"

#include "app/profile/PlayerIOManager.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "services/adverts/TDAdManager.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/panels/GuiManager.h"

REGISTER(VideoAdOffers)

static constexpr const char* cPanel = "freecashpopup/Panel-FreeVideoAd";

namespace
{
	struct Shown
	{
		Ref<VideoAdOffers> mInstance;
		bool pIsShowing = false;
	};
}

bool VideoAdOffers::pIsShowing()									{ return State<Shown>().pIsShowing; }

void VideoAdOffers::ShowPopup()
{
	if (const Ref<VideoAdOffers> loaded = State<Shown>().mInstance)
		loaded->Show(true);
	else
		ResourceManager::Load(cPanel, ResourceCallback::Free(&VideoAdOffers::OnPopupLoaded));
}

void VideoAdOffers::OnPopupLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const Ref<VideoAdOffers> panel = inEvent == ResourceEvent::COMPLETE && inObject
		? Utilities::Instantiate<VideoAdOffers>(inObject, "Panel-FreeVideoAd", GuiManager::Instance()._Root) : Ref<VideoAdOffers>();
	if (!panel)
		return TDDebug::LogError("Failed to load video ad pop up for path " + inPath);
	State<Shown>().mInstance = panel;
	panel->_DestroyOnHide = true;
	panel->Show(true);
}

void VideoAdOffers::OnClickWatch()
{
	mShowRewards = false;
	AdLogic::ShowRewardAds(VideoRewardTypes::Coins, CallbackTo<&VideoAdOffers::VideoAdStateHandler>(*this), "freeCashPopup");
}

void VideoAdOffers::VideoAdStateHandler(AdState inState)
{
	mShowRewards = inState == AdState::AdRewardValid;
	if (mShowRewards)
		return Hide(true);
	mSigShowGenericPopup->Dispatch({.mMessage = "no_ads_available"});
	TDDebug::Log("Failed to load the video ad");
}

void VideoAdOffers::OnAnimInComplete()
{
	State<Shown>().pIsShowing = true;
}

void VideoAdOffers::OnAnimOutComplete()
{
	State<Shown>().pIsShowing = false;
	if (mShowRewards)
		VideoAdRewardPopup::ShowRewardPopup(VideoRewardTypes::Coins, AdLogic::GetRewardValueForType(VideoRewardTypes::Coins),
			Localization::Text(TDAdManager::pVideoRewardsText()), Callback<>::Free(&VideoAdOffers::OnCollectRewards));
}

void VideoAdOffers::OnCollectRewards()
{
	PlayerIOManager::UserData().AddSoftCurrency(AdLogic::GetRewardValueForType(VideoRewardTypes::Coins));
}
