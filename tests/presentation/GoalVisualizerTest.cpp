#include "presentation/effects/GoalVisualizerAnimation.h"

#include "platform/core/Time.h"
#include "platform/desktop/Headless.h"
#include "platform/render/Renderer.h"

#include <gtest/gtest.h>

TEST(GoalVisualizerTest, AZoneLightsUpForASecondEachTimeAlsoInSlowMotion)
{
	Headless world;
	SceneObject& marker = SceneObject::Create("Marker");
	auto& renderer = marker.Add<MeshRenderer>();
	renderer.SetMaterial(Material::Create("Unlit/Tinted"));
	marker.Add<GoalVisualizerAnimation>();
	Time::pScale(0.1f);
	for (int goal = 0; goal < 2; ++goal)
	{
		marker.pActive(false);
		marker.pActive(true);
		for (const float alpha : {0.0f, 2.0f / 3.0f, 1.0f, 1.0f, 2.0f / 3.0f, 0.0f})		// every 0.2 s
		{
			EXPECT_NEAR(renderer.OwnMaterial()->GetColor("_TintColor").a, alpha, 0.06f) << goal;
			world.Advance(0.2f);
		}
	}
}
