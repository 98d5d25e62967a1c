#pragma once

#include "platform/core/Ref.h"

#include <functional>
#include <memory>
#include <string>

/// One owner and one callable: for answers, and for slots that are replaced, not extended.
/// Does nothing once its owner is gone.
template <class... Args>
class Callback
{
public:
	Callback() = default;
	Callback(std::nullptr_t)										{ }
	template <class Call> requires std::is_invocable_v<Call, Args...>
	Callback(const Tracked& inOwner, Call inCall) : mOwner(inOwner.pTrackId()), mCall(std::make_shared<Function>(std::move(inCall))) { }

	/// Without an owner: for plain functions, whose state can't end before them.
	template <class Call> requires std::is_invocable_v<Call, Args...>
	static Callback Free(Call inCall)
	{
		Callback callback;
		if constexpr (std::is_pointer_v<Call>)
			callback.mMethod = reinterpret_cast<const void*>(inCall);
		callback.mCall = std::make_shared<Function>(std::move(inCall));
		return callback;
	}

	/// Errors of the callable reach the caller.
	void operator()(Args... inArgs) const
	{
		if (const auto call = *this ? mCall : nullptr)
			(*call)(std::forward<Args>(inArgs)...);
	}

	explicit operator bool() const									{ return mCall && !pExpired(); }
	bool pExpired() const											{ return mOwner != 0 && !ObjectTable::Find(mOwner); }
	std::string pName() const										{ return std::string(mName); }		// "UiMainMenu::HandleLoaded", empty for lambdas

	/// Equal when owner and method, or the plain function, are; a lambda equals only copies of its own callback.
	bool operator==(const Callback& inOther) const
	{
		return mOwner == inOther.mOwner && (mMethod ? mMethod == inOther.mMethod : mCall == inOther.mCall);
	}

private:
	using Function = std::function<void(Args...)>;
	template <auto Method, class Owner> friend struct BoundMethod;

	uint64_t mOwner = 0;											// 0: none
	std::shared_ptr<const Function> mCall;
	const void* mMethod = nullptr;
	std::string_view mName;
};

/// A method with its object; becomes a `Callback` of any arguments that the method takes.
template <auto Method, class Owner>
struct BoundMethod
{
	Owner& mOwner;

	template <class... Args> requires std::is_invocable_v<decltype(Method), Owner&, Args...>
	operator Callback<Args...>() const
	{
		Callback<Args...> callback(mOwner, [owner = &mOwner](Args... inArgs) { (owner->*Method)(std::forward<Args>(inArgs)...); });
		callback.mMethod = &cKey;
		callback.mName = Name();
		return callback;
	}

private:
	static constexpr char cKey = 0;									// its address stands for the method

	static constexpr std::string_view Name()
	{
		constexpr std::string_view text = __PRETTY_FUNCTION__;		// "... [Method = &UiMainMenu::HandleLoaded, Owner = ...]"
		constexpr size_t start = text.find("Method = &") + 10;
		return text.substr(start, text.find(',', start) - start);
	}
};

/// `CallbackTo<&UiMainMenu::HandleLoaded>(*this)`
template <auto Method, class Owner>
BoundMethod<Method, Owner> CallbackTo(Owner& inOwner)
{
	return {inOwner};
}
