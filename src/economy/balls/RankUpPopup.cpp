#include "economy/balls/RankUpPopup.h"

#include "ui/panels/TDWidget.h"

REGISTER(RankUpPopup)

void RankUpPopup::callBack(bool inUpgraded)
{
	if (inUpgraded)
		_UpgradeButton->SetDisabled(true, true);
}
