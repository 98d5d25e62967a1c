#include "Samples.h"

#include "MatchScene.h"
#include "ToyFigure.h"

#include "platform/render/Camera.h"
#include "platform/render/Light.h"
#include "platform/render/Line.h"
#include "platform/render/Particles.h"
#include "platform/render/Text3D.h"
#include "platform/render/Trail.h"
#include "platform/scene/Scenes.h"

#include <numbers>

namespace
{
	MeshData Ball(float inRadius)
	{
		constexpr uint32_t cRings = 24, cSides = 48;
		MeshData mesh;
		mesh.mName = "Ball";
		for (uint32_t ring = 0; ring <= cRings; ++ring)
			for (uint32_t side = 0; side <= cSides; ++side)
			{
				const float up = cPi * static_cast<float>(ring) / cRings, round = 2.0f * cPi * static_cast<float>(side) / cSides;
				MeshData::Vertex vertex;
				vertex.mNormal = {std::sin(up) * std::cos(round), -std::cos(up), std::sin(up) * std::sin(round)};
				vertex.mPosition = vertex.mNormal * inRadius;
				vertex.mUv = {static_cast<float>(side) / cSides, static_cast<float>(ring) / cRings};
				mesh.mVertices.push_back(vertex);
			}
		for (uint32_t ring = 0; ring < cRings; ++ring)
			for (uint32_t side = 0; side < cSides; ++side)
			{
				const uint32_t a = ring * (cSides + 1) + side, c = a + cSides + 1;
				mesh.mIndices.insert(mesh.mIndices.end(), {a, c, a + 1, a + 1, c, c + 1});
			}
		return mesh;
	}

	MeshData Square(float inHalf)									// on the ground
	{
		MeshData mesh;
		mesh.mName = "Square";
		for (const Vec2 corner : {Vec2{-1, -1}, Vec2{-1, 1}, Vec2{1, 1}, Vec2{1, -1}})
			mesh.mVertices.push_back({{corner.x * inHalf, 0.0f, corner.y * inHalf}, {0, 1, 0}, (corner + Vec2{1, 1}) * 0.5f, {}});
		mesh.mIndices = {0, 1, 2, 0, 2, 3};
		return mesh;
	}

	/// The twelve black panels of a ball, where the corners of an icosahedron are.
	AssetOf<Texture> BallPicture()
	{
		const AssetOf<Texture> picture = Texture::Create("Ball", 512, 256, TextureFormat::RGBA32, true);
		std::vector<uint8_t> pixels;
		constexpr float cGolden = std::numbers::phi_v<float>;
		for (int y = 0; y < 256; ++y)
			for (int x = 0; x < 512; ++x)
			{
				const float up = cPi * (static_cast<float>(y) + 0.5f) / 256.0f, round = 2.0f * cPi * (static_cast<float>(x) + 0.5f) / 512.0f;
				const Vec3 p{std::sin(up) * std::cos(round), -std::cos(up), std::sin(up) * std::sin(round)};
				float nearest = 0.0f;
				for (const float a : {-1.0f, 1.0f})
					for (const float b : {-cGolden, cGolden})
						for (const Vec3 corner : {Vec3{0, a, b}, Vec3{a, b, 0}, Vec3{b, 0, a}})
							nearest = std::max(nearest, p.Dot(corner.Normalised()));
				const auto value = static_cast<uint8_t>(nearest > 0.93f ? 40 : 247);
				pixels.insert(pixels.end(), {value, value, value, 255});
			}
		picture->SetPixels(std::move(pixels));
		return picture;
	}

	AssetOf<Texture> SoftDot()
	{
		const AssetOf<Texture> picture = Texture::Create("Dot", 64, 64, TextureFormat::Alpha8, true);
		std::vector<uint8_t> pixels;
		for (int y = 0; y < 64; ++y)
			for (int x = 0; x < 64; ++x)
			{
				const float out = Vec2{static_cast<float>(x) - 31.5f, static_cast<float>(y) - 31.5f}.Length() / 31.5f;
				const float part = Clamp01(1.0f - out);
				pixels.push_back(static_cast<uint8_t>(255.0f * part * part * (3.0f - 2.0f * part)));
			}
		picture->SetPixels(std::move(pixels));
		return picture;
	}

	MeshRenderer& AddMesh(const std::string& inName, const AssetOf<Mesh>& inMesh, const AssetOf<Material>& inMaterial, Vec3 inPlace)
	{
		SceneObject& object = SceneObject::Create(inName);
		object.pTransform().pPosition(inPlace);
		auto& renderer = object.Add<MeshRenderer>();
		renderer.pMesh(inMesh);
		renderer.SetMaterial(inMaterial);
		return renderer;
	}

	void AddShadow(Vec3 inPlace, float inHalf)
	{
		const AssetOf<Material> shadow = Material::Create("Unlit/Shadow", "Shadow");
		shadow->pMainTexture(SoftDot());
		shadow->pColor({0.0f, 0.10f, 0.0f, 0.55f});
		AddMesh("Shadow", Mesh::Create(Square(inHalf)), shadow, {inPlace.x, 0.01f, inPlace.z}).pCastsShadows(false);
	}

	/// Sun, grass and a camera that looks at a point.
	Camera& AddDay(Vec3 inEye, Vec3 inTarget, float inFieldOfView)
	{
		SceneObject& sun = SceneObject::Create("Sun");
		sun.pTransform().pRotation(Quat::Look({0.55f, -1.0f, 0.35f}));
		sun.Add<Light>();

		const AssetOf<Material> grass = Material::Create("Lit", "Grass");
		grass->pColor(Color::FromHex(0x5CB340));
		grass->Set("_Gloss", 0.0f);
		AddMesh("Grass", Mesh::Create(Square(60.0f)), grass, {}).pCastsShadows(false);

		SceneObject& eye = SceneObject::Create("Camera");
		eye.pTag("MainCamera");
		eye.pTransform().pPosition(inEye);
		eye.pTransform().LookAt(inTarget);
		auto& camera = eye.Add<Camera>();
		camera.pFieldOfView(inFieldOfView);
		return camera;
	}

	void BuildFigures()
	{
		AddDay({0.0f, 2.2f, -7.5f}, {0.0f, 1.1f, 0.0f}, 38.0f);
		const Color shirts[] = {Color::FromHex(0x2154D1), Color::FromHex(0xDB2129), Color::FromHex(0x2154D1), Color::FromHex(0xDB2129), Color::FromHex(0xFACC1A)};
		const Vec3 places[] = {{-0.75f, 0, 0.9f}, {0.75f, 0, 0.9f}, {-0.9f, 0, -1.1f}, {0.85f, 0, -1.1f}, {0.0f, 0, 3.4f}};
		int i = 0;
		for (const auto& [name, posture] : ToyFigure::Postures())
		{
			ToyFigure::Pose(ToyFigure::Create(name, places[i], i < 2 ? 160.0f : 205.0f, shirts[i]), posture);
			AddShadow(places[i], 0.55f);
			++i;
		}
	}

	void BuildBalls()
	{
		AddDay({0.0f, 0.75f, -2.4f}, {0.0f, 0.22f, 0.0f}, 40.0f);
		const AssetOf<Mesh> ball = Mesh::Create(Ball(0.11f));
		const AssetOf<Texture> panels = BallPicture();
		for (int i = 0; i < 5; ++i)
		{
			const AssetOf<Material> leather = Material::Create("Lit/Ball", "Ball");
			leather->pMainTexture(panels);
			leather->Set("_Gloss", 0.5f);
			leather->Set("_Trans", 1.0f - 0.2f * static_cast<float>(i));
			const Vec3 place{static_cast<float>(i - 2) * 0.16f, 0.11f, static_cast<float>(i) * 0.35f};
			AddMesh("Ball", ball, leather, place).pTransform().pRotation(Quat::FromEuler(20.0f, 40.0f * static_cast<float>(i), 0.0f));
			AddShadow(place, 0.2f);
		}
	}

	/// Evening: a dim sky, a spot from above and a warm lamp at the side.
	void BuildLamps()
	{
		AddDay({0.0f, 1.7f, -5.0f}, {0.0f, 0.9f, 0.0f}, 38.0f).pClearColor(Color::FromHex(0x16264F));
		Scenes::First<Light>()->pEnabled(false);
		Lighting::pAmbient(Color::FromHex(0x404858));
		const auto add = [](LightKind inKind, Vec3 inPlace, Vec3 inTarget, uint32_t inColor, float inStrength) {
			SceneObject& lamp = SceneObject::Create("Lamp");
			lamp.pTransform().pPosition(inPlace);
			lamp.pTransform().LookAt(inTarget, Vec3::Forward());
			auto& light = lamp.Add<Light>();
			light.pKind(inKind);
			light.pColor(Color::FromHex(inColor));
			light.pStrength(inStrength);
		};
		add(LightKind::Spot, {0.3f, 4.0f, -1.0f}, {0.0f, 0.5f, 0.0f}, 0xFFFFFF, 14.0f);
		add(LightKind::Point, {-1.6f, 1.0f, -0.6f}, {}, 0xFF9040, 2.0f);
		ToyFigure::Pose(ToyFigure::Create("Left", {-0.5f, 0, 0}, 170.0f, Color::FromHex(0xF2F2F2)), ToyFigure::Postures().begin()->second);
		ToyFigure::Pose(ToyFigure::Create("Right", {0.5f, 0, 0.2f}, 200.0f, Color::FromHex(0x2154D1)), ToyFigure::Postures().rbegin()->second);
	}

	/// A line that bends over the grass, and words that stand in the scene.
	void BuildWords()
	{
		AddDay({0.0f, 1.6f, -5.0f}, {0.0f, 1.2f, 0.0f}, 40.0f);
		auto& arc = SceneObject::Create("Arc").Add<Line>();
		std::vector<Vec3> points;
		for (int i = 0; i <= 24; ++i)
			points.push_back(QuadraticBezier({-1.2f, 0.1f, -1.0f}, {0.3f, 3.6f, 2.0f}, {1.2f, 0.4f, 6.0f}, static_cast<float>(i) / 24.0f));
		arc.pPoints(std::move(points));
		arc.pWidth(0.12f);
		arc.pStartColor(Color::FromHex(0xFACC1A));
		arc.pEndColor(Color::FromHex(0xDB2129, 0.3f));

		for (int i = 0; i < 2; ++i)
		{
			SceneObject& object = SceneObject::Create("Words");
			object.pTransform().pPosition({-0.1f, 0.9f - 0.5f * static_cast<float>(i), 0.0f});
			object.pTransform().pRotation(Quat::FromEuler(0.0f, 40.0f * static_cast<float>(i), 0.0f));
			auto& text = object.Add<Text3D>();
			text.pText(i == 0 ? "GOAL!" : "+250");
			text.pSize(0.5f);
			text.pColor(i == 0 ? Color() : Color::FromHex(0xFACC1A));
		}
	}

	/// Moves on a spiral, so that its trail shows bends.
	class Spiral : public Component
	{
	public:
		float mTime = 0.0f;

	protected:
		void Frame() override
		{
			mTime += 1.0f / 60.0f;
			pTransform().pPosition({std::sin(mTime * 5.0f) * 0.8f, 0.8f + mTime * 0.7f, std::cos(mTime * 5.0f) * 0.8f});
		}
		DESCRIBE(Spiral)
	};

	void BuildAir()
	{
		AddDay({0.0f, 1.9f, -6.0f}, {0.0f, 1.7f, 0.0f}, 42.0f);
		const AssetOf<Material> leather = Material::Create("Lit/Ball", "Ball");
		leather->pMainTexture(BallPicture());
		SceneObject& ball = AddMesh("Ball", Mesh::Create(Ball(0.11f)), leather, {}).pObject();
		ball.Add<Spiral>();
		ball.Add<Trail>([](Trail& t) {
			t.pTime(0.9f);
			t.pWidth(0.2f);
			t.pStartColor({1.0f, 1.0f, 1.0f, 0.9f});
			t.pEndColor({0.3f, 0.6f, 1.0f, 0.0f});
		});

		const AssetOf<Material> glow = Material::Create("Unlit/Glow", "Spark");
		glow->pMainTexture(SoftDot());
		SceneObject& fire = SceneObject::Create("Fire");
		fire.pTransform().pPosition({-1.0f, 0.25f, 0.0f});
		fire.pTransform().pRotation(Quat::Look(Vec3::Up(), Vec3::Forward()));
		fire.Add<Particles>([&](Particles& p) {
			p.SetMaterial(glow);
			p.pLook({.mRate = 40.0f, .mLifetime = {0.5f, 0.9f}, .mSpeed = {1.0f, 1.8f}, .mSize = {0.25f, 0.45f}, .mShape = ParticleShape::Cone, .mShapeSize = {0.12f, 0, 0},
					   .mConeAngle = 10.0f, .mColorOverLife = {Color::FromHex(0xFFC040, 0.6f), Color::FromHex(0xF05010, 0.4f), Color::FromHex(0xC01010, 0.0f)}});
			p.pLoop(true);
		});

		SceneObject& party = SceneObject::Create("Confetti");
		party.pTransform().pPosition({1.0f, 1.0f, 0.0f});
		party.pTransform().pRotation(Quat::Look(Vec3::Up(), Vec3::Forward()));
		party.Add<Particles>([&](Particles& p) {
			p.pLook({.mRate = 0.0f, .mBursts = {{0.0f, 160.0f}}, .mLifetime = {2.0f, 3.0f}, .mSpeed = {2.5f, 5.5f}, .mSize = {0.05f, 0.09f}, .mAngle = {0, 360}, .mSpin = {-300, 300},
					   .mShape = ParticleShape::Cone, .mShapeSize = {0.05f, 0, 0}, .mConeAngle = 28.0f, .mGravity = 0.5f, .mDrag = 0.7f,
					   .mColors = {Color::FromHex(0xDB2129), Color::FromHex(0x2154D1), Color::FromHex(0xFACC1A), Color::FromHex(0xF7F7F7)}});
		});
	}
}

const std::vector<Sample>& Samples()
{
	static const std::vector<Sample> samples{{"figures", BuildFigures}, {"balls", BuildBalls}, {"air", BuildAir, 75}, {"lamps", BuildLamps}, {"words", BuildWords}, {"match", BuildMatch}};
	return samples;
}
