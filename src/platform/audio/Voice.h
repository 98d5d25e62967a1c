#pragma once

#include "platform/audio/SoundClip.h"

/// Where a voice goes. Each group has a level of its own.
enum class SoundGroup { None, Music, Effects, VoiceOver };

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
	Sound		pClip() const;
	bool		pPlaying() const;									// also while it waits for its delay
	void		Stop() const;

	explicit operator bool() const									{ return pPlaying(); }
	bool operator==(const Voice&) const = default;

private:
	friend class MixerCore;

	uint32_t mIndex = 0;
	uint32_t mPlay = 0;												// 0: never played
};
