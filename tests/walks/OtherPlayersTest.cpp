#include "walks/Walk.h"

#include "gameplay/scenario/ScenarioData.h"
#include "match/versus/MultiplayerBot.h"
#include "match/versus/OtherPlayers.h"
#include "match/versus/ScenarioManager.h"
#include "match/versus/TurnBasedMatch.h"
#include "platform/core/Time.h"
#include "platform/device/Device.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiScreen.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallLevelHelper.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "ui/panels/PauseManager.h"

#include <map>
#include <set>

/// Those whom the player meets, and their cards.
struct OtherPlayersWalk : Walk
{
	using Card = std::map<std::string, std::string>;				// texts and pictures, by their places

	static bool IsOpen()											{ return static_cast<bool>(Scenes::Find("OverlayPanels/Panel - Profile")); }
	static Card Read()
	{
		Need(Wait(IsOpen, 2), "no card");
		Engine::Advance(30);
		Card card;
		const Ref<SceneObject> frame = Scenes::Find("Panel - Profile/Frame");
		for (const Ref<Label>& label : frame->AllBelow<Label>())
			card[label->pObject().pPath().substr(frame->pPath().size() + 1)] = label->pText();
		for (const Ref<TextureWidget>& picture : frame->AllBelow<TextureWidget>())
			card[picture->pObject().pName()] = picture->pTexture() ? picture->pTexture().pName() : "";
		return card;
	}
	static int NumberOn(const Card& inCard, const std::string& inWhat)	{ return std::stoi(Replace(inCard.at(inWhat), ",", "")); }
	static std::string TextOf(const std::string& inPath)
	{
		const Ref<SceneObject> object = Scenes::Find(inPath);
		Need(static_cast<bool>(object), "there is no " + inPath);
		return object->Get<Label>()->pText();
	}
	static void Close()
	{
		Press(Key::Escape);
		Need(Wait([] { return !IsOpen(); }, 2), "the card stays");
	}

	static void MeetRival()
	{
		Shoot(cGoal);
		GiveUpForMenu();
		Tap("Versus");
		AwaitFilm();
	}
	static void AwaitFilm()											{ Need(Wait([] { return CutsceneManager::IsMovieAlive() && Scenes::Find("Panel - Versus/Away won"); }), "nobody introduces him"); }
	static bool IsMyKick()
	{
		const Ref<TurnBasedMatch> match = Scenes::First<TurnBasedMatch>();
		return match->pTurns() && match->pTurns()->IsLocalPlayerTurn() && Scenes::First<ScenarioLogic>()->AcceptingSwipes();
	}
	static void OpenLeague()
	{
		Need(WaitForSwipes(), "no level");
		Tap("MainScreen/League/Button");
		See("Gui/Leaderboard");
		Engine::Advance(60);
	}
};

TEST_F(OtherPlayersWalk, EverybodysNumbersFitEachOther)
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
		const std::string ball = card.publicData.at(LocalPlayerData::FAVORITE_BALL_KEY).AsText();
		EXPECT_TRUE(GSConfiguration::mCatalog().gameItems.contains(ball));
		EXPECT_GE(card.publicData.at(LocalPlayerData::FAVORITE_BALL_LEVEL_KEY).AsWhole(), BallLevelHelper::GetAdjustedBallLevelFromGameItemId(ball, 1, true));
		EXPECT_TRUE(card.stats.speed > 0 && card.stats.speed <= 10);
		++count[{OtherPlayers::StrengthOf(name), card.arenaTier}];
	}
	for (int strength = 0; strength < 6; ++strength)
		EXPECT_GE((count[{static_cast<MultiplayerBotDifficulty>(strength), 3}]), 4) << strength << ": nobody for the last arena";
	EXPECT_GE((count[{MultiplayerBotDifficulty::InititalRounds, 1}]), 10) << "nobody to begin with";
}

TEST_F(OtherPlayersWalk, TheFilmWaitsWhileTheRivalsCardIsRead)
{
	MeetRival();
	const std::string name = TextOf("Panel - Versus/Row/Away/Name"), won = TextOf("Panel - Versus/Away won/Text");
	Rap("Panel - Versus/Away won", 2);
	const Card card = Read();
	EXPECT_EQ(card.at("Name"), name);
	EXPECT_EQ("Won " + card.at("Won/Value"), won);
	for (const char* own : {"Edit", "Change", "Buttons/Connect", "Level/Bar"})
		EXPECT_FALSE(Scenes::Find(std::string("Panel - Profile/Frame/") + own)) << own << " is for the player's own card";
	std::string above;
	for (const char* own : {"Rim", "Arena"})
		EXPECT_FALSE(Find(std::string("Panel - Profile/Frame/") + own, above)) << own << " clicks, and leads nowhere";
	const double before = Time::pGame();
	Engine::Advance(600);
	EXPECT_EQ(Time::pGame(), before);
	Scenes::TellFocused(false);										// a call
	Scenes::TellPaused(true);
	Engine::Advance(60);
	Scenes::TellPaused(false);
	Scenes::TellFocused(true);
	EXPECT_EQ(Read(), card);
	Close();
	EXPECT_TRUE(CutsceneManager::IsMovieAlive());
	Tap("Panel - Versus/Row/Away");
	EXPECT_EQ(Read(), card);
	Tap("Panel - Profile/Frame/Ball");
	See("Panel - BallDetails");
	Engine::Advance(60);
	EXPECT_EQ(PauseManager::PauseCallCount(), 1);
	Press(Key::Escape);
	Need(Wait([] { return IsMyKick(); }), "the match doesn't begin");
	EXPECT_FALSE(IsOpen());
	EXPECT_FALSE(Find("Panel - Versus/Row/Away", above)) << "in the middle of the match";
	Shoot(cGoal);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(OtherPlayersWalk, AMatchAgainstThePlayerCountsOnHisCard)
{
	MeetRival();
	const std::string name = Scenes::First<TurnBasedMatch>()->pOpponent()->NickName;
	Tap("Panel - Versus/Away won");
	const Card before = Read();
	Close();
	for (const TierScenarioData& tier : ScenarioManager::pInstance()->pScenarioData()->tierData)		// he kicks wide
		for (const auto* freeKicks : {&tier.EasyScenarios, &tier.MediumScenarios, &tier.HardScenarios})
			for (const AssetOf<ScenarioData>& freeKick : *freeKicks)
				freeKick->_BotKickData = {};
	while (!Scenes::Find("Gui/Panel - Versus Result"))
	{
		Need(Wait([] { return Scenes::Find("Gui/Panel - Versus Result") || IsMyKick(); }, 60), "no kick and no result");
		if (IsMyKick())
			Shoot(cGoal);
		Engine::Advance();
	}
	Tap("Panel - Versus Result/Body/Away");
	const Card after = Read();
	EXPECT_EQ(after.at("Name"), before.at("Name"));
	EXPECT_EQ(after.at("Picture"), before.at("Picture"));
	EXPECT_EQ(NumberOn(after, "Matches/Value"), NumberOn(before, "Matches/Value") + 1);
	EXPECT_EQ(after.at("Won/Value"), before.at("Won/Value")) << "he has lost";
	EXPECT_EQ(after.at("Goals/Value"), before.at("Goals/Value"));
	EXPECT_LE(NumberOn(after, "Medals"), NumberOn(before, "Medals"));
	Engine::Advance(60 * 20);
	Close();
	Tap("Rematch");													// the offer has waited
	AwaitFilm();
	Tap("Panel - Versus/Away won");
	EXPECT_EQ(Read(), after);
	Close();
	GiveUp();
	Await("MainMenu");

	const auto record = [&] { const PlayerData card = OtherPlayers::CardOf(name); return std::tuple(card.totalMatches, card.totalMatchesWon, card.totalShots, card.medals, card.countryCode); };
	const auto now = record();
	EXPECT_EQ(std::get<0>(now), NumberOn(after, "Matches/Value") + 1);
	EXPECT_EQ(std::get<1>(now), NumberOn(after, "Won/Value") + 1) << "the player has given up";
	Start();
	Tap("MainScreen/League/Button");
	Tap("Rows/95");
	Read();															// all about them has been read
	EXPECT_EQ(record(), now);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(OtherPlayersWalk, WhoLosesTheNetworkOverTheCardPlaysOn)
{
	struct Phone : Device
	{
		bool pOnline() override										{ return mOnline; }
		bool mOnline = true;
	};
	Phone& phone = Device::Use<Phone>();
	MeetRival();
	Tap("Panel - Versus/Away won");
	Read();
	phone.mOnline = false;
	Engine::Advance(60 * 20);
	phone.mOnline = true;
	Engine::Advance(60 * 20);
	if (IsOpen())
		Close();
	Need(Wait([] { return IsMyKick(); }), "the match doesn't begin");
	EXPECT_EQ(PauseManager::PauseCallCount(), 0);
	Shoot(cGoal);
}

TEST_F(OtherPlayersWalk, WhatHisCardLeadsToIsSeenAlsoOverTheLeague)
{
	OpenLeague();
	Tap("Rows/95");
	const Card card = Read();
	for (const auto& [button, screen] : {std::pair{"Ball", "Panel - BallDetails"}, {"Buttons/Info", "Panel- Gameinfo"}})
	{
		Tap(std::string("Panel - Profile/Frame/") + button);
		See(screen);
		Engine::Advance(60);
		Press(Key::Escape);
		EXPECT_EQ(Read(), card);
	}
	Close();
	Press(Key::Escape);
	Shoot(cGoal);
}

TEST_F(OtherPlayersWalk, WhoIsTappedInTheLeagueShowsHisCardAndComesBackThere)
{
	OpenLeague();
	std::map<std::string, Card> cards;
	for (const char* row : {"91", "93", "95", "99"})
	{
		const std::string name = TextOf(std::string("Rows/") + row + "/Name"), flag = Scenes::Find(std::string("Rows/") + row + "/Flag")->Get<TextureWidget>()->pTexture().pName();
		Rap(std::string("Rows/") + row, 2);
		cards[name] = Read();
		EXPECT_EQ(cards[name].at("Name"), name);
		EXPECT_EQ(cards[name].at("Flag"), flag);
		Close();
		EXPECT_TRUE(Scenes::Find("Gui/Leaderboard/Body/League"));
	}
	std::set<Card> different;
	for (const auto& [name, card] : cards)
		different.insert(card);
	EXPECT_EQ(different.size(), cards.size());
	Input::Script({ScriptedTouch::Tap(UiScreen::ToPixels(Scenes::Find("Gui/Leaderboard/Body/League/You")->pTransform().pPosition().XY()))});
	Engine::Advance(30);
	EXPECT_TRUE(Scenes::Find("Gui/Leaderboard/Body/League")) << "his own name closes it";
	Press(Key::Escape);
	Tap("MainScreen/Menu/Button");
	Tap("MainMenu/Profile");
	EXPECT_EQ(Read().at("Name"), "GUEST") << "another one's card in place of his own";
	EXPECT_TRUE(Scenes::Find("Panel - Profile/Frame/Change"));

	Start();
	OpenLeague();
	for (const auto& [name, card] : cards)
	{
		Tap(name);
		EXPECT_EQ(Read(), card);
		Close();
	}
	EXPECT_EQ(Log::pErrors(), 0);
}
