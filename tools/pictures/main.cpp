#include "Samples.h"

#include "app/start/Game.h"
#include "platform/core/Arguments.h"
#include "platform/desktop/Desktop.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>

/// Writes a picture of each sample, or of those whose names are given.
int main(int inCount, char** inArguments)
{
	Arguments arguments(inCount, inArguments);
	const auto folder = arguments.Next(), quality = arguments.Next();
	if (!quality)
	{
		std::fprintf(stderr, "usage: %s <folder> <quality 0 to 5> [part of a name]...\n", inArguments[0]);
		return 2;
	}
	std::filesystem::create_directories(*folder);
	for (const Sample& sample : Samples())
	{
		if (!arguments.Wants(sample.mName))
			continue;
		Desktop::Options options;
		options.mWidth = static_cast<int>(sample.mWindow.x);
		options.mHeight = static_cast<int>(sample.mWindow.y);
		options.mQuality = std::atoi(quality->c_str());
		options.mFixedFrame = 1.0f / 60.0f;
		options.mFrames = sample.mFrames;
		options.mScreenshot = *folder + "/" + sample.mName + ".png";
		if (!Desktop::Start(options))
			return 1;
		Game::SetUpLayers();
		sample.mBuild();
		Desktop::Run();
		Desktop::Stop();
	}
	return arguments.AllKnown() ? 0 : 1;
}
