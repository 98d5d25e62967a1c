#include "economy/purchases/PurchaseManager.h"

#include "economy/stores/PurchasePopUp.h"
#include "ui/panels/OpenScreen.h"

REGISTER(PurchaseManager)

void PurchaseManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void PurchaseManager::Open(CurrencyType inType, const Callback<>& inCallback)
{
	if (_PurchasePanel && _PurchasePanel->isShown)					// for somebody who still waits
		return _PurchasePanel->TurnTo(inType);
	pObject().pActive(true);
	mCallBack = inCallback;
	if (_PurchasePanel)
		return Prepare(inType);
	OpenScreen<UiPurchase>("purchasepanel/Panel - Purchase", GuiManager::Instance()._OverlayPanels, Callback<UiPurchase&>(*this, [this, inType](UiPurchase& inPanel) {
		_PurchasePanel = inPanel;
		inPanel.OnClosed.Add(*this, &PurchaseManager::HandleClosed);
		Prepare(inType);
	}), CallbackTo<&PurchaseManager::HandleClosed>(*this));
}

void PurchaseManager::Prepare(CurrencyType inType)
{
	_PurchasePanel->mFirst = inType;
	_PurchasePanel->Show(true);
	OnPurchaseUiShown();
}

void PurchaseManager::HandleClosed()
{
	std::exchange(mCallBack, {})();
	OnPurchaseUiClosed();
}

void PurchaseManager::HidePurchaseUI()
{
	const Ref<UiPurchase> store = HasInstance() ? Instance()._PurchasePanel : Ref<UiPurchase>();
	if (!store || !store->isShown)
		return;
	if (const Ref<PurchasePopUp> question = store->Below<PurchasePopUp>())
		question->Hide(false);										// first: the store would wait for its animation, for ever
	store->Hide(true);
}
