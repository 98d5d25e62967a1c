#pragma once

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/render/Camera.h"
#include "platform/render/Graphics.h"
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>

/// Drawing that is not started: all its rules still hold.
struct RenderTest : testing::Test
{
	RenderTest()									{ Clock::UseVirtual({}); Scenes::Install(); Graphics::Install(); }
	~RenderTest() override							{ Engine::Reset(); }

	static Camera& AddCamera(Vec3 inPlace, Vec3 inAngles, float inFieldOfView = 60.0f)
	{
		SceneObject& object = SceneObject::Create("Camera");
		object.pTransform().pPosition(inPlace);
		object.pTransform().pEuler(inAngles);
		auto& camera = object.Add<Camera>();
		camera.pFieldOfView(inFieldOfView);
		return camera;
	}
};

inline void ExpectNear(Vec3 a, Vec3 b, float inTolerance = 1e-3f)
{
	EXPECT_NEAR(a.x, b.x, inTolerance);
	EXPECT_NEAR(a.y, b.y, inTolerance);
	EXPECT_NEAR(a.z, b.z, inTolerance);
}
