// Stills of all screens, each over the pitch as it opens: screens <folder for the pictures> [part of a name]...

#include "app/start/Game.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "match/NextLevel.h"
#include "platform/core/Arguments.h"
#include "platform/core/Engine.h"
#include "platform/data/Bundle.h"
#include "platform/desktop/Desktop.h"
#include "platform/render/Graphics.h"
#include "platform/scene/SceneFile.h"
#include "ui/panels/GuiManager.h"

#include <cstdio>
#include <filesystem>

namespace
{
	constexpr int cUntilPlayed = 300, cUntilOpen = 50;				// frames

	/// "bundle/asset" of all templates that are screens.
	std::vector<std::string> Screens()
	{
		std::vector<std::string> screens;
		for (const FilePath& file : Files::List(FilePath(Place::Shipped, "Data")))
		{
			const std::string bundle = std::filesystem::path(file.pName()).filename();
			if (bundle == "Data_Android" || bundle.find('.') != std::string::npos)		// no bundles
				continue;
			ResourceManager::Load(bundle, {}, ResourceType::AssetBundle);
			Engine::Advance(2);
			if (const auto opened = Bundle::Opened(bundle))
				for (const Asset& asset : opened->All(AssetKind::Template))
					if (const Template* made = asset.As<Template>(); made && made->pRoot().Get<GuiPanel>())
						screens.push_back(asset.pPath());
		}
		return screens;
	}
}

int main(int inCount, char** inArguments)
{
	Arguments arguments(inCount, inArguments);
	const auto folder = arguments.Next();
	if (!folder)
	{
		std::fprintf(stderr, "usage: %s <folder for the pictures> [part of a name]...\n", inArguments[0]);
		return 2;
	}
	std::filesystem::create_directories(*folder);
	Desktop::Options options;
	options.mFixedFrame = 1.0f / 60.0f;
	options.mQuality = 0;
	if (!Desktop::Start(options))
		return 1;
	Game::Start();
	Engine::Advance(cUntilPlayed);
	NextLevel::Get().mShowMenus(false);
	for (const std::string& path : Screens())
	{
		if (!arguments.Wants(path))
			continue;
		const Ref<GuiPanel> screen = Utilities::Instantiate<GuiPanel>(Assets::Find(path, AssetKind::Template), path.substr(path.find('/') + 1), GuiManager::Instance()._Root);
		Guarded("showing " + path, [&] { screen->Show(true); });
		Engine::Advance(cUntilOpen);
		std::string name = path;
		std::replace(name.begin(), name.end(), '/', '_');
		Graphics::SaveScreen(*folder + "/" + name + ".png");
		Engine::Advance();
		if (screen)
			screen->pObject().Destroy();
		Engine::Advance(2);
	}
	Desktop::Stop();
	return arguments.AllKnown() ? 0 : 1;
}
