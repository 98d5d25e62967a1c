#pragma once

#include "platform/core/Maths.h"

#include <functional>
#include <string>
#include <vector>

/// A small scene that shows one thing the renderer can do.
struct Sample
{
	std::string mName;
	std::function<void()> mBuild;
	int mFrames = 1;												// of 1/60 s, until the picture is taken
	Vec2 mWindow{720.0f, 1280.0f};
};

const std::vector<Sample>& Samples();
