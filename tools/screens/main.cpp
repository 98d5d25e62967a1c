#include "app/start/Game.h"
#include "common/Painting.h"
#include "devtools/Visitor.h"
#include "platform/core/Arguments.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/data/Hashes.h"
#include "platform/desktop/Desktop.h"
#include "platform/render/Graphics.h"
#include "platform/ui/Localization.h"
#include "player/levels/SwazzleManager.h"
#include "screens/Visits.h"
#include "ui/panels/GuiPanel.h"

#include <filesystem>
#include <fstream>
#include <iostream>

/// What `--help` tells.
static constexpr const char* cHelp = R"(Pictures of all screens as a player meets them, filled, and one sheet with all of them, "sheet.png":

    screens FOLDER [part of a visit's name]...

Below each picture stands what it shows, and the objects of its screens.

--size 540x960      the window's
--language es       the player's
--quality 3         as in `game --help`
)";

namespace
{
	struct Still
	{
		std::string mFile, mTitle, mScreens;
	};

	std::string ScreensOnShow()
	{
		std::string names;
		for (const Ref<GuiPanel>& panel : GuiPanel::activePanels())
			if (panel && panel->isShown && panel->pObject().pActiveInTree())
				names += (names.empty() ? "" : ", ") + panel->pObject().pName();
		return names;
	}

	Still Take(std::string inFile, std::string inTitle)
	{
		Graphics::pDrawsFrames(true);
		Engine::Advance(2);											// portraits are there a frame later
		Graphics::SaveScreen(inFile);
		Engine::Advance();
		Graphics::pDrawsFrames(false);
		Still still{std::move(inFile), std::move(inTitle), ScreensOnShow()};
		std::cout << still.mFile << ": " << still.mScreens << std::endl;
		return still;
	}

	void SetLanguage(const std::string& inCode)
	{
		Visitor::Need(Visitor::WaitForSwipes(), "no level");		// the profile is there
		SwazzleManager::Instance().userData.SelectedLanguage = inCode;
		Localization::Refresh();
	}

	/// Each visit begins with a new player.
	std::vector<Still> Play(const Visit& inVisit, const Desktop::Options& inOptions, const std::string& inLanguage, const std::string& inFolder)
	{
		std::vector<Still> stills;
		const auto take = [&](const std::string& inName) {
			stills.push_back(Take(Format("{0}/{1} {2:00} {3}.png", inFolder, inVisit.mName, std::ssize(stills) + 1, inName), inVisit.mName + ": " + inName));
		};
		std::filesystem::remove_all(inOptions.mData);
		if (!Desktop::Start(inOptions))
			std::exit(1);
		Graphics::pDrawsFrames(false);
		Random::Seed(1);
		Game::Start();
		try
		{
			SetLanguage(inLanguage);
			inVisit.mWalk(take);
		}
		catch (const std::exception& error)
		{
			std::cerr << "ERROR " << inVisit.mName << ": " << error.what() << "\n";
			take("STUCK");
		}
		Desktop::Stop();
		std::filesystem::remove_all(inOptions.mData);
		return stills;
	}

	/// All of them side by side, in rows.
	void WriteSheet(const std::vector<Still>& inStills, Vec2 inSize, const std::string& inFile)
	{
		constexpr int cHeight = 480, cText = 44, cGap = 12, cAcross = 2800;		// pixels
		const int width = static_cast<int>(cHeight * inSize.x / inSize.y), columns = cAcross / (width + cGap);
		const int rows = (static_cast<int>(inStills.size()) + columns - 1) / columns;
		Painting sheet(cGap + columns * (width + cGap), rows * (cHeight + cText), {1.0f, 1.0f, 1.0f, 1.0f});
		for (int i = 0; i < std::ssize(inStills); ++i)
		{
			const Still& still = inStills[static_cast<size_t>(i)];
			std::ifstream file(still.mFile, std::ios::binary);
			const Bytes png{std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>()};
			const size_t letters = static_cast<size_t>(width) / 7, from = std::max(still.mScreens.size(), letters) - letters;		// what lies on top opened last
			const std::string svg = Format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="{0}" height="{1}" font-family="Lato">
				<image width="{0}" height="{2}" href="data:image/png;base64,{3}"/>
				<text y="{4}" font-size="15" font-weight="bold">{5}</text><text y="{6}" font-size="12">{7}</text></svg>)",
				width, cHeight + cText, cHeight, Hashes::Base64(png), cHeight + 16, still.mTitle, cHeight + 32, still.mScreens.substr(std::min(from, still.mScreens.size())));
			sheet.Lay(Painting::FromSvg(svg, width, cHeight + cText), cGap + i % columns * (width + cGap), (rows - 1 - i / columns) * (cHeight + cText));
		}
		const Bytes png = sheet.ToPng();
		std::ofstream(inFile, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
	}
}

int main(int inCount, char** inArguments)
{
	Arguments arguments(inCount, inArguments);
	const bool asksForHelp = arguments.Flag("--help");
	Desktop::Options options = Desktop::Options::Take(arguments);
	options.mFixedFrame = 1.0f / 60.0f;
	options.mQuality = std::max(options.mQuality, 0);
	const std::string language = arguments.Value("--language").value_or("en");
	const auto folder = arguments.Next();
	if (asksForHelp || !folder)
	{
		std::cout << cHelp;
		return asksForHelp ? 0 : 2;
	}
	std::filesystem::create_directories(*folder);
	options.mData = *folder + "/player";

	std::vector<Still> stills;
	for (const Visit& visit : Visit::All())
		if (arguments.Wants(visit.mName))
			for (Still& still : Play(visit, options, language, *folder))
				stills.push_back(std::move(still));
	if (!arguments.AllKnown())
		return 1;
	WriteSheet(stills, {static_cast<float>(options.mWidth), static_cast<float>(options.mHeight)}, *folder + "/sheet.png");
	return std::ranges::any_of(stills, [](const Still& s) { return s.mTitle.ends_with("STUCK"); }) ? 1 : 0;
}
