#pragma once

#include "framework/core/BaseBehaviour.h"
#include "player/configuration/records/GameItem.h"

class BallPopUp;
class Label;
class ProgressBar;
class Sprite;
class TDWidget;
class TextureWidget;

/// A ball in the list of the ball screen. Its details open in the ball popup.
class UiBallsMenuItem : public BaseBehaviour
{
public:
	void InitBallData(const GameItem& inItem);
	void SetOwnedStatus();
	void SetInUseStatus();											// the player has it on the pitch
	void SetBallPopupData();										// and opens the popup
	void ResetHighlight();

	DESCRIBE(UiBallsMenuItem, BASE(BaseBehaviour), _BallTexture, _Name, _CardCount, _PremiumColor, _RareColor, _InUseColor, _UnlockedColor, _Highlight, _AmountTab,
		_ProgressBar, _BallPopUp, _Shine, _RoundsLeft, _BallInfo, METHOD(SetBallPopupData), METHOD(ResetHighlight))

private:
	void SetStatus(bool inIsInUse, const char* inText, Color inColor);
	void SetStats(BallPopUp& outPopup) const;						// of a ball that the player owns

	Ref<TextureWidget> _BallTexture;
	Ref<Label> _Name, _CardCount;									// the second says whether it is owned or in use
	Color _PremiumColor, _RareColor, _InUseColor, _UnlockedColor;
	std::vector<Ref<Sprite>> _Highlight;
	Ref<Sprite> _AmountTab;
	Ref<ProgressBar> _ProgressBar;
	Ref<BallPopUp> _BallPopUp;
	std::vector<Ref<SceneObject>> _Shine;
	Ref<TDWidget> _RoundsLeft, _BallInfo;
	bool mInUse = false;
	std::optional<GameItem> mInventoryItem;
};
