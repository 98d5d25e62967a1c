#include "framework/sound/TDBackgroundMusicComponent.h"

#include "framework/sound/AudioController.h"

REGISTER(TDBackgroundMusicComponent)

static constexpr const char* cCategory = "MainMenu";

void TDBackgroundMusicComponent::Enabled()
{
	AudioController::OnAudioClipSoundEvent().AddOnce(*this, &TDBackgroundMusicComponent::HandleSoundEvent);
	PlayIntro();
}

void TDBackgroundMusicComponent::Disabled()
{
	AudioController::OnAudioClipSoundEvent().Remove(*this, &TDBackgroundMusicComponent::HandleSoundEvent);
}

void TDBackgroundMusicComponent::PlayIntro()
{
	if (!AudioController::IsPlayingMusic(_Intro.pName()) && !AudioController::IsPlayingMusic(_Loop.pName()))
		AudioController::PlayMusic(_Intro, cCategory, {false, _Volume});
}

void TDBackgroundMusicComponent::HandleSoundEvent(const Sound& inClip, SoundEvent inEvent)
{
	if (inEvent != SoundEvent::End || !inClip)
		return;
	if (inClip.pName() == _Intro.pName() && !AudioController::IsPlayingMusic(_Loop.pName()))
		AudioController::PlayMusic(_Loop, cCategory, {true, _Volume});
	AudioController::OnAudioClipSoundEvent().Remove(*this, &TDBackgroundMusicComponent::HandleSoundEvent);
}
