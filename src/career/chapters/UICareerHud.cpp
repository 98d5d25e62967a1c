#include "career/chapters/UICareerHud.h"

#include "career/map/CareerMap.h"
#include "career/map/CareerMapLogic.h"
#include "career/map/CareerProgress.h"
#include "framework/core/TarrowFSM.h"
#include "match/StageManager.h"
#include "modes/league/EventLeaderboard.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "player/backend/GSMatch.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "services/adverts/AdLogic.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/messages/DialogBoxBig.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/TDWidget.h"

REGISTER(UICareerHud)

static constexpr int cBalls = 3;									// for each level

void UICareerHud::Show(bool inAnimate)
{
	GuiSingleton::Show(inAnimate);
	if (TarrowFSM::pCurrentStateName() == States::CareerMap)
		UserData::AddListener(CallbackTo<&UICareerHud::UpdateShieldCount>(*this));
	if (const std::string match = UserData::mPlayer().singlePlayerMatchId; !match.empty())
		GSMatch::MatchResults(match, 0, 0, {});						// one that was broken off
	if (_ShowGiftsAnim)
		_ShowGiftsAnim->Play("Stop");
	if (_GiftShineAnim && _GiftShineAnim->pObject().pActiveInTree())
		_GiftShineAnim->PlayDefaultAnim();
}

void UICareerHud::Hide(bool inAnimate)
{
	GuiSingleton::Hide(inAnimate);
	UserData::RemoveListener(CallbackTo<&UICareerHud::UpdateShieldCount>(*this));
}

void UICareerHud::UpdateShieldCount(UserData&)
{
	if (_ShieldCount)
		_ShieldCount->pText(Format("{0}/{1}", StageManager::GetBallsEarned(), cBalls * CareerProgress::TotalLevels()));
}

void UICareerHud::OnBack()
{
	OnBackClicked();
	Hide(true);
	CareerMapLogic::Leave();
}

void UICareerHud::OnBackClickWithNoDelay()
{
	if (const Ref<CareerMap> map = CareerMap::pInstance())
		map->OnBackClickWithNoDelay();
}

void UICareerHud::OnLBClicked()										{ EventLeaderboard::ShowLeaderboards(); }

void UICareerHud::OnLoadRules()
{
	DialogPage::DialogPageData page;
	page._PageName = Localization::Text("campaign_mode");
	page._DisplayData = {{"", Localization::Text("campaign_info_desc")}};
	DialogBoxBig::ShowDBPageFor({page}, 0);
}

// Energy for a video -------------------------------------------------------------------------------------------------

void UICareerHud::Frame()
{
	GuiSingleton::Frame();
	const bool isOff = !EnergyManager::GetInstance()->CanShowVideoAd();
	if (!_WatchAdBtn || std::exchange(mIsFreeEnergyOff, isOff) == isOff)
		return;
	_WatchAdBtn->SetDisabled(isOff);
	_WatchAdBtn->Get<HitBox>()->pEnabled(true);						// a tap still tells why
	_WatchAdBtn->Get<Button>()->pEnabled(true);
}

void UICareerHud::OnFreeEnergyClick()
{
	if (EnergyManager::GetInstance()->CanShowVideoAd())
		AdLogic::ShowRewardAds(VideoRewardTypes::Energy, CallbackTo<&UICareerHud::HandleOnVideoAd>(*this), "careerHudFreeEnergyButton");
	else
		VideoAdRewardPopup::TellWhyNot(VideoRewardTypes::Energy);
}

void UICareerHud::HandleOnVideoAd(AdState inState)
{
	VideoAdRewardPopup::PayForVideo(VideoRewardTypes::Energy, inState);
}
