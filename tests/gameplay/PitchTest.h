#pragma once

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/input/FlickTracker.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/animation/AnimationController.h"
#include "platform/animation/Animations.h"
#include "platform/animation/ControllerData.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/data/Json.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>

/// A pitch in virtual time, with a kicker 20 m out and his ball.
struct PitchTest : testing::Test
{
	PitchTest()
	{
		Clock::UseVirtual({});
		Random::Seed(1);
		Scenes::Install();
		Physics::Install();
		Animations::Install();

		SceneObject& kick = SceneObject::Create("Kick");
		kick.Add<FlickTracker>();
		kick.Add<FlickInterpreter>();
		mKick = kick.Add<KickHandler>();

		SceneObject& ball = SceneObject::Create("Ball");
		ball.pTag("Ball");
		ball.Add<SphereCollider>([](SphereCollider& c) { c.pRadius(0.11f); });
		mBall = ball.Add<Body>();

		SceneObject& kicker = SceneObject::Create("Kicker");
		kicker.pTransform().pPosition(cSpot);
		PrototypePlayer& player = kicker.Add<PrototypePlayer>();
		player.ballRigidbody = mBall;
		AvatarManager::pCurrentPlayer(player);
	}
	~PitchTest() override							{ Engine::Reset(); }

	/// The ball starts on its way to a point; it needs about 0.65 s from the spot to the goal.
	void Shoot(Vec3 inTarget, Vec3 inFrom = cSpot + Vec3{0.0f, 0.11f, 0.0f})
	{
		mBall->pPosition(inFrom);
		mKick->Initialize(mBall, AvatarManager::pCurrentPlayer()->pTransform(), inFrom, false, false, {}, {});
		mKick->UpdateKickImpulse(Flight::LaunchVelocity(inFrom, inTarget, Physics::pGravity(), {20.0f, 24.0f}, false));
		mKick->ApplyKickImpact();
		ScenarioLogic::OnKick()();
	}

	static void Advance(float inSeconds)			{ Engine::Advance(static_cast<int>(std::lround(inSeconds * 60.0f))); }

	static AnimationController& Control(SceneObject& inFigure, std::string_view inText)
	{
		const Asset asset("Moves", AssetKind::Controller, std::make_shared<ControllerData>(Json::Parse(inText)));
		return inFigure.Add<AnimationController>([&](AnimationController& c) { c._Controller = asset; });
	}

	/// A part of a body that notices the ball.
	static CollisionAnnouncer& BodyPart(SceneObject& inFigure, std::string inName, Vec3 inPosition)
	{
		SceneObject& part = SceneObject::Create(std::move(inName), inFigure);
		part.pTransform().pLocalPosition(inPosition);
		part.Add<BoxCollider>([](BoxCollider& c) { c.pTrigger(true); c.pSize({0.5f, 0.6f, 0.3f}); });
		return part.Add<CollisionAnnouncer>([](CollisionAnnouncer& a) { a.mustHaveTag = true; a.tagToHave = "Ball"; });
	}

	static constexpr Vec3 cSpot{0.0f, 0.0f, -20.0f};
	Ref<KickHandler> mKick;
	Ref<Body> mBall;
};
