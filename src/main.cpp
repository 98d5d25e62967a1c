#include "app/Game.h"
#include "platform/desktop/Desktop.h"

int main(int inCount, char** inArguments)
{
	if (!Desktop::Start(Desktop::Options::FromArguments(inCount, inArguments)))
		return 1;
	Game::Start();
	Desktop::Run();
	Desktop::Stop();
	return 0;
}
