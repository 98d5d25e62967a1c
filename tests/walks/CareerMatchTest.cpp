#include "walks/Walk.h"

#include "avatar/figure/PrototypePlayer.h"
#include "devtools/LevelConsole.h"
#include "framework/sound/AudioController.h"
#include "gameplay/defenders/DefenderOutfitData.h"
#include "gameplay/powers/PowerupManager.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/boosters/BoosterShop.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Time.h"
#include "platform/device/Adverts.h"
#include "platform/physics/Body.h"
#include "platform/render/Camera.h"
#include "platform/render/Text3D.h"
#include "platform/ui/ProgressBar.h"
#include "player/energy/EnergySystem.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutSceneAvatar.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "presentation/cutscene/CutscenePostMatch.h"
#include "presentation/lights/BlobShadow.h"
#include "presentation/sound/AudioGameplayController.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/PauseManager.h"

struct CareerMatch : Walk
{
	static void OpenMap()
	{
		Tap("Menu");
		Tap("Career");
		Await("Career Map");
		Need(Wait([] { return StageManager::pTotalMatches() > 0; }), "no matches");
		Engine::Advance(60);
	}
	/// By its number, as the map's tile shows it.
	static void Choose(int inMatch)
	{
		OpenMap();
		Play(inMatch);
	}
	static void Play(int inMatch)
	{
		StageManager::currentMatch(inMatch - 1);
		StageManager::pCurrentRound(0);
		TarrowFSM::pInstance()->ChangeState("Single Player");
	}
	static void Enter(int inMatch)									{ Choose(inMatch); Begin(); }
	/// What the match asks for has been read; the tap ends the film, too.
	static void Begin()
	{
		Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
		Tap("Panel - Objectives/Anywhere");
		EXPECT_FALSE(Scenes::Find("Gui/StatePanels/Panel - CareerMapHUD")) << "the map's buttons flash up";
	}
	static void Shots(int inCount, Vec2 inAim)
	{
		for (int i = 0; i < inCount; ++i)
			Shoot(inAim);
	}
	static bool Shows(const std::string& inText)
	{
		return std::ranges::any_of(Scenes::All<Label>(), [&](const Ref<Label>& l) { return l->pText() == inText; });
	}
	/// Whether it may shoot or not.
	static void Swipe(Vec2 inAim)
	{
		const auto onScreen = [](Vec3 inPlace) { return Camera::pMain()->WorldToScreen(inPlace).XY(); };
		const Vec3 ball = Scenes::First<ScenarioLogic>()->pScenarioData()->playerPosition + Vec3{0, 0.11f, 0};
		Input::Script({ScriptedTouch::Swipe({onScreen(ball), onScreen({inAim.x, inAim.y, 0})}, 0.2f)});
	}
	/// Into the corner that the wall leaves open.
	static void Score()
	{
		Need(WaitForSwipes(), "no swipes");
		const ScenarioData& kick = *Scenes::First<ScenarioLogic>()->pScenarioData();
		float side = 0.0f;
		for (const ObstacleData& man : kick.obstacles)
			side += man.position.x - kick.playerPosition.x * man.position.z / kick.playerPosition.z;
		Shoot({side > 0.0f ? -cGoal.x : cGoal.x, cGoal.y});
	}
	// Of the last goal, where the ball went in
	static bool ShowsPoints()										{ return Wait([] { return Scenes::Find("ScoreParticles/Sign/Fly/Score"); }, 3); }
	static bool ShowsStars()										{ return static_cast<bool>(Scenes::Find("ScoreParticles/Sign/Fly/Targets")); }
	static std::string RestartCosts()								{ return Scenes::Find("Gui/OverlayPanels/Panel - Pause/Frame/Buttons/Restart/Energy")->Below<Label>()->pText(); }
	static int BallsOf(int inMatch)									{ return StageManager::GetProgress(inMatch - 1).CountBalls(); }
	static void HearMusic()
	{
		Engine::Advance(2);
		EXPECT_TRUE(AudioGameplayController::pInstance()->pIsBackgroundMusicOn()) << "a result in dead silence";
	}
	static void Continue()
	{
		Await("Post Match");
		HearMusic();
		Tap("Continue");
		Await("Career Map");
		EXPECT_FALSE(AudioController::IsPlayingSound("SFX_Universal_UI_MatchEnd_PlayerWins_01")) << "the match is cheered on the map";
	}

	~CareerMatch() override											{ EXPECT_EQ(Log::pErrors(), mErrors); }

	int mErrors = 0;												// that belong to the walk
};

TEST_F(CareerMatch, GoalsWinItAndTheKicksLeftMakeABonusShotWhoseResultStays)
{
	Enter(1);
	EXPECT_FALSE(Scenes::Find("Panel - Balls/Strip")) << "he has one ball";
	const int cash = UserData::GetSoftcurrency();
	Shots(2, cGoal);
	Need(Wait([] { return Shows("Bonus shot!"); }), "no bonus shot");
	EXPECT_TRUE(Wait([] { return PowerupManager::PowerupIsActive(PowerupType::BonusShot); })) << "its ball is like any other";
	Shoot(cGoal);
	EXPECT_TRUE(Wait([] { return AudioController::IsPlayingSound("FootstepJump"); }, 3)) << "he lands without a sound";
	Need(Wait([] { return CutsceneManager::GetCurrentMovie<CutscenePostMatch>(); }), "nobody cheers the winner");
	Await("Post Match");
	const int balls = BallsOf(1);
	EXPECT_EQ(UserData::GetSoftcurrency(), cash + 20 * balls);
	EXPECT_TRUE(Shows("+" + std::to_string(20 * balls)) && Shows("+80 XP")) << "three goals and a victory";
	EXPECT_TRUE(Wait([] { return AudioController::IsPlayingSound("ScoreTally1"); }, 2)) << "the points are counted";
	const auto grows = [] { return std::abs(Scenes::Find("Panel - PostMatch/Frame/Balls/Ball1/Won")->pTransform().pLocalScale().x - 0.5f) < 0.4f; };
	EXPECT_TRUE(Wait(grows, 2)) << "his stars just stand there";
	Engine::Advance(180);
	EXPECT_FALSE(AudioController::IsPlayingSound("ScoreTally1"));
	EXPECT_EQ(Scenes::Find("Frame/Numbers/Score/Count")->Get<Label>()->pText(), Format("{0:0000}", QuestManager::Instance()->GetTotalScenarioScore()));
	EXPECT_EQ(Scenes::Find("Panel - PostMatch/Frame/Level/Sign/Number")->Get<Label>()->pText(), "2") << "a new level";
	Continue();
	const uint32_t score = StageManager::GetMatchHighScore(0);
	EXPECT_GE(balls, 1);
	EXPECT_GT(score, 0u);

	Start();
	Tap("Menu");
	Tap("Career");
	Await("Career Map");
	EXPECT_EQ(BallsOf(1), balls);
	EXPECT_EQ(StageManager::GetMatchHighScore(0), score);
}

TEST_F(CareerMatch, APowerIsOnlyOfferedWhereItIsOfUse)
{
	Need(WaitForSwipes(), "no level");
	UserData::pInstance()->pCareerProgress().resize(4);				// so he has all of the first city
	Enter(4);
	const auto offers = [] {
		Need(WaitForSwipes(), "no kick");
		Engine::Advance(30);
		std::string all, above;
		for (const char* power : {"FireBall", "FreezeBall", "MultiBall"})
			all += Find(power, above) ? std::string(power) + " " : "";
		return all;
	};
	EXPECT_EQ(offers(), "FireBall FreezeBall MultiBall ");
	UserData::mPlayer().softCurrency = 50;
	Tap("FireBall");
	Tap("Panel - PurchaseBooster/Frame/Buy");
	EXPECT_EQ(offers(), "MultiBall ") << "it burns its way through the wall";
	while (!Shows("Bonus shot!"))
	{
		Score();
		Need(Wait([] { return Shows("Bonus shot!") || Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no bonus shot");
	}
	EXPECT_EQ(offers(), "MultiBall ") << "there is no wall";
}

TEST_F(CareerMatch, WhatTheBonusShotCountsIsReadInTheMiddleOfThePictureWhereverTheLastBallWent)
{
	OpenMap();
	for (const float side : {-1.0f, 1.0f})
	{
		Play(1);
		Begin();
		Shots(2, {side * cGoal.x, cGoal.y});
		const auto value = [] { const Ref<SceneObject> text = Scenes::Find("ClimaxEffects/Sign/Value"); return text ? text->Get<Text3D>() : Ref<Text3D>(); };
		Need(Wait(value), "no count");
		while (!Scenes::First<ScenarioLogic>()->AcceptingSwipes())
		{
			EXPECT_NEAR(Camera::pMain()->WorldToViewport(value()->pTransform().pPosition()).x, 0.5f, 0.2f) << side << " " << value()->pText();
			Engine::Advance();
		}
		GiveUp();
		Continue();
	}
}

TEST_F(CareerMatch, AWonMatchStaysWonWhenItsBonusShotIsLeft)
{
	OpenMap();
	const auto win = [] { Begin(); Shots(2, cGoal); };
	for (const bool waits : {false, true})							// until the shot can be taken, or while it is announced
	{
		UserData::pInstance()->pCareerProgress().clear();
		Play(1);
		win();
		if (waits)
			Need(WaitForSwipes(), "no bonus shot");
		else
			Need(Wait([] { return Shows("Bonus shot!"); }), "no bonus shot");
		GiveUp();
		Await("Post Match");
		EXPECT_TRUE(Shows("+70 XP")) << "two goals and a victory, each time";
		Continue();
		EXPECT_GE(BallsOf(1), 1);
		EXPECT_GT(StageManager::GetMatchHighScore(0), 0u);
	}
	Play(2);
	Begin();
	Shots(3, cGoal);
	Need(WaitForSwipes(), "no bonus shot");
	Start();														// the telephone has died
	OpenMap();
	EXPECT_GE(BallsOf(2), 1);
}

TEST_F(CareerMatch, ExactlyTheScoreOfTheSecondBallBringsIt)
{
	Enter(1);
	Shots(2, cGoal);
	const Ref<QuestManager> quests = QuestManager::Instance();
	quests->GetRoundData()->pScenarioScores.front().score += 120 - quests->GetTotalScenarioScore();		// 30 % of 400
	Shoot(cOver);
	Continue();
	EXPECT_EQ(BallsOf(1), 2);
}

TEST_F(CareerMatch, PointsWinIt)
{
	Enter(3);
	Shoot(cGoal);
	EXPECT_TRUE(ShowsPoints() && !ShowsStars());
	Shots(3, cGoal);
	Continue();
	EXPECT_GE(BallsOf(3), 1);
}

TEST_F(CareerMatch, StarsAreExplainedAndWinIt)
{
	Choose(6);
	Need(Wait([] { return Shows("A goal brings 1 to 3: aim for the corners!"); }), "no word about the stars");
	Begin();
	for (int i = 0; i < 3; ++i)
	{
		Score();
		EXPECT_TRUE(ShowsPoints() && ShowsStars()) << "nothing says how many this one brings";
	}
	Score();														// the bonus shot
	EXPECT_TRUE(ShowsPoints() && !ShowsStars()) << "they run into its multiplier";
	Continue();
}

TEST_F(CareerMatch, WithoutGoalsItIsLostAndCanBePlayedAgain)
{
	Enter(1);
	Shots(5, cOver);
	UserData::pInstance()->pCareerProgress().resize(1);
	UserData::pInstance()->pCareerProgress()[0].matchBalls = {true, true, true};
	Tap("Panel - PostMatchFail/Frame/Again");
	Begin();
	Shots(2, cGoal);
	Shoot(cOver);
	Continue();
	EXPECT_EQ(BallsOf(1), 3) << "a worse result takes none away";
}

TEST_F(CareerMatch, WhoIsOutOfKicksGoesOnForAVideoAndForGemsAndStillWins)
{
	Adverts::Use<PlaceholderAdverts>();
	Enter(1);
	Shoot(cGoal);
	Shots(4, cOver);
	See("Panel - PostMatchFail");
	Engine::Advance(60);
	Tap("Panel - PostMatchFail/Frame/Video");
	Shoot(cOver);
	See("Panel - PostMatchFail");
	Engine::Advance(60);
	UserData::pInstance()->AddHardCurrency(2);
	Rap("Panel - PostMatchFail/Frame/Gems");
	Need(WaitForSwipes(), "no more kicks");
	EXPECT_EQ(UserData::GetHardcurrency(), 0);
	Shoot(cOver);
	EXPECT_EQ(StageManager::matchStateData().misses(), 6);
	Shoot(cGoal);
	Shoot(cGoal);													// the bonus shot, for the third kick
	Continue();
	EXPECT_GE(BallsOf(1), 1);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(CareerMatch, WhoHasBoughtMoreTimeAndLeavesBeforeHisKickHasAllHisMoneyBack)
{
	OpenMap();
	StageManager::CurrentStageMatchInfo(std::vector<MatchInfo>(3));
	UserData::mPlayer().SetCurrency(30, 2);
	Play(4);
	Begin();
	Shoot(cOver);
	Tap("Retake");
	Tap("Panel - PurchaseBooster/Frame/Buy");
	Need(Wait([] { return Scenes::Find("Panel - PostMatchFail"); }, 60), "his time isn't up");
	Engine::Advance(60);
	Tap("Panel - PostMatchFail/Frame/Gems");
	Need(WaitForSwipes(), "no more time");
	EXPECT_EQ(UserData::GetHardcurrency(), 0) << "else he may spend them before he pays";
	GiveUp();
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	EXPECT_EQ(UserData::GetSoftcurrency(), 30);
	EXPECT_EQ(UserData::GetHardcurrency(), 2);
}

TEST_F(CareerMatch, WhoGoesOnWithALostRoundKeepsItsGoals)
{
	Enter(2);
	UserData::mPlayer().SetCurrency(0, 2);
	Shots(2, cOver);
	Shots(2, cGoal);
	Shots(2, cOver);
	See("Panel - PostMatchFail");
	Engine::Advance(60);
	Tap("Panel - PostMatchFail/Frame/Gems");
	Engine::Advance(5);
	EXPECT_TRUE(Scenes::First<ScenarioLogic>()->player->ghostBall->pActive()) << "he turns his back, and stands there without a ball";
	Need(WaitForSwipes(), "no more kicks");
	Engine::Advance(30);
	std::string above;
	EXPECT_FALSE(Find("Retake", above)) << "the last miss is settled";
	Shoot(cOver);
	Tap("Retake");
	Need(WaitForSwipes(), "the shot doesn't come back");
	EXPECT_EQ(StageManager::matchStateData().goals(), 2);
	EXPECT_EQ(StageManager::matchStateData().misses(), 4);
}

TEST_F(CareerMatch, NobodyIsOfferedKicksThatCantWinIt)
{
	Adverts::Use<PlaceholderAdverts>();
	const auto offers = [] {
		Need(Wait([] { return Scenes::Find("Panel - PostMatchFail"); }, 60), "it isn't lost");
		Engine::Advance(60);
		std::string all, above;
		for (const char* way : {"Video", "Gems"})
			all += Find(std::string("Panel - PostMatchFail/Frame/") + way, above) ? std::string(way) + " " : "";
		return all;
	};
	OpenMap();
	struct Lost { int mMatch, mKicks; const char *mOffers, *mOffersAfterVideo; };
	for (const Lost& lost : {Lost{1, 5, "Video Gems ", "Gems "}, {2, 6, "Gems "}, {12, 7, ""},		// for two, three and four goals
			 {3, 7, "Video Gems ", "Gems "}, {6, 6, "Video Gems ", "Gems "}, {13, 1, "Gems "}})		// for 90 points, six stars, and seven goals with a clock
	{
		Play(lost.mMatch);
		Begin();
		Shots(lost.mKicks, cOver);
		EXPECT_EQ(offers(), lost.mOffers) << lost.mMatch << ": there are two videos for a kick or five seconds each, and three kicks or 15 seconds for gems";
		if (!lost.mOffersAfterVideo)
			continue;
		Tap("Panel - PostMatchFail/Frame/Video");
		Shoot(cOver);
		EXPECT_EQ(offers(), lost.mOffersAfterVideo) << lost.mMatch;
	}
}

TEST_F(CareerMatch, WhoseTimeIsUpBuysSomeMoreOfIt)
{
	Enter(4);
	Score();														// of five
	Need(Wait([] { return Shows("Time's up!"); }, 60), "the clock stands still");
	See("Panel - PostMatchFail");
	Engine::Advance(60);
	UserData::pInstance()->AddHardCurrency(2);
	Tap("Panel - PostMatchFail/Frame/Gems");
	Need(WaitForSwipes(), "no more time");
	EXPECT_FALSE(Scenes::Find("Panel - LifeCount/Left/Bar")->Get<Anim3D>()->IsPlaying("LowTime")) << "15 seconds are as urgent as the last ones";
	for (int goal = 0; goal < 4; ++goal)
		Score();
	Shoot(cGoal);													// the bonus shot, for the time that is left
	Continue();
	EXPECT_GE(BallsOf(4), 1);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(CareerMatch, ItIsLostWhenItsTimeIsUp)
{
	Enter(4);
	Shoot(cOver);
	GiveUp();
	EXPECT_FALSE(Wait([] { return Shows("Time's up!"); }, 60)) << "the clock has gone with the match";
	Tap("Panel - PostMatchFail/Frame/Again");
	Begin();
	Shoot(cOver);
	Need(Wait([] { return Shows("Time's up!"); }, 60), "the clock stands still");
	See("Panel - PostMatchFail");
	HearMusic();
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	EXPECT_EQ(BallsOf(4), 0);
}

TEST_F(CareerMatch, ItsLastSecondsTickOnlyWhileItsClockRuns)
{
	const auto ticks = [] { return AudioController::IsPlayingSound("VraskTimer"); };
	Enter(4);
	Shoot(cOver);
	Need(Wait(ticks, 60), "nothing warns");
	Shoot(cOver);
	EXPECT_FALSE(ticks()) << "the ball flies";
	Need(Wait(ticks), "it ticks no more");
}

TEST_F(CareerMatch, ItsClockStopsWhenItIsLeftForALevel)
{
	Enter(4);
	Shoot(cGoal);
	GiveUp();
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	Engine::Advance(60);
	Press(Key::Escape);
	Await("MainMenu");
	Engine::Advance(60);
	Tap("MainMenu/Play");
	Await("NewCareerMode");
	Shoot(cGoal);
	EXPECT_FALSE(Wait([] { return Shows("Time's up!"); }, 60));
}

TEST_F(CareerMatch, ItsClockThrobsInItsLastSecondsOnlyAndNotFromTheStartOfTheNextOne)
{
	const auto largest = [] {
		float scale = 0.0f;
		for (int frame = 0; frame < 60; ++frame, Engine::Advance())
			scale = std::max(scale, Scenes::Find("Panel - LifeCount/Left/Bar")->pTransform().pLocalScale().x);
		return scale;
	};
	Enter(4);
	Shoot(cOver);
	Need(Wait([] { return AudioController::IsPlayingSound("VraskTimer"); }, 60), "nothing warns");
	EXPECT_GT(largest(), 1.1f);
	GiveUp();
	Tap("Panel - PostMatchFail/Frame/Map");
	Tap("Panel - CareerMapHUD/Versus");								// has no such clock
	Need(WaitForSwipes(), "no duel");
	GiveUp();
	Await("Career Map");
	Play(4);
	Begin();
	Need(WaitForSwipes(), "no swipes");
	EXPECT_EQ(largest(), 1.0f);
}

TEST_F(CareerMatch, ItIsWonWithTimeLeft)
{
	Enter(4);
	Need(WaitForSwipes(), "no swipes");
	EXPECT_EQ(Scenes::Find("Panel - LifeCount/Left/Bar")->Get<ProgressBar>()->pValue(), 1.0f);
	Engine::Advance(60 * 60);										// the clock waits for the first kick
	Shots(QuestManager::Instance()->GetGoalsToMake() + 1, cGoal);
	Continue();
}

TEST_F(CareerMatch, TheGoalThatWinsItInTheLastSecondIsTheLastKick)
{
	Enter(4);
	float left = 0.0f;
	QuestTimer::OnTimerUpdate().Add(Callback<float, int, bool, bool>::Free([&](float inLeft, int, bool, bool) { left = inLeft; }));
	Shots(QuestManager::Instance()->GetGoalsToMake() - 1, cGoal);
	Need(WaitForSwipes() && Wait([&] { return left < 2.6f; }, 60), "the clock stands still");
	Shoot(cGoal);
	EXPECT_NEAR(left, 1.25f, 0.2f) << "too little for a bonus shot";
	bool another = false;
	ScenarioLogic::OnScenarioStart().Add(Callback<const std::string&, bool>::Free([&](const std::string&, bool) { another = true; }));
	Continue();
	EXPECT_FALSE(another);
}

TEST_F(CareerMatch, OneRoundFollowsTheOther)
{
	Enter(5);
	const int energy = UserData::GetBalance(CurrencyType::Energy);
	const auto opponentsWear = [] { return Scenes::First<DefenderOutfit>()->outfitData().shirt->ID; };
	const std::string shirt = opponentsWear();
	Shots(2, cGoal);
	Need(Wait([] { return StageManager::pCurrentRound() == 1; }), "no second round");
	EXPECT_EQ(opponentsWear(), shirt);
	EXPECT_TRUE(Scenes::Find("Panel - Objectives")) << "it doesn't say what it asks for";
	See("Panel - LifeCount/Left/Round");
	EXPECT_EQ(Scenes::Find("Panel - LifeCount/Left/Round/Number")->Get<Label>()->pText(), "2");
	Shots(3, cGoal);
	EXPECT_EQ(UserData::GetBalance(CurrencyType::Energy), energy - StageManager::GetLivesForAllRounds(4)->energyCost) << "once for all kicks and rounds";
	Continue();
	EXPECT_GE(BallsOf(5), 1);
}

TEST_F(CareerMatch, ALaterRoundWithAClockSaysHowLongItLasts)
{
	Enter(10);
	for (int i = 0; i < 3; ++i)
		Score();
	Need(Wait([] { return StageManager::pCurrentRound() == 1; }), "no second round");
	See("Panel - LifeCount/Clock");
}

TEST_F(CareerMatch, StarsCountNeitherFromTheLastTryNorFromAShotTakenBack)
{
	Enter(5);
	Shots(5, cGoal);
	Continue();
	Play(5);
	Begin();
	Shoot(cGoal);
	UserData::mPlayer().softCurrency = 30;
	Tap("Retake");
	Tap("Panel - PurchaseBooster/Frame/Buy");
	EXPECT_EQ(StageManager::matchStateData().goals(), 0);
	EXPECT_EQ(QuestManager::Instance()->GetAllStars(), 0);
}

TEST_F(CareerMatch, TheLastOneEndsTheCareerWithAWord)
{
	OpenMap();
	std::vector<MatchInfo>& won = UserData::pInstance()->pCareerProgress();
	won.resize(14);
	for (int i = 0; i < 14; ++i)
		won[static_cast<size_t>(i)].matchID = won[static_cast<size_t>(i)].index = i;
	Play(15);
	Begin();
	while (WaitForSwipes())
		Score();
	Continue();
	const auto isTold = [] { return Shows("You have won all levels of the career! Are all stars yours, too?"); };
	Engine::Advance(60);
	EXPECT_FALSE(isTold()) << "nobody sees the last stars";
	Need(Wait(isTold), "no word");
	Tap("OK");
	Tap("Panel - CareerMapHUD/Locker");
	Await("Locker Room");
	Tap("Panel - LockerRoom/Back");
	Await("Career Map");
	EXPECT_FALSE(Wait(isTold, 3)) << "after each visit to the locker room";
}

TEST_F(CareerMatch, WhoLeavesTheMapBeforeTheLastWordReadsItWhenHeIsBack)
{
	OpenMap();
	UserData::pInstance()->pCareerProgress().resize(14);
	Play(15);
	Begin();
	while (WaitForSwipes())
		Score();
	Continue();
	Start();
	OpenMap();
	Need(Wait([] { return Shows("You have won all levels of the career! Are all stars yours, too?"); }), "no word");
}

TEST_F(CareerMatch, AMissIsTakenBackOnceForNothingThenForItsPrice)
{
	const auto price = [] {
		std::string shown;
		for (const Ref<Label>& label : Scenes::Find("Panel - PowerUps/Last/Retake")->AllBelow<Label>())
			shown += label->pText();
		return shown;
	};
	Enter(2);
	UserData::mPlayer().softCurrency = 100;
	Shoot(cOver);
	Engine::Advance(30);
	EXPECT_FALSE(Scenes::Find("Panel - PowerUps/Strip/Place1/FireBall")) << "there is no ball to kick with it";
	EXPECT_EQ(price(), "Free");
	Tap("Retake");													// the first one is a gift
	Shoot(cOver);
	EXPECT_EQ(UserData::mPlayer().softCurrency, 100);
	Engine::Advance(30);
	EXPECT_EQ(price(), "30");
	Tap("Retake");
	Rap("Panel - PurchaseBooster/Frame/Buy", 4, 2);
	EXPECT_EQ(UserData::mPlayer().softCurrency, 70);
	Shots(3, cGoal);
	EXPECT_EQ(StageManager::matchStateData().misses(), 0);
	EXPECT_EQ(StageManager::matchStateData().goals(), 3);
}

TEST_F(CareerMatch, WhoHasPaidToTakeAMissBackAndDoesntKickHasHisMoneyBack)
{
	for (const bool leaves : {true, false})
	{
		Enter(2);
		UserData::mPlayer().softCurrency = 100;
		for (int miss = 0; miss < 2; ++miss)
		{
			Shoot(cOver);
			Engine::Advance(30);
			Tap("Retake");
		}
		Tap("Panel - PurchaseBooster/Frame/Buy");
		Need(WaitForSwipes(), "the shot doesn't come back");
		EXPECT_EQ(UserData::GetSoftcurrency(), 70);
		if (leaves)
		{
			GiveUp();
			Tap("Panel - PostMatchFail/Frame/Map");
			Await("Career Map");
			EXPECT_EQ(UserData::GetSoftcurrency(), 100);
		}
		Start();
		Need(WaitForSwipes(), "no level");
		EXPECT_EQ(UserData::GetSoftcurrency(), 100);
	}
}

TEST_F(CareerMatch, TheLastMissIsTakenBackAndTheMatchIsWon)
{
	Enter(2);
	Shots(2, cGoal);
	Shots(StageManager::matchStateData().ScenariosPerMatch() - 2, cOver);
	Tap("Retake");
	Shoot(cGoal);
	Continue();
	EXPECT_GE(BallsOf(2), 1);
}

TEST_F(CareerMatch, WithAClockTheLastFreeKickOfTheListIsTakenBackLikeAnyOther)
{
	OpenMap();
	StageManager::CurrentStageMatchInfo(std::vector<MatchInfo>(3));
	UserData::mPlayer().softCurrency = 30;
	Play(4);
	Begin();
	const int kicks = StageManager::matchStateData().ScenariosPerMatch();
	float left = 0.0f, atKick = 0.0f;
	QuestTimer::OnTimerUpdate().Add(Callback<float, int, bool, bool>::Free([&](float inLeft, int, bool, bool) { left = inLeft; }));
	ScenarioLogic::OnKick().Add(Callback<>::Free([&] { atKick = left; }));
	Shots(kicks, cOver);
	Tap("Retake");
	Tap("Panel - PurchaseBooster/Frame/Buy");
	EXPECT_EQ(StageManager::matchStateData().misses(), kicks - 1);
	EXPECT_EQ(left, atKick) << "he has paid for a kick that he had anyway";
	Shoot(cGoal);
	Shoot(cGoal);													// they come again
}

TEST_F(CareerMatch, PricesRiseWithinAMatchAndBeginAnewWithTheNext)
{
	OpenMap();
	for (int match = 0; match < 2; ++match)
	{
		Play(2);
		Begin();
		for (const int price : {0, 30, 60})
		{
			UserData::mPlayer().softCurrency = price;
			Shoot(cOver);
			Tap("Retake");
			if (price > 0)
				Tap("Panel - PurchaseBooster/Frame/Buy");
			EXPECT_EQ(UserData::mPlayer().softCurrency, 0);
			EXPECT_EQ(StageManager::matchStateData().misses(), 0) << price;
		}
		GiveUp();
		Tap("Panel - PostMatchFail/Frame/Map");
		Await("Career Map");
	}
}

TEST_F(CareerMatch, APowerIsActiveForTheNextShotOnly)
{
	OpenMap();
	UserData::AddData("FireBall", 2);								// that he has from before
	Play(3);
	Begin();
	Need(Wait([] { return Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no swipes");
	Tap("FireBall");
	Need(Wait([] { return PowerupManager::PowerupIsActive(PowerupType::FireBall); }, 2), "no fire");
	EXPECT_EQ(UserData::GetInt("FireBall"), 1);
	Shoot(cGoal);
	Need(WaitForSwipes(), "no second shot");
	EXPECT_FALSE(PowerupManager::PowerupIsActive(PowerupType::FireBall));
}

TEST_F(CareerMatch, AShotThatIsTakenBackComesWithThePowersThatItWasKickedWith)
{
	OpenMap();
	using enum PowerupType;
	for (const auto& [first, second] : {std::pair{FireBall, FireBall}, {FreezeBall, FreezeBall}, {FireBall, FreezeBall}})
	{
		SCOPED_TRACE(EnumName(first) + ", " + EnumName(second));
		StageManager::CurrentStageMatchInfo(std::vector<MatchInfo>(3));
		Play(3);
		Begin();
		const auto take = [](PowerupType inPower) {
			Need(WaitForSwipes(), "no swipes");
			UserData::mPlayer().softCurrency = 100;
			const bool isGift = BoosterShop::Instance()->pCharges(inPower) > 0;
			Tap(EnumName(inPower));
			if (!isGift)
				Tap("Panel - PurchaseBooster/Frame/Buy");
		};
		take(first);
		Shoot(cOver);
		take(second);												// waits for its kick
		UserData::mPlayer().softCurrency = 30;
		Tap("Retake");
		Tap("Panel - PurchaseBooster/Frame/Buy");
		for (const PowerupType power : {first, second})
		{
			EXPECT_TRUE(WaitForSwipes() && PowerupManager::PowerupIsActive(power)) << EnumName(power);
			Shoot(cOver);
		}
		EXPECT_TRUE(WaitForSwipes() && !PowerupManager::IsPowerActive());
		GiveUp();
		Tap("Panel - PostMatchFail/Frame/Map");
		Await("Career Map");
	}
}

TEST_F(CareerMatch, WhoCantPayForAPowerShootsWithoutIt)
{
	Enter(3);
	Need(Wait([] { return Scenes::First<ScenarioLogic>()->AcceptingSwipes(); }), "no swipes");
	UserData::mPlayer().SetCurrency(0, 0);
	Tap("FireBall");
	Tap("Panel - PurchaseBooster/Frame/Buy");
	See("Panel - Purchase");
	Engine::Advance(60);
	Press(Key::Escape);
	Engine::Advance(60);
	Shoot(cGoal);
}

TEST_F(CareerMatch, APowerThatWasPaidForWaitsForItsKickAcrossARestartAndANewStart)
{
	const auto burns = [] { return PowerupManager::PowerupIsActive(PowerupType::FireBall); };
	Enter(3);
	Need(WaitForSwipes(), "no swipes");
	UserData::mPlayer().softCurrency = 50;
	Tap("FireBall");
	Tap("Panel - PurchaseBooster/Frame/Buy");
	Tap("Hud/Pause");
	Tap("Restart");
	Begin();
	Need(WaitForSwipes() && burns(), "no fire");
	Start();
	Enter(3);
	Need(WaitForSwipes() && burns(), "no fire any more");
	Shoot(cGoal);
	Need(WaitForSwipes() && !burns(), "it burns for ever");
}

TEST_F(CareerMatch, ItIsGivenUpOrBegunAnewByThePauseMenu)
{
	Enter(2);
	Shoot(cOver);
	Tap("Hud/Pause");
	EXPECT_EQ(RestartCosts(), "1");
	Tap("Restart");
	Begin();
	Shoot(cGoal);
	EXPECT_EQ(StageManager::matchStateData().misses(), 0);
	Tap("Hud/Pause");
	EXPECT_EQ(PauseManager::PauseCallCount(), 1);
	EnergySystem::Instance().SetNewEnergy(0);
	Tap("Restart");
	Tap("Panel - BuyLives/Frame/Close");
	Tap("Give up");
	Tap("Panel - PostMatchFail/Frame/Again");
	Tap("Panel - BuyLives/Frame/Close");
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
}

TEST_F(CareerMatch, WhoGivesUpWithTheBallInTheAirSeesNoSlowResult)
{
	Enter(4);
	Shoot(cGoal);
	Press(Key::Escape);
	Tap("Buttons/GiveUp");
	See("Panel - PostMatchFail");
	EXPECT_EQ(Time::pScale(), 1.0f);
}

TEST_F(CareerMatch, WhoHasGivenUpBeforeHisFirstKickPaysForNoStraySwipe)
{
	Enter(4);
	Need(WaitForSwipes(), "no swipes");
	const int energy = EnergySystem::Instance().pCurrentEnergy();
	GiveUp();
	Engine::Advance(10);
	Swipe(cGoal);
	See("Panel - PostMatchFail");
	Engine::Advance(60);
	EXPECT_FALSE(Scenes::First<ScenarioLogic>()->Kicked());
	EXPECT_EQ(EnergySystem::Instance().pCurrentEnergy(), energy);
}

TEST_F(CareerMatch, ABallThatFliesWhenHeGivesUpIsNoMiss)
{
	Enter(4);
	Kick(cOver);
	Press(Key::Escape);
	Engine::Advance(30);
	EXPECT_EQ(RestartCosts(), "1") << "this kick is paid for, the next one isn't";
	Tap("Buttons/GiveUp");
	EXPECT_FALSE(Wait([] { return Shows("Missed"); }, 3));
	EXPECT_EQ(StageManager::matchStateData().misses(), 0);
}

TEST_F(CareerMatch, FreeKicksComeInAnotherOrderAfterARestartOnly)
{
	Enter(5);
	const auto order = [] { return *StageManager::matchStateData().GetScenarios(); };
	const auto first = order();
	auto again = first;
	for (int i = 0; i < 5 && again == first; ++i)
	{
		Tap("Hud/Pause");
		Tap("Restart");
		Begin();
		again = order();
	}
	EXPECT_NE(again, first);
	GiveUp();
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	Play(5);
	Begin();
	EXPECT_EQ(order(), first);
}

TEST_F(CareerMatch, BeginsWithAFilmThatATapOrTheBackKeyEnds)
{
	Choose(1);
	Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
	Engine::Advance(30);
	EXPECT_FALSE(Scenes::Find("Gui/StatePanels"));
	for (const Ref<CutSceneAvatar>& figure : Scenes::All<CutSceneAvatar>())
		EXPECT_TRUE(figure->Below<BlobShadow>()) << figure->pObject().pName() << " hovers";
	Begin();
	EXPECT_FALSE(CutsceneManager::IsMovieAlive());
	Shoot(cGoal);
	GiveUp();
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	Play(1);
	Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
	Press(Key::Escape);
	EXPECT_FALSE(CutsceneManager::IsMovieAlive());
	Shoot(cGoal);
}

TEST_F(CareerMatch, TheFirstOneIsTrainingWithADummyInPlaceOfRivalsAndNobodyGroans)
{
	const auto hearsGroan = [] {
		return std::ranges::any_of(AudioController::GetAudioSourceByCategory("SFX"), [](const Voice& v) { return v.pClip().pName().starts_with("Crowd_Groan"); });
	};
	Choose(1);
	Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
	Need(static_cast<bool>(Scenes::Find("Players/Dummy/Dummy")), "no dummy");
	EXPECT_TRUE(Scenes::Find("Players/Dummy/Dummy")->Below<BlobShadow>()) << "it hovers";
	EXPECT_FALSE(Scenes::Find("Players/Goalie/Goalie"));
	for (const auto& kick : StageManager::GetMatch()->_QuestData->_RoundData.front()._Scenarios)
	{
		const bool hasGuards = std::ranges::any_of(kick->obstacles, [](const ObstacleData& o) { return o.type != ObstacleType::TrainingDummy; });
		EXPECT_FALSE(hasGuards || kick->goalieDifficulty > 0) << kick.pName();
	}
	Begin();
	Shoot(cOver);
	EXPECT_FALSE(hearsGroan());
	GiveUp();
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	for (const char* state : {"MainMenu", "NewCareerMode"})
	{
		Engine::Advance(60);
		Press(Key::Escape);
		Await(state);
	}
	Shoot(cOver);
	EXPECT_TRUE(hearsGroan()) << "that was a level";
}

TEST_F(CareerMatch, NobodyWaitsLong)
{
	Choose(1);
	double since = Time::pReal();
	const auto waited = [&] { return Time::pReal() - std::exchange(since, Time::pReal()); };
	WaitForSwipes();
	EXPECT_LE(waited(), 5.5) << "for the film and the run-up";
	Shots(2, cGoal);
	waited();
	WaitForSwipes();
	EXPECT_LE(waited(), 5.0) << "for the bonus shot";
	Shoot(cGoal);
	waited();
	Await("Post Match");
	EXPECT_LE(waited(), 2.2) << "for the result";
}

TEST_F(CareerMatch, FromTheThirdOnAKeeperStandsInTheGoal)
{
	OpenMap();
	const auto matches = StageManager::GetMatches(Stage::Career);
	ASSERT_EQ(matches.size(), 15u);
	for (size_t i = 2; i < matches.size(); ++i)
		for (const RoundData& round : matches[i]->_QuestData->_RoundData)
			for (const auto& kick : round._Scenarios)
				EXPECT_GT(kick->goalieDifficulty, 0) << "match " << i + 1 << ", " << kick.pName();
}

TEST_F(CareerMatch, TheConsoleCanLoseIt)
{
	Enter(1);
	Need(WaitForSwipes(), "no kick");
	Scenes::First<LevelConsole>(true)->OnExecute({"fail"}, {});
	See("Panel - PostMatchFail");
	EXPECT_EQ(BallsOf(1), 0);
}

TEST_F(CareerMatch, OneThatCantBePlayedIsNamedAndLeadsBackToTheMap)
{
	OpenMap();
	std::string errors;
	const int listener = Log::AddListener([&](const std::string& inText, LogKind inKind) { errors += inKind == LogKind::Error ? inText + "\n" : ""; });
	const auto matches = StageManager::GetMatches(Stage::Career);
	matches[1]->_QuestData = {};
	matches[2]->_QuestData->_RoundData[0]._Scenarios.clear();
	matches[8]->stageModel = "nowhere/Nowhere";
	for (const auto& [match, name] : {std::pair{2, "Match 2 "}, {3, "Match 3 "}, {9, "\"nowhere/Nowhere\""}})
	{
		Play(match);
		Need(Wait([&] { return errors.find(name) != std::string::npos; }), std::string("no word of ") + name);
		Await("Career Map");
		Tap("Cancel");
	}
	Log::RemoveListener(listener);
	mErrors = Log::pErrors();
	Play(1);
	Begin();
	Shoot(cGoal);
}

TEST_F(CareerMatch, TheKickerStandsOnAPlatformAtSeaAndOnTheGroundElsewhere)
{
	const auto isOnPlatform = [] {
		const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>();
		const Ref<SceneObject> platform = scenario->pPlayerPlatformParent();
		return platform && platform->pActive() && platform->Below<PrototypePlayer>() == scenario->player
			&& Distance(platform->pTransform().pPosition(), scenario->player->GhostBallPosition()) < 0.5f;
	};
	Enter(9);
	Shoot(cGoal);
	EXPECT_TRUE(isOnPlatform());
	Need(WaitForSwipes(), "no next kick");
	GiveUp();
	Tap("Panel - PostMatchFail/Frame/Map");
	Await("Career Map");
	Play(1);
	Begin();
	Shoot(cGoal);
	EXPECT_TRUE(Scenes::First<ScenarioLogic>()->GoalHappened());
	EXPECT_FALSE(isOnPlatform());
}
