#pragma once

#include "economy/stores/UiCoinStore.h"
#include "ui/panels/GuiPanel.h"

class Label;

/// The level mode's top bar: coins and lives.
class UISwazzleTopBar : public GuiPanel
{
public:
	static void Initialize();										// loads it the first time
	static void Show(const std::string& inAnimation);				// "levelComplete", or empty over the pitch
	static void Hide();

	DESCRIBE(UISwazzleTopBar, BASE(GuiPanel), currencyLabel, livesLabel, METHOD(SettingsButttonClick),
		METHOD(StoreButtonClick), METHOD(LivesButtonClick))

private:
	void SettingsButttonClick();
	void StoreButtonClick()											{ UiCoinStore::Open(false); }
	void LivesButtonClick()											{ UiCoinStore::Open(true); }
	void UpdateCurrency();
	void UpdateLives(int inLives);

	Ref<Label> currencyLabel, livesLabel;
};
