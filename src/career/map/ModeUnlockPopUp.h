#pragma once

#include "ui/panels/GuiPanel.h"

class Label;
class Sprite;
class TDWidget;

/// Tells that a mode of the game is open from now on.
class ModeUnlockPopUp : public GuiPanel
{
public:
	struct UnlockData
	{
		std::string _Mode;											// its name, shown as it is
		std::string _TitleText, _DescriptionText;					// keys
		Color _GlowColor;
		std::string _IconSprite;
		DESCRIBE(UnlockData, _Mode, _TitleText, _DescriptionText, _GlowColor, _IconSprite)
	};

	void ShowModeUnlocked(const std::string& inMode);				// nothing for a mode that isn't in the list
	void HandleOnOpenBagClosed(const std::string& inBag);
	void OnClose()													{ Hide(true); }

	std::string mCurrentlyShowingFor;								// mode that waits behind an open bag

	DESCRIBE(ModeUnlockPopUp, BASE(GuiPanel), _Title, _Descriptin, _Mode, _Glow, _ModeIcon, _RewardData, _ModeUnlockData, METHOD(OnClose))

private:
	Ref<Label> _Title, _Descriptin, _Mode;
	Ref<Sprite> _Glow, _ModeIcon;
	Ref<TDWidget> _RewardData;										// energy that is left, for the career map
	std::vector<UnlockData> _ModeUnlockData;
};
