#include "avatar/figure/PlayerAnimations.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/ClipPlayer.h"

REGISTER(PlayerAnimations)

void PlayerAnimations::Created()
{
	BaseBehaviour::Created();
	AvatarManager::OnPlayerInitialized().Add(*this, &PlayerAnimations::OnPlayerInitialized);
}

void PlayerAnimations::OnPlayerInitialized()
{
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer())
		animationComp = player->pAnimation();
}

bool PlayerAnimations::pCanPlay() const								{ return animationComp && animationComp->pObject().pActiveInTree(); }

std::string PlayerAnimations::GetRandomAnimation() const
{
	return animationsToPlay.empty() ? std::string() : animationsToPlay[currentAnimationIndex];
}

void PlayerAnimations::UpdateCurrentAnimationIndex()
{
	if (!animationsToPlay.empty())
		currentAnimationIndex = (currentAnimationIndex + 1) % animationsToPlay.size();
}

void PlayerAnimations::PlayIdle()
{
	if (!pCanPlay())
		return;
	mCycle.Stop();
	animationComp->Play(idleAnimation);
}

void PlayerAnimations::PlayRandom(const std::string& inAnimation)
{
	if (!pCanPlay() || inAnimation.empty())
		return;
	if (!(*animationComp)[inAnimation])
	{
		TDDebug::LogError("Animation " + inAnimation + " not present in the animation list, please add the clip to the Animation component");
		return PlayIdle();
	}
	mCycle.Stop();
	UpdateCurrentAnimationIndex();
	mCycle = StartRoutine(Cycle(inAnimation));
}

Routine PlayerAnimations::Cycle(std::string inAnimation)
{
	for (;;)
	{
		co_await Seconds{waitDurationToPlay};
		ClipState* clip = animationComp ? (*animationComp)[inAnimation] : nullptr;
		if (!clip)
			co_return;
		clip->pLoop(false);
		animationComp->CrossFade(inAnimation);
		animationComp->CrossFade(idleAnimation, crossFadeLength, true);
		OnNewAnimationStarts(inAnimation);
		co_await Seconds{clip->pLength() + waitInterviewForNextAnimation};
		inAnimation = GetRandomAnimation();
		UpdateCurrentAnimationIndex();
	}
}
