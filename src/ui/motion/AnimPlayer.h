#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/scene/BoundEvent.h"

class AnimPlayer;
class Widget;

/// One named animation of a scene object: how its time runs, its sound and its events. What it moves is up to the kind.
class NamedAnim
{
public:
	/// How time runs.
	enum class Mode { STOP, FORWARD_ONESHOT, FORWARD_INFINITE, REVERSE_ONESHOT, REVERSE_INFINITE, PINGPONG };
	enum class Category { General, In, Out, OnClick };				// screens count those of `In` and `Out`

	virtual ~NamedAnim() = default;

	void			Init(AnimPlayer& inOwner);
	virtual void	Play(bool inTriggerEvent);						// with or without its own start and done events
	void			Stop();
	virtual void	Update();										// each frame while it plays

	bool			pDone() const									{ return mDone; }
	Mode			pMode() const									{ return _Mode; }
	void			pMode(Mode inMode)								{ mLengthCalculated = mLengthCalculated && inMode == _Mode; _Mode = inMode; }

	std::string _Name;												// case doesn't matter
	Mode _Mode = Mode::FORWARD_ONESHOT;
	bool _IgnoreTimeScale = false;
	bool _SnapToStart = false;										// shows its start as soon as the object is created
	Category _Category = Category::General;
	float _Delay = 0.0f;											// seconds, from each play
	float _TimeMultiplier = 1.0f;									// its sign is the direction of `PINGPONG`
	bool _DestroyOnComplete = false;								// the whole object, at the end of a one-shot
	bool _TriggerEventOverride = false;								// its events come for silent plays, too
	std::string _AudioClip;											// played with it
	float _Volume = 1.0f;
	float _AudioDelay = 0.0f;										// seconds
	bool _Debug = false;											// traces plays and events

	static bool&	pDebugAll();

	DESCRIBE(NamedAnim, _Name, AS_NAME(_Mode), _IgnoreTimeScale, _SnapToStart, AS_NAME(_Category), _Delay, _TimeMultiplier, _DestroyOnComplete,
		_TriggerEventOverride, _AudioClip, _Volume, _AudioDelay, _Debug)

protected:
	virtual void	Cache() = 0;									// looks up what it moves
	virtual float	LongestChannel() const = 0;						// seconds
	virtual void	SnapToStart() = 0;
	virtual void	Write(float inTime) = 0;						// shows the moment; beyond the length too
	virtual void	SendEvent(bool inStart) = 0;
	virtual void	CalculateLength();

	template <class E> void Send(const E& inEvent, AnimPlayer& inOwner, bool inStart);
	void			Trace(const std::string& inText) const;
	void			TraceEvent(const std::vector<BoundCall>& inCalls, bool inStart) const;

	Ref<AnimPlayer> mAnimObj;
	Ref<Widget> mWidget;
	Vec3 mDefaultPosition;
	float mLength = 0.0f, mTime = 0.0f;
	bool mTriggerEvent = true;

private:
	friend class AnimPlayer;
	void			UpdateTime(float inSeconds);

	bool mLengthCalculated = false, mDone = false, mPlayInvoked = false;
	float mDelay = 0.0f;											// what is left of it
};

/// Plays the named animations of its object, one at a time.
class AnimPlayer : public BaseBehaviour
{
public:
	static constexpr const char* ClickAnim = "OnClick";
	static constexpr const char* InAnim = "In";
	static constexpr const char* OutAnim = "Out";

	void			Init();											// once; the others see to it
	void			Play(const std::string& inName);				// only while the object is active
	bool			SilentPlay(const std::string& inName);			// without the animation's own events; also while inactive
	void			PlayReverse(const std::string& inName);			// from now on it always runs backwards
	void			PlayAnim()										{ Play(_DefaultAnim); }
	void			PlayDefaultAnim()								{ Play(_DefaultAnim); }
	void			PlayAnimReverse()								{ PlayReverse(_DefaultAnim); }
	bool			IsPlaying(const std::string& inName) const;
	bool			Has(const std::string& inName)					{ return Find(inName); }
	void			Stop();
	void			ShowEnd(const std::string& inName);				// without any event; nothing when there is no such animation

	void			StopAndReset(const std::string& inName, bool inToBeginning);		// with its done events
	void			StopAndResetToBeginning(const std::string& inName)	{ StopAndReset(inName, true); }
	void			StopAndResetToEnd(const std::string& inName)	{ StopAndReset(inName, false); }
	void			SilentReset(const std::string& inName, bool inToBeginning);
	void			StopAndResetToBeginningSilent(const std::string& inName)	{ SilentReset(inName, true); }

	/// Positions of the animation now count from where the object stands.
	void			ReInitDefaultPosition(const std::string& inName, bool inUsePositionAsOffset);

	void			OnAnimationDone(const std::string& inName);		// by the animation that ends

	std::string _DefaultAnim;
	bool _PlayOnAwake = false;										// each time the object is switched on

	DESCRIBE(AnimPlayer, BASE(BaseBehaviour), _DefaultAnim, _PlayOnAwake, METHOD(Play), METHOD(SilentPlay), METHOD(PlayReverse), METHOD(PlayAnim),
		METHOD(PlayDefaultAnim), METHOD(PlayAnimReverse), METHOD(Stop), METHOD(StopAndResetToBeginning), METHOD(StopAndResetToEnd),
		METHOD(StopAndResetToBeginningSilent))

protected:
	void			Created() override;
	void			Enabled() override;
	void			Frame() override;

	virtual std::vector<NamedAnim*> Anims() = 0;
	virtual void	Prepare()										{ }		// before the animations are initialised
	virtual void	RaiseDone(const std::string& inName) = 0;
	virtual void	ResetAnim(NamedAnim& ioAnim, bool inToBeginning, bool inSilently) = 0;
	virtual void	TakePosition(NamedAnim& ioAnim, bool inUseAsOffset) = 0;

private:
	NamedAnim*		Find(const std::string& inName);

	NamedAnim* mCurrentAnim = nullptr;
	bool mInitialized = false;
};

/// Raised with the component and the animation's name.
template <class Owner>
struct AnimEvent : BoundEvent<Owner&, const std::string&>
{
	using Base = BoundEvent<Owner&, const std::string&>;

	/// Whether the scene file has bound a method of this name.
	bool HasEventName(std::string_view inMethod) const
	{
		return std::ranges::any_of(this->mCalls, [&](const BoundCall& c) { return c.mMethod == inMethod; });
	}
	DESCRIBE(AnimEvent, NAMED(mCalls, "calls"))
};
