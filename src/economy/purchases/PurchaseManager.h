#pragma once

#include "economy/stores/UiPurchase.h"
#include "framework/core/Singleton.h"
#include "player/configuration/records/CurrencyType.h"

/// Loads and opens the currency store.
class PurchaseManager : public Singleton<PurchaseManager>
{
public:
	/// On the section of a currency. The callback comes when the store has closed, also when it couldn't open.
	static void		ShowPurchaseUI(CurrencyType inType, const Callback<>& inCallback)	{ Instance().Open(inType, inCallback); }
	static void		HidePurchaseUI();								// if it is open

	void			OnPurchaseUiVisible()							{ OnPurchaseUiShown(); }

	Event<>			OnPurchaseUiShown, OnPurchaseUiClosed;

	DESCRIBE(PurchaseManager, BASE(BaseBehaviour), METHOD(OnPurchaseUiVisible))

protected:
	void			Created() override;

private:
	void			Open(CurrencyType inType, const Callback<>& inCallback);
	void			Prepare(CurrencyType inType);
	void			HandleClosed();

	Callback<> mCallBack;
	Ref<UiPurchase> _PurchasePanel;
};
