#pragma once

#include "platform/scene/BoundEvent.h"

/// Runs its calls when it is clicked. It needs a `HitBox` on its object; `Call("OnClick")` clicks it as well.
///
/// Disabled it is greyed and silent, for all components of its object, but still takes the touch.
class Button : public Component
{
public:
	/// `mButton->mClicks.Add(*this, &Panel::HandleOnClose)`
	BoundEvent<>	mClicks;

	/// The one whose calls run now, or none.
	static Ref<Button> pCurrent();

	void			Release();										// for this folder: the touch that pressed it is over

protected:
	void			Created() override;
	void			Enabled() override;
	void			Disabled() override;
	void			OnPress(bool inDown) override;
	void			OnClick() override;

private:
	void			Tint(Color inTint);

	/// Multiplied with the colours of the object's widget and of those below.
	Color _PressedTint = Color::FromHex(0xC8C8C8);
	Color _DisabledTint = Color::FromHex(0x808080);

	DESCRIBE(Button, mClicks, _PressedTint, _DisabledTint, METHOD(OnClick))
};
