#pragma once

#include "ui/panels/GuiPanel.h"

class Label;
class ProgressBar;
class TDWidget;
class TextureWidget;

/// Shows what a ball gains by its next level. The ball screens fill it in.
class RankUpPopup : public GuiPanel
{
public:
	void OnBack()													{ Hide(true); }
	void callBack(bool inUpgraded);

	Ref<Label> _BallName, _CurveValue, _CurveUpgradeingValue, _SpeedValue, _SpeedUpgradeingValue, _AccuracyValue, _AccuracyUpgradeingValue, _ItemLevel;
	Ref<ProgressBar> _Curve, _Speed, _Accuracy;
	Ref<TextureWidget> _BallTexture;
	Ref<TDWidget> _UpgradeButton;
	std::string _ID;												// the ball

	DESCRIBE(RankUpPopup, BASE(GuiPanel), _BallName, _CurveValue, _CurveUpgradeingValue, _SpeedValue, _SpeedUpgradeingValue, _AccuracyValue, _AccuracyUpgradeingValue,
		_ItemLevel, _Curve, _Speed, _Accuracy, _BallTexture, _UpgradeButton, METHOD(OnBack))
};
