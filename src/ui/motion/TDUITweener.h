#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/animation/TweenPosition.h"
#include "platform/animation/TweenScale.h"
#include "platform/audio/Voice.h"
#include "platform/ui/WidgetTweens.h"

// Screens use the engine's tweens by these names: `TDTweenScale::Begin<TDTweenScale>(object, 0.3f, size)`.
using TDUITweener = Tween;
using TDTweenPosition = TweenPosition;
using TDTweenScale = TweenScale;
using TDTweenAlpha = TweenAlpha;

/// Fills a sprite up or empties it.
class TDFillAmountTweener : public TweenFill
{
public:
	/// From what it shows now; without seconds as long as last time.
	void	PlayTween(float inToVal, float inDuration = -1.0f);
	void	Reset()													{ ResetToBeginning(); }

	DESCRIBE(TDFillAmountTweener, BASE(TweenFill))
};

/// Moves a progress bar to a value.
class TDProgressTweener : public TweenProgress
{
public:
	void	PlayTween(float inToVal, float inDuration = -1.0f);
	void	Reset()													{ pProgressBar()->pValue(0.0f); }
	Ref<ProgressBar> pProgressBar() const							{ return Get<ProgressBar>(); }

	DESCRIBE(TDProgressTweener, BASE(TweenProgress))
};

/// Plays a sound and lets its pitch slide.
class TDTweenPitch : public BaseBehaviour
{
public:
	enum class AudioPool { SFX, Music, VO };

	void	PlayAndTween(bool inLoop);
	void	Tween(const Voice& inSource);							// one that plays already

	std::string _SoundName, _Category = "SFX";
	bool _StopWhenDone = false;
	float _StartDelay = 0.0f, _TransitionTime = 1.0f;				// seconds
	float _AudioScale = 1.0f;										// the pitch at the end
	AudioPool _AudioPool = AudioPool::SFX;

	DESCRIBE(TDTweenPitch, BASE(BaseBehaviour), _SoundName, _Category, _StopWhenDone, _StartDelay, _TransitionTime, _AudioScale, AS_NAME(_AudioPool),
		METHOD(PlayAndTween))

private:
	Routine	Slide(Voice inSource);
};
