#include "walks/Walk.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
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

TEST_F(Walk, AMissIsSeenFromNearByAndNothingHidesIt)
{
	struct Case { int mLevel; Vec2 mAim; int mFrames; };
	for (const Case& c : {Case{2, {5.0f, 0.6f}, 25}, Case{16, {0.0f, 1.2f}, 5}})		// past the post; a save behind a turning fan
	{
		SCOPED_TRACE(c.mLevel);
		Start();
		Need(WaitForSwipes(), "no swipes");
		SwazzleManager::LevelCompleted(c.mLevel - 1);
		NextLevel::Get().mGoOn();
		Engine::Advance(10);
		Shoot(c.mAim);
		EXPECT_TRUE(Scenes::First<ScenarioLogic>()->Misshappened());
		for (int frame = 0; frame < c.mFrames; ++frame)
		{
			Engine::Advance();
			const Ref<SceneObject> near = Scenes::Find("CloseUp/Camera");
			Need(static_cast<bool>(near), "no close look");
			const Vec3 ball = near->Get<Camera>()->WorldToViewport(AvatarManager::pCurrentPlayer()->ballRigidbody->pPosition()), eye = near->pTransform().pPosition();
			EXPECT_TRUE(ball.z > 0.0f && ball.x > 0.0f && ball.x < 1.0f && ball.y > 0.0f && ball.y < 1.0f) << frame;
			for (const Ref<Collider>& thing : Scenes::All<Collider>())
				EXPECT_TRUE(thing->pTrigger() || Distance(thing->NearestOnBounds(eye), eye) > 0.2f) << thing->pObject().pPath();
		}
	}
}
