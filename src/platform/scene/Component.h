#pragma once

#include "platform/core/Describe.h"
#include "platform/core/Event.h"
#include "platform/core/Routine.h"

class AnimationController;
class Collider;
class SceneObject;
class Transform;
struct Contact;

/// Which hooks a class has, one bit each.
enum class Hook : uint32_t
{
	Created, Enabled, Started, Step, Frame, AfterFrame, Disabled, Destroyed, AppPaused, AppFocused, AppQuit,
	ContactBegan, TriggerEntered, TriggerLeft, OnSeen, Posed,
	OnPress, OnClick, OnDoubleClick, OnDragStart, OnDrag, OnDragEnd, OnDragOver, OnDragOut, OnDrop, OnScroll, OnLocalize,
	FieldsWritten
};

/// A part of a scene object. Derived classes end in `DESCRIBE(Class, fields...)`, which also notes their hooks;
/// those that scene files or references name have a `REGISTER(Class)` line in their source file.
class Component : public Tracked
{
public:
	const ClassInfo& GetClass() const								{ return mClass(); }

	/// Off: no `Step`, `Frame`, `AfterFrame`. Events, physics reports, routines and delayed calls go on.
	bool			pEnabled() const								{ return mEnabled; }
	void			pEnabled(bool inEnabled);
	bool			pRuns() const									{ return mRuns; }		// created, enabled and active in the tree

	SceneObject&	pObject() const									{ return *mObject; }
	Transform&		pTransform() const;

	/// At the end of the frame; until then it works as before.
	void			Destroy();

	// Routines end with the component and when its object becomes inactive; on an inactive object none starts.
	RoutineHandle	StartRoutine(Routine inRoutine);				// the first step runs inside this call
	void			StopRoutine(const RoutineHandle& inRoutine)		{ inRoutine.Stop(); }
	void			StopRoutines();

	/// Fires after game seconds, also while the object is inactive; ends with the component.
	CallHandle		CallLater(float inSeconds, Callback<> inCall);
	template <class Owner, class Base>
	CallHandle		CallLater(float inSeconds, void (Base::*inMethod)(), Owner* inSelf)
	{
		return CallLater(inSeconds, Callback<>(*inSelf, [inSelf, inMethod] { (inSelf->*inMethod)(); }));
	}
	void			CancelCalls();

	// The look-ups of the object, see there.
	template <class T> Ref<T>				Get() const;
	template <class T> T&					GetOrAdd() const;
	template <class T> Ref<T>				Above() const;
	template <class T> Ref<T>				Below(bool inInactive = false) const;
	template <class T> std::vector<Ref<T>>	AllBelow(bool inInactive = false) const;

protected:
	// Life. See `SceneObject` for the order.
	virtual void Created()											{ }		// once, when the object is first active in the tree
	virtual void Enabled()											{ }		// right after, and whenever object and component are on again
	virtual void Started()											{ }		// once, before the first of the next three
	virtual void Step()												{ }		// before each physics step
	virtual void Frame()											{ }
	virtual void AfterFrame()										{ }		// everything is posed
	virtual void Disabled()											{ }		// inside the call that switches off
	virtual void Destroyed()										{ }		// only if `Created` ran
	virtual void AppPaused(bool inPaused)							{ }
	virtual void AppFocused(bool inFocused)							{ }
	virtual void AppQuit()											{ }

	// Physics: to all components on the objects of both colliders and of their bodies, disabled ones too.
	virtual void ContactBegan(const Contact& inContact)				{ }
	virtual void TriggerEntered(Collider& inOther, Collider& inOwn)	{ }
	virtual void TriggerLeft(Collider& inOther, Collider& inOwn)	{ }

	virtual void FieldsWritten()									{ }		// an animation has written described fields of this component
	virtual void OnSeen(bool inSeen)								{ }		// a renderer of this object enters or leaves all views
	virtual void Posed(AnimationController& inController)			{ }		// between posing and bending towards targets

	// Touches, to all components of the object that owns the touch.
	virtual void OnPress(bool inDown)								{ }
	virtual void OnClick()											{ }
	virtual void OnDoubleClick()									{ }
	virtual void OnDragStart()										{ }
	virtual void OnDrag(Vec2 inPixels)								{ }
	virtual void OnDragEnd()										{ }
	virtual void OnDragOver(SceneObject& inObject)					{ }
	virtual void OnDragOut(SceneObject& inObject)					{ }
	virtual void OnDrop(SceneObject& inObject)						{ }
	virtual void OnScroll(float inSteps)							{ }
	virtual void OnLocalize()										{ }		// another language

	/// Asked before a press or click: a "no" silences the component's object and all below it. The touch is taken all the same.
	virtual bool HearsTouches() const								{ return true; }

private:
	friend class SceneObject;
	friend class World;
	template <class> friend struct HooksOf;
	friend struct Hooks;

	SceneObject* mObject = nullptr;
	const ClassInfo& (*mClass)() = nullptr;							// by `SceneObject::Add`
	bool mEnabled = true;
	bool mRuns = false;												// between `Enabled` and `Disabled`
	bool mWasCreated = false;
	bool mWasStarted = false;
	bool mIsGone = false;
	bool mHasRoutines = false;
};

/// Lets the engine's other folders call hooks.
struct Hooks
{
	static bool Has(const Component& inComponent, Hook inHook)		{ return inComponent.GetClass().mHooks >> static_cast<uint32_t>(inHook) & 1; }

	/// Calls one hook on every component of an object that has it: `Hooks::ToAll(object, Hook::OnPress, [](Component& c) { Hooks::OnPress(c, true); })`.
	static void ToAll(SceneObject& inObject, Hook inHook, const std::function<void(Component&)>& inCall);

	static void AppPaused(Component& c, bool inPaused)				{ c.AppPaused(inPaused); }
	static void AppFocused(Component& c, bool inFocused)			{ c.AppFocused(inFocused); }
	static void AppQuit(Component& c)								{ c.AppQuit(); }
	static void ContactBegan(Component& c, const Contact& inContact)			{ c.ContactBegan(inContact); }
	static void TriggerEntered(Component& c, Collider& inOther, Collider& inOwn){ c.TriggerEntered(inOther, inOwn); }
	static void TriggerLeft(Component& c, Collider& inOther, Collider& inOwn)	{ c.TriggerLeft(inOther, inOwn); }
	static void FieldsWritten(Component& c)							{ c.FieldsWritten(); }
	static void OnSeen(Component& c, bool inSeen)					{ c.OnSeen(inSeen); }
	static void Posed(Component& c, AnimationController& inController){ c.Posed(inController); }
	static void OnPress(Component& c, bool inDown)					{ c.OnPress(inDown); }
	static void OnClick(Component& c)								{ c.OnClick(); }
	static void OnDoubleClick(Component& c)							{ c.OnDoubleClick(); }
	static void OnDragStart(Component& c)							{ c.OnDragStart(); }
	static void OnDrag(Component& c, Vec2 inPixels)					{ c.OnDrag(inPixels); }
	static void OnDragEnd(Component& c)								{ c.OnDragEnd(); }
	static void OnDragOver(Component& c, SceneObject& inObject)		{ c.OnDragOver(inObject); }
	static void OnDragOut(Component& c, SceneObject& inObject)		{ c.OnDragOut(inObject); }
	static void OnDrop(Component& c, SceneObject& inObject)			{ c.OnDrop(inObject); }
	static void OnScroll(Component& c, float inSteps)				{ c.OnScroll(inSteps); }
	static void OnLocalize(Component& c)							{ c.OnLocalize(); }
	static bool HearsTouches(const Component& c)					{ return c.HearsTouches(); }
};

/// A hook that a class doesn't override is still a member of `Component`: its type says so.
template <class T> requires std::is_base_of_v<Component, T>
struct HooksOf<T>
{
	template <class Method>
	static constexpr uint32_t Bit(Hook inHook, Method)				{ return 1u << static_cast<uint32_t>(inHook); }
	template <class Result, class... Params>
	static constexpr uint32_t Bit(Hook, Result (Component::*)(Params...)) { return 0; }

#define HOOK(name) Bit(Hook::name, &T::name)
	static constexpr uint32_t cMask =
		HOOK(Created) | HOOK(Enabled) | HOOK(Started) | HOOK(Step) | HOOK(Frame) | HOOK(AfterFrame) | HOOK(Disabled) | HOOK(Destroyed) |
		HOOK(AppPaused) | HOOK(AppFocused) | HOOK(AppQuit) | HOOK(ContactBegan) | HOOK(TriggerEntered) | HOOK(TriggerLeft) |
		HOOK(OnSeen) | HOOK(Posed) | HOOK(OnPress) | HOOK(OnClick) | HOOK(OnDoubleClick) | HOOK(OnDragStart) | HOOK(OnDrag) | HOOK(OnDragEnd) |
		HOOK(OnDragOver) | HOOK(OnDragOut) | HOOK(OnDrop) | HOOK(OnScroll) | HOOK(OnLocalize) | HOOK(FieldsWritten);
#undef HOOK
};

#include "platform/scene/SceneObject.h"
