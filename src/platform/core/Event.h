#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Log.h"

#include <cstring>
#include <memory>
#include <vector>

/// Known to the event that gave it; stands for a lambda in its list.
enum class Token : uint64_t { None };

/// A list of listeners, called in the order of adding. A listener ends with its owner.
///
/// A raise walks the list as it was when it began: a listener removed meanwhile is still called, one added is not.
template <class... Args>
class Event
{
public:
	Event() = default;
	Event(const Event&)												{ }			// listeners stay with their event
	Event(Event&&) = default;
	Event& operator=(const Event&)									{ return *this; }

	/// `Goal::OnGoal.Add(*this, &Net::HandleGoal)`. A pair that is added twice is called twice.
	template <class Owner, class Base, class Result, class... Params>
	void Add(Owner& inOwner, Result (Base::*inMethod)(Params...))
	{
		static_assert(std::is_base_of_v<Base, Owner>, "the method belongs to another class than its owner");
		static_assert(std::is_invocable_v<decltype(inMethod), Owner&, Args...>, "the method doesn't take the event's arguments");
		static_assert(sizeof(inMethod) <= sizeof(Method));
		Listener listener{inOwner.pTrackId()};
		listener.mSelf = static_cast<Base*>(&inOwner);
		std::memcpy(&listener.mMethod, &inMethod, sizeof(inMethod));
		listener.mInvoke = [](const Listener& inListener, Args... inArgs) {
			Result (Base::*method)(Params...);
			std::memcpy(&method, &inListener.mMethod, sizeof(method));
			(static_cast<Base*>(inListener.mSelf)->*method)(std::forward<Args>(inArgs)...);
		};
		Append(std::move(listener));
	}

	/// Nothing when the pair is in the list: it keeps its place.
	template <class Owner, class M>
	void AddOnce(Owner& inOwner, M inMethod)
	{
		if (Find(inOwner.pTrackId(), inMethod) < 0)
			Add(inOwner, inMethod);
	}

	template <class Call> requires (!std::is_member_function_pointer_v<Call>)
	Token Add(const Tracked& inOwner, Call inCall)
	{
		return Add(Callback<Args...>(inOwner, std::move(inCall)));
	}

	Token Add(Callback<Args...> inCallback)
	{
		Listener listener;
		listener.mToken = ++mLastToken;
		listener.mCallback = std::move(inCallback);
		listener.mInvoke = [](const Listener& inListener, Args... inArgs) { inListener.mCallback(std::forward<Args>(inArgs)...); };
		Append(std::move(listener));
		return static_cast<Token>(mLastToken);
	}

	/// Takes out the latest equal registration, or nothing.
	template <class Owner, class M> requires std::is_member_function_pointer_v<M>
	void Remove(const Owner& inOwner, M inMethod)					{ Erase(Find(inOwner.pTrackId(), inMethod)); }
	void Remove(Token inToken)
	{
		Erase(FindLast([&](const Listener& l) { return l.mToken != 0 && l.mToken == static_cast<uint64_t>(inToken); }));
	}
	void Remove(const Callback<Args...>& inCallback)
	{
		Erase(FindLast([&](const Listener& l) { return l.mToken != 0 && l.mCallback == inCallback; }));
	}

	/// An error of a listener is logged; the others are still called.
	void operator()(Args... inArgs) const							{ Walk(mListeners, inArgs...); }

	/// For events that happen once: who listens from now on waits for the next time.
	void RaiseAndClear(Args... inArgs)
	{
		const auto listeners = std::move(mListeners);
		mListeners = nullptr;
		Walk(listeners, inArgs...);
	}

	/// The first error leaves the call.
	void RaiseUnguarded(Args... inArgs) const
	{
		if (const auto listeners = mListeners)
			for (const Listener& listener : *listeners)
				if (listener.Lives())
					listener.mInvoke(listener, inArgs...);
	}

	bool pHasListeners() const
	{
		return FindLast([](const Listener& l) { return l.Lives(); }) >= 0;
	}
	void Clear()													{ mListeners = nullptr; }

	/// The listeners of this moment, for a raise that must survive the event itself.
	Event Snapshot() const											{ Event event; event.mListeners = mListeners; return event; }

private:
	struct Method { uintptr_t mWords[2] = {}; bool operator==(const Method&) const = default; };

	struct Listener
	{
		uint64_t mOwner = 0;
		void* mSelf = nullptr;
		Method mMethod;
		void (*mInvoke)(const Listener&, Args...) = nullptr;
		uint64_t mToken = 0;										// 0: a method of its owner
		Callback<Args...> mCallback;

		bool Lives() const											{ return mToken ? !mCallback.pExpired() : ObjectTable::Find(mOwner) != nullptr; }
	};
	using List = std::vector<Listener>;

	static void Walk(const std::shared_ptr<List> inListeners, Args... inArgs)
	{
		if (!inListeners)
			return;
		for (const Listener& listener : *inListeners)
			if (listener.Lives())
			{
				try
				{
					listener.mInvoke(listener, inArgs...);
				}
				catch (...)
				{
					Log::Exception("Listener");
				}
			}
	}

	template <class Test>
	int FindLast(Test inTest) const
	{
		if (mListeners)
			for (size_t i = mListeners->size(); i-- > 0;)
				if (inTest((*mListeners)[i]))
					return static_cast<int>(i);
		return -1;
	}

	template <class M>
	int Find(uint64_t inOwner, M inMethod) const
	{
		Method method;
		std::memcpy(&method, &inMethod, sizeof(inMethod));
		return FindLast([&](const Listener& l) { return l.mToken == 0 && l.mOwner == inOwner && l.mMethod == method; });
	}

	List& Writable()												// a raise that is under way keeps the old list
	{
		if (!mListeners)
			mListeners = std::make_shared<List>();
		else if (mListeners.use_count() > 1)
			mListeners = std::make_shared<List>(*mListeners);
		return *mListeners;
	}

	void Append(Listener inListener)
	{
		List& list = Writable();
		if (list.size() == list.capacity())							// before the list grows, those whose owner is gone leave it
			std::erase_if(list, [](const Listener& l) { return !l.Lives(); });
		list.push_back(std::move(inListener));
	}

	void Erase(int inIndex)
	{
		if (inIndex < 0)
			return;
		List& list = Writable();
		list.erase(list.begin() + inIndex);
	}

	std::shared_ptr<List> mListeners;
	uint64_t mLastToken = 0;
};

/// One list of listeners that serves both to add them and to remove them:
/// `const Listening each{*this, inListens}; each(Goal::OnGoal(), &Net::HandleGoal);`
template <class Owner>
struct Listening
{
	Owner& mOwner;
	bool mListens;

	template <class E, class M>
	void operator()(E& ioEvent, M inMethod) const					{ mListens ? ioEvent.AddOnce(mOwner, inMethod) : ioEvent.Remove(mOwner, inMethod); }
};
