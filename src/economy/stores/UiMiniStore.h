#pragma once

#include "player/configuration/records/StoreType.h"
#include "ui/panels/GuiPanel.h"

class Label;

/// Tells the player that gold or cash ran out, and leads to the main store; outside the menu to the currency store, over what is there.
class UiMiniStore : public GuiPanel
{
public:
	static void ShowUi(StoreType inType);							// what is missing
	static void HideUi();											// with the currency store
	static Event<>& OnClickStore();

	void OnStoreClick();
	void OnClose()													{ Hide(true); }

	DESCRIBE(UiMiniStore, BASE(GuiPanel), _Title, _Description, _GoldIcon, _CashIcon, METHOD(OnStoreClick), METHOD(OnClose))

protected:
	void OnShown() override;

private:
	Ref<Label> _Title, _Description;
	Ref<SceneObject> _GoldIcon, _CashIcon;							// what is missing
	StoreType mStoreType = StoreType::HARDCURRENCY;
};
