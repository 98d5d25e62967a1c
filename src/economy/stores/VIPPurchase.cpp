#include "economy/stores/VIPPurchase.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "player/profile/VipPoints.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(VIPPurchase)
REGISTER(VIPPurchaseItem)

void VIPPurchase::ShowUi()
{
	OpenScreen<VIPPurchase>("purchaseui/Panel-VIpSystem", GuiManager::Instance()._Root, [](VIPPurchase& inPopup) { inPopup.Show(true); });
}

void VIPPurchase::OnShown()
{
	GuiPanel::OnShown();
	UserData::mPlayer().vipTier = VipPoints::Tier();
	WriteText(_VIPLevel, Format(Localization::Text("vip_level"), UserData::GetVipTier()));
	DestroyChildren(_Table->pObject());
	for (const auto& [key, tiers] : GSConfiguration::mCatalog().vipSystem)
		for (const VIPSystemTiers& tier : tiers)
			Utilities::Instantiate<VIPPurchaseItem>(Ref(_Template->pObject()), "VIP Tiers", _Table->pObject())->Init(tier);
	_Table->LayOutLater();
}

void VIPPurchase::OnCLickGet()										{ Log::Warning("Yet to Implement"); }

void VIPPurchase::OnClose()
{
	Hide(true);
	const Ref<MenuStrip> menu = MenuStrip::Instance();
	if (menu && menu->pEndScreenType() == MainScreenType::MAINMENU)	// not when it was opened over the store
		menu->Show(true);
}

void VIPPurchaseItem::Init(const VIPSystemTiers& inTier)
{
	pObject().pActive(true);
	const std::string bag = inTier.dailyBagBonus > 0 ? "\n" + Format(Localization::Text("vip_bag"), inTier.dailyBagBonus) : "";
	WriteText(_Description, Format(Localization::Text("vip_gems"), inTier.goldPer100VIP) + bag);
	WriteText(_Points, std::to_string(inTier.vipPoints));
}
