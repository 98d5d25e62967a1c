#include "walks/Walk.h"

#include "match/versus/MultiplayerBot.h"
#include "match/versus/OtherPlayers.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"

#include <map>

TEST_F(Walk, EverybodysNumbersFitEachOther)
{
	Shoot(cGoal);													// the profile is there
	bool isLoaded = false;
	OtherPlayers::Load(Callback<>::Free([&] { isLoaded = true; }));
	Need(Wait([&] { return isLoaded; }), "nobody is there");
	std::vector<std::string> names;
	BotNames::GetBotNames(Callback<const std::vector<std::string>&>::Free([&](const std::vector<std::string>& inNames) { names = inNames; }));
	ASSERT_GT(names.size(), 200u);

	const auto& arenas = GSConfiguration::mCatalog().pvpMedals;
	std::map<std::pair<MultiplayerBotDifficulty, int>, int> count;	// by strength and arena
	for (const std::string& name : names)
	{
		SCOPED_TRACE(name);
		const PlayerData card = OtherPlayers::CardOf(name);
		EXPECT_TRUE(card.totalMatchesWon >= 0 && card.totalMatchesWon <= card.totalMatches && card.totalMatches > 0);
		EXPECT_TRUE(card.totalGoals > 0 && card.totalGoals <= card.totalShots);
		EXPECT_TRUE(card.totalGoalsBlocked <= 5 * card.totalMatches);
		EXPECT_TRUE(card.medals <= 10 * card.totalMatchesWon);
		EXPECT_TRUE(card.medals >= arenas.at(card.arenaTier).promoteMedals);
		EXPECT_TRUE(!arenas.contains(card.arenaTier + 1) || card.medals < arenas.at(card.arenaTier + 1).promoteMedals);
		EXPECT_GE(card.totalBallsUnlocked, 1);
		EXPECT_TRUE(GSConfiguration::mCatalog().gameItems.contains(card.publicData.at(LocalPlayerData::FAVORITE_BALL_KEY).AsText()));
		EXPECT_TRUE(card.stats.speed > 0 && card.stats.speed <= 10);
		++count[{OtherPlayers::StrengthOf(name), card.arenaTier}];
	}
	for (int strength = 0; strength < 6; ++strength)
		EXPECT_GE((count[{static_cast<MultiplayerBotDifficulty>(strength), 3}]), 4) << strength << ": nobody for the last arena";
	EXPECT_GE((count[{MultiplayerBotDifficulty::InititalRounds, 1}]), 10) << "nobody to begin with";
}
