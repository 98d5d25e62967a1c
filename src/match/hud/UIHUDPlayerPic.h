#pragma once

#include "framework/core/BaseBehaviour.h"

class Player;
class UIProfilePictureBase;

/// The picture of somebody in a match.
class UIHUDPlayerPic : public BaseBehaviour
{
public:
	void			Set(const Player& inPlayer);

	DESCRIBE(UIHUDPlayerPic, BASE(BaseBehaviour), ProfilePic)

private:
	Ref<UIProfilePictureBase> ProfilePic;
};
