#pragma once

#include "economy/stores/UiPurchaseItem.h"
#include "ui/panels/GuiPanel.h"

/// Asks whether to buy an item of the currency store with the other currency.
class PurchasePopUp : public GuiPanel
{
public:
	void	Show(bool inAnimate) override;
	void	OnBack()												{ Hide(true); }
	void	OnBuy();
	static int GetCurrencyByType(CurrencyType inType);				// the player's balance; -1 for kinds that can't pay

	TDMarkeItem _MarketItem;
	Ref<TextureWidget> _IconTexture;

	DESCRIBE(PurchasePopUp, BASE(GuiPanel), _ItemName, _IconTexture, _RewardingIcon, _Value, _PurchaseIcon, _Cost, _ItemReference, METHOD(OnBack), METHOD(OnBuy))

private:
	Ref<Label> _ItemName, _Value, _Cost;
	Ref<Sprite> _RewardingIcon, _PurchaseIcon;
	std::vector<CurrencyItemReference> _ItemReference;
};
