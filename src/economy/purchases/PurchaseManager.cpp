#include "economy/purchases/PurchaseManager.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

REGISTER(PurchaseManager)

void PurchaseManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void PurchaseManager::Open(const Callback<>& inCallback)
{
	pObject().pActive(true);
	mCallBack = inCallback;
	if (_PurchasePanel)
		return Prepare();
	UiLoadingCursor::Show(true);
	ResourceManager::Load("purchasepanel/Panel - Purchase", CallbackTo<&PurchaseManager::HandleLoaded>(*this));
}

void PurchaseManager::HandleLoaded(ResourceEvent inEvent, const std::string&, const Asset& inPanel)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	UiLoadingCursor::Show(false);
	if (inPanel && GuiManager::HasInstance())
		_PurchasePanel = Utilities::Instantiate<UiPurchase>(inPanel, "Panel - Purchase", GuiManager::Instance()._OverlayPanels);
	if (!_PurchasePanel)
		return HandleClosed();
	_PurchasePanel->OnClosed.Add(*this, &PurchaseManager::HandleClosed);
	Prepare();
}

void PurchaseManager::Prepare()
{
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
	if (HasInstance() && Instance()._PurchasePanel && Instance()._PurchasePanel->isShown)
		Instance()._PurchasePanel->Hide(true);
}
