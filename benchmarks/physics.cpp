#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scenes.h"

#include <benchmark/benchmark.h>

namespace
{
	/// Six figures of 25 bones with a trigger each, a pitch, a goal, and balls that roll between them. Each frame is one step.
	struct Pitch
	{
		std::vector<SceneObject*> mBones;

		Pitch(int inBalls, bool inBodies)
		{
			Engine::Reset();
			Clock::UseVirtual({});
			Time::pFixedFrame(Time::cPhysicsStep);
			Scenes::Install();
			Physics::Install();
			Add<BoxCollider>("Grass", {0, -1, 0}).pSize({100, 2, 100});
			for (const float x : {-3.72f, 3.72f})
				Add<BoxCollider>("Post", {x, 1.22f, 5}).pSize({0.12f, 2.44f, 0.12f});
			for (int figure = 0; figure < 6; ++figure)
			{
				SceneObject& root = SceneObject::Create("Figure");
				root.pTransform().pPosition({static_cast<float>(figure) * 0.6f - 1.5f, 0, 0});
				if (inBodies)
					root.Add<Body>([](Body& b) { b.pKinematic(true); });
				SceneObject* parent = &root;
				for (int bone = 0; bone < 25; ++bone)
				{
					SceneObject& object = SceneObject::Create("Bone", bone % 5 == 0 ? &root : parent);
					object.pTransform().pLocalPosition({static_cast<float>(bone % 5) * 0.1f - 0.2f, bone % 5 == 0 ? static_cast<float>(bone) * 0.07f : 0.07f, 0});
					object.Add<CapsuleCollider>([](CapsuleCollider& c) { c.pRadius(0.09f); c.pHeight(0.4f); c.pTrigger(true); });
					mBones.push_back(&object);
					parent = &object;
				}
			}
			for (int ball = 0; ball < inBalls; ++ball)
			{
				SceneObject& object = SceneObject::Create("Ball");
				object.pTransform().pPosition({static_cast<float>(ball) - 1, 0.5f, -2});
				object.Add<SphereCollider>().pRadius(0.11f);
				object.Add<Body>().pVelocity({0, 3, 25});
			}
			Engine::Advance();
		}
		~Pitch()									{ Engine::Reset(); }

		template <class T>
		static T& Add(std::string inName, Vec3 inPosition)
		{
			SceneObject& object = SceneObject::Create(std::move(inName));
			object.pTransform().pPosition(inPosition);
			return object.Add<T>();
		}
		void MoveBones(float inAngle)
		{
			for (SceneObject* bone : mBones)
				bone->pTransform().pLocalEuler({inAngle, 0, 0});
		}
	};

	/// One step with all bones moving. Balls are thrown anew before they leave.
	void StepPhysics(benchmark::State& state)
	{
		Pitch pitch(static_cast<int>(state.range(0)), state.range(1) != 0);
		const auto balls = Scenes::All<SphereCollider>();
		int step = 0;
		for (auto _ : state)
		{
			state.PauseTiming();
			pitch.MoveBones(static_cast<float>(step % 20));
			if (++step % 50 == 0)
				for (const auto& ball : balls)
				{
					ball->pBody()->pPosition({ball->pBody()->pPosition().x, 0.5f, -2});
					ball->pBody()->pVelocity({0, 3, 25});
				}
			state.ResumeTiming();
			Engine::Advance();
		}
	}

	/// A row of planks that are pushed again and again, so that none falls asleep.
	void StepPlanks(benchmark::State& state)
	{
		Pitch pitch(0, false);
		std::vector<Body*> planks;
		for (int i = 0; i < state.range(0); ++i)
		{
			BoxCollider& box = Pitch::Add<BoxCollider>("Plank", {static_cast<float>(i) * 0.4f - 4, 0.5f, 3});
			box.pSize({0.3f, 1, 0.06f});
			planks.push_back(&box.pObject().Add<Body>());
		}
		int step = 0;
		for (auto _ : state)
		{
			if (++step % 50 == 0)
				for (Body* plank : planks)
					plank->AddForce({0, 2, 0}, ForceMode::VelocityChange);
			Engine::Advance();
		}
	}

	/// A ray along the wall, as the goalkeeper looks for the posts.
	void CastRay(benchmark::State& state)
	{
		Pitch pitch(0, false);
		for (auto _ : state)
			benchmark::DoNotOptimize(Physics::FirstHit({{-5, 1, 5}, Vec3::Right()}, 3.0f));
	}
}
BENCHMARK(StepPlanks)->Arg(24);
BENCHMARK(CastRay);
BENCHMARK(StepPhysics)->ArgNames({"balls", "bodies"})->Args({0, 0})->Args({3, 0})->Args({3, 1});
