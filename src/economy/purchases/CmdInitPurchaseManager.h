#pragma once

#include "economy/purchases/PurchaseSignals.h"
#include "economy/purchases/StoreDataModel.h"
#include "framework/assets/ResourceTypes.h"
#include "framework/ioc/Command.h"

/// Reads the file of what the game sells, and has the platform's store open with it.
class CmdInitPurchaseManager : public Command
{
	DESCRIBE(CmdInitPurchaseManager, TAG(InjectParameter, mAssetName), TAG(InjectModel, mStoreDataModel), TAG(InjectSignal, mSigInitIAPStore))

protected:
	void Execute() override;

private:
	void HandleLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inText);
	void Open(StoreData inData);

	std::string mAssetName;
	Ref<StoreDataModel> mStoreDataModel;
	Ref<SigInitIAPStore> mSigInitIAPStore;
};
