#pragma once

#include "platform/animation/Animations.h"
#include "platform/animation/AnimationController.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/animation/ControllerData.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "platform/data/Json.h"
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>

/// A world with virtual time, and a figure in it: hips, a head, and a right arm that hangs down.
struct AnimationTest : testing::Test
{
	AnimationTest()
	{
		Clock::UseVirtual({});
		Scenes::Install();
		Animations::Install();
	}
	~AnimationTest() override						{ Engine::Reset(); }

	static SceneObject& Bone(SceneObject& inParent, std::string inName, Vec3 inPosition)
	{
		SceneObject& bone = SceneObject::Create(std::move(inName), inParent);
		bone.pTransform().pLocalPosition(inPosition);
		return bone;
	}

	static Clip MakeClip(std::string inName, std::string_view inText)	{ return Clip::Make(std::move(inName), Json::Parse(inText)); }

	/// The head nods from 0 to these degrees, at an even speed.
	static Clip Nod(std::string inName, float inLength, float inDegrees, bool inLoop = false)
	{
		return Clip::Make(std::move(inName), Value::Map{{"loop", inLoop}, {"keys", Value::List{
			Value::Map{{"time", 0}, {"ease", "straight"}, {"pose", Value::Map{{"Head", Value::List{0, 0, 0}}}}},
			Value::Map{{"time", inLength}, {"pose", Value::Map{{"Head", Value::List{inDegrees, 0, 0}}}}}}}});
	}

	AnimationController& Control(std::string_view inText)
	{
		const Asset asset("Test", AssetKind::Controller, std::make_shared<ControllerData>(Json::Parse(inText)));
		return mFigure.Add<AnimationController>([&](AnimationController& c) { c._Controller = asset; });
	}

	float HeadAngle() const							{ return AngleDifference(0.0f, mHead.pTransform().pLocalEuler().x); }

	SceneObject& mFigure = SceneObject::Create("Figure");
	SceneObject& mHips = Bone(mFigure, "Hips", {0, 1, 0});
	SceneObject& mHead = Bone(mHips, "Head", {0, 0.6f, 0});
	SceneObject& mUpperArm = Bone(mHips, "UpperArm", {0.2f, 0.5f, 0});
	SceneObject& mForearm = Bone(mUpperArm, "Forearm", {0, -0.28f, 0});
	SceneObject& mHand = Bone(mForearm, "Hand", {0, -0.25f, 0});
};
