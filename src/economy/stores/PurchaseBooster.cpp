#include "economy/stores/PurchaseBooster.h"

#include "platform/ui/Localization.h"
#include "platform/ui/UiListener.h"
#include "player/profile/UserData.h"
#include "ui/panels/PauseManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(PurchaseBooster)

void PurchaseBooster::Created()
{
	GuiPanel::Created();
	for (const Ref<TDWidget>& button : {_CloseBtn, _BuyBtn})
		if (button)
			UiListener::Of(*button).OnClick.AddOnce(*this, &PurchaseBooster::OnClick);
}

void PurchaseBooster::BuyBooster(CurrencyType inType, int inPrice, const std::string& inDescription)
{
	Show(true);
	WriteText(_TitleWidget, Localization::Text(_TitleText));
	_DescriptionWidget->SetText(inDescription);
	_CashWidget->SetText(std::to_string(inPrice));
	mPrice = inPrice;
	mCurrencyType = inType;
}

void PurchaseBooster::OnClick(SceneObject& inButton)
{
	Hide(true);
	if (_BuyBtn && &_BuyBtn->pObject() == &inButton)
		OnBoosterPurchased(UserData::pInstance()->SubtractCurrency(mCurrencyType, mPrice));
}

void PurchaseBooster::OnShown()
{
	GuiPanel::OnShown();
	if (!std::exchange(mIsPausing, true))
		PauseManager::Pause();
}

void PurchaseBooster::OnHidden()
{
	GuiPanel::OnHidden();
	if (std::exchange(mIsPausing, false))
		PauseManager::Unpause();
}
