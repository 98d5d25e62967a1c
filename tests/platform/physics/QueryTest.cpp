#include "PhysicsTest.h"

#include "platform/physics/CollisionMesh.h"

using QueryTest = PhysicsTest;

namespace
{
	/// A square of the x-z plane with a side of 2, as two triangles.
	struct Square : AssetObject, CollisionMesh
	{
		std::vector<Vec3> mPoints{{-1, 0, -1}, {-1, 0, 1}, {1, 0, 1}, {1, 0, -1}};
		std::vector<uint32_t> mTriangles{0, 1, 2, 0, 2, 3};

		std::vector<Vec3> CollisionPoints() const override					{ return mPoints; }
		const std::vector<uint32_t>& CollisionTriangles() const override	{ return mTriangles; }
	};

	MeshCollider& Floor(Vec3 inPosition, float inScale)
	{
		SceneObject& object = PhysicsTest::Object("Floor", inPosition);
		object.pTransform().pLocalScale({inScale, 1, inScale});
		return object.Add<MeshCollider>([](MeshCollider& m) { m.pMesh(Asset("square", AssetKind::Mesh, std::make_shared<Square>())); });
	}
}

TEST_F(QueryTest, ARayFindsEachShapeWhereItIs)
{
	SceneObject& parent = Object("Parent");
	parent.pTransform().pLocalScale({2, 2, 2});
	SceneObject& box = Object("Box", {0, 0, 3}, parent);
	box.Add<BoxCollider>([](BoxCollider& b) { b.pSize({1, 1, 0.5f}); });
	Object("Sphere", {0, 0.1f, 6}, parent).Add<SphereCollider>([](SphereCollider& s) { s.pRadius(0.25f); s.pTrigger(true); });
	SceneObject& capsule = Object("Capsule", {0, 0, 9}, parent);
	capsule.Add<CapsuleCollider>([](CapsuleCollider& c) { c.pRadius(0.1f); c.pHeight(1); c.pAxis(CapsuleCollider::Axis::Z); });
	capsule.pLayer(5);
	Floor({0, 0, 12}, 1).pTransform().pEuler({-90, 0, 0});

	const Ray ray{{0, 0, 0}, Vec3::Forward()};
	const std::vector<RayHit> hits = Physics::AllHits(ray);
	ASSERT_EQ(hits.size(), 4u);
	const float expected[] = {2.5f, 6.0f - std::sqrt(0.25f - 0.01f), 8.0f, 12.0f};
	for (size_t i = 0; i < 4; ++i)
		EXPECT_NEAR(hits[i].mDistance, expected[i], 1e-4f) << hits[i].mCollider->pObject().pName();
	EXPECT_LT(Distance(hits[0].mNormal, {0, 0, -1}), 1e-4f);
	EXPECT_LT(Distance(hits[1].mNormal, Vec3{0, -0.1f, -std::sqrt(0.24f)} / 0.5f), 1e-4f);
	EXPECT_LT(Distance(hits[3].mNormal, {0, 0, -1}), 1e-4f);

	EXPECT_EQ(Physics::AllHits(ray, 6.0f).size(), 2u);
	EXPECT_EQ(Physics::FirstHit(ray, Physics::cEndless, 1u << 5)->mCollider->pObject().pName(), "Capsule");
	EXPECT_FALSE(Physics::FirstHit({{0, 0, 0}, -Vec3::Forward()}));
	EXPECT_NEAR(Physics::FirstHit({{0, 0, 3}, Vec3::Forward()})->mDistance, expected[1] - 3, 1e-4f);		// out of the box where it starts

	box.pTransform().pPosition({5, 0, 3});			// seen at once
	EXPECT_EQ(Physics::FirstHit(ray)->mCollider->pObject().pName(), "Sphere");
}

TEST_F(QueryTest, ASphereFindsWhatItTouchesTriggersToo)
{
	Box("Turned", {2, 0, 0}, {2, 2, 2}).pTransform().pEuler({0, 45, 0});	// an edge towards the middle, 0.586 m away
	Box("Trigger", {0, 2, 0}, {2, 2, 2}, true);
	Floor({0, -1, 0}, 2);
	Box("Off", {0, 0, 0}, {1, 1, 1}).pObject().pActive(false);

	const auto names = [](float inRadius) {
		std::string all;
		for (const Ref<Collider>& found : Physics::InSphere({}, inRadius))
			all += found->pObject().pName() + " ";
		return all;
	};
	EXPECT_EQ(names(0.58f), "");
	EXPECT_EQ(names(0.59f), "Turned ");
	EXPECT_EQ(names(1.01f), "Turned Trigger Floor ");
}

TEST_F(QueryTest, ABallRollsOverTheSeamsOfAMesh)
{
	Floor({0, 0, 0}, 20);
	Floor({0, 0, 40}, 20);
	Body& ball = Ball({0.3f, cRadius, -15}, {0.5f, 0, 18});
	for (int i = 0; i < 150; ++i)
	{
		Engine::Advance();
		ASSERT_NEAR(ball.pPosition().y, cRadius, 0.002f);
	}
	EXPECT_GT(ball.pPosition().z, 15.0f);
	EXPECT_NEAR(ball.pVelocity().x / ball.pVelocity().z, 0.5f / 18, 0.001f);

	Body& drop = Ball({3, 30, 3}, {0, -90, 0});
	Engine::Advance(100);
	EXPECT_GT(drop.pPosition().y, 0.1f);
}
