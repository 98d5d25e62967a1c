#include "ui/motion/TDUITweener.h"

#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "platform/core/Time.h"

REGISTER(TDFillAmountTweener)
REGISTER(TDProgressTweener)
REGISTER(TDTweenPitch)

void TDFillAmountTweener::PlayTween(float inToVal, float inDuration)
{
	Tween::Begin<TDFillAmountTweener>(pObject(), inDuration < 0.0f ? _Duration : inDuration, inToVal);
}

void TDProgressTweener::PlayTween(float inToVal, float inDuration)
{
	Tween::Begin<TDProgressTweener>(pObject(), inDuration < 0.0f ? _Duration : inDuration, inToVal);
}

void TDTweenPitch::PlayAndTween(bool inLoop)
{
	const AudioController::Options options{.mLoop = inLoop};
	Tween(_AudioPool == AudioPool::Music ? AudioController::PlayMusic(_SoundName, _Category, options)
		: _AudioPool == AudioPool::VO ? AudioController::PlayVO(_SoundName, _Category, options) : AudioController::PlaySFX(_SoundName, _Category, options));
}

void TDTweenPitch::Tween(const Voice& inSource)
{
	if (!inSource)
		return TDDebug::LogError("Audio Source in null");
	StartRoutine(Slide(inSource));
}

Routine TDTweenPitch::Slide(Voice inSource)
{
	if (_StartDelay > 0.0f)
		co_await Seconds{_StartDelay};
	const float from = inSource.pPitch();
	for (float time = 0.0f; time < _TransitionTime; time += Time::pStep())
	{
		inSource.pPitch(Blend(from, _AudioScale, time / _TransitionTime));
		co_await NextFrame{};
	}
	inSource.pPitch(_AudioScale);
	if (_StopWhenDone)
		AudioController::Stop(inSource);
}
