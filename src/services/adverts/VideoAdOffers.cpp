#include "services/adverts/VideoAdOffers.h"

#include "services/adverts/AdLogic.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/panels/OpenScreen.h"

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
		return loaded->Show(true);
	OpenScreen<VideoAdOffers>(cPanel, GuiManager::Instance()._Root, [](VideoAdOffers& inPanel) {
		State<Shown>().mInstance = inPanel;
		inPanel._DestroyOnHide = true;
		inPanel.Show(true);
	});
}

void VideoAdOffers::OnClickWatch()
{
	AdLogic::ShowRewardAds(VideoRewardTypes::Coins, CallbackTo<&VideoAdOffers::VideoAdStateHandler>(*this), "freeCashPopup");
}

void VideoAdOffers::VideoAdStateHandler(AdState inState)
{
	if (VideoAdRewardPopup::PayForVideo(VideoRewardTypes::Coins, inState))
		Hide(true);
}

void VideoAdOffers::OnAnimInComplete()
{
	State<Shown>().pIsShowing = true;
}

void VideoAdOffers::OnAnimOutComplete()
{
	State<Shown>().pIsShowing = false;
}
