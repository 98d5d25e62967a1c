#pragma once

#include "economy/purchases/PurchaseSignals.h"
#include "economy/purchases/StoreDataModel.h"
#include "ui/messages/BundleCommand.h"
#include "ui/messages/GameSignals.h"

/// Opens the store that sells a game without adverts, and tells when it was sold.
class CmdShowNoAds : public Command
{
public:
	~CmdShowNoAds() override = default;

	DESCRIBE(CmdShowNoAds, TAG(InjectParameter, mCallback), TAG(InjectSignal, mSigLoadAssetFromBundle), TAG(InjectSignal, mSigPurchaseSuccessful),
		TAG(InjectSignal, mSigNoAdsPurchased), TAG(InjectModel, mStoreDataModel))

protected:
	void Execute() override;

private:
	void HandleLoaded(Ref<SceneObject> inPanel);
	void HandlePurchased(const std::string& inProductId);
	void HandleClosed();

	Callback<> mCallback;
	Callback<> mAnswer;												// of the store that is open
	std::string mItemId;
	std::string NoAdsPackName;										// the product; empty while no store is open
	Ref<SigLoadAssetFromBundle> mSigLoadAssetFromBundle;
	Ref<SigPurchaseSuccessful> mSigPurchaseSuccessful;
	Ref<SigNoAdsPurchased> mSigNoAdsPurchased;
	Ref<StoreDataModel> mStoreDataModel;
};
