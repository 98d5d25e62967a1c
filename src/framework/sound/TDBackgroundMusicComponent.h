#pragma once

#include "platform/audio/SoundClip.h"
#include "platform/scene/Component.h"

enum class SoundEvent;

/// The music of a menu: an intro, then a loop, while its object is active.
class TDBackgroundMusicComponent : public Component
{
public:
	void PlayIntro();

	DESCRIBE(TDBackgroundMusicComponent, _Intro, _Loop, _Volume)

protected:
	void Enabled() override;
	void Disabled() override;

private:
	void HandleSoundEvent(const Sound& inClip, SoundEvent inEvent);

	Sound _Intro, _Loop;
	float _Volume = 0.7f;
};
