#include "app/start/Game.h"
#include "platform/core/Arguments.h"
#include "platform/data/Builtin.h"
#include "platform/desktop/Desktop.h"

#include <cstdio>

static constexpr const char* cHelp =
	"--size 540x960      the window, in pixels\n"
	"--quality 0..5      how much is drawn; the game chooses by itself otherwise\n"
	"--frames 600        ends after so many frames\n"
	"--fixed 0.0167      game seconds a frame, as fast as it goes\n"
	"--screenshot a.png  a picture of the last frame; with --every 10 of every tenth, \"%d\" in the name is its number\n"
	"--data FOLDER       where progress and settings lie; two games need a folder each\n";

int main(int inCount, char** inArguments)
{
	Arguments arguments(inCount, inArguments);
	if (arguments.Flag("--help"))
		return std::fputs(cHelp, stdout) < 0;
	const Desktop::Options options = Desktop::Options::Take(arguments);
	if (!arguments.AllKnown() || !Desktop::Start(options))
		return 1;
	if (!Builtin::Find("Startup"))
	{
		Desktop::Tell("Files of the game are missing or damaged. Please install it again.");
		Desktop::Stop();
		return 1;
	}
	Game::Start();
	Desktop::Run();
	Desktop::Stop();
	return 0;
}
