#include "ui/PauseMenu.h"

#include "platform/core/Service.h"

REGISTER(PauseMenu)

namespace
{
	struct Choices
	{
		Event<> mOnRestarting, mOnGivingUp;
	};
}

Event<>& PauseMenu::OnRestarting()									{ return State<Choices>().mOnRestarting; }
Event<>& PauseMenu::OnGivingUp()									{ return State<Choices>().mOnGivingUp; }
