#include "screens/RankUpPopup.h"

#include "ui/TDWidget.h"

REGISTER(RankUpPopup)

void RankUpPopup::callBack(bool inUpgraded)
{
	if (inUpgraded)
		_UpgradeButton->SetDisabled(true, true);
}
