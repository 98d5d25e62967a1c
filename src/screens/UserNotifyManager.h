#pragma once

#include "platform/core/Callback.h"

#include <string>

/// The main menu's own popups come one after the other, by priority. There is no main menu yet, so each comes at once.
class UserNotifyManager
{
public:
	static void AddUserNotifyActionList(const Callback<>& inCallback, int inPriority)		{ inCallback(); }
	static int	PriorityOf(const std::string& inPopup);				// "Level_Up"; the lowest number comes first
};
