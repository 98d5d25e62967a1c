#include "ToyFigure.h"

#include "platform/render/Renderer.h"

namespace
{
	struct Bone
	{
		const char* mName;
		int mParent;
		Vec3 mPlace;												// relative to the parent
		Vec3 mTip;													// the same, from the bone
		float mStart, mEnd;											// how thick it is at both ends
		int mColor;													// 0 skin, 1 shirt, 2 shorts, 3 shoes
	};

	constexpr Bone cBones[] = {
		{"Hips", -1, {0, 0.92f, 0}, {0, 0.06f, 0}, 0.15f, 0.14f, 2},
		{"Chest", 0, {0, 0.12f, 0}, {0, 0.28f, 0}, 0.13f, 0.17f, 1},
		{"Head", 1, {0, 0.42f, 0}, {0, 0.13f, 0.01f}, 0.13f, 0.15f, 0},
		{"RightArm", 1, {0.21f, 0.29f, 0}, {0, -0.24f, 0}, 0.075f, 0.065f, 1},
		{"RightHand", 3, {0, -0.26f, 0}, {0, -0.24f, 0}, 0.055f, 0.06f, 0},
		{"LeftArm", 1, {-0.21f, 0.29f, 0}, {0, -0.24f, 0}, 0.075f, 0.065f, 1},
		{"LeftHand", 5, {0, -0.26f, 0}, {0, -0.24f, 0}, 0.055f, 0.06f, 0},
		{"RightThigh", 0, {0.09f, -0.04f, 0}, {0, -0.38f, 0}, 0.10f, 0.085f, 2},
		{"RightCalf", 7, {0, -0.41f, 0}, {0, -0.36f, 0}, 0.07f, 0.055f, 0},
		{"RightFoot", 8, {0, -0.40f, 0}, {0, -0.01f, 0.12f}, 0.06f, 0.065f, 3},
		{"LeftThigh", 0, {-0.09f, -0.04f, 0}, {0, -0.38f, 0}, 0.10f, 0.085f, 2},
		{"LeftCalf", 10, {0, -0.41f, 0}, {0, -0.36f, 0}, 0.07f, 0.055f, 0},
		{"LeftFoot", 11, {0, -0.40f, 0}, {0, -0.01f, 0.12f}, 0.06f, 0.065f, 3},
	};

	/// A bar with round ends along one bone. Near its start it follows the parent as well, so joints bend softly.
	void AddBar(MeshData& outMesh, size_t inBone, Vec3 inRest, Color inColor)
	{
		const Bone& bone = cBones[inBone];
		const Quat turn = Quat::Between(Vec3::Up(), bone.mTip);
		const float length = bone.mTip.Length();
		constexpr int cSides = 20, cRings = 17;
		const auto first = static_cast<uint32_t>(outMesh.mVertices.size());
		for (int ring = 0; ring < cRings; ++ring)
		{
			const float t = static_cast<float>(ring) / (cRings - 1);
			const bool low = t < 0.4f, high = t > 0.6f;				// caps at both ends, the bar between them
			const float angle = low ? -90.0f + t / 0.4f * 90.0f : high ? (t - 0.6f) / 0.4f * 90.0f : 0.0f;
			const float part = low ? 0.0f : high ? 1.0f : (t - 0.4f) / 0.2f;
			const float radius = Blend(bone.mStart, bone.mEnd, part);
			const float out = std::cos(angle * cDegToRad), up = std::sin(angle * cDegToRad);
			for (int side = 0; side <= cSides; ++side)
			{
				const float round = 2.0f * cPi * static_cast<float>(side) / cSides;
				const Vec3 normal{std::cos(round) * out, up, std::sin(round) * out};
				MeshData::Vertex vertex;
				vertex.mPosition = inRest + turn * (Vec3{0.0f, part * length, 0.0f} + normal * radius);
				vertex.mNormal = turn * normal;
				vertex.mUv = {static_cast<float>(side) / cSides, t};
				vertex.mColor = inColor;
				vertex.mBones[0] = static_cast<uint8_t>(inBone);
				if (bone.mParent >= 0 && low)
				{
					vertex.mBones[1] = static_cast<uint8_t>(bone.mParent);
					vertex.mWeights[1] = static_cast<uint8_t>(100.0f * (1.0f - t / 0.4f));
					vertex.mWeights[0] = static_cast<uint8_t>(255 - vertex.mWeights[1]);
				}
				outMesh.mVertices.push_back(vertex);
			}
		}
		for (uint32_t ring = 0; ring + 1 < cRings; ++ring)
			for (uint32_t side = 0; side < cSides; ++side)
			{
				const uint32_t a = first + ring * (cSides + 1) + side, b = a + 1, c = a + cSides + 1, d = c + 1;
				outMesh.mIndices.insert(outMesh.mIndices.end(), {a, c, b, b, c, d});
			}
	}
}

SceneObject& ToyFigure::Create(const std::string& inName, Vec3 inPlace, float inTurn, Color inShirt)
{
	SceneObject& figure = SceneObject::Create(inName);
	figure.pTransform().pPosition(inPlace);
	figure.pTransform().pRotation(Quat::FromEuler(0.0f, inTurn, 0.0f));
	SceneObject& skeleton = SceneObject::Create("Skeleton", figure);
	skeleton.SetParent(figure, Placement::Zero);

	MeshData mesh;
	mesh.mName = "Toy";
	const Color colors[] = {Color::FromHex(0xD99E75), inShirt, Color::FromHex(0xF2F2F2), Color::FromHex(0xFFD21F)};
	std::vector<SceneObject*> bones;
	for (size_t i = 0; i < std::size(cBones); ++i)
	{
		const Bone& bone = cBones[i];
		SceneObject& object = SceneObject::Create(bone.mName, bone.mParent < 0 ? skeleton : *bones[static_cast<size_t>(bone.mParent)]);
		object.SetParent(object.pParent(), Placement::Zero);
		object.pTransform().pLocalPosition(bone.mPlace);
		bones.push_back(&object);
		mesh.mBoneNames.push_back(bone.mName);
		mesh.mBoneRest.push_back(bone.mPlace + (bone.mParent < 0 ? Vec3() : mesh.mBoneRest[static_cast<size_t>(bone.mParent)]));
		AddBar(mesh, i, mesh.mBoneRest.back(), colors[bone.mColor]);
	}
	const AssetOf<Material> material = Material::Create("Lit", "Toy");
	material->Set("_Gloss", 0.35f);

	SceneObject& body = SceneObject::Create("Body", figure);
	body.SetParent(figure, Placement::Zero);
	auto& renderer = body.Add<SkinnedRenderer>();
	renderer.pMesh(Mesh::Create(std::move(mesh)));
	renderer.SetMaterial(material);
	return figure;
}

void ToyFigure::Pose(SceneObject& inFigure, const Posture& inPosture)
{
	for (const Bone& bone : cBones)
	{
		const auto angles = inPosture.find(bone.mName);
		inFigure.Descendant(bone.mName)->pTransform().pLocalEuler(angles == inPosture.end() ? Vec3() : angles->second);
	}
}

const std::map<std::string, ToyFigure::Posture>& ToyFigure::Postures()
{
	static const std::map<std::string, Posture> postures{
		{"1 stands", {{"RightArm", {0, 0, 10}}, {"LeftArm", {0, 0, -10}}}},
		{"2 runs", {{"Chest", {10, 0, 0}}, {"RightThigh", {-55, 0, 0}}, {"RightCalf", {60, 0, 0}}, {"LeftThigh", {25, 0, 0}}, {"LeftCalf", {50, 0, 0}},
					{"RightArm", {45, 0, 10}}, {"RightHand", {-80, 0, 0}}, {"LeftArm", {-45, 0, -10}}, {"LeftHand", {-80, 0, 0}}}},
		{"3 kicks", {{"Hips", {-10, 20, 0}}, {"RightThigh", {-75, 0, 5}}, {"RightCalf", {10, 0, 0}}, {"LeftThigh", {8, 0, 0}}, {"LeftCalf", {8, 0, 0}},
					 {"RightArm", {50, 0, 30}}, {"LeftArm", {-40, 0, -70}}, {"LeftHand", {-20, 0, 0}}}},
		{"4 wins", {{"Chest", {-8, 0, 0}}, {"Head", {-12, 0, 0}}, {"RightArm", {0, 0, 155}}, {"LeftArm", {0, 0, -155}}, {"RightHand", {-15, 0, 0}}, {"LeftHand", {-15, 0, 0}},
					{"RightThigh", {0, 0, 10}}, {"LeftThigh", {0, 0, -10}}}},
		{"5 guards", {{"Hips", {0, 0, 0}}, {"Chest", {25, 0, 0}}, {"Head", {-20, 0, 0}}, {"RightThigh", {-40, 0, 12}}, {"LeftThigh", {-40, 0, -12}}, {"RightCalf", {65, 0, 0}},
					  {"LeftCalf", {65, 0, 0}}, {"RightArm", {-35, 0, 35}}, {"LeftArm", {-35, 0, -35}}, {"RightHand", {-50, 0, 0}}, {"LeftHand", {-50, 0, 0}}}}
	};
	return postures;
}
