#include "presentation/lights/BlobShadow.h"

#include "platform/desktop/Headless.h"
#include "platform/render/Renderer.h"

#include <gtest/gtest.h>

TEST(BlobShadowTest, StaysOnTheGroundBelowItsTargetAndGoesWithIt)
{
	Headless world;
	SceneObject& jumper = SceneObject::Create("Jumper");
	SceneObject& object = SceneObject::Create("Shadow");
	auto& renderer = object.Add<MeshRenderer>();
	auto& shadow = object.Add<BlobShadow>();
	shadow.Initialize(Vec3::One() * 2.0f, jumper, false, 0.01f);

	jumper.pTransform().pPosition({3.0f, 1.5f, -2.0f});
	world.Frames(1);
	EXPECT_EQ(object.pTransform().pPosition(), (Vec3{3.0f, 0.01f, -2.0f}));
	EXPECT_TRUE(renderer.pEnabled());

	jumper.Destroy();
	world.Frames(2);
	EXPECT_FALSE(renderer.pEnabled());

	shadow.Initialize(Vec3::One(), SceneObject::Create("Next"), false, 0.0f);
	world.Frames(1);
	EXPECT_TRUE(renderer.pEnabled());
}
