#pragma once

#include "player/configuration/records/CurrencyType.h"
#include "ui/panels/GuiPanel.h"

class TDWidget;

/// Asks whether to buy a booster. The game waits meanwhile.
class PurchaseBooster : public GuiPanel
{
public:
	void BuyBooster(CurrencyType inType, int inPrice, const std::string& inDescription);

	Event<bool> OnBoosterPurchased;									// whether the player could pay

	DESCRIBE(PurchaseBooster, BASE(GuiPanel), _CloseBtn, _BuyBtn, _TitleWidget, _DescriptionWidget, _CashWidget, _TitleText)

protected:
	void Created() override;
	void OnShown() override;
	void OnHidden() override;

private:
	void OnClick(SceneObject& inButton);

	Ref<TDWidget> _CloseBtn, _BuyBtn, _TitleWidget, _DescriptionWidget, _CashWidget;
	std::string _TitleText = "PURCHASE BOOSTER";
	int mPrice = 0;
	CurrencyType mCurrencyType{};
	bool mIsPausing = false;
};
