#include "framework/sound/AudioSourceVolume.h"

#include "framework/sound/AudioController.h"
#include "platform/audio/SoundSource.h"

REGISTER(AudioSourceVolume)

void AudioSourceVolume::Created()
{
	if (const Ref<SoundSource> source = Get<SoundSource>())
		mInitialVolume = source->pVolume();
	AudioController::OnVolumeChanged().Add(*this, &AudioSourceVolume::OnVolumeChanged);
}

void AudioSourceVolume::Enabled()
{
	OnVolumeChanged(false, AudioController::SoundMuted());
}

void AudioSourceVolume::OnVolumeChanged(bool, bool inIsSoundMuted)
{
	if (const Ref<SoundSource> source = Get<SoundSource>())
		source->pVolume(inIsSoundMuted ? 0.0f : mInitialVolume);
}
