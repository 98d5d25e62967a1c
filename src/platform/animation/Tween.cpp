#include "platform/animation/Tween.h"

#include "platform/animation/AnimationPass.h"

REGISTER(Tween)

static float Bounce(float f)
{
	constexpr float cStrength = 7.5625f;
	if (f < 1.0f / 2.75f)
		return cStrength * f * f;
	if (f < 2.0f / 2.75f)
		return cStrength * (f - 1.5f / 2.75f) * (f - 1.5f / 2.75f) + 0.75f;
	if (f < 2.5f / 2.75f)
		return cStrength * (f - 2.25f / 2.75f) * (f - 2.25f / 2.75f) + 0.9375f;
	return cStrength * (f - 2.625f / 2.75f) * (f - 2.625f / 2.75f) + 0.984375f;
}

float Ease(Easing inEasing, float f, bool inSteeper)
{
	switch (inEasing)
	{
		case Easing::Linear:
			return f;
		case Easing::EaseIn:
		{
			const float eased = 1.0f - std::sin((1.0f - f) * cPi / 2.0f);
			return inSteeper ? eased * eased : eased;
		}
		case Easing::EaseOut:
		{
			const float eased = std::sin(f * cPi / 2.0f);
			return inSteeper ? 1.0f - (1.0f - eased) * (1.0f - eased) : eased;
		}
		case Easing::EaseInOut:
		{
			const float eased = f - std::sin(f * 2.0f * cPi) / (2.0f * cPi);
			if (!inSteeper)
				return eased;
			const float side = 2.0f * eased - 1.0f, rest = 1.0f - std::abs(side);
			return 0.5f + std::copysign(0.5f * (1.0f - rest * rest), side);
		}
		case Easing::BounceIn:
			return Bounce(f);
		case Easing::BounceOut:
			return 1.0f - Bounce(1.0f - f);
	}
	return f;
}

std::vector<Ref<Tween>> Tween::On(const SceneObject& inObject)
{
	std::vector<Ref<Tween>> tweens;
	for (Component* component : inObject.pComponents())
		if (Tween* tween = dynamic_cast<Tween*>(component))
			tweens.push_back(tween);
	return tweens;
}

void Tween::Play(bool inForward)
{
	mForward = inForward;
	pEnabled(true);
	Advance(0.0f);													// shows its start before the next picture; one of 0 seconds ends
}

void Tween::Toggle()
{
	Play(mFactor <= 0.0f || !mForward);
}

void Tween::ResetToBeginning()
{
	mWait.reset();
	mFactor = mForward ? 0.0f : 1.0f;
	Sample();
}

void Tween::Restart(float inSeconds)
{
	_Duration = inSeconds;
	_Delay = 0.0f;
	_Style = TweenStyle::Once;
	_Curve = {};
	mForward = true;
	mWait.reset();
	mFactor = inSeconds > 0.0f ? 0.0f : 1.0f;
	if (inSeconds <= 0.0f)
		Sample();
	pEnabled(inSeconds > 0.0f);
}

void Tween::Advance(float inSeconds)
{
	mWait = mWait.value_or(_Delay) - inSeconds;
	if (*mWait > 0.0f)
		return;
	const float step = std::min(-*mWait, inSeconds);				// what of this step lies after the delay
	mWait = 0.0f;
	mFactor += (_Duration > 0.0f ? step / _Duration : 1.0f) * (mForward ? 1.0f : -1.0f);

	const bool isOver = mForward ? mFactor >= 1.0f : mFactor <= 0.0f;
	if (_Style == TweenStyle::Once && isOver)
		return Finish();
	if (_Style == TweenStyle::Loop)
		mFactor -= std::floor(mFactor);
	else if (_Style == TweenStyle::PingPong && isOver)
	{
		const float beyond = mForward ? mFactor - 1.0f : -mFactor;
		mFactor = mForward ? 1.0f - (beyond - std::floor(beyond)) : beyond - std::floor(beyond);
		mForward = !mForward;
	}
	Sample();
}

void Tween::Sample()
{
	const float eased = Ease(_Easing, Clamp01(mFactor), _Steeper);
	Write(_Curve.mKeys.empty() ? eased : _Curve.At(eased));
}

void Tween::Finish()
{
	mFactor = Clamp01(mFactor);
	Sample();
	pEnabled(false);

	bool& finishing = AnimationPass::Get().mFinishing;
	if (finishing)
		return;
	finishing = true;												// the events' own errors end at their border
	OnFinished();
	OnFinishedOnce.RaiseAndClear();
	finishing = false;
}

void Tween::Created()
{
	AnimationPass::Get().Join(*this);
}

void Tween::Disabled()
{
	mWait.reset();
}

void Tween::Destroyed()
{
	AnimationPass::Get().Leave(*this);
}
