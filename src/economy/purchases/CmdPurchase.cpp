#include "economy/purchases/CmdPurchase.h"

#include "framework/log/KDebug.h"
#include "player/reports/TDAnalyticsManager.h"

void CmdPurchase::Execute()
{
	if (mBuying)
		return mCallback(false);
	mBuying = mProductId;
	mAnswer = mCallback;
	switch (mIAPStoreModel->InitializationFailure)
	{
	case IAPInitializationFailureReason::NoProductsAvailable:
		Say("item_unavailable", "key_Info");
		return ReleaseCmd(false);
	case IAPInitializationFailureReason::PurchasingUnavailable:
		Say("purchase_disabled", "key_Info");
		return ReleaseCmd(false);
	case IAPInitializationFailureReason::AppNotKnown:
		return ReleaseCmd(false);
	case IAPInitializationFailureReason::None:
		Listen(true);
		mSigPurchaseItem->Dispatch(mProductId);
	}
}

void CmdPurchase::Listen(bool inStart)
{
	const auto set = [&](auto& ioSignal, auto inMethod) {
		if (inStart)
			ioSignal->AddListener(*this, inMethod);
		else
			ioSignal->RemoveListener(*this, inMethod);
	};
	set(mSigPurchaseStarted, &CmdPurchase::HandleStarted);
	set(mSigPurchaseSuccessful, &CmdPurchase::HandleSuccessful);
	set(mSigPurchaseFailed, &CmdPurchase::HandleFailed);
	set(mSigPurchaseCancelled, &CmdPurchase::HandleCancelled);
}

void CmdPurchase::HandleSuccessful(const std::string& inProductId)
{
	KDebug::Log("Purchase successful: " + inProductId, KDebug::Mask::Purchasing);
	SendIAPAnalytics(inProductId, "success");
	if (inProductId == mBuying)										// else an older one, delivered only now
		ReleaseCmd(true);
}

void CmdPurchase::HandleFailed(const std::string& inProductId, IAPPurchaseFailureReason inReason)
{
	if (inReason == IAPPurchaseFailureReason::None)					// somebody must agree first: it may come later
		return ReleaseCmd(false);
	SendIAPAnalytics(inProductId, "failure");
	if (inReason == IAPPurchaseFailureReason::PurchasingUnavailable)
		Say("purchase_disabled", "key_Info");
	else
		Say("purchase_error", "key_Error");
	ReleaseCmd(false);
}

void CmdPurchase::HandleCancelled(const std::string& inProductId)
{
	SendIAPAnalytics(inProductId, "cancelled");
	Say("purchase_Cancelled", "key_Error");
	ReleaseCmd(false);
}

void CmdPurchase::Say(const char* inMessage, const char* inTitle)
{
	mSigShowGenericPopup->Dispatch({.mMessage = inMessage, .mTitle = inTitle});
}

void CmdPurchase::SendIAPAnalytics(const std::string& inProductId, const char* inType) const
{
	if (const MarketItemData* item = mStoreDataModel->GetMarketItem(inProductId))
		TDAnalyticsManager::SendCustomEvent(item->id, {{"iap_" + item->productID, inType}});
}

void CmdPurchase::ReleaseCmd(bool inSuccessful)
{
	Listen(false);
	mBuying.reset();
	Guarded("Purchase", [this, inSuccessful] { std::exchange(mAnswer, {})(inSuccessful); });
	Release();
}
