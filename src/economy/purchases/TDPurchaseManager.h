#pragma once

#include "economy/purchases/IAPStoreModel.h"
#include "economy/purchases/PurchaseSignals.h"
#include "economy/purchases/StoreDataModel.h"
#include "platform/device/Store.h"

/// Talks to the platform's store: registers the products, starts purchases, and turns each answer into one signal.
///
/// What was paid for is given here, whether somebody waits for it or the store delivers it after a restart: once, and before the
/// store hears that all is well.
class TDPurchaseManager : public BaseBehaviour
{
public:
	void				InitializePurchasing(const OrderedMap<std::string, PurchasableType>& inProducts);
	bool				IsInitialized() const						{ return mIsIAPInitialized; }
	void				BuyItem(const std::string& inItemId)		{ BuyProductID(inItemId); }
	void				BuyProductID(const std::string& inProductId);
	void				OnRequestRestorePurchases();

	const StoreProduct*	GetItemsMetadata(const std::string& inProductId) const;		// none before the store is ready
	static ProductKind	TranslateType(PurchasableType inType);
	static IAPPurchaseFailureReason TranslateFailureReason(PurchaseFailure inReason);

	// Answers of the store
	void				OnInitialized();
	void				OnInitializeFailed(StoreFailure inReason);
	void				ProcessPurchase(const std::string& inProductId);
	void				OnPurchaseFailed(const std::string& inProductId, PurchaseFailure inReason);
	void				OnDeferred(const std::string& inProductId);

	DESCRIBE(TDPurchaseManager, BASE(BaseBehaviour), TAG(InjectSignal, mSigInitIAPStore), TAG(InjectSignal, mSigPurchaseItem), TAG(InjectSignal, mSigPurchaseStarted),
		TAG(InjectSignal, mSigPurchaseSuccessful), TAG(InjectSignal, mSigPurchaseFailed), TAG(InjectSignal, mSigPurchaseCancelled),
		TAG(InjectSignal, mSigRestorePurchases), TAG(InjectSignal, mSigPurchaseInitFailed), TAG(InjectSignal, mSigPurchaseManagerReady), TAG(InjectModel, mIAPStoreModel),
		TAG(InjectSignal, mSigAddReward), TAG(InjectModel, mStoreDataModel))

protected:
	void				Created() override;

private:
	void				UpdatePrices();
	void				Credit(const std::string& inProductId);

	Ref<SigInitIAPStore> mSigInitIAPStore;
	Ref<SigPurchaseItem> mSigPurchaseItem;
	Ref<SigPurchaseStarted> mSigPurchaseStarted;
	Ref<SigPurchaseSuccessful> mSigPurchaseSuccessful;
	Ref<SigPurchaseFailed> mSigPurchaseFailed;
	Ref<SigPurchaseCancelled> mSigPurchaseCancelled;
	Ref<SigRestorePurchases> mSigRestorePurchases;
	Ref<SigPurchaseInitFailed> mSigPurchaseInitFailed;
	Ref<SigPurchaseManagerReady> mSigPurchaseManagerReady;
	Ref<SigAddReward> mSigAddReward;
	Ref<IAPStoreModel> mIAPStoreModel;
	Ref<StoreDataModel> mStoreDataModel;
	bool mIsIAPInitialized = false;
};
