#pragma once

#include "economy/stores/UiPurchase.h"
#include "framework/core/Singleton.h"
#include "player/configuration/records/CurrencyType.h"

/// Loads and opens the currency store.
class PurchaseManager : public Singleton<PurchaseManager>
{
public:
	/// The callback comes when the store has closed, also when it couldn't open.
	static void		ShowPurchaseUI(CurrencyType inType, const Callback<>& inCallback)	{ Instance().Open(inCallback); }
	static void		HidePurchaseUI();								// if it is open

	void			OnPurchaseUiVisible()							{ OnPurchaseUiShown(); }

	Event<>			OnPurchaseUiShown, OnPurchaseUiClosed;

	DESCRIBE(PurchaseManager, BASE(BaseBehaviour), METHOD(OnPurchaseUiVisible))

protected:
	void			Created() override;

private:
	void			Open(const Callback<>& inCallback);
	void			Prepare();
	void			HandleClosed();

	Callback<> mCallBack;
	Ref<UiPurchase> _PurchasePanel;
};
