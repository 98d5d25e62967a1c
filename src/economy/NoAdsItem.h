#pragma once

#include "app/GameSignals.h"
#include "economy/IAPStoreModel.h"
#include "economy/StoreDataModel.h"

/// The button that offers a game without adverts. Gone once the player has it.
class NoAdsItem : public BaseBehaviour
{
public:
	void OnNoAdsBtnClicked()										{ mSigShowNoAdsUI->Dispatch({}); }

	DESCRIBE(NoAdsItem, BASE(BaseBehaviour), TAG(InjectSignal, mSigShowNoAdsUI), TAG(InjectSignal, mSigNoAdsPurchased), METHOD(OnNoAdsBtnClicked))

protected:
	void Created() override;
	void Started() override;

private:
	void HandlePurchased(bool inRemoved);

	Ref<SigShowNoAdsUI> mSigShowNoAdsUI;
	Ref<SigNoAdsPurchased> mSigNoAdsPurchased;
};
