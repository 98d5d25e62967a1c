#include "walks/Walk.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "match/NextLevel.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/render/Text3D.h"
#include "player/levels/SwazzleManager.h"
#include "presentation/camera/GoalSign.h"

/// In the middle of the picture, where no words are.
static bool IsInTheMiddle(const Camera& inEye, Vec3 inPlace)
{
	const Vec3 seen = inEye.WorldToViewport(inPlace);
	return seen.z > 0.0f && seen.x > 0.08f && seen.x < 0.92f && seen.y > 0.34f && seen.y < 0.82f;
}

TEST_F(Walk, TheBallInTheNetAndWhatItWasWorthAreSeenInEachMode)
{
	struct Case { const char *mMode, *mPoints; };
	for (const Case& c : {Case{"", "20"}, {"MainMenu/Versus", "2x"}, {"MainMenu/Points", "20"}})
	{
		int goals = 0;												// in a duel a wall may stand there
		for (float side = 1.0f; goals < 2; side = -side)
		{
			SCOPED_TRACE(testing::Message() << c.mMode << " " << side);
			Start();
			Screen::pSize({600, 1280});								// a long phone
			if (*c.mMode)
			{
				Tap("Menu");
				Tap(c.mMode);
			}
			Shoot({side * 2.9f, 1.0f});
			if (!Scenes::First<ScenarioLogic>()->GoalHappened())
				continue;
			++goals;
			Engine::Advance(20);
			const Ref<SceneObject> near = Scenes::Find("CloseUp/Camera");
			Need(static_cast<bool>(near), "no close look");
			const Ref<Camera> eye = near->Get<Camera>();
			EXPECT_TRUE(IsInTheMiddle(*eye, AvatarManager::pCurrentPlayer()->ballRigidbody->pPosition()));
			const auto texts = Scenes::All<Text3D>();
			EXPECT_TRUE(std::ranges::any_of(texts, [&](const Ref<Text3D>& text) {
				return text->pText() == c.mPoints && text->Above<GoalSign>() && IsInTheMiddle(*eye, text->pTransform().pPosition())
					&& text->pTransform().pForward().Dot(eye->pTransform().pForward()) > 0.9f;
			})) << "its points can't be read";
		}
	}
}

static const Camera& CloseLook()
{
	const Ref<SceneObject> near = Scenes::Find("CloseUp/Camera");
	if (!near)
		throw std::runtime_error("no close look");
	return *near->Get<Camera>();
}

static bool IsInPicture(const Camera& inEye, Vec3 inPlace)
{
	const Vec3 seen = inEye.WorldToViewport(inPlace);
	return seen.z > 0.0f && seen.x > 0.0f && seen.x < 1.0f && seen.y > 0.0f && seen.y < 1.0f;
}

static void GoToLevel(int inLevel)
{
	SwazzleManager::LevelCompleted(inLevel - 1);
	NextLevel::Get().mGoOn();
	Engine::Advance(10);
}

TEST_F(Walk, ASaveIsSeenFromNearByAndNothingHidesIt)
{
	Start();
	Need(WaitForSwipes(), "no swipes");
	GoToLevel(16);													// behind a turning fan
	Shoot({0.0f, 1.2f});
	EXPECT_TRUE(Scenes::First<ScenarioLogic>()->Misshappened());
	for (int frame = 0; frame < 5; ++frame)
	{
		Engine::Advance();
		const Vec3 eye = CloseLook().pTransform().pPosition();
		EXPECT_TRUE(IsInPicture(CloseLook(), AvatarManager::pCurrentPlayer()->ballRigidbody->pPosition())) << frame;
		for (const Ref<Collider>& thing : Scenes::All<Collider>())
			EXPECT_TRUE(thing->pTrigger() || Distance(thing->NearestOnBounds(eye), eye) > 0.2f) << thing->pObject().pPath();
	}
}

TEST_F(Walk, ABlockedBallFliesPastTheEyeNotIntoIt)
{
	constexpr float cCut = 0.35f;									// metres: nearer, a part of the ball isn't drawn
	for (const float aim : {-1.2f, 1.4f})
	{
		SCOPED_TRACE(aim);
		Start();
		Need(WaitForSwipes(), "no swipes");
		GoToLevel(19);
		Shoot({aim, 2.2f});
		for (int frame = 0; frame < 30; ++frame, Engine::Advance())
			EXPECT_GT(Distance(CloseLook().pTransform().pPosition(), AvatarManager::pCurrentPlayer()->ballRigidbody->pPosition()), cCut) << frame;
	}
}

TEST_F(Walk, TheKickerDoesntHideWhoRanUpToHimAndBlockedTheBall)
{
	Need(WaitForSwipes(), "no swipes");
	GoToLevel(19);
	Scenes::First<ScenarioLogic>()->Initialize(Assets::Find("chapter1/l19c"), nullptr, false, false);
	Need(WaitForSwipes(), "no swipes");
	Engine::Advance(200);											// until he is there
	Shoot({0.0f, 0.3f});
	EXPECT_TRUE(Scenes::First<ScenarioLogic>()->Misshappened());
	Engine::Advance(10);
	EXPECT_FALSE(Scenes::Find("CloseUp/Camera") && IsInPicture(CloseLook(), AvatarManager::pCurrentPlayer()->SpineCenter->pTransform().pPosition()));
}

TEST_F(Walk, AWideShotFliesByAndPostAndKeeperStayInThePicture)
{
	struct Case { Vec2 mWindow; float mFarthest; };					// metres beside the goal's middle that a finger can aim at there
	for (const auto& [window, farthest] : {Case{{540, 960}, 5.0f}, {{600, 1280}, 4.4f}, {{1000, 960}, 7.0f}})
		for (const float aim : {-4.1f, farthest})
		{
			SCOPED_TRACE(testing::Message() << window.x << " " << aim);
			Start();
			Screen::pSize(window);
			Need(WaitForSwipes(), "no swipes");
			GoToLevel(2);
			Shoot({aim, 0.6f});
			EXPECT_TRUE(Scenes::First<ScenarioLogic>()->Misshappened());
			const Vec3 post{std::copysign(3.66f, aim), 1.2f, 0.0f};
			int flight = 0;
			for (int frame = 0; frame < 35; ++frame)
			{
				Engine::Advance();
				flight += IsInPicture(CloseLook(), AvatarManager::pCurrentPlayer()->ballRigidbody->pPosition());
				EXPECT_TRUE(IsInPicture(CloseLook(), post)) << frame;
				EXPECT_TRUE(IsInPicture(CloseLook(), Scenes::First<ScenarioLogic>()->goalieController->pTransform().pPosition() + Vec3{0, 1, 0})) << frame;
			}
			EXPECT_GE(flight, 8);
		}
}
