#include "economy/stores/UIIAPBase.h"

#include "framework/device/ConnectivityMonitor.h"
#include "framework/util/TextExtensions.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"

// Opening and closing ------------------------------------------------------------------------------------------------

void UIIAPBase::OnShown()
{
	GuiPanel::OnShown();
	if (const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>())
	{
		swipeCurrentState = scenario->AcceptingSwipes();
		HoldSwipes();
		ScenarioLogic::OnAcceptingSwipes().AddOnce(*this, &UIIAPBase::OnSwipeStateChange);
	}
	if (mSigShowPlumvaneMoreGames)
		mSigShowPlumvaneMoreGames->Dispatch(false);
	if (purchaseButton)
		purchaseButton->pEnabled(true);
	ShowPrice();
}

void UIIAPBase::OnHidden()
{
	GuiPanel::OnHidden();
	ScenarioLogic::OnAcceptingSwipes().Remove(*this, &UIIAPBase::OnSwipeStateChange);
	const std::optional<bool> wanted = std::exchange(swipeCurrentState, std::nullopt);
	if (!wanted)													// it wasn't open
		return;
	if (const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>(); scenario && *wanted)
		scenario->AcceptingSwipes(true);
	if (mSigShowPlumvaneMoreGames)
		mSigShowPlumvaneMoreGames->Dispatch(true);
}

void UIIAPBase::HoldSwipes()
{
	mIsHoldingSwipes = true;
	Scenes::First<ScenarioLogic>()->AcceptingSwipes(false);
	mIsHoldingSwipes = false;
}

void UIIAPBase::OnSwipeStateChange(bool inAccepts)
{
	if (mIsHoldingSwipes)
		return;
	swipeCurrentState = inAccepts;
	if (inAccepts)
		HoldSwipes();
}

void UIIAPBase::ShowPrice()
{
	const MarketItemData* item = productID.empty() || !mStoreDataModel ? nullptr : mStoreDataModel->GetMarketItem(productID);
	if (!item)
		return;
	iapItemReward = item->reward ? item->reward->GetRewardCount() : 0;
	if (purchaseAmount)
		purchaseAmount->pText(Korvath::ToUSNumber(iapItemReward));
	const IAPStoreData* product = mIAPStoreModel->GetStoreData(productID);
	priceLabel->pText(product && !product->localizedPriceString.empty() ? product->localizedPriceString
		: ToText(item->actualPrice * (1.0f - item->discountPercentage / 100.0f), "0.##"));
}

// Buying -------------------------------------------------------------------------------------------------------------

bool UIIAPBase::CheckNetwork()
{
	const bool isThere = ConnectivityMonitor::pIsInternetAvailable();
	if (!isThere)
		mSigShowNoNetworkMessage->Dispatch();
	return isThere;
}

void UIIAPBase::OnClickPurchase()
{
	if (!CheckNetwork())
		return;
	purchaseButton->pEnabled(false);
	mSigShowLoadingScreen->Dispatch(true);
	mSigPurchase->Dispatch(productID, CallbackTo<&UIIAPBase::OnPurchaseComplete>(*this));
}

void UIIAPBase::OnPurchaseComplete(bool inSuccessful)
{
	purchaseButton->pEnabled(true);
	mSigShowLoadingScreen->Dispatch(false);
	if (inSuccessful)
		Hide(true);
}

void UIIAPBase::ThankForPurchase()
{
	mSigShowGenericPopup->Dispatch({.mMessage = "enjoy_game", .mTitle = "purchase_success"});
}

void UIIAPBase::SayNoAds()
{
	mSigShowGenericPopup->Dispatch({.mMessage = "no_ads_available", .mTitle = "no_ads"});
}
