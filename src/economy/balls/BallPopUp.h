#pragma once

#include "player/configuration/records/GameItem.h"
#include "ui/panels/GuiPanel.h"

class Anim3D;
class Button;
class Label;
class ProgressBar;
class RankUpPopup;
class Sprite;
class Table;
class TDWidget;
class TextureWidget;
class UiBallsMenuItem;
class UiPurchaseBalls;

/// A ball in detail: play with it, buy more rounds with it, upgrade it. The ball's entry in the list fills it in.
class BallPopUp : public GuiPanel
{
public:
	/// An offer of rounds.
	struct BallPurchaseTemplate
	{
		Ref<SceneObject> _ParentGO;
		Ref<Label> _Rounds, _PostRoundsTextLbl, _Cost;
		Ref<TextureWidget> _BallTexture;
		Ref<Sprite> _CurrencyIcon;

		DESCRIBE(BallPurchaseTemplate, _ParentGO, _Rounds, _PostRoundsTextLbl, _Cost, _BallTexture, _CurrencyIcon)
	};

	void OnBack()													{ Hide(true); }
	void EquipBall()												{ ProcessEquipping(); }
	void ProcessEquipping();
	void HandleOnPurchaseClick(const GameItem::CostDetails::Details& inDetails);
	void UpgradeBall();

	// Written by the ball's entry
	std::string _ID;
	CurrencyType _CurrencyType{};
	int _BallCost = 0;
	bool _InUse = false;
	Ref<UiBallsMenuItem> _CurrentBallsMenuItem;						// from which it was opened, or none

	Ref<Label> _BallName, _RemainingRounds, _BallProgressText, _BallCardsRemaining, _CurveValue, _SpeedValue, _AccuracyValue, _ItemLevel, _AbilityValue, _AbilityType;
	Ref<TextureWidget> _InfiniteRounds, _BallTexture;
	Ref<Sprite> _DisabledButton;
	Ref<ProgressBar> _Curve, _Speed, _Accuracy, _BallProgressBar;
	Ref<ProgressBar> _CarrerProgress;								// full: the ball can be upgraded
	Ref<Button> _UseNow;
	Ref<TDWidget> _EquipBtn, _Upgrade;
	Ref<Anim3D> _UseNowBtnAnim, _EquipBtnAnim, _RemainingRoundsAnim;
	Ref<UiPurchaseBalls> _PurchaseBallPanel;
	Ref<SceneObject> _NotEnoughGroup;
	Ref<Table> _StatsTable, _Table;
	Ref<RankUpPopup> _RankUpPopup;
	std::vector<BallPurchaseTemplate> _Templates;

	DESCRIBE(BallPopUp, BASE(GuiPanel), _BallName, _RemainingRounds, _BallProgressText, _BallCardsRemaining, _CurveValue, _SpeedValue, _AccuracyValue, _ItemLevel,
		_AbilityValue, _AbilityType, _InfiniteRounds, _BallTexture, _DisabledButton, _Curve, _Speed, _Accuracy, _BallProgressBar, _CarrerProgress, _UseNow, _EquipBtn, _Upgrade,
		_UseNowBtnAnim, _EquipBtnAnim, _RemainingRoundsAnim, _PurchaseBallPanel, _NotEnoughGroup, _StatsTable, _Table, _RankUpPopup, _Templates, METHOD(OnBack),
		METHOD(EquipBall), METHOD(UpgradeBall))

protected:
	void OnShown() override;
};
