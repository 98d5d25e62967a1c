#pragma once

#include "platform/core/Routine.h"

/// What of the player's profile takes his figure or the catalogue.
namespace PlayerLook
{
	void	DressNewPlayer();										// random clothes, the default face and ball
	void	RefreshPickedGender();									// the figure on show follows the profile
	Routine	TakePlayerPic();										// ends in `UserData::OnPlayerPicDone`
	bool	IsPicOutdated();										// or there is none; a portrait that he has chosen stays
}
