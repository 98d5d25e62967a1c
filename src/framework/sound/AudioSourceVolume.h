#pragma once

#include "platform/scene/Component.h"

/// Lets the object's own sound source fall silent while sound effects are muted.
class AudioSourceVolume : public Component
{
protected:
	void Created() override;
	void Enabled() override;

private:
	void OnVolumeChanged(bool inIsMusicMuted, bool inIsSoundMuted);

	float mInitialVolume = 1.0f;									// of the source, as the scene sets it

	DESCRIBE(AudioSourceVolume)
};
