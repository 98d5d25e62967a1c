#include "screens/balls/UIBallUpgradePopUp.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "screens/menu/UiMainMenu.h"
#include "screens/menu/UserNotifyManager.h"
#include "ui/panels/GuiManager.h"

REGISTER(UIBallUpgradePopUp)

void UIBallUpgradePopUp::ShowPopUp()
{
	struct Live { Ref<UIBallUpgradePopUp> mInstance; };
	if (State<Live>().mInstance)
		return;
	ResourceManager::Load("ballupgradepopup/Panel - BallUpgradePopUp", ResourceCallback::Free([](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent != ResourceEvent::COMPLETE || !inPanel || State<Live>().mInstance)
			return;
		const Ref<UIBallUpgradePopUp> popup = Utilities::Instantiate<UIBallUpgradePopUp>(inPanel, "BallUpgradePopUp", GuiManager::Instance()._Root);
		State<Live>().mInstance = popup;
		if (!popup)
			return;
		popup->_DestroyOnHide = true;
		popup->Show(true);
	}));
}

void UIBallUpgradePopUp::OnOkayClicked()
{
	Hide(true);
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->ShowScreenType(MainScreenType::INVENTORY);
	UserNotifyManager::DisableShowiningPopup();
}

void UIBallUpgradePopUp::OnCancelClicked()
{
	Hide(true);
	UserNotifyManager::DisableShowiningPopup();
}
