#pragma once

#include "economy/purchases/IAPStoreModel.h"
#include "economy/purchases/PurchaseSignals.h"
#include "platform/device/Store.h"

/// Talks to the platform's store: registers the products, starts purchases, and turns each answer into one signal. What a
/// product gives is none of its business.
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
		TAG(InjectSignal, mSigRestorePurchases), TAG(InjectSignal, mSigPurchaseInitFailed), TAG(InjectSignal, mSigPurchaseManagerReady), TAG(InjectModel, mIAPStoreModel))

protected:
	void				Created() override;

private:
	void				UpdatePrices();

	Ref<SigInitIAPStore> mSigInitIAPStore;
	Ref<SigPurchaseItem> mSigPurchaseItem;
	Ref<SigPurchaseStarted> mSigPurchaseStarted;
	Ref<SigPurchaseSuccessful> mSigPurchaseSuccessful;
	Ref<SigPurchaseFailed> mSigPurchaseFailed;
	Ref<SigPurchaseCancelled> mSigPurchaseCancelled;
	Ref<SigRestorePurchases> mSigRestorePurchases;
	Ref<SigPurchaseInitFailed> mSigPurchaseInitFailed;
	Ref<SigPurchaseManagerReady> mSigPurchaseManagerReady;
	Ref<IAPStoreModel> mIAPStoreModel;
	bool mIsIAPInitialized = false;
};
