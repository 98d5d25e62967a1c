#pragma once

#include "match/hud/PowerUpPanel.h"

class Button;
class Tween;
class Widget;

/// The button that sells one power-up during a match, mostly a shot that is taken back.
class MulliganPanel : public GuiPanel
{
public:
	static Event<PowerupType, int>& OnPowerUpActivated();			// it was pressed; with the price

	void	UpdateUI();												// its price
	void	SetPrice(int inPrice);
	void	OnMatchStart()											{ mulliganShown = false; }
	void	AnimateMulliganIn();									// once a match
	void	AnimateMulliganOut();
	void	Deinit();

	PowerupType type = PowerupType::Retake;
	int _Price = 5;

	DESCRIBE(MulliganPanel, BASE(GuiPanel), mulliganAnimateIn, mulliganAnimateOut, mulliganButton, priceLabel, crownsIcon, _CashIcon, freeLabel, AS_NAME(type))

protected:
	void	Started() override;
	void	Frame() override;

private:
	void	HandleOnPress(SceneObject& inButton);

	std::vector<Ref<Tween>> mulliganAnimateIn, mulliganAnimateOut;
	Ref<Button> mulliganButton;
	Ref<Label> priceLabel, freeLabel;
	Ref<Widget> crownsIcon, _CashIcon;
	bool mulliganShown = false, mulliganActive = false;
};
