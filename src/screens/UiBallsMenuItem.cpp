#include "screens/UiBallsMenuItem.h"

#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"

REGISTER(UiBallsMenuItem)

void UiBallsMenuItem::SetInUseStatus()
{
	mInUse = true;
	_CardCount->pText(Localization::Text("in_use"));
}
