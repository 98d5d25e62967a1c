#include "app/start/Game.h"
#include "devtools/ShotRunner.h"
#include "gameplay/powers/PowerupType.h"
#include "platform/core/Arguments.h"
#include "platform/core/Engine.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/data/Json.h"
#include "platform/desktop/Desktop.h"
#include "platform/desktop/Headless.h"
#include "platform/render/Graphics.h"

#include <filesystem>
#include <iostream>

/// What `--help` tells.
static constexpr const char* cHelp = R"(Plays shots without a window, for tuning. One shot a line on standard input, one JSON line each on standard output:

    open_goal 0.1:0.5:0.12 0.4:0.55:0.6
    {"verdict":"goal","zone":1,"multiplier":1.0,"x":0.54,"y":1.0,"time":0.6,"bend":0.0,"others":[],"hit":false,"touched":["net"]}

A line names a free kick and the finger's samples: seconds since swipes opened, and its place as parts of the view, from
the bottom left.

--scenarios         only lists the free kicks
--power NAME        every shot begins with that power; may come several times
--pictures FOLDER   draws the shots in a window, one picture every tenth of a second
--every FRAMES      between two pictures, instead of 6
--size, --quality   of that window, as in `game --help`
--stage NAME        the stadium: National, Street, CityPlayground, OverSea, SnowCliff
)";

static void PlayLines(const std::string& inPictures, int inFramesBetween, Stage inStage, const std::vector<std::string>& inPowers)
{
	int shot = 0, picture = 0;
	if (!inPictures.empty())
		Engine::Do(Phase::Input, [&] {
			if (shot > 0 && Time::pFrame() % inFramesBetween == 0)
				Graphics::SaveScreen(Format("{0}/{1:00}_{2:000}.png", inPictures, shot, ++picture));
		});

	ShotRunner runner(inStage);
	runner.UsePowers(inPowers);
	for (std::string line; std::getline(std::cin, line); picture = 0)
	{
		++shot;
		try
		{
			std::cout << Json::Write(runner.Play(line)) << std::endl;
		}
		catch (const std::exception& error)
		{
			std::cout << Json::Write(Value(Value::Map{{"error", Value(error.what())}})) << std::endl;
		}
	}
}

int main(int inCount, char** inArguments)
{
	Arguments arguments(inCount, inArguments);
	if (arguments.Flag("--help"))
	{
		std::cout << cHelp;
		return 0;
	}
	const bool onlyLists = arguments.Flag("--scenarios");
	const std::string pictures = arguments.Value("--pictures").value_or("");
	const int framesBetween = std::max(std::atoi(arguments.Value("--every").value_or("6").c_str()), 1);
	const auto stage = EnumValue<Stage>(arguments.Value("--stage").value_or("National"));
	std::vector<std::string> powers;
	while (const auto power = arguments.Value("--power"))
		powers.push_back(*power);
	Desktop::Options options = Desktop::Options::Take(arguments);

	const bool areKnown = std::ranges::all_of(powers, [](const std::string& p) { return EnumValue<PowerupType>(p).has_value(); });
	if (!stage || !areKnown)
		std::cerr << "there is no such " << (stage ? "power" : "stage") << "\n";
	if (!arguments.AllKnown() || !stage || !areKnown)
		return 1;

	if (!pictures.empty())
	{
		std::filesystem::create_directories(pictures);
		options.mFixedFrame = 1.0f / 60.0f;
		if (options.mQuality < 0)
			options.mQuality = 3;
		if (!Desktop::Start(options))
			return 1;
		Game::Start();
		PlayLines(pictures, framesBetween, *stage, powers);
		Desktop::Stop();
		return 0;
	}

	Headless world;
	const std::filesystem::path folder = std::filesystem::absolute(inArguments[0]).parent_path();
	Files::SetFolder(Place::Shipped, folder / "shipped");
	Files::SetFolder(Place::Persistent, folder / "shots_data");
	Game::Start();
	if (!onlyLists)
		PlayLines({}, framesBetween, *stage, powers);
	else
		for (const std::string& name : ShotRunner().Scenarios())
			std::cout << name << "\n";
	return 0;
}
