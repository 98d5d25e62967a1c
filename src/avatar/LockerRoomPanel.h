#pragma once

#include "economy/ArticleType.h"
#include "ui/GuiPanel.h"

/// The screen of the locker room.
class LockerRoomPanel : public GuiPanel
{
public:
	void UpdateLockStatus(ArticleType inType, bool inIsLocked)		{ lockStatus[inType] = inIsLocked; }

	OrderedMap<ArticleType, bool> lockStatus;						// of what is tried on

	DESCRIBE(LockerRoomPanel, BASE(GuiPanel))
};
