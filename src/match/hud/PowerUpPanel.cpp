#include "match/hud/PowerUpPanel.h"

#include "gameplay/powers/PowerupManager.h"
#include "match/StageManager.h"
#include "match/boosters/BoosterShop.h"
#include "match/hud/MulliganPanel.h"
#include "platform/core/Service.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiListener.h"
#include "ui/panels/ScreenParts.h"

REGISTER(PowerUpPanel)
REGISTER(PowerupSlot)

namespace
{
	struct Panels
	{
		Event<PowerupType, int> mOnClicked;
	};
}

bool CanEnableBooster(const PowerUpUnLockData& inUnlock, const PowerUpUsageDetail& inUsage)
{
	if (inUsage.mUsed >= std::ssize(inUsage._CostDetail))
		return false;
	const int reached = static_cast<int>(StageManager::CurrentStageMatchInfo().size()), match = StageManager::currentMatch();
	return reached == 0 ? inUnlock._UnlocksAtLevelIdx == match : inUnlock._UnlocksAtLevelIdx < reached || match >= inUnlock._UnlocksAtLevelIdx;
}

void PowerupSlot::UpdateUI()
{
	const Ref<BoosterShop> powers = BoosterShop::Instance();
	if (!powers)
		return;
	const int charges = powers->pCharges(type);
	const PowerUpCostDetail* cost = powers->pCost(type);
	_Price = cost ? cost->_Cost : 0;
	WriteText(_Cost, cost ? std::to_string(_Price) : "-");
	WriteText(_Charges, std::to_string(charges));
	if (_Charges)
		ShowPart(_Charges->pObject().pParent(), charges > 0);
	if (_Cost)
		ShowPart(_Cost->pObject().pParent(), charges == 0);			// those in stock are free
}

void PowerupSlot::DisablePowerup()
{
	if (const Ref<SceneObject> parent = pObject().pParent())
		parent->pActive(false);
}

Event<PowerupType, int>& PowerUpPanel::OnPowerUpClicked()			{ return State<Panels>().mOnClicked; }

void PowerUpPanel::Created()
{
	GuiPanel::Created();
	_PowerUpSlots = AllBelow<PowerupSlot>(true);
	_MulliganPanel = AllBelow<MulliganPanel>(true);
	for (const Ref<PowerupSlot>& slot : _PowerUpSlots)
		if (slot->buttonCollider)
			UiListener::Of(*slot->buttonCollider).OnPressBegan.AddOnce(*this, &PowerUpPanel::OnPowerUpButtonClicked);
	if (powerUpGrid)
		for (SceneObject* child : powerUpGrid->pObject().pChildren())
			if (const Ref<PowerupSlot> slot = child->Get<PowerupSlot>(); slot && slot->type != PowerupType::Undefined)
				UiListener::Of(*child).OnClick.AddOnce(*this, &PowerUpPanel::OnPowerUpButtonClicked);
}

void PowerUpPanel::Frame()
{
	GuiPanel::Frame();
	const Ref<BoosterShop> powers = BoosterShop::Instance();
	const auto showIfUsable = [&](SceneObject& ioButton, PowerupType inType) {
		SceneObject& place = *ioButton.pParent();					// it stays while the ball flies: nothing jumps
		const bool isOffered = powers && powers->IsOffered(inType);
		ioButton.pActive(isOffered && powers->CanStart(inType));
		if (place.pActive() == isOffered)
			return;
		place.pActive(isOffered);
		OnPowerupDisabled();
	};
	for (const Ref<PowerupSlot>& slot : _PowerUpSlots)
	{
		showIfUsable(slot->pObject(), slot->type);
		slot->UpdateUI();
	}
	for (const Ref<MulliganPanel>& panel : _MulliganPanel)
		showIfUsable(panel->pObject(), panel->type);
}

void PowerUpPanel::OnPowerUpButtonClicked(SceneObject& inButton)
{
	mCurrentPowerUpSlot = inButton.Above<PowerupSlot>();			// its button may be a part of it
	if (!mCurrentPowerUpSlot)
		return;
	const PowerupType type = mCurrentPowerUpSlot->type;
	if (StageManager::currentStage() == Stage::FTUE)				// in the tutorial they are free
		return OnPowerUpClicked()(type, 0);
	const MatchType match = StageManager::CurrentMatchType();
	if (match == MatchType::RealTimeMultiplayer || (match == MatchType::Career && !PowerupManager::PowerupIsActive(type)))
		OnPowerUpClicked()(type, mCurrentPowerUpSlot->_Price);
}

void PowerUpPanel::HandleOnPowerupActivated(PowerupType inType)
{
	if (mCurrentPowerUpSlot && mCurrentPowerUpSlot->type == inType && StageManager::CurrentMatchType() == MatchType::RealTimeMultiplayer)
		UpdateAllPowerUpSlots();
}

void PowerUpPanel::UpdateAllPowerUpSlots()
{
	for (const Ref<MulliganPanel>& panel : _MulliganPanel)
		if (panel)
			panel->UpdateUI();
}

void PowerUpPanel::OnPowerupDisabled()
{
	if (_BoosterPanel)
		_BoosterPanel->LayOutLater();
}
