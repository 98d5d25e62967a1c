#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Service.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>

/// The base of an interface to something outside the game: a store, a social network, the phone itself.
///
/// An interface's own class is its absent version: it does nothing, and it always answers. What a platform offers derives
/// from it, and so do the scripted versions for tests. `Store::Use<ScriptedStore>()` chooses one, before anybody listens.
template <class T>
class OutsideService
{
public:
	static T& Get()
	{
		std::unique_ptr<T>& version = State<Slot>().mVersion;
		if (!version)
			version = std::make_unique<T>();
		return *version;
	}

	template <class Version, class... Args>
	static Version& Use(Args&&... inArgs)
	{
		auto version = std::make_unique<Version>(std::forward<Args>(inArgs)...);
		Version& chosen = *version;
		State<Slot>().mVersion = std::move(version);
		return chosen;
	}

	virtual ~OutsideService() = default;

private:
	struct Slot { std::unique_ptr<T> mVersion; };
};

/// Answers of outside services. They come in the input phase of a later frame, never inside the asking call.
namespace Answers
{
	void Later(std::function<void()> inAnswer, float inRealSeconds = 0.0f);

	template <class... Args>
	void Later(const Callback<Args...>& inTo, std::type_identity_t<std::decay_t<Args>>... inAnswer)
	{
		Later([inTo, ... answer = std::move(inAnswer)] { inTo(answer...); });
	}

	void Deliver();													// part of the input phase
}
