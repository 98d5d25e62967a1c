#include "match/hud/MulliganPanel.h"

#include "gameplay/powers/PowerupManager.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/boosters/BoosterShop.h"
#include "platform/animation/Tween.h"
#include "platform/core/Service.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/UiListener.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/TDWidget.h"

#include <algorithm>

REGISTER(MulliganPanel)

namespace
{
	constexpr float cRefreshDelay = 0.1f;							// seconds

	struct Panels
	{
		Event<PowerupType, int> mOnActivated;
	};

	template <class List>
	auto* EntryOf(List& inList, PowerupType inType)
	{
		const auto found = std::ranges::find_if(inList, [&](const auto& entry) { return entry._Type == inType; });
		return found == inList.end() ? nullptr : &*found;
	}

	template <class T>
	void SetShown(const Ref<T>& inWidget, bool inShow)
	{
		if (inWidget)
			inWidget->pObject().pActive(inShow);
	}
}

Event<PowerupType, int>& MulliganPanel::OnPowerUpActivated()		{ return State<Panels>().mOnActivated; }

void MulliganPanel::Created()
{
	GuiPanel::Created();
	mWidgets = AllBelow<TDWidget>(true);
	MatchLogic::OnClimaxActivated().AddOnce(*this, &MulliganPanel::HandleOnClimaxActivated);
}

void MulliganPanel::Started()
{
	if (mulliganButton)
		UiListener::Of(*mulliganButton).OnPressBegan.AddOnce(*this, &MulliganPanel::HandleOnPress);
}

void MulliganPanel::Frame()
{
	GuiPanel::Frame();
	const Ref<BoosterShop> powers = BoosterShop::Instance();
	const bool isOffered = powers && powers->CanStart(type) && powers->pPrice(type) >= 0;
	if (std::exchange(mIsOffered, isOffered) == isOffered)
		return;
	Enable(isOffered);
	if (isOffered)
		UpdateUI();
}

void MulliganPanel::OnShown()
{
	GuiPanel::OnShown();
	if (StageManager::Instance())
		StageManager::matchStateData().OnChange.AddOnce(*this, &MulliganPanel::HandleMulliganUpdate);
	UpdateUI();
}

void MulliganPanel::OnHidden()
{
	StageManager::matchStateData().OnChange.Remove(*this, &MulliganPanel::HandleMulliganUpdate);
}

void MulliganPanel::HandleOnPress(SceneObject&)
{
	if (!PowerupManager::PowerupIsActive(type))
		OnPowerUpActivated()(type, _Price);
}

void MulliganPanel::SetPrice(int inPrice)
{
	if (priceLabel)
		priceLabel->pText(std::to_string(inPrice));
}

void MulliganPanel::UpdateUI()
{
	StopRoutine(mRefresh);
	if (pObject().pActiveInTree())
		mRefresh = StartRoutine(Refresh());
}

Routine MulliganPanel::Refresh()
{
	co_await Seconds{cRefreshDelay};
	const Ref<BoosterShop> powers = BoosterShop::Instance();
	BoosterPricingData* prices = BoosterShop::pBoosterData();
	const PowerUpUsageDetail* usage = prices ? EntryOf(prices->_BoosterData, type) : nullptr;
	if (!powers || !usage)
		co_return;
	if (const PowerUpUnLockData* unlock = EntryOf(powers->_UnlockData, type))
		Enable(CanEnableBooster(*unlock, *usage));

	const auto* next = usage->mUsed < std::ssize(usage->_CostDetail) ? &usage->_CostDetail[static_cast<size_t>(usage->mUsed)] : nullptr;
	if (next && powers->powerupPrice.contains(type))
	{
		_Price = next->_Cost;
		if (priceLabel)
			priceLabel->pText(_Price == 0 ? "" : std::to_string(_Price));
	}
	const auto charges = powers->pFreePowerUps().find(type);
	const bool isFree = charges != powers->pFreePowerUps().end() && charges->second > 0;
	SetShown(freeLabel, isFree);
	if (isFree && freeLabel)
		freeLabel->pText(Localization::Text("free"));
	SetShown(priceLabel, !isFree);
	SetShown(crownsIcon, !isFree && next && next->_CurrencyType == CurrencyType::SoftCurrency);
	SetShown(_CashIcon, !isFree && next && next->_CurrencyType == CurrencyType::HardCurrency);
}

void MulliganPanel::Enable(bool inEnabled)
{
	for (const Ref<TDWidget>& widget : mWidgets)
		if (widget)
			widget->SetDisabled(!inEnabled, true);
}

void MulliganPanel::DisableMulligan()								{ Enable(false); }

void MulliganPanel::AnimateMulliganIn()
{
	if (mulliganShown && mulliganActive)
		return;
	GuiManager::PlayTweenArray(mulliganAnimateIn);
	mulliganShown = mulliganActive = true;
}

void MulliganPanel::AnimateMulliganOut()
{
	GuiManager::PlayTweenArray(mulliganAnimateOut);
	mulliganActive = false;
}

void MulliganPanel::Deinit()
{
	for (const Ref<Tween>& tween : mulliganAnimateIn)
		if (tween)
			tween->ResetToBeginning();
}
