#pragma once

#include "match/boosters/BoosterData.h"
#include "ui/panels/GuiPanel.h"

class Anim3D;
class Grid;
class HitBox;
class Label;
class MulliganPanel;
class Sprite;

/// Whether a power-up can still be bought in the match that is played: it has uses left, and the career has come far enough.
bool CanEnableBooster(const PowerUpUnLockData& inUnlock, const PowerUpUsageDetail& inUsage);

/// One power-up that can be bought for the next shot.
class PowerupSlot : public BaseBehaviour
{
public:
	void	DisablePowerup();										// takes it away
	void	UpdateUI();												// price and charges

	Ref<HitBox> buttonCollider;
	Ref<Sprite> powerIcon, _CurrencyIcon;
	Ref<Label> _Cost, _Charges;
	PowerupType type = PowerupType::Undefined;						// such a slot reacts to no click
	Ref<Anim3D> _Anim;
	int _Price = 5;

	DESCRIBE(PowerupSlot, BASE(BaseBehaviour), buttonCollider, powerIcon, _CurrencyIcon, _Cost, _Charges, AS_NAME(type), _Anim, _Price)
};

/// The strip of power-ups beside a match: those that can be used now. It tells what the player wants; who listens sells and activates it.
class PowerUpPanel : public GuiPanel
{
public:
	static Event<PowerupType, int>& OnPowerUpClicked();				// with its price

	void	OnPowerUpButtonClicked(SceneObject& inButton);
	void	HandleOnPowerupActivated(PowerupType inType);
	void	UpdateAllPowerUpSlots();								// those that take a shot back
	void	OnPowerupDisabled();									// a place has come or gone: the others move

	DESCRIBE(PowerUpPanel, BASE(GuiPanel), powerUpGrid, _BoosterPanel)

protected:
	void	Created() override;
	void	Frame() override;

private:
	Ref<Grid> powerUpGrid;											// slots stand below it, or anywhere below the panel
	Ref<Grid> _BoosterPanel;
	Ref<PowerupSlot> mCurrentPowerUpSlot;							// pressed last
	std::vector<Ref<PowerupSlot>> _PowerUpSlots;
	std::vector<Ref<MulliganPanel>> _MulliganPanel;
};
