#include "Samples.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/desktop/Window.h"
#include "platform/input/Input.h"
#include "platform/render/Graphics.h"
#include "platform/render/Quality.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Ui.h"

#include <cstdio>
#include <filesystem>

/// Writes a picture of each sample, or of those whose names are given: pictures <folder> [quality] [name...]
int main(int inCount, char** inArguments)
{
	const std::string folder = inCount > 1 ? inArguments[1] : ".";
	const int quality = inCount > 2 ? std::atoi(inArguments[2]) : 3;
	const std::filesystem::path program = std::filesystem::absolute(inArguments[0]).parent_path();
	std::vector<Sample> samples = Samples();
	samples.insert(samples.end(), UiSamples().begin(), UiSamples().end());
	for (const Sample& sample : samples)
	{
		const auto wanted = [&](const char* inName) { return sample.mName == inName; };
		if (inCount > 3 && std::none_of(inArguments + 3, inArguments + inCount, wanted))
			continue;
		Log::AddListener([](const std::string& inText, LogKind, const std::string&) { std::fprintf(stderr, "%s\n", inText.c_str()); });
		Clock::UseVirtual({});
		const auto window = Window::Open("Pictures", static_cast<int>(sample.mWindow.x), static_cast<int>(sample.mWindow.y));
		if (!window)
			return 1;
		Files::SetFolder(Place::Shipped, (program.parent_path() / "shipped").string());
		Input::Install();
		Scenes::Install();
		SceneFiles::Install();
		Graphics::Install();
		Ui::Install();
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
