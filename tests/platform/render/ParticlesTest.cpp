#include "platform/physics/Collider.h"
#include "platform/render/Particles.h"
#include "platform/render/RenderTest.h"
#include "platform/render/Trail.h"

namespace
{
	struct ParticlesTest : RenderTest
	{
		static Particles& Add(SceneObject& inObject, ParticleLook inLook)
		{
			return inObject.Add<Particles>([&](Particles& p) { p.pLook(std::move(inLook)); });
		}
		static void Pass(float inSeconds)			{ Engine::Advance(static_cast<int>(std::lround(inSeconds * 60.0f))); }
	};
}

TEST_F(ParticlesTest, LiveAsLongAsTheirClockSays)
{
	Particles& particles = Add(SceneObject::Create("Burst"), {.mRate = 0.0f, .mBursts = {{0.0f, 20.0f}, {0.5f, 5.0f}}, .mLifetime = {0.4f, 0.4f}});
	Pass(0.1f);
	EXPECT_EQ(particles.pCount(), 20);

	Time::pScale(0.0f);
	Pass(5.0f);
	EXPECT_EQ(particles.pCount(), 20);
	Time::pScale(1.0f);

	Pass(0.5f);
	EXPECT_EQ(particles.pCount(), 5);
	EXPECT_TRUE(particles.pAlive());
	Pass(0.5f);
	EXPECT_FALSE(particles.pPlaying());
	EXPECT_FALSE(particles.pAlive());

	particles.Play();
	Pass(0.1f);
	EXPECT_EQ(particles.pCount(), 20);
	particles.pObject().pActive(false);
	particles.pObject().pActive(true);								// begins anew
	EXPECT_EQ(particles.pCount(), 0);
	Pass(0.1f);
	EXPECT_EQ(particles.pCount(), 20);
}

TEST_F(ParticlesTest, ChildrenPlayAndStopAlongUnlessToldOtherwise)
{
	SceneObject& parent = SceneObject::Create("Parent");
	Particles& fire = Add(parent, {.mLifetime = {0.2f, 0.2f}});
	Particles& smoke = Add(SceneObject::Create("Smoke", parent), {.mLifetime = {0.2f, 0.2f}});
	for (Particles* p : {&fire, &smoke})
		p->pLoop(true);
	fire.Stop(false);
	EXPECT_TRUE(smoke.pPlaying());
	EXPECT_TRUE(fire.pAlive());
	EXPECT_FALSE(fire.pAlive(false));
	fire.Stop();
	EXPECT_FALSE(smoke.pPlaying());
	Pass(0.5f);
	EXPECT_FALSE(fire.pAlive());
	fire.Play();
	EXPECT_TRUE(smoke.pPlaying());
}

TEST_F(ParticlesTest, ColliderIsNoticedOnceByEachParticle)
{
	SceneObject& wall = SceneObject::Create("Wall");
	wall.pTransform().pPosition({0.0f, 0.0f, 2.0f});
	auto& box = wall.Add<BoxCollider>();

	SceneObject& object = SceneObject::Create("Stream");
	Particles& stream = Add(object, {.mRate = 0.0f, .mBursts = {{0.0f, 7.0f}}, .mLifetime = {2.0f, 2.0f}, .mSpeed = {3.0f, 3.0f}, .mShape = ParticleShape::Cone,
									 .mShapeSize = {}, .mConeAngle = 0.0f});
	stream.Notice(0, box);
	int touched = 0;
	stream.OnTouched.Add(stream, [&](Collider& inCollider) { touched += &inCollider == &box; Add(SceneObject::Create("Splash"), {}); });
	Add(SceneObject::Create("Smoke"), {});							// which has its turn after it
	Pass(0.4f);
	EXPECT_EQ(touched, 0);
	Pass(1.2f);														// through the box and out again
	EXPECT_EQ(touched, 7);
}

TEST_F(ParticlesTest, ATrailBeginsAnewWhereItsObjectIsWhenSwitchedOn)
{
	SceneObject& ball = SceneObject::Create("Ball");
	auto& trail = ball.Add<Trail>();
	trail.pTime(1.0f);
	for (int i = 0; i < 20; ++i)
	{
		ball.pTransform().pPosition({0.0f, 0.0f, static_cast<float>(i)});
		Engine::Advance();
	}
	EXPECT_TRUE(trail.pBounds().Contains({0.0f, 0.0f, 0.0f}));

	trail.pEnabled(false);											// for less than a frame
	ball.pTransform().pPosition({100.0f, 0.0f, 0.0f});
	trail.pEnabled(true);
	Engine::Advance();
	EXPECT_FALSE(trail.pBounds().Contains({0.0f, 0.0f, 19.0f}));
	EXPECT_TRUE(trail.pBounds().Contains({100.0f, 0.0f, 0.0f}));

	Engine::Advance(90);											// it ends at the object that stands still
	EXPECT_LE(trail.pCount(), 1);
}
