#pragma once

#include "platform/scene/BoundEvent.h"

enum class Easing { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };
enum class TweenStyle { Once, Loop, PingPong };

/// The factor of an easing, both 0 to 1.
float	Ease(Easing inEasing, float inFactor, bool inSteeper = false);

/// Changes one value of its object over a time. Each kind derives from `TweenOf` and stands beside what it writes.
class Tween : public Component
{
public:
	/// Takes the object's tween of this kind, or adds one, and runs it once from the current value to the given one.
	/// 0 seconds set the end at once.
	template <class T>
	static T&		Begin(SceneObject& inObject, float inSeconds, const typename T::Target& inTarget);
	static std::vector<Ref<Tween>> On(const SceneObject& inObject);	// all tweens of the object

	void			PlayForward()									{ Play(true); }
	void			PlayReverse()									{ Play(false); }
	void			Toggle();										// turns round; at its beginning it plays forwards
	void			ResetToBeginning();								// shows its start, and waits for the delay again

	/// A tween of style `Once` has shown its end. One that ends inside another's event raises none of its own.
	BoundEvent<>	OnFinished;
	Event<>			OnFinishedOnce;									// emptied after its raise

	float			_Duration = 1.0f;								// seconds
	float			_Delay = 0.0f;									// seconds, from each start
	Easing			_Easing = Easing::Linear;
	bool			_Steeper = false;								// steeper curves of the easing
	Curve			_Curve;											// after the easing; none is a straight line
	TweenStyle		_Style = TweenStyle::Once;
	bool			_RealTime = true;
	int				_Group = 0;										// marks tweens that belong together; `Begin` takes those of group 0

protected:
	/// Writes the value between start and end. The factor may lie outside 0 to 1 when a curve says so.
	virtual void	Write(float inFactor) = 0;

	void			Created() override;								// kinds that need these hooks call them here, too
	void			Disabled() override;
	void			Destroyed() override;

private:
	friend class AnimationPass;

	void Play(bool inForward);
	void Restart(float inSeconds);
	void Advance(float inSeconds);
	void Sample();
	void Finish();

	float mFactor = 0.0f;
	std::optional<float> mWait;										// what is left of the delay; none before the start
	bool mForward = true;

	DESCRIBE(Tween, OnFinished, _Duration, _Delay, AS_NAME(_Easing), _Steeper, _Curve, AS_NAME(_Style), _RealTime, _Group,
		METHOD(PlayForward), METHOD(PlayReverse), METHOD(Toggle), METHOD(ResetToBeginning))
};

/// A tween of one type of value: numbers, vectors, colours. A kind says how its value is read and written, and describes
/// itself by `DESCRIBE(TweenAlpha, BASE(Tween), _From, _To)`.
template <class V>
class TweenOf : public Tween
{
public:
	using Target = V;

	virtual V		pValue() const = 0;
	virtual void	pValue(const V& inValue) = 0;

	V				_From{};
	V				_To{};

protected:
	void			Write(float inFactor) override					{ pValue(BlendUnclamped(_From, _To, inFactor)); }
};

template <class T>
T& Tween::Begin(SceneObject& inObject, float inSeconds, const typename T::Target& inTarget)
{
	T* tween = nullptr;
	for (Component* component : inObject.pComponents())
		if (T* found = dynamic_cast<T*>(component); found && found->_Group == 0 && !tween)
			tween = found;
	if (!tween)
		tween = &inObject.Add<T>([](T& t) { t.pEnabled(false); });
	tween->_From = tween->pValue();
	tween->_To = inTarget;
	tween->Restart(inSeconds);
	return *tween;
}
