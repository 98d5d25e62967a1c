#pragma once

#include "economy/purchases/IAPStoreModel.h"
#include "economy/purchases/PurchaseSignals.h"
#include "economy/purchases/StoreDataModel.h"
#include "framework/ioc/Command.h"
#include "ui/messages/GameSignals.h"

/// One purchase, from the wish to the answer. The callback always comes: true when the player has what was paid for.
/// A second wish while a purchase runs is answered with false at once.
class CmdPurchase : public Command
{
	DESCRIBE(CmdPurchase, TAG(InjectParameter, mProductId), TAG(InjectParameter, mCallback), TAG(InjectSignal, mSigPurchaseItem), TAG(InjectSignal, mSigPurchaseStarted),
		TAG(InjectSignal, mSigPurchaseSuccessful), TAG(InjectSignal, mSigPurchaseFailed), TAG(InjectSignal, mSigPurchaseCancelled),
		TAG(InjectSignal, mSigShowGenericPopup), TAG(InjectModel, mStoreDataModel), TAG(InjectModel, mIAPStoreModel))

protected:
	void Execute() override;

private:
	void HandleStarted(const std::string& inProductId)				{ SendIAPAnalytics(inProductId, "initiated"); }
	void HandleSuccessful(const std::string& inProductId);
	void HandleFailed(const std::string& inProductId, IAPPurchaseFailureReason inReason);
	void HandleCancelled(const std::string& inProductId);

	void Listen(bool inStart);
	void Say(const char* inMessage, const char* inTitle);
	void SendIAPAnalytics(const std::string& inProductId, const char* inType) const;
	void ReleaseCmd(bool inSuccessful);

	std::string mProductId;
	Callback<bool> mCallback;
	// The purchase that runs
	std::optional<std::string> mBuying;								// its product
	Callback<bool> mAnswer;

	Ref<SigPurchaseItem> mSigPurchaseItem;
	Ref<SigPurchaseStarted> mSigPurchaseStarted;
	Ref<SigPurchaseSuccessful> mSigPurchaseSuccessful;
	Ref<SigPurchaseFailed> mSigPurchaseFailed;
	Ref<SigPurchaseCancelled> mSigPurchaseCancelled;
	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	Ref<StoreDataModel> mStoreDataModel;
	Ref<IAPStoreModel> mIAPStoreModel;
};
