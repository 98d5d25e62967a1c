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

void Button::Enabled()				{ Tint({}); }
void Button::OnPress(bool inDown)	{ Tint(inDown ? _PressedTint : Color()); }

void Button::Disabled()
{
	Tint(pEnabled() ? Color() : _DisabledTint);						// or its object has been switched off
}

void Button::OnClick()
{
	if (!pEnabled())
		return;
	const Ref<Button> before = std::exchange(State<ButtonState>().mCurrent, *this);
	mClicks();														// catches the errors of its calls
	State<ButtonState>().mCurrent = before;
}
