#include "app/start/Game.h"
#include "platform/desktop/Desktop.h"

#include <cstdio>
#include <string_view>

static constexpr const char* cHelp =
	"--size 540x960      the window, in pixels\n"
	"--quality 0..5      how much is drawn; the game chooses by itself otherwise\n"
	"--frames 600        ends after so many frames\n"
	"--fixed 0.0167      game seconds a frame, as fast as it goes\n"
	"--screenshot a.png  a picture of the last frame; with --every 10 of every tenth, \"%d\" in the name is its number\n";

int main(int inCount, char** inArguments)
{
	if (inCount > 1 && std::string_view(inArguments[1]) == "--help")
		return std::fputs(cHelp, stdout) < 0;
	if (!Desktop::Start(Desktop::Options::FromArguments(inCount, inArguments)))
		return 1;
	Game::Start();
	Desktop::Run();
	Desktop::Stop();
	return 0;
}
