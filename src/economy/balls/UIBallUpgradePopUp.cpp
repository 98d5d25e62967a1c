#include "economy/balls/UIBallUpgradePopUp.h"

#include "platform/core/Service.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UIBallUpgradePopUp)

void UIBallUpgradePopUp::ShowPopUp()
{
	struct Live { Ref<UIBallUpgradePopUp> mInstance; };
	if (State<Live>().mInstance)
		return;
	OpenScreen<UIBallUpgradePopUp>("ballupgradepopup/Panel - BallUpgradePopUp", GuiManager::Instance()._Root, [](UIBallUpgradePopUp& inPopup) {
		State<Live>().mInstance = inPopup;
		inPopup._DestroyOnHide = true;
		inPopup.Show(true);
	});
}

void UIBallUpgradePopUp::OnOkayClicked()
{
	Hide(true);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->ShowScreenType(MainScreenType::INVENTORY);
	UserNotifyManager::DisableShowiningPopup();
}

void UIBallUpgradePopUp::OnCancelClicked()
{
	Hide(true);
	UserNotifyManager::DisableShowiningPopup();
}
