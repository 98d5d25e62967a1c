// Plays the real game without a window, at random and for hours of game time, and tells what broke and what it paid unasked.
//
//   monkey --seed 7 --hours 4 --data FOLDER --log FOLDER     plays; FOLDER/actions.txt holds all that it did
//   monkey --seed 7 --replay actions.txt --data FOLDER       does the same again, also with lines taken out
//
// Ends with 0 after its hours, with 3 at a dead end, with 4 when no kick is near at the end, with the signal's number after a crash.
// One action is one line: the frames that it waits first, what it does, and with what.

#include "monkey/Faults.h"
#include "monkey/Late.h"
#include "monkey/Monkey.h"
#include "monkey/Purse.h"
#include "monkey/Wealth.h"

#include "app/start/Game.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/desktop/Desktop.h"
#include "platform/desktop/DesktopDevice.h"
#include "platform/render/Graphics.h"

#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>

namespace
{
	struct Options
	{
		uint64_t mSeed = 1;
		double mHours = 1.0;
		std::string mData = "monkey-data", mLog = "monkey-log", mReplay;
		std::string mShipped;										// none: the one beside the program
		bool mStopAtDeadEnd = true;
		bool mRich = false;											// begins with money, and some levels, arenas and matches won
		bool mTell = false;											// says what the player has, whenever it changes
		bool mRead = false;											// says what the profile holds, and ends without saving
		bool mWindow = false;										// plays in a window, so that the action `picture` shows something
		bool mDraw = false;											// runs the drawing code, without pictures
		int mWidth = 720, mHeight = 1280;							// pixels
	};

	void Begin(const Options& inOptions)
	{
		Desktop::Options options;
		options.mFixedFrame = 1.0f / 60.0f;
		options.mWindow = inOptions.mWindow;
		options.mQuality = inOptions.mWindow ? 0 : -1;
		options.mWidth = inOptions.mWidth;
		options.mHeight = inOptions.mHeight;
		if (!Desktop::Start(options))
			std::exit(1);
		Time::pFixedFrame(0.0f);									// frames may last longer than others, as in a real window
		if (!inOptions.mShipped.empty())
			Files::SetFolder(Place::Shipped, inOptions.mShipped);
		Files::SetFolder(Place::Persistent, inOptions.mData);
		Device::Use<MonkeysDevice>();
		if (inOptions.mDraw)
			Graphics::StartWithoutScreen();
		Random::Seed(inOptions.mSeed);
		Game::Start();
		Frames(120);
		if (inOptions.mRich)
			BeginLate();
	}

	Options Read(int inCount, char** inArguments)
	{
		Options options;
		bool isClear = inCount % 2 == 1;								// every option has a value
		for (int i = 1; i + 1 < inCount; i += 2)
		{
			const std::string name = inArguments[i], value = inArguments[i + 1];
			if (name == "--seed")			options.mSeed = std::stoull(value);
			else if (name == "--hours")		options.mHours = std::stod(value);
			else if (name == "--data")		options.mData = std::filesystem::absolute(value);
			else if (name == "--log")		options.mLog = std::filesystem::absolute(value);
			else if (name == "--replay")	options.mReplay = value;
			else if (name == "--shipped")	options.mShipped = value;
			else if (name == "--rich")		options.mRich = value == "1";
			else if (name == "--tell")		options.mTell = value == "1";
			else if (name == "--read")		options.mRead = value == "1";
			else if (name == "--window")	options.mWindow = value == "1";
			else if (name == "--draw")		options.mDraw = value == "1";
			else if (name == "--size")		std::sscanf(value.c_str(), "%dx%d", &options.mWidth, &options.mHeight);
			else if (name == "--go-on")		options.mStopAtDeadEnd = value == "0";
			else							isClear = false;
		}
		if (!isClear)
		{
			std::cerr << "usage: " << inArguments[0] << " [--seed 1] [--hours 1] [--replay actions.txt] [--data FOLDER] [--log FOLDER] [--rich 1] [--go-on 1] [--tell 1] [--window 1] [--size 540x960]\n";
			std::exit(2);
		}
		std::filesystem::create_directories(options.mData);
		std::filesystem::create_directories(options.mLog);
		return options;
	}

	int Replay(const Options& inOptions)
	{
		std::ifstream file(inOptions.mReplay);
		for (std::string line; std::getline(file, line);)
			if (!line.empty() && line[0] != '#')
			{
				const Action action = Action::FromText(line);
				Faults::Doing(line);
				Do(action, Look::Now());
			}
		Frames(60 * 20);
		if (Time::pScale() == 0.0f)
			std::cout << "TIME STANDS STILL\n";
		std::cout << "AT THE END " << Look::Now().mWhere << "\nCAN TOUCH " << Look::Now().mTargets.size() << " THINGS\n";
		for (const Look::Target& target : Look::Now().mTargets)
			std::cout << "  can be touched: " << target.mName << "\n";
		Faults::Report(std::cout);
		std::cout.flush();
		Desktop::Stop();
		return 0;
	}
}

int main(int inCount, char** inArguments)
{
	const Options options = Read(inCount, inArguments);
	Faults::Watch(options.mLog);
	Begin(options);
	Purse purse;
	sAfterFrame = [&] {
		purse.Check();
		if (options.mTell)
			TellWealth();
	};
	if (!options.mReplay.empty())
		return Replay(options);
	if (options.mRead)
	{
		TellWealth();
		_exit(0);
	}

	constexpr double cStuck = 60.0, cNoShot = 1200.0;				// game seconds
	Monkey monkey(options.mSeed);
	std::optional<Sweep> sweep;
	Growth growth(options.mLog + "/growth.csv");
	std::ofstream actions(options.mLog + "/actions.txt");
	std::map<std::string, int> places;
	std::deque<std::string> lately;									// a way back and forth between a few places is no way on
	double changed = 0.0, lastShot = 0.0, lastMoved = 0.0;			// seconds, as frames count them
	const auto seconds = [] { return static_cast<double>(Time::pFrame()) / 60.0; };
	int64_t touches = 0, shots = 0;
	int result = 0;
	ScenarioLogic::OnKick().Add(Callback<>::Free([&] {
		++shots;
		lastShot = seconds();
	}));

	while (seconds() < options.mHours * 3600.0)
	{
		const Look look = Look::Now();
		const double now = seconds();
		if (Time::pScale() > 0.0f)
			lastMoved = now;
		if (lately.empty() || look.mWhere != lately.back())
			++places[look.mPlace];
		if (std::ranges::find(lately, look.mWhere) == lately.end() || lastShot > changed)
		{
			changed = now;
			sweep.reset();
		}
		std::erase(lately, look.mWhere);
		lately.push_back(look.mWhere);
		if (lately.size() > 4)
			lately.pop_front();
		if (now - changed > 25.0 && !sweep)							// from here on nothing is in the way that isn't the game's
		{
			sweep.emplace();
			const std::string line = "1 network 1";
			actions << line << std::endl;
			Do(Action::FromText(line), look);
		}
		const Action action = sweep ? sweep->Next(look) : monkey.Next(look);
		const std::string line = action.ToText();
		actions << line << std::endl;
		Faults::Doing(line);
		touches += action.mKind == "tap" || action.mKind == "swipe" || action.mKind == "drag" || action.mKind == "two" || action.mKind == "hammer";
		Do(action, look);
		growth.Note();

		const bool isStuck = sweep && sweep->pIsThrough(look) && now - changed > cStuck, isLost = now - lastShot > cNoShot, isFrozen = now - lastMoved > 3.0 * cStuck;
		if (isStuck || isLost || isFrozen)
		{
			std::cout << (isFrozen ? "DEAD END, TIME STANDS STILL" : isStuck ? "DEAD END" : "NO SHOT FOR 20 MINUTES") << " at " << now << " s: " << look.mWhere << "\n";
			for (const Look::Target& target : look.mTargets)
				std::cout << "  can be touched: " << target.mName << "\n";
			result = 3;
			if (options.mStopAtDeadEnd)
				break;
			changed = lastShot = lastMoved = now;
		}
	}

	const std::string last = Look::Now().mWhere;
	MonkeysDevice::sOnline = true;
	if (std::string touched; result == 0 && !Homeward::IsNear(touched))
	{
		std::cout << "NO KICK AFTER " << Homeward::cMostTouches << " TOUCHES from " << last << "\n" << touched << "now " << Look::Now().mWhere << "\n";
		result = 4;
	}
	std::cout << "PLAYED " << seconds() / 3600.0 << " hours, " << touches << " touches, " << shots << " shots\n";
	for (const auto& [place, visits] : places)
		std::cout << "  visited " << visits << " times: " << place << "\n";
	Faults::Report(std::cout);
	std::cout.flush();
	Desktop::Stop();
	return result;
}
