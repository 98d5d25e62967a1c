#include "platform/ui/Button.h"

#include "platform/core/Service.h"
#include "platform/ui/Widget.h"

REGISTER(Button)

namespace
{
	struct ButtonState
	{
		Ref<Button> mCurrent;
	};
}

Ref<Button> Button::pCurrent()
{
	return State<ButtonState>().mCurrent;
}

void Button::Tint(Color inTint)
{
	if (const Ref<Widget> widget = Get<Widget>())
		widget->pTint(inTint);
}

void Button::Created()				{ Release(); }
void Button::Enabled()				{ Release(); }
void Button::Disabled()				{ Release(); }
void Button::Release()				{ Tint(pEnabled() ? Color() : _DisabledTint); }
void Button::OnPress(bool inDown)	{ Tint(inDown ? _PressedTint : Color()); }

void Button::OnClick()
{
	if (!pEnabled())
		return;
	const Ref<Button> before = std::exchange(State<ButtonState>().mCurrent, *this);
	mClicks();														// catches the errors of its calls
	State<ButtonState>().mCurrent = before;
}
