#pragma once

#include "platform/core/Engine.h"
#include "platform/core/Maths.h"
#include "platform/input/Input.h"

#include <optional>
#include <string>

/// A player who taps what he reads and waits for what he sees: for tests and tools that walk through the running game.
/// A step that can't be taken throws, with what was missing.
struct Visitor
{
	template <class Test>
	static bool		Wait(Test inTest, float inSeconds = 25)
	{
		for (int frame = 0; frame < static_cast<int>(inSeconds * 60) && !inTest(); ++frame)
			Engine::Advance();
		return static_cast<bool>(inTest());
	}
	static void		Need(bool inIsThere, const std::string& inWhat);

	/// A button by its text, or by the end of its path. It must lie on top when it has come to rest.
	static void		Tap(const std::string& inWhat)					{ Rap(inWhat, 1, 4); }
	/// Several times on the same place, whatever comes there.
	static void		Rap(const std::string& inWhat, int inTimes = 4, int inFrames = 5);
	static void		Press(Key inKey);
	static void		Await(const std::string& inState);
	static void		See(const std::string& inPanel);
	static bool		WaitForSwipes();
	/// Swipes at a place on the goal line, and waits until the ball is in the air.
	static void		Kick(Vec2 inAim);
	static void		Shoot(Vec2 inAim);								// and for the verdict

	static void		GiveUp();
	static void		GiveUpForMenu();								// from the middle of a match

	static constexpr Vec2 cGoal{2.9f, 1.2f}, cOver{0.0f, 4.5f};

	/// Where it can be touched, in pixels, or what keeps one from it.
	static std::optional<Vec2> Find(const std::string& inWhat, std::string& outAbove);
};
