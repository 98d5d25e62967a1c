#include "platform/audio/SoundSource.h"

REGISTER(SoundSource)

Voice SoundSource::Play(float inDelay)
{
	mVoice.Stop();
	mVoice = {};
	if (pEnabled() && pObject().pActiveInTree())
		mVoice = Mixer::Play(_Clip, {_Volume, _Pitch, _Loop, inDelay, _Group, CallbackTo<&SoundSource::HandleEnded>(*this), mFilter});
	return mVoice;
}

void SoundSource::Stop()
{
	mVoice.Stop();
}

void SoundSource::pClip(Sound inClip)
{
	if (_Clip == inClip)
		return;
	mVoice.Stop();
	_Clip = std::move(inClip);
}

void SoundSource::pVolume(float inVolume)		{ _Volume = inVolume; mVoice.pVolume(inVolume); }
void SoundSource::pPitch(float inPitch)			{ _Pitch = inPitch; mVoice.pPitch(inPitch); }
void SoundSource::pLoop(bool inLoop)			{ _Loop = inLoop; mVoice.pLoop(inLoop); }
void SoundSource::pGroup(SoundGroup inGroup)	{ _Group = inGroup; mVoice.pGroup(inGroup); }
void SoundSource::pFilter(SoundFilter inFilter)	{ mFilter = inFilter; mVoice.pFilter(std::move(inFilter)); }

void SoundSource::Enabled()
{
	if (_PlayAtStart)
		Play();
}

void SoundSource::Disabled()
{
	mVoice.Stop();
}

void SoundSource::HandleEnded()
{
	OnEnded();
}
