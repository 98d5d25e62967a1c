#pragma once

#include "framework/assets/ResourceTypes.h"
#include "player/configuration/records/VirtualGood.h"
#include "ui/panels/GuiPanel.h"

class Label;

/// Sells one pack of energy for gold, where the player has run out of it.
class UiQuickBuyEnergy : public GuiPanel
{
public:
	static constexpr const char* PATH = "energypackpopup/Panel - Energy Pack popup";
	static void ShowQuickBuyEnergy();

	void PurchaseClicked();
	void Close()													{ Hide(true); }

	DESCRIBE(UiQuickBuyEnergy, BASE(GuiPanel), energyQuantityLabel, costLabel, notEnoughGoldContainer, METHOD(PurchaseClicked), METHOD(Close))

private:
	void Initialize();
	int  Cost() const;												// hard currency
	void HandleBought(const std::string& inError);

	Ref<Label> energyQuantityLabel, costLabel;
	Ref<SceneObject> notEnoughGoldContainer;
	std::optional<VirtualGood> energyPack;
};
