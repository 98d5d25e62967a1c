#include "Samples.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/desktop/Window.h"
#include "platform/render/Graphics.h"
#include "platform/render/Quality.h"
#include "platform/scene/Scenes.h"

#include <chrono>
#include <cstdio>
#include <cstring>

/// Writes a picture of each sample, or of those whose names are given: pictures <folder> [quality] [name...]
int main(int inCount, char** inArguments)
{
	const std::string folder = inCount > 1 ? inArguments[1] : ".";
	const int quality = inCount > 2 ? std::atoi(inArguments[2]) : 3;
	for (const Sample& sample : Samples())
	{
		const auto wanted = [&](const char* inName) { return sample.mName == inName; };
		if (inCount > 3 && std::none_of(inArguments + 3, inArguments + inCount, wanted))
			continue;
		Log::AddListener([](const std::string& inText, LogKind, const std::string&) { std::fprintf(stderr, "%s\n", inText.c_str()); });
		Clock::UseVirtual({});
		const auto window = Window::Open("Pictures", 720, 1280);
		if (!window)
			return 1;
		Scenes::Install();
		Graphics::Install();
		Graphics::StartInWindow(window->pNative());
		Quality::pLevel(quality);
		sample.mBuild();
		Engine::Advance(sample.mFrames - 1);
		Graphics::SaveScreen(folder + "/" + sample.mName + ".png");
		Engine::Advance();
		Engine::Reset();
	}
	return 0;
}
