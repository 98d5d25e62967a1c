#include "platform/render/RenderTest.h"
#include "platform/render/Renderer.h"

namespace
{
	class Witness : public Component
	{
	public:
		std::string mSeen;

	protected:
		void OnSeen(bool inSeen) override			{ mSeen += inSeen ? "in " : "out "; }
		DESCRIBE(Witness)
	};

	MeshData Box(float inHalf)
	{
		MeshData mesh;
		mesh.mName = "Box";
		for (const float x : {-inHalf, inHalf})
			for (const float y : {-inHalf, inHalf})
				for (const float z : {-inHalf, inHalf})
					mesh.mVertices.push_back({{x, y, z}, {0, 1, 0}, {}, {}});
		mesh.mIndices = {0, 1, 2};
		return mesh;
	}

	struct VisibilityTest : RenderTest
	{
		static Witness& AddBox(Vec3 inPlace)
		{
			SceneObject& object = SceneObject::Create("Box");
			object.pTransform().pPosition(inPlace);
			object.Add<MeshRenderer>().pMesh(Mesh::Create(Box(0.5f)));
			return object.Add<Witness>();
		}
	};
}

TEST_F(VisibilityTest, ComponentsHearOnceWhenTheyEnterAndLeaveTheView)
{
	Camera& camera = AddCamera({}, {});
	Witness& box = AddBox({0.0f, 0.0f, 10.0f});
	Witness& behind = AddBox({0.0f, 0.0f, -10.0f});
	Engine::Advance(3);
	EXPECT_EQ(box.mSeen, "in ");
	EXPECT_EQ(behind.mSeen, "");

	box.pTransform().pPosition({0.0f, 0.0f, -10.0f});
	Engine::Advance(3);
	EXPECT_EQ(box.mSeen, "in out ");

	box.pTransform().pPosition({0.0f, 0.0f, 10.0f});
	Engine::Advance();
	camera.pMask(~box.pObject().pLayerBit());
	Engine::Advance();
	EXPECT_EQ(box.mSeen, "in out in out ");

	camera.pMask(~0u);
	Engine::Advance();
	camera.pEnabled(false);
	Engine::Advance();
	EXPECT_EQ(box.mSeen, "in out in out in out ");
}

TEST_F(VisibilityTest, AFigureIsWhereItsOwnBonesAre)
{
	MeshData mesh = Box(0.5f);
	mesh.mBoneNames = {"Hips", "Head"};
	mesh.mBoneRest = {{0, 0, 0}, {0, 1, 0}};
	for (MeshData::Vertex& vertex : mesh.mVertices)
		vertex.mBones[0] = vertex.mPosition.y > 0.0f ? 1 : 0;
	const AssetOf<Mesh> body = Mesh::Create(mesh);

	const auto add = [&](Vec3 inPlace) -> SkinnedRenderer& {			// two figures with bones of the same names
		SceneObject& figure = SceneObject::Create("Figure");
		figure.pTransform().pPosition(inPlace);
		SceneObject& hips = SceneObject::Create("Hips", figure);
		hips.SetParent(figure, Placement::Zero);
		SceneObject& head = SceneObject::Create("Head", hips);
		head.SetParent(hips, Placement::Zero);
		head.pTransform().pLocalPosition({0, 1, 0});
		SceneObject& skin = SceneObject::Create("Skin", figure);
		auto& renderer = skin.Add<SkinnedRenderer>();
		renderer.pMesh(body);
		return renderer;
	};
	SkinnedRenderer& first = add({0, 0, 0});
	SkinnedRenderer& second = add({20, 0, 0});
	EXPECT_TRUE(first.pBounds().Contains({0, 0, 0}));
	EXPECT_FALSE(first.pBounds().Contains({20, 0, 0}));
	EXPECT_TRUE(second.pBounds().Contains({20, 0, 0}));

	first.pObject().pParent()->Descendant("Head")->pTransform().pLocalPosition({0, 5, 0});
	EXPECT_TRUE(first.pBounds().Contains({0, 4.2f, 0}));

	// A figure's copy moves with its own bones.
	SceneObject& copy = SceneObject::Copy(*first.pObject().pParent(), {}, Pose{{0, 0, 50}, {}});
	EXPECT_TRUE(copy.Below<SkinnedRenderer>()->pBounds().Contains({0, 0, 50}));
	EXPECT_FALSE(copy.Below<SkinnedRenderer>()->pBounds().Contains({0, 0, 0}));
}
