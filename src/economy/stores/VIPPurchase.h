#pragma once

#include "framework/assets/ResourceTypes.h"
#include "player/configuration/records/VirtualGood.h"
#include "ui/panels/GuiPanel.h"

class Button;
class Label;
class ProgressBar;
class Sprite;
class Table;
class VIPPurchaseItem;

/// What the steps of the VIP system bring, and on which the player is.
class VIPPurchase : public GuiPanel
{
public:
	static void	ShowUi();

	void		OnCLickGet();
	void		OnClose();

	DESCRIBE(VIPPurchase, BASE(GuiPanel), _VipProgress, _BtnGet, _Template, _Table, _VIPLevel, _VIPPoints, METHOD(OnCLickGet), METHOD(OnClose))

protected:
	void		OnShown() override;

private:
	Ref<ProgressBar> _VipProgress;
	Ref<Button> _BtnGet;
	Ref<VIPPurchaseItem> _Template;									// of a row
	Ref<Table> _Table;
	Ref<Label> _VIPLevel, _VIPPoints;
};

class VIPPurchaseItem : public BaseBehaviour
{
public:
	void		Init(const VIPSystemTiers& inTier);

	DESCRIBE(VIPPurchaseItem, BASE(BaseBehaviour), _Points, _Description, _Arrow)

private:
	Ref<Label> _Points, _Description;
	Ref<Sprite> _Arrow;
};
