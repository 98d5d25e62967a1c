#include "walks/Walk.h"

#include "platform/core/Time.h"
#include "ui/panels/PauseManager.h"

TEST_F(Walk, ThePauseHoldsTheBallInTheAir)
{
	Shoot(cGoal);
	Kick(cGoal);
	Need(Wait([] { return Time::pScale() != 1.0f; }), "the ball never flew");
	const Vec2 pause = Ui::pCamera()->WorldToScreen(Scenes::Find("Gui/StatePanels/Hud/Pause")->pTransform().pPosition()).XY();
	Input::Script({ScriptedTouch::Tap(pause)});
	Need(Wait([] { return PauseManager::PauseCallCount() > 0; }, 1), "no pause");
	const double before = Time::pGame();
	Engine::Advance(120);
	EXPECT_NEAR(Time::pGame(), before, 0.05);
	Tap("Continue");
	Need(Wait([] { return Scenes::First<ScenarioLogic>()->GoalMissHappened(); }), "the ball never came down");

	Shoot(cGoal);
	Press(Key::Escape);
	Tap("Buttons/GiveUp");
	EXPECT_TRUE(Wait([] { return Scenes::Find("Gui/LevelCompleted"); }, 5)) << "the last goal has won the level, whenever it counts";
}

TEST_F(Walk, WhoPausesInTheMiddleOfASwipeHasntShot)
{
	Shoot(cGoal);
	Need(WaitForSwipes(), "no second kick");
	Engine::Advance(30);
	const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
	const Camera& eye = *Camera::pMain();
	const Vec2 ball = eye.WorldToScreen(logic->pScenarioData()->playerPosition + Vec3{0, 0.11f, 0}).XY(), aim = eye.WorldToScreen({cGoal.x, cGoal.y, 0}).XY();
	const auto beginSwipe = [&] {
		Input::Script({ScriptedTouch::Swipe({ball, aim, aim}, 0.2f)});
		Engine::Advance(11);
	};
	beginSwipe();
	Press(Key::Escape);
	Engine::Advance(60);
	Tap("Continue");
	Engine::Advance(60);
	EXPECT_FALSE(logic->Kicked());

	beginSwipe();
	Input::ReleaseAll();											// as when another window, or a call, takes the screen
	Scenes::TellFocused(false);
	Engine::Advance(60);
	EXPECT_FALSE(logic->Kicked());
	Scenes::TellFocused(true);
	Shoot(cGoal);
}
