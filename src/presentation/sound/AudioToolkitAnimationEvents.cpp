#include "presentation/sound/AudioToolkitAnimationEvents.h"

#include "avatar/articles/Shoes.h"
#include "avatar/figure/Mannequin.h"

REGISTER(AudioToolkitAnimationEvents)

void AudioToolkitAnimationEvents::Init()
{
	const Ref<Shoes> shoes = Mannequin::HasInstance() ? Mannequin::Instance().shoes() : Ref<Shoes>();
	Init(shoes ? shoes->ID : "");
}

void AudioToolkitAnimationEvents::PlayFootstep()
{
	if (PlayerShoes)
		AudioController::PlaySFX(*PlayerShoes == "Clown_01_Shoes" ? _ClownFootsteps : *PlayerShoes == "CowBoy_Shoes" ? _CowBoyFootsteps : _PlayerFootsteps, "SFX");
}

void AudioToolkitAnimationEvents::PlayJump()
{
	if (PlayerShoes)
		AudioController::PlaySFX("FootstepJump");
}
