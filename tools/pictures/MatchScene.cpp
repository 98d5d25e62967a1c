#include "MatchScene.h"

#include "platform/animation/ClipPlayer.h"
#include "platform/data/Bundle.h"
#include "platform/data/Json.h"
#include "platform/render/Camera.h"
#include "platform/render/Light.h"
#include "platform/render/Renderer.h"
#include "platform/core/Service.h"

#include <fstream>
#include <sstream>

namespace
{
	struct OpenBundles
	{
		std::vector<std::shared_ptr<Bundle>> mBundles;
	};

	AssetOf<Texture> Load(const std::string& inPath)		{ return Assets::Find(inPath, AssetKind::Texture); }

	AssetOf<Material> Look(const std::string& inShader, const std::string& inPicture = {}, Color inColor = {})
	{
		const AssetOf<Material> material = Material::Create(inShader, inPicture);
		material->pColor(inColor);
		if (!inPicture.empty())
			material->pMainTexture(Load(inPicture));
		material->Set("_Gloss", 0.0f);
		return material;
	}

	MeshRenderer& Add(const std::string& inMesh, const AssetOf<Material>& inLook, Vec3 inPlace = {})
	{
		if (const char* skip = std::getenv("SKIP"); skip && std::string(skip).find(inMesh) != std::string::npos) { static SceneObject& o = SceneObject::Create("x"); return o.Add<MeshRenderer>(); }
		SceneObject& object = SceneObject::Create(inMesh);
		object.pTransform().pPosition(inPlace);
		auto& renderer = object.Add<MeshRenderer>();
		renderer.pMesh(Assets::Find(inMesh, AssetKind::Mesh));
		renderer.SetMaterial(inLook);
		return renderer;
	}

	void AddBones(const Value& inBone, SceneObject& inParent)
	{
		SceneObject& bone = SceneObject::Create(inBone["name"].AsText(), inParent);
		bone.SetParent(inParent, Placement::Zero);
		const Value& place = inBone["position"];
		bone.pTransform().pLocalPosition({place[0].AsFloat(), place[1].AsFloat(), place[2].AsFloat()});
		for (size_t i = 0; i < inBone["children"].Size(); ++i)
			AddBones(inBone["children"][i], bone);
	}

	struct Person
	{
		Vec3 mPlace;
		float mTurn;
		const char* mClip;
		float mTime;
		uint32_t mSkin, mShirt, mShorts;
		const char* mHair;
	};

	void AddPerson(const Value& inBones, const Person& inPerson, const AssetOf<Texture>& inShadow)
	{
		SceneObject& figure = SceneObject::Create("Person");
		figure.pTransform().pPosition(inPerson.mPlace);
		figure.pTransform().pRotation(Quat::FromEuler(0.0f, inPerson.mTurn, 0.0f));
		AddBones(inBones, figure);

		const auto part = [&](const std::string& inMesh, uint32_t inColor, float inGloss) {
			SceneObject& object = SceneObject::Create(inMesh, figure);
			object.SetParent(figure, Placement::Zero);
			auto& renderer = object.Add<SkinnedRenderer>();
			renderer.pMesh(Assets::Find("figures/" + inMesh, AssetKind::Mesh));
			const AssetOf<Material> look = Look("Lit", {}, Color::FromHex(inColor));
			look->Set("_Gloss", inGloss);
			renderer.SetMaterial(look);
		};
		part("head", inPerson.mSkin, 0.3f);
		part("arms", inPerson.mSkin, 0.3f);
		part("knees", inPerson.mSkin, 0.3f);
		part("eyes", 0xFFFFFF, 1.0f);
		part(inPerson.mHair, 0xFFFFFF, 0.4f);
		part("shirt_home", inPerson.mShirt, 0.15f);
		part("shorts_home", inPerson.mShorts, 0.15f);
		part("socks_home", inPerson.mShirt, 0.15f);
		part("shoes_yellow", 0xFFFFFF, 0.6f);

		auto& player = figure.Add<ClipPlayer>();
		player.Add(Assets::Find(std::string("figures/") + inPerson.mClip, AssetKind::Clip), "Pose");
		player.Play("Pose");
		player["Pose"]->pTime(inPerson.mTime);
		player["Pose"]->pSpeed(0.0f);

		MeshData square;
		square.mName = "Shadow";
		for (const Vec2 corner : {Vec2{-1, -1}, Vec2{-1, 1}, Vec2{1, 1}, Vec2{1, -1}})
			square.mVertices.push_back({{corner.x * 0.55f, 0.0f, corner.y * 0.55f}, {0, 1, 0}, (corner + Vec2{1, 1}) * 0.5f, {}});
		square.mIndices = {0, 1, 2, 0, 2, 3};
		const AssetOf<Material> shadow = Material::Create("Unlit/Shadow", "Shadow");
		shadow->pMainTexture(inShadow);
		SceneObject& object = SceneObject::Create("Shadow");
		object.pTransform().pPosition(inPerson.mPlace + Vec3{0.0f, 0.02f, 0.0f});
		auto& renderer = object.Add<MeshRenderer>();
		renderer.pMesh(Mesh::Create(std::move(square)));
		renderer.SetMaterial(shadow);
	}
}

void BuildMatch()
{
	for (const char* name : {"national", "figures", "balls", "match", "effects"})
		State<OpenBundles>().mBundles.push_back(Bundle::Open(name, FilePath(Place::Shipped, std::string("Data/") + name)));

	SceneObject& sun = SceneObject::Create("Sun");
	sun.pTransform().pRotation(Quat::Look({0.55f, -1.0f, 0.35f}));
	sun.Add<Light>();

	Add("national/ground_mesh", Look("Lit", "national/ground_picture")).pCastsShadows(false);
	Add("national/marks_mesh", Look("Unlit/See-through", "national/marks_picture"));
	Add("national/scenery_mesh", Look("Lit", "national/trim_picture"));
	Add("national/boards_mesh", Look("Unlit", "national/boards_picture"));
	Add("national/sky_mesh", Look("Unlit", "national/sky_picture")).pCastsShadows(false);
	Add("national/rows_mesh", Look("Unlit/See-through", "national/rows_picture"));
	Add("national/net_mesh", Look("Unlit/See-through", "national/net_picture"));
	Add("match/goal_frame_mesh", Look("Lit"));
	const AssetOf<Material> crowd = Look("Tarrow!/Unlit/SpriteRampColor", "national/crowd_picture");
	crowd->Set("_Speed", 14.0f);
	crowd->Set("_Amount", 0.3f);
	crowd->Set("_HeroColor", Color::FromHex(0x2154D1));
	Add("national/crowd_mesh", crowd);

	const Vec3 ball{0.0f, 0.11f, -20.0f};
	Add("balls/classic_mesh", Look("Lit/Ball", "balls/classic_picture"), ball);

	const AssetOf<Texture> shadow = Load("effects/ground_shadow");
	std::stringstream text;
	text << std::ifstream(Files::Folder(Place::Shipped) + "/../made/bundles/figures/Bones.object.json").rdbuf();
	const Value bones = Json::Parse(text.str());
	const char* hairs[] = {"hair_short", "hair_afro", "hair_mohawk", "hair_buzz"};
	const uint32_t skins[] = {0xEDBD99, 0x61402E, 0xD99E75, 0x8C5C40};
	for (int i = 0; i < 4; ++i)
		AddPerson(bones, {{-1.3f + 0.62f * static_cast<float>(i), 0.0f, -10.85f}, 180.0f, "DefenderWall", 0.3f * static_cast<float>(i), skins[i], 0xFFFFFF, 0xFFFFFF, hairs[i]}, shadow);
	AddPerson(bones, {{0.9f, 0.0f, -0.6f}, 180.0f, "KeeperReady", 0.2f, 0xEDBD99, 0xFFFFFF, 0xFFFFFF, "hair_curls"}, shadow);
	AddPerson(bones, {ball.Flat(), 0.0f, "VolleyApproach", 1.2f, 0xD99E75, 0xFFFFFF, 0xFFFFFF, "hair_short"}, shadow);

	SceneObject& eye = SceneObject::Create("Camera");
	eye.pTag("MainCamera");
	eye.pTransform().pPosition(ball.Flat() + Vec3{0.0f, 2.4f, -6.0f});
	eye.pTransform().pRotation(Quat::FromEuler(8.0f, 0.0f, 0.0f));
	eye.Add<Camera>().pFieldOfView(43.5f);
}
