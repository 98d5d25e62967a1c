#pragma once

#include "platform/scene/Component.h"

/// One entry that a scene file has bound: a method of an object's components, with an optional fixed argument.
struct BoundCall
{
	Ref<SceneObject> mTarget;
	std::string mMethod;
	Value mArgument;												// none: the event's own is handed on, if there is one

	void operator()(const Argument& inOwn) const
	{
		if (mTarget)
			mTarget->Call(mMethod, mArgument.IsNone() ? inOwn : Argument(mArgument));
	}
	DESCRIBE(BoundCall, NAMED(mTarget, "target"), NAMED(mMethod, "method"), NAMED(mArgument, "argument"))
};

/// What happens on a click or at the end of an animation: entries from the scene file, then listeners added in code.
template <class... Args>
struct BoundEvent
{
	std::vector<BoundCall> mCalls;
	Event<Args...> mListeners;

	void operator()(Args... inArgs) const
	{
		Argument own;
		if constexpr (sizeof...(Args) == 1 && (std::is_constructible_v<Argument, Args> && ...))
			own = Argument(inArgs...);
		const auto calls = mCalls;									// a call may destroy the event's owner
		const auto listeners = mListeners.Snapshot();
		for (const BoundCall& call : calls)
			Guarded(call.mMethod, [&] { call(own); });
		listeners(inArgs...);
	}
	template <class... Listener> auto Add(Listener&&... inListener)	{ return mListeners.Add(std::forward<Listener>(inListener)...); }		// as `Event` does
	template <class... Listener> void AddOnce(Listener&&... inListener) { mListeners.AddOnce(std::forward<Listener>(inListener)...); }
	template <class... Listener> void Remove(Listener&&... inListener) { mListeners.Remove(std::forward<Listener>(inListener)...); }

	DESCRIBE(BoundEvent, NAMED(mCalls, "calls"))
};
