#include "Samples.h"

#include "platform/desktop/Desktop.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

/// Writes a picture of each sample, or of those whose names are given: pictures <folder> <quality> [name...]
int main(int inCount, char** inArguments)
{
	if (inCount < 3)
	{
		std::puts("pictures <folder> <quality 0 to 5> [name...]");
		return 1;
	}
	std::vector<Sample> samples = Samples();
	samples.insert(samples.end(), UiSamples().begin(), UiSamples().end());
	for (const Sample& sample : samples)
	{
		const auto wanted = [&](const char* inName) { return sample.mName == inName; };
		if (inCount > 3 && std::none_of(inArguments + 3, inArguments + inCount, wanted))
			continue;
		Desktop::Options options;
		options.mWidth = static_cast<int>(sample.mWindow.x);
		options.mHeight = static_cast<int>(sample.mWindow.y);
		options.mQuality = std::atoi(inArguments[2]);
		options.mFixedFrame = 1.0f / 60.0f;
		options.mFrames = sample.mFrames;
		options.mScreenshot = std::string(inArguments[1]) + "/" + sample.mName + ".png";
		if (!Desktop::Start(options))
			return 1;
		sample.mBuild();
		Desktop::Run();
		Desktop::Stop();
	}
	return 0;
}
