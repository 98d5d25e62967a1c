#include "match/hud/UIHUDPlayerPic.h"

#include "match/room/Player.h"
#include "services/friends/UIProfilePictureBase.h"

REGISTER(UIHUDPlayerPic)

void UIHUDPlayerPic::Set(const Player& inPlayer)					{ ProfilePic->UserID(inPlayer.UserID()); }
