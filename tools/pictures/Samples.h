#pragma once

#include <functional>
#include <string>
#include <vector>

/// A small scene that shows one thing the renderer can do.
struct Sample
{
	std::string mName;
	std::function<void()> mBuild;
	int mFrames = 1;												// of 1/60 s, until the picture is taken
};

const std::vector<Sample>& Samples();
