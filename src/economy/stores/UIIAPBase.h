#pragma once

#include "economy/purchases/IAPStoreModel.h"
#include "economy/purchases/StoreDataModel.h"
#include "ui/messages/CmdShowLoadingScreen.h"
#include "ui/messages/GameSignals.h"
#include "ui/messages/PopupPanel.h"
#include "ui/panels/GuiPanel.h"

class Button;
class Label;

/// The base of small stores: one product for money, with its price. While one is open, the pitch behind it takes no swipes.
class UIIAPBase : public GuiPanel
{
public:
	void			OnClickPurchase();
	virtual void	OnPurchaseComplete(bool inSuccessful);
	void			OnBack()										{ Hide(true); }

	DESCRIBE(UIIAPBase, BASE(GuiPanel), purchaseButton, purchaseAmount, priceLabel, TAG(InjectSignal, mSigPurchase), TAG(InjectModel, mStoreDataModel),
		TAG(InjectModel, mIAPStoreModel), TAG(InjectSignal, mSigShowGenericPopup), TAG(InjectSignal, mSigShowLoadingScreen), TAG(InjectSignal, mSigShowNoNetworkMessage),
		TAG(InjectSignal, mSigShowPlumvaneMoreGames), METHOD(OnClickPurchase), METHOD(OnBack))

protected:
	void			OnShown() override;
	void			OnHidden() override;
	void			ThankForPurchase();
	void			SayNoAds();
	bool			CheckNetwork();									// says so when there is none

	Ref<Button> purchaseButton;
	Ref<Label> purchaseAmount, priceLabel;							// the amount is optional
	std::string productID;
	int iapItemReward = 0;											// how much the product gives

	Ref<SigPurchase> mSigPurchase;
	Ref<StoreDataModel> mStoreDataModel;
	Ref<IAPStoreModel> mIAPStoreModel;
	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	Ref<SigShowLoadingScreen> mSigShowLoadingScreen;
	Ref<SigShowNoNetworkMessage> mSigShowNoNetworkMessage;
	Ref<SigShowPlumvaneMoreGames> mSigShowPlumvaneMoreGames;

private:
	void			OnSwipeStateChange(bool inAccepts);
	void			HoldSwipes();
	void			ShowPrice();

	std::optional<bool> swipeCurrentState;							// what the pitch wanted before and while the store is open
	bool mIsHoldingSwipes = false;
};
