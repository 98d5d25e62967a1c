#include "economy/stores/UiMiniStore.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/panels/GuiManager.h"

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
	const auto show = [inType] {
		const Ref<UiMiniStore> store = State<MiniStore>().mInstance;
		store->mStoreType = inType;
		store->Show(true);
	};
	if (State<MiniStore>().mInstance)
		return show();
	ResourceManager::Load("purchaseui/Panel - StorePopup", ResourceCallback::Free([show](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		if (!State<MiniStore>().mInstance && inPanel)
			State<MiniStore>().mInstance = Utilities::Instantiate<UiMiniStore>(inPanel, "MiniStore", GuiManager::Instance()._Root);
		if (State<MiniStore>().mInstance)
			show();
		else
			TDDebug::LogError("failed to load popup");
	}));
}

void UiMiniStore::OnShown()
{
	GuiPanel::OnShown();
	_Title->pText(Localization::Text("out_of_gold_title"));
	_Description->pText(Localization::Text(mStoreType == StoreType::HARDCURRENCY ? "out_of_gold_desc" : "out_of_cash_description"));
}

void UiMiniStore::OnStoreClick()
{
	Hide(true);
	OnClickStore()();
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->ShowScreenType(MainScreenType::STORE, mStoreType);
}
