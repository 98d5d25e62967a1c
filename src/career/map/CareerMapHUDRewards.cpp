#include "career/map/CareerMapHUD.h"
#include "platform/input/Input.h"
#include "platform/ui/Button.h"
#include "platform/ui/UiScreen.h"
#include "platform/ui/Widget.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/UserData.h"
#include "services/adverts/AdLogic.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/messages/Notices.h"
#include "ui/motion/Anim3D.h"

// The drawer of free rewards: one of each kind a day, for a video -----------------------------------------------------

struct CareerMapHUD::FreeReward
{
	Ref<Button> mButton;
	Ref<SceneObject> mShiner;
	const char* mDateKey;											// of the profile: when today's first one was taken; none for energy, which counts by itself
	const char* mCountKey;
	const char* mPlacement;											// name of the button for the adverts
};

CareerMapHUD::FreeReward CareerMapHUD::RewardOf(VideoRewardTypes inType)
{
	switch (inType)
	{
		case VideoRewardTypes::Energy:	return {_FreeEnergyButton, _FreeEnergyButtonShiner, {}, {}, "CareerMapFreeEnergyButton"};
		case VideoRewardTypes::Coins:	return {_FreeCoinsButton, _FreeCoinsButtonShiner, "CoinsLastVidReward", "CoinsVidRewardCount", "CareerMapFreeCashButton"};
		default:						return {_FreeCashButton, _FreeCashButtonShiner, "CashLastVidReward", "CashVidRewardCount", "CareerMapFreeGoldButton"};
	}
}

static bool WasTakenToday(const char* inDateKey)
{
	return ServerTime::IsToday(UserData::GetData(inDateKey, {}).AsDate());
}

void CareerMapHUD::OnFreeButtonClick()
{
	mIsFreeRewardOpened = !mIsFreeRewardOpened;
	mIsFreeRewardOpened ? SetExclusive(*this) : RemoveExclusive(*this);			// for the back key
	if (_UpArrow)
		_UpArrow->pActive(mIsFreeRewardOpened);
	if (_DownArrow)
		_DownArrow->pActive(!mIsFreeRewardOpened);
	if (_FreeRewardAnim)
		_FreeRewardAnim->Play(mIsFreeRewardOpened ? "OnClick_In" : "OnClick_Out");
}

bool CareerMapHUD::IsDrawerLeft() const
{
	return Input::PointerDown() && _FreeRewardWidget && !_FreeRewardWidget->Bounds(true).Contains(UiScreen::FromPixels(Input::pPointer()));
}

void CareerMapHUD::SetWatchAdButtonStatus(VideoRewardTypes inType)
{
	const FreeReward reward = RewardOf(inType);
	const bool isOn = VideoAdRewardPopup::Pays(inType) && !(reward.mDateKey && WasTakenToday(reward.mDateKey));
	if (reward.mButton)
		reward.mButton->pEnabled(isOn);
	if (reward.mShiner)
		reward.mShiner->pActive(isOn);
}

void CareerMapHUD::WatchVideo(VideoRewardTypes inType)
{
	if (!CheckNetwork())
		return;
	mLastRewardTypeClicked = inType;
	AdLogic::ShowRewardAds(inType, CallbackTo<&CareerMapHUD::VideoAdStateHandler>(*this), RewardOf(inType).mPlacement);
}

void CareerMapHUD::VideoAdStateHandler(AdState inState)
{
	if (!VideoAdRewardPopup::PayForVideo(mLastRewardTypeClicked, inState))
		return;
	if (const FreeReward reward = RewardOf(mLastRewardTypeClicked); reward.mDateKey)
	{
		const int taken = WasTakenToday(reward.mDateKey) ? UserData::GetInt(reward.mCountKey, 0) : 0;
		if (taken == 0)
			UserData::AddData(reward.mDateKey, ServerTime::pCurrentTimeString());
		UserData::AddData(reward.mCountKey, taken + 1);
	}
}
