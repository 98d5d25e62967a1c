#include "modes/wardrobe/UISwazzleInventory.h"

#include "framework/util/MobileUtilities.h"
#include "modes/wardrobe/UISwazzleItemTab.h"
#include "platform/animation/AnimationController.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/UiScreen.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"

REGISTER(UISwazzleInventory)

void UISwazzleInventory::Enabled()
{
	if (_Animator)
	{
		const char* entrance = MobileUtilities::IsIPhoneX() ? "StoreInIphoneX" : "StoreIn";
		_Animator->ClearTrigger(entrance);
		_Animator->Trigger(entrance);
	}
	bool isBallNew = false, isCostumeNew = false;
	const auto& items = GSConfiguration::mCatalog().gameItems;
	for (const std::string& id : SwazzleManager::Instance().userData.NewRewardedItems)
	{
		const auto found = items.find(id);
		(found != items.end() && found->second.type == GameItem::ItemType::Ball ? isBallNew : isCostumeNew) = true;
	}
	mNewBallNotificationIcon->pActive(isBallNew);
	mNewCostumeNotificationIcon->pActive(isCostumeNew);
}

/// What lies beside the screen is filmed, as name and number are for the shirt.
void UISwazzleInventory::OnShown()
{
	GuiPanel::OnShown();
	for (const Ref<UiPanel>& panel : Scenes::All<UiPanel>())
		if (panel->pDepth() < uipanel->pDepth() && panel->pAlpha() > 0.0f && UiScreen::pBounds().Contains(panel->pTransform().pPosition().XY()))
		{
			mCovered.emplace_back(panel, panel->pAlpha());
			panel->pAlpha(0.0f);
		}
}

void UISwazzleInventory::OnHidden()
{
	GuiPanel::OnHidden();
	for (const auto& [panel, alpha] : std::exchange(mCovered, {}))
		if (panel)
			panel->pAlpha(alpha);
}

void UISwazzleInventory::ShowCostume(const std::string& inName)
{
	ShowTab(false);
	mUISwazzleGearInventory->ShowCard(inName);
}

void UISwazzleInventory::ShowTab(bool inBalls)
{
	const auto tab = [](UISwazzleItemTab& ioTab, bool inShow) { ioTab.pObject().pActive(inShow); };
	tab(*mUISwazzleGearInventory, !inBalls);
	tab(*mUISwazzleBallInventory, inBalls);
}
