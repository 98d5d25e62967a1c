#include "walks/Walk.h"

#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypeChallenger.h"
#include "avatar/figure/PrototypePlayer.h"
#include "economy/balls/UIBallUpgradePopUp.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "gameplay/kick/BallSystemManager.h"
#include "match/MatchData.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/cards/AudibleManager.h"
#include "match/versus/MultiplayerMatch.h"
#include "match/versus/ScenarioManager.h"
#include "match/versus/TurnBasedHud.h"
#include "match/versus/TurnBasedMatch.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Renderer.h"
#include "player/profile/BallProgress.h"
#include "player/profile/DailyResettableVariablesAsPerUserTimeZone.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "screens/arenas/UIGameInfo.h"
#include "ui/messages/UiTransitionPanel.h"

#include <map>
#include <set>

/// Matches against others, by touches alone.
struct VersusWalk : Walk
{
	static constexpr Vec2 cWide{5.5f, 3.0f};						// no card brings it into the goal, as rain or a soft ball does with a high shot

	static void GoToMenu()
	{
		Shoot(cGoal);
		GiveUpForMenu();
	}
	static void GoToMatch()
	{
		GoToMenu();
		Tap("Versus");
		Await("TurnBased");
	}
	static void AwaitKick()											{ Need(Wait([] { return IsMyKick(); }), "not my kick"); }
	static Ref<PrototypePlayer> AwaitRival()
	{
		Need(Wait([] { return !Scenes::First<TurnBasedMatch>()->pTurns()->IsLocalPlayerTurn() && Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }, 60), "the rival doesn't come");
		return AvatarManager::pCurrentPlayer();
	}
	/// Takes each of the player's kicks in the same way, and plays each card that is offered, until there is a result.
	static void Play(Vec2 inAim, const std::function<void()>& inThink = [] { })
	{
		const auto offers = [] { const auto hud = Scenes::First<TurnBasedHud>(); return hud && hud->pOffersCard(); };
		while (!Scenes::Find("Gui/Panel - Versus Result"))
		{
			Need(Wait([&] { return Scenes::Find("Gui/Panel - Versus Result") || IsMyKick() || offers(); }), "no kick and no result");
			if (offers())
				Tap("Panel - Versus/Card");
			else if (IsMyKick())
			{
				inThink();
				Shoot(inAim);
			}
			Engine::Advance();
		}
	}
	static void ForEachFreeKick(const std::function<void(ScenarioData&)>& inChange)
	{
		for (const TierScenarioData& tier : ScenarioManager::pInstance()->pScenarioData()->tierData)
			for (const auto* freeKicks : {&tier.EasyScenarios, &tier.MediumScenarios, &tier.HardScenarios})
				for (const AssetOf<ScenarioData>& freeKick : *freeKicks)
					inChange(*freeKick.Get());
	}
	/// The rival knows no shot, and kicks wide.
	static void LameRival()											{ ForEachFreeKick([](ScenarioData& ioFreeKick) { ioFreeKick._BotKickData = {}; }); }
	static bool IsMyKick()
	{
		const Ref<TurnBasedMatch> match = Scenes::First<TurnBasedMatch>();
		return match->pTurns() && match->pTurns()->IsLocalPlayerTurn() && Scenes::First<ScenarioLogic>()->AcceptingSwipes();
	}
};

TEST_F(VersusWalk, WhoGoesBackWhileTheMatchLoadsCanPlayOn)
{
	GoToMenu();
	for (const char* mode : {"Points", "Versus"})
	{
		Tap(std::string("MainMenu/") + mode);
		EXPECT_TRUE(UiTransitionScreen::Instance()->isShown) << mode << ": the empty pitch is seen";
		Press(Key::Escape);
		Engine::Advance(120);
		EXPECT_FALSE(UiTransitionScreen::Instance()->isShown) << mode;
		GiveUp();
		Await("MainMenu");
		Engine::Advance(60);
	}
	Tap("MainMenu/Play");
	Shoot(cGoal);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, OneBallFliesAtATimeAndTheRivalHasNotMyGlasses)
{
	GoToMenu();
	Mannequin::Instance().ApplyCategory(ArticleType::Eyewear, CatalogueManager::GetArticleByID("glasses_sun"));
	Tap("Versus");
	Await("TurnBased");
	for (int match = 0; match < 4; ++match)							// the rival is a man or a woman
	{
		AwaitKick();
		Shoot(cGoal);
		AwaitRival();
		Need(Wait([] { return Scenes::First<ScenarioLogic>()->Kicked(); }), "the rival doesn't kick");
		const auto balls = AvatarManager::pCurrentPlayer()->ballRigidbody->AllBelow<MeshRenderer>();
		EXPECT_EQ(std::ranges::count_if(balls, [](const Ref<MeshRenderer>& b) { return b->pObject().pActiveInTree(); }), 1);
		EXPECT_FALSE(Mannequin::Instance().eyewearRenderer->pEnabled());
		GiveUp();
		Tap("Versus");
		Await("TurnBased");
	}
}

TEST_F(VersusWalk, TheFansWearMyColoursFromTheMomentIChangeAndWhoeverKicks)
{
	const auto fans = [] {
		for (const Ref<MeshRenderer>& stand : Scenes::All<MeshRenderer>())
			for (const AssetOf<Material>& material : stand->SharedMaterials())
				if (material && material->pShader() == "Tarrow!/Unlit/SpriteRampColor")
					return material->GetColor("_HeroColor");
		return Color();
	};
	Need(WaitForSwipes(), "no swipes");
	const Color home = fans();
	SwazzleWardrobe::Own("Away");
	Tap("Wardrobe/Button");
	Tap("costume_Away/Equip");
	Engine::Advance(30);
	const Color away = fans();
	EXPECT_NE(away, home);

	Start();
	Need(WaitForSwipes(), "no swipes");
	EXPECT_EQ(fans(), away);
	GoToMatch();
	AwaitKick();
	Shoot(cGoal);
	AwaitRival();
	EXPECT_EQ(fans(), away);
}

TEST_F(VersusWalk, TheResultComesAtOnceForWhoSkipsTheCheersAndStaysUntilHeLeaves)
{
	GoToMatch();
	AwaitKick();
	float began = 0.0f;
	CutsceneManager::OnMovieStart().Add(*Scenes::First<TurnBasedMatch>(), [&](CutSceneBase&) {
		began = Time::pGame();
		Input::FeedKey(Key::Escape, true);
	});
	Play(cGoal);
	EXPECT_LT(Time::pGame() - began, 0.3f);
	Input::FeedKey(Key::Escape, false);
	Engine::Advance(60 * 20);
	Need(Scenes::Find("Gui/Panel - Versus Result").Get(), "the result has gone");
	EXPECT_EQ(Scenes::Find("Gui/Panel - Versus Result/Body/Message")->Get<Label>()->pText(), "Your opponent has left.") << "with the offer of a rematch";
	Tap("Back");
	Await("MainMenu");
	Tap("MainMenu/Play");
	Shoot(cGoal);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, BothSidesPlayCards)
{
	GoToMatch();
	int mine = 0, his = 0, played = 0;
	AwaitKick();
	AudibleManager::Instance()->OnAudibleCardSelected.Add(Callback<const std::optional<AudibleType>&>::Free([&](const std::optional<AudibleType>&) { ++played; }));
	AudibleManager::OnAudibleConsumed().Add(Callback<AudibleType>::Free([&](AudibleType) { ++(Scenes::First<TurnBasedMatch>()->pTurns()->IsLocalPlayerTurn() ? his : mine); }));
	Play(cGoal);
	EXPECT_GE(mine, 2);
	EXPECT_GE(his, 2);
	EXPECT_EQ(mine + his, played) << "each card works once";
	EXPECT_FALSE(AudibleManager::Instance()->pTriggeredAudible()) << "its rain falls on who has won";
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, TheRainEndsWithTheKickAlsoIfThePlayerNeverTakesIt)
{
	const auto rains = [] { return AudioController::IsPlayingSound("SFX_Universal_UI_DefendingPowerup_Rain_01"); };
	GoToMatch();
	AwaitKick();
	ForEachFreeKick([](ScenarioData& ioFreeKick) { ioFreeKick._CardValues = {{AudibleType::Rain, 1.0f}}; });
	GiveUp();
	Await("MainMenu");
	Tap("Versus");
	for (AwaitKick(); !rains(); AwaitKick())
		Shoot(cGoal);
	AwaitRival();													// the time has run out
	EXPECT_FALSE(rains());
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, TheLastSecondsOfMyKickTickAndItsEndIsHeard)
{
	const auto hears = [](const std::string& inWhat) { return AudioController::IsPlayingSound("SFX_Universal_UI_Timer_" + inWhat); };
	GoToMatch();
	AwaitKick();
	Engine::Advance(14 * 60);
	EXPECT_FALSE(hears("Countdown_01"));
	Engine::Advance(2 * 60);
	EXPECT_TRUE(hears("Countdown_01"));
	Press(Key::Escape);
	Engine::Advance(90);
	EXPECT_FALSE(hears("Countdown_01")) << "in a pause";
	Press(Key::Escape);
	EXPECT_TRUE(Wait([&] { return hears("TimesUp_01"); }));
	AwaitRival();
	EXPECT_FALSE(hears("Countdown_01"));
	EXPECT_EQ(StageManager::matchStateData().misses(), 1) << "it doesn't end a row of goals";
}

TEST_F(VersusWalk, TheCrowdClapsForMeOnceAndMyLastKickIsTense)
{
	constexpr const char* cHeart = "SFX_Universal_Ambience_PlayersTurn_FinalRound_01";
	int kick = 0;													// of both sides
	std::map<std::string, std::set<int>> heard;						// while I aim
	GoToMatch();
	EXPECT_TRUE(Wait([] { return AudioController::IsPlayingSound(Sounds::MatchFound); })) << "nothing greets the rival";
	ScenarioLogic::OnKick().Add(*Scenes::First<TurnBasedMatch>(), [&] { ++kick; });
	Play(cGoal, [&] {
		Engine::Advance(10);
		for (const char* sound : {"Crowd_Clap", "Crowd_Rising", cHeart})
			if (AudioController::IsPlayingSound(sound))
				heard[sound].insert(kick);
		if (kick < 8)
			return;
		Engine::Advance(60 * 15);
		EXPECT_TRUE(AudioController::IsPlayingSound(cHeart)) << "until I kick";
	});
	EXPECT_EQ(heard["Crowd_Clap"].size(), 1u);
	for (const char* sound : {"Crowd_Rising", cHeart})
		EXPECT_TRUE(heard[sound].contains(8) && !heard[sound].contains(6)) << sound;
}

TEST_F(VersusWalk, TheRivalsAimAndHisVictoryAreHeard)
{
	const auto aims = [](const char* inSound) { return AudioController::IsPlayingSound(std::string("SFX_Universal_UI_LineUpShot_Opponent_0") + inSound); };
	GoToMatch();
	AwaitKick();
	Shoot(cOver);
	EXPECT_TRUE(Wait([&] { return aims("1") || aims("2") || aims("3"); }, 20));
	Play(cOver);
	EXPECT_TRUE(Wait([] { return AudioController::IsPlayingSound("SFX_Universal_UI_MatchEnd_OpponentWins_01"); }, 10));
}

TEST_F(VersusWalk, SomeMatchesBeginWithACall)
{
	Need(WaitForSwipes(), "no swipes");
	for (int i = 0; i < 50 && !AudioController::IsPlayingCategory("VO"); ++i)
		MultiplayerMatch().GetMatchDataToSetup();
	EXPECT_TRUE(AudioController::IsPlayingCategory("VO"));
}

TEST_F(VersusWalk, StakeAndPrizeAreBookedOnceHoweverTheMatchEnds)
{
	GoToMenu();
	LocalPlayerData& player = UserData::mPlayer();
	player.arenaTier = 2;
	player.medals = 60;
	player.SetCurrency(100, 0);
	const auto begin = [&] {
		Tap("Versus");
		Tap("Arena1/Play");
		AwaitKick();
	};
	begin();
	EXPECT_EQ(player.softCurrency, 50);
	Scenes::First<TurnBasedMatch>()->pOpponent()->pStatus(Player::Status::Exited);
	See("Gui/Panel - Versus Result");
	Tap("Back");
	Await("MainMenu");
	EXPECT_EQ(player.softCurrency, 140) << "the rival has gone";
	EXPECT_EQ(player.medals, 72);
	EXPECT_EQ(TurnBasedMatch::pForm(), 1) << "the next one is stronger";

	begin();
	GiveUp();
	Await("MainMenu");
	EXPECT_EQ(player.softCurrency, 90) << "the player has given up";
	EXPECT_EQ(player.medals, 67);
	EXPECT_EQ(TurnBasedMatch::pForm(), 0) << "the next one is weaker";
	EXPECT_EQ(UserData::GetInt("TotalMatches", 0), 2) << "who gives up has played, too";
	ArenaStakes::Settle(1, MultiplayerMatchResult::Tie);
	EXPECT_EQ(player.softCurrency, 140) << "a draw gives the stake back";
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, WhoseTelephoneDiesBeforeHisNewArenaIsAnnouncedReadsOfItInTheMenuOnce)
{
	GoToMatch();
	AwaitKick();
	UserData::mPlayer().medals = 40;								// a victory brings the 50 that it takes
	Scenes::First<TurnBasedMatch>()->pOpponent()->pStatus(Player::Status::Exited);
	Engine::Advance(30);
	Start();
	Tap("Menu");
	Tap("Panel - ArenaUnlock/Frame/Ok");
	Engine::Advance(10);
	EXPECT_TRUE(Scenes::Find("Panel - LevelUp")) << "he has a new level, too, and could tap something else first";
	Tap("Collect");
	Tap("MainMenu/Play");
	Tap("Menu");
	Engine::Advance(120);
	EXPECT_FALSE(Scenes::Find("Panel - ArenaUnlock"));
}

TEST_F(VersusWalk, WhoHasBeenInTheLockerRoomStandsInTheMenuAlsoAfterAMatch)
{
	const auto place = [] { Await("MainMenu"); Engine::Advance(60); return AvatarManager::pCurrentPlayer()->pTransform().pPosition(); };
	GoToMenu();
	const Vec3 before = place();
	Tap("MainMenu/Locker");
	Await("Locker Room");
	Tap("Panel - LockerRoom/Back");
	EXPECT_EQ(place(), before);
	Tap("Versus");
	AwaitKick();
	GiveUp();
	EXPECT_EQ(place(), before);
}

TEST_F(VersusWalk, AnArenaWithoutMoreMedalsSaysSoAndWhereTheyAre)
{
	GoToMenu();
	LocalPlayerData& player = UserData::mPlayer();
	player.arenaTier = 2;
	player.ArenaWiseProgress = {{.ArenaTier = 0, .MedalCount = 60}, {.ArenaTier = 1, .MedalCount = 295}};
	Tap("Versus");
	Engine::Advance(30);
	EXPECT_EQ(Scenes::Find("Arena0/Win")->Get<Label>()->pText(), "Full");
	EXPECT_EQ(Scenes::Find("Arena1/Win")->Get<Label>()->pText(), "+5") << "the last of 300";
	std::string above;
	EXPECT_FALSE(Find("Arena2/Play", above)) << "it is locked";
	Tap("Arena0/Play");
	AwaitKick();
	LameRival();
	Play(cGoal);
	EXPECT_EQ(Scenes::Find("Gui/Panel - Versus Result/Body/Message")->Get<Label>()->pText(), "More medals in: Street pitch");
}

TEST_F(VersusWalk, TheCareerMapAsksForTheArenaToo)
{
	GoToMenu();
	LocalPlayerData& player = UserData::mPlayer();
	player.arenaTier = 2;
	player.SetCurrency(100, 0);
	Tap("Career");
	Await("Career Map");
	for (const char* arena : {"Arena1/Play", "Arena0/Play"})
	{
		Tap("Panel - CareerMapHUD/Versus");
		Tap(arena);
		AwaitKick();
		EXPECT_EQ(player.softCurrency, 50) << arena;
		GiveUp();
		Await("Career Map");
	}
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, ADrawHasTwoMoreKicksAndThenNoWinnerButARematch)
{
	GoToMatch();
	AwaitKick();
	LameRival();
	const Ref<PrototypePlayer> rival = AwaitRival();
	const auto says = [] { const auto message = Scenes::Find("Panel - Versus/Message"); return message && message->Get<Label>()->pText() == "One more kick!"; };
	EXPECT_TRUE(Wait(says, 240)) << "nobody says why it goes on";	// the player lets his time run out
	AwaitKick();
	EXPECT_TRUE(AudibleManager::Instance()->pTriggeredAudible()) << "the rival keeps the card that he has for a draw";
	Need(Wait([] { return Scenes::Find("Gui/Panel - Versus Result"); }, 240), "no result");
	EXPECT_EQ(Scenes::First<TurnBasedMatch>()->pTurns()->Turn(), 7);
	Tap("Rematch");
	Need(Wait([] { const auto match = Scenes::First<TurnBasedMatch>(); return match->pTurns() && match->pTurns()->Turn() == 1; }), "no rematch");
	Shoot(cGoal);
	EXPECT_EQ(AwaitRival(), rival) << "it is still the same man";
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, TheWinnerCheersBesideTheLoserWhoIsGoneInTheRematch)
{
	const auto plays = [](const Ref<PrototypePlayer>& inPlayer, const std::string& inClip) {
		ClipPlayer& body = *inPlayer->pAnimation();
		return inPlayer->pObject().pActiveInTree() && (body[inClip]->pEnabled() || body[inClip + "_Loop"]->pEnabled());
	};
	GoToMatch();
	EXPECT_TRUE(Wait([] { return CutsceneManager::IsMovieAlive(); })) << "they don't meet before";
	EXPECT_TRUE((*Scenes::First<PrototypeChallenger>()->pAnimation())["RightIn"]->pEnabled()) << "the rival just stands there";
	Wait([] { return !CutsceneManager::IsMovieAlive(); });
	EXPECT_FALSE(Scenes::Find("Panel - Versus/Home won")) << "what they have won lies beside the ball";
	AwaitKick();
	LameRival();
	Shoot(cGoal);
	const auto steps = [me = AvatarManager::pCurrentPlayer()] {
		const auto sounds = [](const char* inNumber) { return AudioController::IsPlayingSound(std::string("Footstep_Grass_") + inNumber); };
		return AvatarManager::pCurrentPlayer() != me && std::ranges::any_of(std::array{"1", "2", "3", "4"}, sounds);
	};
	EXPECT_TRUE(Wait(steps, 6)) << "the rival runs up without a sound";
	const Ref<PrototypePlayer> rival = AwaitRival();
	Play(cGoal);
	EXPECT_TRUE(plays(AvatarManager::pCurrentPlayer(), "Win"));
	EXPECT_TRUE(plays(rival, "Loss"));
	Tap("Rematch");
	Need(Wait([] { return !Scenes::Find("Gui/Panel - Versus Result") && IsMyKick(); }), "no rematch");
	EXPECT_FALSE(rival->pObject().pActiveInTree()) << "two stand at the ball";
	Shoot(cGoal);
	EXPECT_EQ(AwaitRival(), rival);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(VersusWalk, WhoLosesTwiceIsOfferedABetterBall)
{
	GoToMenu();
	LocalPlayerData& player = UserData::mPlayer();
	player.arenaTier = 2;
	player.SetCurrency(100, 0);
	const int goals = UserData::pInstance()->TotalGoals;
	const auto hisVictories = [] {
		Need(Wait([] { return !Scenes::Find("Gui/Panel - Versus Result") && Scenes::Find("Panel - Versus/Away won/Text"); }), "nobody introduces him");
		const std::string text = Scenes::Find("Panel - Versus/Away won/Text")->Get<Label>()->pText();
		return std::stoi(text.substr(text.rfind(' ')));
	};
	Tap("Versus");
	Tap("Arena1/Play");
	const int before = hisVictories();
	Play(cWide);
	Tap("Rematch 50");
	EXPECT_EQ(hisVictories(), before + 1);
	Need(Wait([] { return IsMyKick(); }), "no rematch");
	EXPECT_EQ(player.softCurrency, 0);
	Play(cWide);
	Tap("Rematch 50");
	Engine::Advance(300);											// nobody answers who can't pay
	Tap("Back");
	Need(Wait([] { return Scenes::First<UIBallUpgradePopUp>(); }), "no better ball");
	EXPECT_EQ(UserData::GetInt("TotalMatchesWon", 0), 0);
	EXPECT_EQ(UserData::pInstance()->TotalGoals, goals) << "the rival's aren't his";
	EXPECT_EQ(TurnBasedMatch::pForm(), 0) << "nobody is weaker than the weakest";
}

TEST_F(VersusWalk, WhoLosesTwoInARowIsOfferedABetterBallAlsoWhenHeHasEndedTheGameBetween)
{
	using Today = DailyResettableVariablesAsPerUserTimeZone;
	const auto losesAndIsOfferedOne = [] {
		Tap("Versus");
		Play(cWide);
		Tap("Back");
		return Wait([] { return Scenes::First<UIBallUpgradePopUp>(); }, 5);
	};
	GoToMenu();
	EXPECT_FALSE(losesAndIsOfferedOne());
	Today::Set("NumOfBallUpgradePopUpShownToday", "3");				// enough for that day
	Today::Sync();
	Engine::Advance();
	Start();
	GoToMenu();
	Clock::AdvanceVirtual(86400.0);									// the menu is open all night
	EXPECT_TRUE(losesAndIsOfferedOne());
}

TEST_F(VersusWalk, WhoPlaysWithTheBestBallIsOfferedNoBetterOne)
{
	GoToMenu();
	for (const GameItem* ball : BallSystemManager::pBalls())
		for (InventoryEntry& own = UserData::mPlayer().inventory[ball->_id] = {ball->_id, 1, 0, "Ball"}; ball->_id != "classic" && BallProgress::Of(ball->_id).HasNextLevel();)
			++own.mLevel;
	SwazzleWardrobe::Wear("gold");
	Tap("Versus");
	Play(cWide);
	Tap("Rematch");
	AwaitKick();
	Play(cWide);
	Tap("Back");
	EXPECT_FALSE(Wait([] { return Scenes::First<UIBallUpgradePopUp>(); }, 5));
}

TEST_F(VersusWalk, AfterFiveMatchesThePlayerMayReadHowToWin)
{
	Shoot(cGoal);													// the profile is there
	UserData::AddData("TotalMatches", 5);
	GoToMenu();
	Need(Wait([] { return Scenes::First<UIGameInfoNotification>(); }), "no invitation");
	Tap("Panel - GameInfoTeaser/Frame/More");
	Tap("Panel- GameInfoPopup/Frame/Defence");
	See("Gui/Panel- Gameinfo");
	EXPECT_EQ(Log::pErrors(), 0);
}
