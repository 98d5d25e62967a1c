#pragma once

#include "platform/audio/SoundClip.h"

#include <functional>
#include <span>

/// Where a voice goes. Each group has a level of its own.
enum class SoundGroup { None, Music, Effects, VoiceOver };

/// Hears, and may change, what a voice plays: samples between -1 and 1, two a frame. Called by the device's thread, once for
/// each block. Without a listener nothing is heard.
using SoundFilter = std::function<void(std::span<float> ioSamples)>;

/// One play of a sound. Once that play has ended, the handle reads none and writes nothing,
/// so nobody fades or stops the sound that got its place.
class Voice
{
public:
	float		pVolume() const;									// 0 to 1
	void		pVolume(float inVolume) const;
	float		pPitch() const;										// 1 is the recorded speed
	void		pPitch(float inPitch) const;
	bool		pLoop() const;
	void		pLoop(bool inLoop) const;
	SoundGroup	pGroup() const;
	void		pGroup(SoundGroup inGroup) const;
	void		pFilter(SoundFilter inFilter) const;
	Sound		pClip() const;
	bool		pPlaying() const;									// also while it waits for its delay
	void		Stop(float inFade = 0.0f) const;					// the handle is done with; the sound may take real seconds to fall silent

	explicit operator bool() const									{ return pPlaying(); }
	bool operator==(const Voice&) const = default;

private:
	friend class MixerCore;

	uint32_t mIndex = 0;
	uint32_t mPlay = 0;												// 0: never played
};
