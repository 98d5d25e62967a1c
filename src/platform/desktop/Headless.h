#pragma once

#include "platform/core/Maths.h"
#include "platform/core/Value.h"

/// The whole engine without a window, a sound device or a real clock, for tests and tools: one lives at a time.
///
/// Each run goes the same way. `GAME_NOW=1590050000` in the environment, seconds since 1970, lets it begin at another moment,
/// with another luck.
///
///     Headless world;
///     SceneObject::Create("Ball").Add<Body>();
///     world.Advance(1.0f);
class Headless
{
public:
	struct Options
	{
		Vec2 mScreen{720.0f, 1280.0f};
		Date mNow = Beginning();									// 2020-05-20
		bool mDraw = false;											// runs the drawing code too, without pictures
	};

	Headless();
	explicit Headless(const Options& inOptions);
	~Headless();													// empties all services
	Headless(const Headless&) = delete;

	void	Advance(float inSeconds);								// in frames of 1/60 s
	void	Frames(int inCount);

private:
	static Date Beginning();
};
