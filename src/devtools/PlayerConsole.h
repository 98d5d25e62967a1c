#pragma once

#include "devtools/IConsole.h"

/// "player": changes the profile of the level mode, and switches adverts and offers of other games.
class PlayerConsole : public IConsole
{
public:
	PlayerConsole() : IConsole("player", "Help from PlayerConsole")	{ }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;

	DESCRIBE(PlayerConsole, BASE(IConsole))

private:
	static void Reset();
	static void Give(const std::string& inWhat, const std::string& inNumber);
	void		UnlockInventory();
	static void Own(const std::vector<std::string>& inItems, const char* inText);
};
