#include "economy/stores/UiMiniStore.h"

#include "economy/purchases/PurchaseManager.h"
#include "economy/stores/UIStore.h"
#include "framework/core/TarrowFSM.h"
#include "platform/core/Service.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UiMiniStore)

namespace
{
	struct MiniStore
	{
		Ref<UiMiniStore> mInstance;
		Event<> OnClickStore;
	};
}

Event<>& UiMiniStore::OnClickStore()								{ return State<MiniStore>().OnClickStore; }

void UiMiniStore::ShowUi(StoreType inType)
{
	const auto show = [inType](UiMiniStore& inStore) {
		State<MiniStore>().mInstance = inStore;
		inStore.mStoreType = inType;
		inStore.Show(true);
	};
	if (const Ref<UiMiniStore> store = State<MiniStore>().mInstance)
		return show(*store);
	OpenScreen<UiMiniStore>("purchaseui/Panel - StorePopup", GuiManager::Instance()._Root, show);
}

void UiMiniStore::HideUi()
{
	if (const Ref<UiMiniStore> store = State<MiniStore>().mInstance; store && store->isShown)
		store->Hide(true);
	PurchaseManager::HidePurchaseUI();
}

void UiMiniStore::OnShown()
{
	GuiPanel::OnShown();
	const bool isGold = mStoreType == StoreType::HARDCURRENCY;
	ShowPart(_GoldIcon, isGold);
	ShowPart(_CashIcon, !isGold);
	_Title->pText(Localization::Text("out_of_gold_title"));
	_Description->pText(Localization::Text(isGold ? "out_of_gold_desc" : "out_of_cash_description"));
}

void UiMiniStore::OnStoreClick()
{
	Hide(true);
	OnClickStore()();
	if (TarrowFSM::pCurrentStateName() != States::MainMenu)			// the way there would end what he is at
		return PurchaseManager::ShowPurchaseUI(mStoreType == StoreType::HARDCURRENCY ? CurrencyType::HardCurrency : CurrencyType::SoftCurrency, {});
	PurchaseManager::HidePurchaseUI();
	const Ref<MenuStrip> menu = MenuStrip::Instance();
	if (menu && menu->pEndScreenType() != MainScreenType::STORE)
		return menu->ShowScreenType(MainScreenType::STORE, mStoreType);
	UIStore::Open(mStoreType);										// it is there already: to the section
}
