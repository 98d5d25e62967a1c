#include "economy/stores/PurchasePopUp.h"

#include "economy/stores/UiMiniStore.h"
#include "framework/util/Utilities.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

REGISTER(PurchasePopUp)

using StorePurchaseCurrencyTypeExtensions::GetUserDataCurrencyTypeFor;

void PurchasePopUp::Show(bool inAnimate)
{
	_Cost->pText(ToText(_MarketItem._Price, "0.##"));
	_PurchaseIcon->pName(CurrencyItemReference::IconOf(_ItemReference, _MarketItem._SpendingCurrencyType));
	_ItemName->pText(Localization::Text(_MarketItem._Name));
	_Value->pText(Utilities::GetNumInUSFormat(_MarketItem._RewardCount));
	_RewardingIcon->pName(CurrencyItemReference::IconOf(_ItemReference, _MarketItem._RewardingCurrencyType));
	GuiPanel::Show(inAnimate);
}

int PurchasePopUp::GetCurrencyByType(CurrencyType inType)
{
	switch (inType)
	{
	case CurrencyType::HardCurrency:	return UserData::GetHardcurrency();
	case CurrencyType::SoftCurrency:	return UserData::GetSoftcurrency();
	default:							return -1;
	}
}

void PurchasePopUp::OnBuy()
{
	if (!isShown)													// it is closing after the first tap
		return;
	const CurrencyType spending = GetUserDataCurrencyTypeFor(_MarketItem._SpendingCurrencyType);
	UserData& profile = PlayerIOManager::UserData();
	Hide(true);
	if (!profile.SubtractCurrency(spending, static_cast<int>(_MarketItem._Price)))
		return UiMiniStore::ShowUi(spending == CurrencyType::SoftCurrency ? StoreType::SOFTCURRENCY : StoreType::HARDCURRENCY);
	profile.AddCurrency(GetUserDataCurrencyTypeFor(_MarketItem._RewardingCurrencyType), _MarketItem._RewardCount);
}
