#pragma once

#include "framework/sound/AudioController.h"
#include "platform/core/Time.h"
#include "platform/ui/Localization.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

#include <sstream>
#include <unistd.h>

/// All that a player would miss if it were gone, as "name=value" with tabs between.
inline std::string Wealth()
{
	if (!SwazzleManager::HasInstance() || !SwazzleManager::pLevelData())
		return {};
	const SwazzleUserData& levels = SwazzleManager::Instance().userData;
	LocalPlayerData& player = UserData::mPlayer();
	const auto list = [](const auto& inItems) {
		std::string text;
		for (const std::string& item : inItems)
			text += item + ",";
		return text;
	};
	std::ostringstream text;
	text << "levels=" << levels.LevelCompleted << "\tcoins=" << levels.mTotalCurrency << "\tlives=" << levels.Lives << "\tscore=" << levels.TotalScore
		 << "\tbought=" << list(levels.PurchasedGameItems) << "\tball=" << levels.EquippedBall << "\tkit=" << levels.EquippedCostume << "\ttrophies=" << levels.trophies
		 << "\tleague=" << levels.playerLeague << "\tname=" << levels.PlayerName.substr(0, 40) << "\tlanguage=" << levels.SelectedLanguage
		 << "\tcash=" << player.softCurrency << "\tgems=" << player.hardCurrency << "\tenergy=" << player.energy << "\tloadout=" << list(player.loadout);
	int balls = 0, levelsOfBalls = 0;
	for (const auto& [id, entry] : player.inventory)
		if (entry.itemType == "Ball")
			balls += entry.owned, levelsOfBalls += entry.mLevel;
	text << "\tballs=" << balls << "\tupgrades=" << levelsOfBalls << "\tfree games=" << !UserData::HasKey("FreeKeyTimer") << !UserData::HasKey("MiniGameTimer");
	return text.str();
}

/// Tells each change at once: whoever kills the program knows what the player had.
inline void TellWealth()
{
	static std::string last;
	const std::string now = Wealth();
	if (now == last || now.empty())
		return;
	last = now;
	std::string line = "HAS " + std::to_string(Time::pGameExact()) + "\t" + now + "\n";
	for (char& c : line)
		c = c == '\n' && &c != &line.back() ? ' ' : c;
	if (write(1, line.data(), line.size()) < 0)
		_exit(1);
}
