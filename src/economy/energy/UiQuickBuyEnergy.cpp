#include "economy/energy/UiQuickBuyEnergy.h"

#include "economy/balls/UICard.h"
#include "economy/energy/LivesRefillPanel.h"
#include "platform/ui/Label.h"
#include "player/backend/GSPurchasing.h"
#include "player/configuration/GSConfiguration.h"
#include "player/energy/EnergySystem.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UiQuickBuyEnergy)

/// The first pack of energy that is sold for gems.
static std::optional<VirtualGood> FindEnergyPack()
{
	for (const auto& [id, good] : GSConfiguration::mCatalog().virtualGoods)
		if (std::find(good.tags.begin(), good.tags.end(), VirtualGood::VGoodTags::catEnergy) != good.tags.end() && good.currencyCosts.contains(Currencies::hardCurrency))
			return good;
	return {};
}

void UiQuickBuyEnergy::ShowQuickBuyEnergy()
{
	const std::optional<VirtualGood> pack = FindEnergyPack();
	if (!pack || UserData::GetHardcurrency() < pack->currencyCosts.at(Currencies::hardCurrency))
		return LivesRefillPanel::ShowEnergyPanel();					// there are other ways: a video, and time
	OpenScreen<UiQuickBuyEnergy>(PATH, GuiManager::Instance()._OverlayPanels, [](UiQuickBuyEnergy& inPopup) { inPopup.Initialize(); });
}

void UiQuickBuyEnergy::Initialize()
{
	energyPack = FindEnergyPack();
	_DestroyOnHide = true;
	notEnoughGoldContainer->pActive(false);
	Show(true);
	if (!energyPack)
		return Hide(true);
	energyQuantityLabel->pText("x " + std::to_string(energyPack->rewards.energy.value_or(0)));
	costLabel->pText(std::to_string(Cost()));
}

int UiQuickBuyEnergy::Cost() const
{
	const auto cost = energyPack->currencyCosts.find(Currencies::hardCurrency);
	return cost == energyPack->currencyCosts.end() ? 0 : cost->second;
}

void UiQuickBuyEnergy::PurchaseClicked()
{
	if (!energyPack || Cost() <= 0 || UserData::mPlayer().hardCurrency < Cost())
		return notEnoughGoldContainer->pActive(true);
	UiLoadingCursor::Show(true);
	GSPurchasing::BuyVirtualGoods(energyPack->_id, Currencies::hardCurrency, 1,
		{*this, [this](const std::string& inError, const GSPurchasing::PurchaseResponse&) { HandleBought(inError); }});
}

void UiQuickBuyEnergy::HandleBought(const std::string& inError)
{
	UiLoadingCursor::Show(false);
	if (!inError.empty())
		GuiManager::Instance().popupPanel->ShowPanel("purchase_failed", false);
	else
	{
		UICard::ThankForPurchase();
		if (UserData* profile = UserData::pInstance())
			profile->UpdateCurrencyWithAnimation(1.0f);
		EnergySystem::Instance().CheckAndStartUpdatingEnergyIfRequired();
	}
	Hide(true);
}
