#include "walks/Walk.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/powers/PowerupManager.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/UIAbilityProgressTracker.h"
#include "match/versus/TurnBasedMatch.h"
#include "platform/physics/Body.h"
#include "player/backend/GSEquipment.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutsceneManager.h"

/// The balls that lie beside a match: each in its place, whichever is chosen.
struct MatchBallsWalk : Walk
{
	static constexpr const char* cClassic = "Place1/MatchBall", * cCrown = "Place2/MatchBall", * cFalcon = "Place3/MatchBall";

	MatchBallsWalk()
	{
		Shoot(cGoal);
		GiveUpForMenu();
		UserData::pInstance()->AddRewards(Rewards::InitializeItemRewards({"crown", "falcon", "falcon", "falcon", "falcon"}), false);
	}
	static void TakeAlong(const std::string& inBall)				// instead of the last one
	{
		UserData::pInstance()->AddRewards(Rewards::InitializeItemRewards({inBall}), false);
		UserData::mPlayer().loadout.back() = inBall;
	}
	static void Begin(const std::string& inMode)
	{
		Tap("MainMenu/" + inMode);
		if (inMode == "Career")
		{
			Await("Career Map");
			Need(Wait([] { return StageManager::pTotalMatches() > 0; }), "no matches");
			StageManager::currentMatch(1);							// the second one: shots can be taken back
			TarrowFSM::pInstance()->ChangeState("Single Player");
			Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
			Tap("Panel - Objectives/Anywhere");
		}
		else if (inMode == "Rush")
			Tap("Panel - Rush/Frame/Play/Button");
		else
		{
			Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no rival");
			Engine::Advance(2);
			EXPECT_FALSE(Scenes::Find("Panel - Balls/Strip") || AvatarManager::pCurrentPlayer()->ghostBall->pActive()) << "a ball hangs before the two players";
		}
		Need(WaitForSwipes(), "no swipes");
		Engine::Advance(30);
	}
	static void Leave()
	{
		GiveUp();
		if (TarrowFSM::pCurrentStateName() == "Single Player")
		{
			Tap("Panel - PostMatchFail/Frame/Map");
			Await("Career Map");
			Engine::Advance(60);
			Press(Key::Escape);
		}
		else if (TarrowFSM::pCurrentStateName() == "Vrask Pre Match")
			Tap("Panel - Rush/Frame/Close");
		Await("MainMenu");
		Engine::Advance(2);
		EXPECT_FALSE(Scenes::Find("Panel - Goal Feedback/Power")) << "a power is announced that was lit in the match";
		Engine::Advance(60);
	}
	static bool Glows(const std::string& inBall)					{ return static_cast<bool>(Scenes::Find("Strip/" + inBall + "/Glow")); }
	static float Mana()												{ return Scenes::First<UIAbilityProgressTracker>()->pTotalMana(); }
	static bool IsGolden()											{ return PowerupManager::PowerupIsActive(PowerupType::GoldenBall); }
	static bool HasHint()											{ return static_cast<bool>(Scenes::Find("Panel - Balls/Hint")); }
};

TEST_F(MatchBallsWalk, ATapChoosesABallAndTheNextOneLightsItsPowerForOneKick)
{
	bool isNew = true;
	for (const char* mode : {"Career", "Versus", "Rush"})
	{
		Begin(mode);
		EXPECT_EQ(HasHint(), std::exchange(isNew, false));
		const float range = Scenes::First<ScenarioLogic>()->kickHandler->minNormalKickDistance;
		Tap(cCrown);
		EXPECT_EQ(BallSystemManager::GetEquippedBall()->_id, "crown");
		EXPECT_GT(Scenes::First<ScenarioLogic>()->kickHandler->minNormalKickDistance, range);
		EXPECT_FALSE(IsGolden());
		Tap(cCrown);
		EXPECT_TRUE(IsGolden());
		EXPECT_EQ(Mana(), 0.0f);
		Tap(cCrown);
		EXPECT_FALSE(IsGolden()) << "a double tap can't be taken back";
		Tap(cCrown);
		Tap(cClassic);
		EXPECT_FALSE(IsGolden());
		EXPECT_EQ(Mana(), 100.0f) << "no kick has had it";
		Tap(cCrown);
		Engine::Advance(2);
		EXPECT_TRUE(Glows(cCrown));
		Tap(cCrown);
		Shoot(cGoal);
		Engine::Advance(2);
		EXPECT_EQ(Mana() > 0.0f, StageManager::matchStateData().goals() == 1) << "a goal fills the rim again";
		EXPECT_LT(Mana(), 100.0f);
		if (mode == std::string("Versus"))
		{
			Need(Wait([] { return Scenes::First<TurnBasedMatch>()->pTurns()->Turn() > 0 && !Scenes::First<TurnBasedMatch>()->pTurns()->IsLocalPlayerTurn(); }), "no rival");
			Engine::Advance(2);
			EXPECT_FALSE(Scenes::Find("Panel - Balls/Strip")) << "they are mine";
		}
		Need(Wait([] { return !MatchLogic::OpponentKicks() && WaitForSwipes(); }, 60), "no second kick");
		EXPECT_FALSE(PowerupManager::IsPowerActive());
		EXPECT_FALSE(HasHint() || Glows(cCrown));
		Tap(cClassic);
		Leave();
	}
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MatchBallsWalk, APowerIsThereFromTheLevelThatItsCardNames)
{
	for (const bool hasPower : {false, true})
	{
		Begin("Versus");
		for (const char* ball : {cClassic, cFalcon, cFalcon})			// the last tap lights its power
			Tap(ball);
		EXPECT_EQ(PowerupManager::PowerupIsActive(PowerupType::EagleEye), hasPower);
		Leave();
		UserData::pInstance()->AddSoftCurrency(200);
		GSEquipment::EquipmentUpgrade("falcon", {});
		Engine::Advance(60);
	}
}

TEST_F(MatchBallsWalk, ManaIsOnlyCountedForWhoHasAPower)
{
	const auto isCounted = [] {
		Scenes::First<UIAbilityProgressTracker>()->GiveBack();
		Engine::Advance(120);
		return static_cast<bool>(Scenes::Find("Panel - Balls/Strip/Uses/Now/2X"));
	};
	Begin("Versus");
	EXPECT_TRUE(isCounted());
	Leave();
	UserData::mPlayer().loadout = {"classic", "sky"};
	Begin("Versus");
	EXPECT_FALSE(isCounted());
}

TEST_F(MatchBallsWalk, APowerThatIsLitWhenAShotIsTakenBackCostsNothing)
{
	Begin("Career");
	Shoot(cOver);
	Need(WaitForSwipes(), "no second kick");
	for (int tap = 0; tap < 2; ++tap)
		Tap(cCrown);
	EXPECT_TRUE(IsGolden());
	Tap("Retake");
	Need(WaitForSwipes(), "the shot doesn't come back");
	EXPECT_FALSE(IsGolden());
	EXPECT_EQ(Mana(), 100.0f);
	Tap(cCrown);
	EXPECT_TRUE(IsGolden());
	Shoot(cOver);
	UserData::mPlayer().softCurrency = 30;
	Tap("Retake");
	Tap("Panel - PurchaseBooster/Frame/Buy");
	Need(WaitForSwipes(), "the shot doesn't come back again");
	EXPECT_EQ(Mana(), 100.0f) << "it was kicked with the power";
	Tap(cCrown);
	EXPECT_TRUE(IsGolden());
	GiveUp();
	See("Gui/StatePanels/Panel - PostMatchFail");
	EXPECT_FALSE(IsGolden()) << "it glows at the loser's feet";
}

TEST_F(MatchBallsWalk, AGoalThatIsTakenBackLeavesNoMana)
{
	Begin("Career");
	Shoot(cGoal);
	Engine::Advance(2);
	EXPECT_GT(Mana(), 100.0f);
	Tap("Retake");
	Need(WaitForSwipes(), "the shot doesn't come back");
	EXPECT_EQ(Mana(), 100.0f);
}

TEST_F(MatchBallsWalk, TheBallsOfAVolleyScatterAsMuchAsTheirBallCurves)
{
	TakeAlong("candy");
	Begin("Career");
	for (int tap = 0; tap < 2; ++tap)
		Tap("Place3/MatchBall");
	float apart = 0.0f;												// metres per second
	ScenarioLogic::OnKick().Add(Callback<>::Free([&] {
		const Vec3 kicked = Scenes::First<ScenarioLogic>()->player->ballRigidbody->pVelocity();
		for (const Ref<Body>& ball : Scenes::All<Body>())
			if (ball->pObject().pTag() == "Ball")
				apart = std::max(apart, kicked.y - ball->pVelocity().y);
	}));
	Shoot(cGoal);
	EXPECT_GT(apart, 1.2f) << "those of a ball without curve stay within 1";
}

TEST_F(MatchBallsWalk, TheBallsOfAVolleyLieInTheNetUntilTheNextKick)
{
	const auto balls = [] { return std::ranges::count_if(Scenes::All<Body>(), [](const Ref<Body>& body) { return body->pObject().pTag() == "Ball"; }); };
	TakeAlong("candy");
	Begin("Versus");
	const auto before = balls();
	for (int tap = 0; tap < 2; ++tap)
		Tap("Place3/MatchBall");
	Shoot(cGoal);
	Engine::Advance(90);
	EXPECT_EQ(balls(), before + 5) << "the one that the picture follows may be gone";
	Need(Wait([] { return MatchLogic::OpponentKicks(); }), "no rival");
	Need(WaitForSwipes(), "he can't kick");
	EXPECT_EQ(balls(), before);
}

TEST_F(MatchBallsWalk, WhoseBallAlwaysArrivesIsSoldNoFurtherOnes)
{
	TakeAlong("gold");
	Begin("Career");
	StageManager::CurrentStageMatchInfo(std::vector<MatchInfo>(6));	// all powers are there
	for (int kick = 0; kick < 2; ++kick)							// of which the first two have neither wall nor keeper
		Shoot(cOver);
	const auto offers = [] {
		Need(WaitForSwipes(), "no kick");
		Engine::Advance(30);
		std::string all, above;
		for (const char* power : {"MultiBall", "MagnetBall"})
			all += Find(power, above) ? std::string(power) + " " : "";
		return all;
	};
	EXPECT_EQ(offers(), "MultiBall MagnetBall ");
	for (int tap = 0; tap < 2; ++tap)
		Tap("Place3/MatchBall");
	EXPECT_TRUE(PowerupManager::PowerupIsActive(PowerupType::Teleport));
	EXPECT_EQ(offers(), "MagnetBall ") << "that one finds the corner";
}

TEST_F(MatchBallsWalk, APowerAgainstWindIsOnlyLitWhereItBlows)
{
	TakeAlong("storm");
	Begin("Career");
	for (int tap = 0; tap < 2; ++tap)
		Tap("Place3/MatchBall");
	EXPECT_EQ(Mana(), 100.0f);
	for (const AssetOf<ScenarioData>& kick : StageManager::GetMatch()->_QuestData->_RoundData.front().pScenariosData)
		kick->_WindForce = 5.0f;
	Shoot(cOver);
	Need(WaitForSwipes(), "no second kick");
	Engine::Advance(2);
	Tap("Place3/MatchBall");
	EXPECT_TRUE(PowerupManager::PowerupIsActive(PowerupType::AeroDynamic));
}
