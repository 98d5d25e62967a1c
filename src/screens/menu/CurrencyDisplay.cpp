#include "screens/menu/CurrencyDisplay.h"

#include "economy/purchases/PurchaseManager.h"
#include "economy/stores/UiCoinStore.h"
#include "economy/stores/VIPPurchase.h"
#include "framework/util/TextExtensions.h"
#include "platform/core/Time.h"
#include "platform/ui/Label.h"
#include "player/energy/EnergySystem.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "ui/messages/PopupPanel.h"
#include "ui/panels/GuiManager.h"

REGISTER(CurrencyDisplay)
REGISTER(PurseBar)

void CurrencyDisplay::Enabled()
{
	Listen(true);
	Write(Balance());
}

void CurrencyDisplay::Disabled()									{ Listen(false); }

void CurrencyDisplay::Listen(bool inStart)
{
	const Listening each{*this, inStart};
	UserData& profile = PlayerIOManager::UserData();
	each(profile.OnCurrencyUpdate, &CurrencyDisplay::HandleOnCurrencyUpdate);
	each(profile.OnCurrencyUpdateWithAnimation, &CurrencyDisplay::HandleOnAnimatedUpdate);
	each(EnergySystem::Instance().OnEnergyUpdated, &CurrencyDisplay::HandleOnEnergyUpdated);
	each(SwazzleManager::Instance().userData.OnCurrencyUpdate, &CurrencyDisplay::HandleOnCurrencyUpdate);
}

int CurrencyDisplay::Balance() const								{ return _IsOfLevels ? SwazzleManager::Instance().userData.TotalCurrency() : UserData::GetBalance(_Currency); }

void CurrencyDisplay::Write(int inAmount)
{
	mShown = inAmount;
	if (const Ref<Label> label = Get<Label>())
		label->pText(Korvath::ToUSNumber(inAmount));
}

void CurrencyDisplay::HandleOnAnimatedUpdate(float inSeconds)
{
	StopRoutines();
	StartRoutine(Count(inSeconds));
}

static bool IsThanked()
{
	const GuiManager& screens = GuiManager::Instance();
	return screens.popupPanel->isShown || screens._VideoRewardPopupPanel->isShown;
}

Routine CurrencyDisplay::Count(float inSeconds)
{
	const float start = static_cast<float>(mShown);
	for (float time = 0.0f; time < inSeconds; time += Time::pRealStep())
	{
		while (IsThanked())											// he reads that first
			co_await NextFrame{};
		Write(static_cast<int>(Blend(start, static_cast<float>(Balance()), time / inSeconds)));
		co_await NextFrame{};
	}
	Write(Balance());
}

void PurseBar::OnClicked(CurrencyType inType)						{ PurchaseManager::ShowPurchaseUI(inType, {}); }

void PurseBar::OnCoinsClicked()
{
	PurchaseManager::HidePurchaseUI();
	UiCoinStore::Open(false);
}

void PurseBar::OnVipClicked()										{ VIPPurchase::ShowUi(); }
