#include "economy/stores/UiCoinStore.h"

#include "framework/util/TextExtensions.h"
#include "framework/util/TimeUtilities.h"
#include "platform/core/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiCoinStore)

namespace
{
	constexpr const char* cPath = "strikoraui/Panel - Currency_IAP";

	SwazzleUserData& Profile()										{ return SwazzleManager::Instance().userData; }
	int64_t Now()													{ return Clock::pUtc().mTicks / Date::cTicksPerSecond; }

	/// Seconds between the videos.
	int64_t Rest(bool inIsLivePack)
	{
		return static_cast<int64_t>(CommonData::GetFloat(inIsLivePack ? "ReviveStoreAdResetDurationInHours" : "CoinStoreAdResetDurationInHours", 0.01f) * 3600.0f);
	}

	void ShowItem(const MarketItemData& inItem, Label& ioAmount, TDWidget& ioIcon)
	{
		ioAmount.pText(inItem.reward ? "+" + Korvath::ToUSNumber(inItem.reward->GetRewardCount()) : "");
		ioIcon.SetTextureFromBundle(inItem.iconPath);
	}
}

void UiCoinStore::Open(bool inLivePack)
{
	const auto show = [inLivePack](UiCoinStore& inStore) {
		if (!inStore.CheckNetwork())
			return;
		if (!inStore.mStoreDataModel->_StoreData)					// the game has started without a network
			return inStore.mSigShowGenericPopup->Dispatch({.mMessage = "item_unavailable", .mTitle = "key_Info"});
		if (inLivePack)
			inStore.InitStore("livespack", "livespackVideoAd", true);
		else
			inStore.InitStore("currencypack", "videoAdCoinReward", false);
		inStore.Show(true);
	};
	if (const Ref<UiCoinStore> store = Scenes::First<UiCoinStore>(true))
		return show(*store);
	OpenScreen<UiCoinStore>(cPath, GuiManager::Instance()._Root, show);
}

void UiCoinStore::InitStore(const std::string& inPurchaseItemId, const std::string& inVideoAdItem, bool inIsLivePack)
{
	const auto copy = [this](const std::string& inId) {
		const MarketItemData* item = mStoreDataModel->GetMarketItemByID(inId);
		return item ? std::optional(*item) : std::nullopt;
	};
	isLivePack = inIsLivePack;
	mMarketItem = copy(inPurchaseItemId);
	videoAdMarketItem = copy(inVideoAdItem);
	productID = mMarketItem ? mMarketItem->productID : "";
	if (mMarketItem)
	{
		ShowItem(*mMarketItem, *_IAPRewardQuantity, *_ItemIcon);
		if (!mMarketItem->titleKey.empty())
			_Title->pText(Localization::Text(mMarketItem->titleKey));
	}
	if (videoAdMarketItem)
		ShowItem(*videoAdMarketItem, *adRewardAmount, *_VideoAdItemIcon);
}

void UiCoinStore::OnShown()
{
	UIIAPBase::OnShown();
	ShowLives();
	_PurchaseGroup->pActive(mMarketItem && mIAPStoreModel->IsReady());
	UpdateAdButton();
}

void UiCoinStore::ShowLives()
{
	if (isLivePack)
		_Title->pText(Localization::Text("lives") + ": " + std::to_string(Profile().Lives));
}

void UiCoinStore::Frame()
{
	UIIAPBase::Frame();
	if (isShown)
		UpdateAdButton();
}

void UiCoinStore::OnPurchaseComplete(bool inSuccessful)
{
	if (inSuccessful)
		ThankForPurchase();
	UIIAPBase::OnPurchaseComplete(inSuccessful);
}

// Videos -------------------------------------------------------------------------------------------------------------

int64_t& UiCoinStore::ResetTimer() const
{
	return isLivePack ? Profile().ReviveStoreAdSeenResetTime : Profile().CoinStoreAdSeenResetTime;
}

void UiCoinStore::UpdateAdButton()
{
	const int64_t left = ResetTimer() - Now();
	if (ResetTimer() != 0 && (left <= 0 || left > Rest(isLivePack)))		// a clock that was ahead has been put right
		UnlockAdButton();
	const bool isResting = ResetTimer() != 0, hasLives = isLivePack && Profile().Lives > 0;
	adButton->pEnabled(videoAdMarketItem && !isResting && !hasLives);
	AdBtnDisabledState->pActive(isResting);
	AdBtnJustDisabledState->pActive(!isResting && hasLives);
	AdBtnEnabledState->pActive(!isResting && !hasLives);
	if (isResting)
		nextAdIn->pText(TimeUtilities::GetTimeStringFromSeconds(left));
}

void UiCoinStore::UnlockAdButton()
{
	(isLivePack ? Profile().ReviveStoreAdSeen : Profile().CoinStoreAdSeen) = 0;
	ResetTimer() = 0;
}

void UiCoinStore::OnAdWatchClicked()
{
	mSigSendCustomEventPlumvane->Dispatch("UiCoinStore::OnAdWatchClicked");
	if (!CheckNetwork())
		return;
	if (AdLogic::CanShowRewardedAds())
		AdLogic::ShowRewardAds(VideoRewardTypes::StrikoraSpecialItemReward, CallbackTo<&UiCoinStore::OnClaimReward>(*this));
	else
		SayNoAds();
}

void UiCoinStore::OnClaimReward(AdState inState)
{
	if (inState == AdState::AdFailedToLoad || inState == AdState::AdFailedToDisplay)
		return SayNoAds();
	if (inState != AdState::AdRewardValid || !videoAdMarketItem || !videoAdMarketItem->reward)
		return;
	const RewardData::Reward& reward = *videoAdMarketItem->reward;
	if (isLivePack && reward.lives)
		Profile().AddLives(*reward.lives);
	else if (!isLivePack && reward.currencyData)
		Profile().AddCurrency(reward.currencyData->value);
	RestIfUsedUp();
	ShowLives();
	if (isLivePack)
		Hide(true);													// the kick waits for them
}

/// Each coin video rests, lives only after so many a day.
void UiCoinStore::RestIfUsedUp()
{
	if (!isLivePack)
	{
		++Profile().CoinStoreAdSeen;
		ResetTimer() = Now() + Rest(isLivePack);
	}
	else if (++Profile().ReviveStoreAdSeen >= CommonData::GetInt("MaxAllowedAdInReviveStorePerDay", 10))
		ResetTimer() = Now() + Rest(isLivePack);
}
