#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;
class Sprite;

/// The colours of a button in each state.
struct ButtonColorInfo
{
	Color _SpriteColor, _NormalColor, _HoverColor, _PressedColor;

	DESCRIBE(ButtonColorInfo, _SpriteColor, _NormalColor, _HoverColor, _PressedColor)
};

/// A button with a sound that darkens or changes its picture while it is held. With a toggle picture it stays down until
/// the next press, and tells that in place of clicks.
class GuiButton : public BaseBehaviour
{
public:
	static constexpr const char* defaultSoundID = "GUIDefaultClick";

	void	ResetInteractivity()									{ TakeTouches(true); }
	void	SetToggledState(bool inToggle);							// down it takes no touches

	Event<GuiButton&> OnClicked, OnPressed;
	Event<GuiButton&, bool> OnToggle;

	bool mute = false;
	std::string sound;												// empty: the default one
	bool fireOnce = false;											// takes no touches after its first click
	Color spriteDownColorTint{0.35f, 0.35f, 0.35f}, labelDownColorTint{0.35f, 0.35f, 0.35f};
	Ref<Label> label;
	Ref<Sprite> sprite;												// none: that of the object
	std::string downSpriteName, toggleSpriteName;
	std::string data;												// whatever the screen wants to know
	bool isToggled = false;

	DESCRIBE(GuiButton, BASE(BaseBehaviour), mute, sound, fireOnce, spriteDownColorTint, labelDownColorTint, label, sprite, downSpriteName, toggleSpriteName, data,
		METHOD(ResetInteractivity), METHOD(SetToggledState))

protected:
	void	Created() override;
	void	OnPress(bool inDown) override;
	void	OnClick() override;

private:
	void	TakeTouches(bool inTakes);
	void	ShowSprite(const std::string& inName);

	std::string originalSpriteName;
	Color originalSpriteColor, originalLabelColor;
};
