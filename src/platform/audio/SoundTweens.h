#pragma once

#include "platform/animation/Tween.h"
#include "platform/audio/SoundSource.h"

/// Fades the object's sound.
class TweenVolume : public TweenOf<float>
{
public:
	float	pValue() const override									{ return Get<SoundSource>()->pVolume(); }
	void	pValue(const float& inVolume) override					{ Get<SoundSource>()->pVolume(inVolume); }

	DESCRIBE(TweenVolume, BASE(Tween), _From, _To)
};

/// Slides the pitch of the object's sound.
class TweenPitch : public TweenOf<float>
{
public:
	float	pValue() const override									{ return Get<SoundSource>()->pPitch(); }
	void	pValue(const float& inPitch) override					{ Get<SoundSource>()->pPitch(inPitch); }

	DESCRIBE(TweenPitch, BASE(Tween), _From, _To)
};
