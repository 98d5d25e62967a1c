#pragma once

#include "economy/purchases/IAPStoreModel.h"
#include "economy/purchases/StoreDataModel.h"
#include "ui/messages/GameSignals.h"

/// The button that offers a game without adverts. Gone once the player has it, and where no store sells it.
class NoAdsItem : public BaseBehaviour
{
public:
	void OnNoAdsBtnClicked()										{ mSigShowNoAdsUI->Dispatch({}); }

	DESCRIBE(NoAdsItem, BASE(BaseBehaviour), _ProductId, TAG(InjectSignal, mSigShowNoAdsUI), TAG(InjectSignal, mSigNoAdsPurchased), METHOD(OnNoAdsBtnClicked))

protected:
	void Created() override;
	void Started() override;

private:
	void HandlePurchased(bool inRemoved);
	void ShowIfSold();

	std::string _ProductId;											// in the platform's store
	Ref<SigShowNoAdsUI> mSigShowNoAdsUI;
	Ref<SigNoAdsPurchased> mSigNoAdsPurchased;
};
