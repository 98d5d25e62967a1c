#include "match/hud/MulliganPanel.h"

#include "gameplay/powers/PowerupManager.h"
#include "match/boosters/BoosterShop.h"
#include "platform/animation/Tween.h"
#include "platform/core/Service.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/UiListener.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"

REGISTER(MulliganPanel)

namespace
{
	struct Panels
	{
		Event<PowerupType, int> mOnActivated;
	};
}

Event<PowerupType, int>& MulliganPanel::OnPowerUpActivated()		{ return State<Panels>().mOnActivated; }

void MulliganPanel::Started()
{
	if (mulliganButton)
		UiListener::Of(*mulliganButton).OnPressBegan.AddOnce(*this, &MulliganPanel::HandleOnPress);
}

void MulliganPanel::Frame()
{
	GuiPanel::Frame();
	UpdateUI();
}

void MulliganPanel::HandleOnPress(SceneObject&)
{
	if (!PowerupManager::PowerupIsActive(type))
		OnPowerUpActivated()(type, _Price);
}

void MulliganPanel::SetPrice(int inPrice)
{
	WriteText(priceLabel, inPrice == 0 ? "" : std::to_string(inPrice));
}

void MulliganPanel::UpdateUI()
{
	const Ref<BoosterShop> powers = BoosterShop::Instance();
	if (!powers)
		return;
	const PowerUpCostDetail* cost = powers->pCost(type);
	const bool isFree = powers->pCharges(type) > 0;
	_Price = cost ? cost->_Cost : 0;
	SetPrice(_Price);
	WriteText(freeLabel, Localization::Text("free"));
	ShowPart(freeLabel, isFree);
	ShowPart(priceLabel, !isFree);
	ShowPart(crownsIcon, !isFree && cost && cost->_CurrencyType == CurrencyType::SoftCurrency);
	ShowPart(_CashIcon, !isFree && cost && cost->_CurrencyType == CurrencyType::HardCurrency);
}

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
