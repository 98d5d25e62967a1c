#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/ioc/Command.h"

// The steps of the start-up that follow when the server's tables are read.

/// Makes the articles.
class CmdCatlgInjectArticle : public Command
{
	void Execute() override;

	DESCRIBE(CmdCatlgInjectArticle)
};

/// Gives the player of the level mode what he owns and wears, and loads the levels. What can't be read is left out, and the
/// start-up goes on.
class CmdInventoryLoader : public Command
{
	void Execute() override;
	void HandleOnBallData(ResourceEvent inEvent, const std::string& inPath, const Asset& inBalls);
	void LoadCostumes();
	void LoadLevels();
	void HandleOnCostumeData(ResourceEvent inEvent, const std::string& inPath, const Asset& inCostumes);
	void HandleOnLevelData(ResourceEvent inEvent, const std::string& inPath, const Asset& inLevels);

	DESCRIBE(CmdInventoryLoader)
};
