#pragma once

#include "devtools/IConsole.h"

/// "level": opens, wins and loses levels of the career.
class LevelConsole : public IConsole
{
public:
	LevelConsole() : IConsole("level", "Help from LevelConsole")	{ }
	bool OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;

	DESCRIBE(LevelConsole, BASE(IConsole))

private:
	static void UnlockAll(const Words& inArgs, bool inUnlock);
	static void SetProgress(int inLevels);
	static void FailLevel();
};
