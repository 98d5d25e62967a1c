#pragma once

#include "framework/util/Utilities.h"

/// Those that know the player and his game.
namespace Utilities
{
	bool		IsLocalPlayerID(const std::string& inId);
	std::string	GetLanguage();										// display name for the device's language, or of the one on show

	/// Opens a mail to the support with what it needs to know of device and game.
	void		SendEmail();
}
