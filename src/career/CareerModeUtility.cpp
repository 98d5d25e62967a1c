#include "career/CareerModeUtility.h"

#include "avatar/AvatarManager.h"
#include "avatar/PrototypePlayer.h"

Ref<Body> CareerModeUtility::pBallOfMatch()
{
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	return player ? player->ballRigidbody : Ref<Body>();
}
