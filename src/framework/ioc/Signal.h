#pragma once

#include "platform/core/Event.h"

#include <memory>
#include <typeindex>
#include <unordered_map>

/// Values by their exact declared type: what a signal was dispatched with, or what is bound for injection.
class TypeTable
{
public:
	template <class T>
	void Set(T inValue)
	{
		mValues[typeid(T)] = {std::make_shared<T>(std::move(inValue)), [](const void* inFrom, void* outTo) { *static_cast<T*>(outTo) = *static_cast<const T*>(inFrom); }};
	}
	template <class T>
	void AddDefault()												{ if (!Get<T>()) Set<T>(T{}); }
	template <class T>
	const T* Get() const
	{
		const auto found = mValues.find(typeid(T));
		return found == mValues.end() ? nullptr : static_cast<const T*>(found->second.mValue.get());
	}
	/// Puts the value of this type into a field of the same type. False when there is none.
	bool CopyTo(void* outField, std::type_index inType) const
	{
		const auto found = mValues.find(inType);
		if (found == mValues.end())
			return false;
		found->second.mCopy(found->second.mValue.get(), outField);
		return true;
	}

private:
	struct Entry
	{
		std::shared_ptr<void> mValue;
		void (*mCopy)(const void* inFrom, void* outTo);
	};
	std::unordered_map<std::type_index, Entry> mValues;
};

/// The base of all signals. A signal has one instance, which the binder makes and injection hands out.
class AbstractSignal : public Tracked
{
public:
	TypeTable InjectionBindings;									// the values of the last dispatch

	void AddReferencedListener(const Callback<AbstractSignal&>& inCall)		{ onTriggerReferenced.Add(inCall); }
	void RemoveReferencedListener(const Callback<AbstractSignal&>& inCall)	{ onTriggerReferenced.Remove(inCall); }
	void OnDispatch()												{ onTriggerReferenced.RaiseUnguarded(*this); }

private:
	Event<AbstractSignal&> onTriggerReferenced;
};

/// A named event: declare `class SigAllLoadDone : public Signal<> { };`, bind it, inject it, dispatch it.
/// A dispatch records its values, calls the listeners, then starts the commands that are bound to the signal.
template <class... Args>
class Signal : public AbstractSignal
{
public:
	Signal()														{ (InjectionBindings.AddDefault<Args>(), ...); }

	/// As with `Event`: an owner with one of its methods, or a callback.
	template <class... Listener>
	void AddListener(Listener&&... inListener)						{ mEvent.Add(std::forward<Listener>(inListener)...); }
	template <class... Listener>
	void RemoveListener(Listener&&... inListener)					{ mEvent.Remove(std::forward<Listener>(inListener)...); }

	/// A failing listener leaves the call: later ones and the commands don't run.
	void Dispatch(Args... inValues)
	{
		(InjectionBindings.Set<Args>(inValues), ...);
		mEvent.RaiseUnguarded(inValues...);
		OnDispatch();
	}

private:
	Event<Args...> mEvent;
};
