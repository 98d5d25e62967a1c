#include "presentation/effects/KickEffect.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"

REGISTER(KickEffect)

void KickEffect::Created()
{
	PrototypePlayer::OnKickImpactTrigger().Add(*this, &KickEffect::HandleOnKickImpact);
}

void KickEffect::HandleOnKickImpact()
{
	constexpr float cOnGround = 0.3f;								// metres, highest place of such a ball
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (!player || !_Effect || player->GhostBallPosition().y > cOnGround)
		return;
	pTransform().pPosition(player->GhostBallPosition().Flat());
	_Effect->pActive(false);										// it plays from its start
	_Effect->pActive(true);
}
