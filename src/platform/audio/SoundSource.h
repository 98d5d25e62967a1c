#pragma once

#include "platform/audio/Mixer.h"
#include "platform/scene/Component.h"

/// Plays a sound for a scene object. The sound is flat: it has no place in space. It stops when the object is switched off.
class SoundSource : public Component
{
public:
	/// From the clip's beginning, also when it plays already. The delay is in real seconds.
	Voice			Play(float inDelay = 0.0f);
	void			Stop();
	bool			pPlaying() const								{ return mVoice.pPlaying(); }
	Voice			pVoice() const									{ return mVoice; }

	// They hold for this and all later plays.
	const Sound&	pClip() const									{ return _Clip; }
	void			pClip(Sound inClip);							// another clip ends the play
	float			pVolume() const									{ return _Volume; }
	void			pVolume(float inVolume);
	float			pPitch() const									{ return _Pitch; }
	void			pPitch(float inPitch);
	bool			pLoop() const									{ return _Loop; }
	void			pLoop(bool inLoop);
	SoundGroup		pGroup() const									{ return _Group; }
	void			pGroup(SoundGroup inGroup);
	void			pFilter(SoundFilter inFilter);

	bool			pPlayAtStart() const							{ return _PlayAtStart; }	// whenever the object is switched on
	void			pPlayAtStart(bool inPlay)						{ _PlayAtStart = inPlay; }

	Event<>			OnEnded;										// the sound has played to its end, in the input phase

protected:
	void			Enabled() override;
	void			Disabled() override;

private:
	void			HandleEnded();

	Sound _Clip;
	float _Volume = 1.0f;
	float _Pitch = 1.0f;
	bool _Loop = false;
	SoundGroup _Group = SoundGroup::None;
	bool _PlayAtStart = false;
	SoundFilter mFilter;
	Voice mVoice;

	DESCRIBE(SoundSource, _Clip, _Volume, _Pitch, _Loop, AS_NAME(_Group), _PlayAtStart, METHOD(Stop))
};
