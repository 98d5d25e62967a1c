#include "common/Maker.h"
#include "world/MapLand.h"
#include "world/Trim.h"

#include <fmt/format.h>

namespace
{
	/// A flat shape with a raised middle on both sides, its front towards -z.
	void Emboss(MeshBuilder& outMesh, const std::vector<Vec2>& inRim, float inEdge, float inMiddle)
	{
		for (const float side : {-1.0f, 1.0f})
			for (size_t i = 0; i < inRim.size(); ++i)
			{
				const Vec2 a = inRim[i], b = inRim[(i + 1) % inRim.size()];
				const Vec3 p{0, 0, side * inMiddle}, q{a.x, a.y, side * inEdge}, r{b.x, b.y, side * inEdge};
				const Vec3 normal = side < 0.0f ? (q - p).Cross(r - p) : (r - p).Cross(q - p);
				const auto corner = [&](Vec3 inPlace) { return outMesh.Corner(inPlace, normal, outMesh.mUv); };
				if (side < 0.0f)
					outMesh.Triangle(corner(p), corner(q), corner(r));
				else
					outMesh.Triangle(corner(p), corner(r), corner(q));
			}
		for (size_t i = 0; i < inRim.size(); ++i)
		{
			const Vec2 a = inRim[i], b = inRim[(i + 1) % inRim.size()];
			outMesh.Face({b.x, b.y, -inEdge}, {a.x, a.y, -inEdge}, {a.x, a.y, inEdge}, {b.x, b.y, inEdge}, Trim::cWhite);
		}
	}

	/// Clockwise from the top: each second corner may lie nearer to the middle.
	std::vector<Vec2> Ring(int inCorners, float inOuter, float inInner)
	{
		std::vector<Vec2> rim;
		for (int i = 0; i < inCorners; ++i)
		{
			const float turn = 2.0f * cPi * static_cast<float>(i) / static_cast<float>(inCorners), size = i % 2 == 0 ? inOuter : inInner;
			rim.push_back({std::sin(turn) * size, std::cos(turn) * size});
		}
		return rim;
	}
}

void MapPiecesRecipe::Make(MadeAssets& outAssets) const
{
	outAssets.Add(Trim::Picture(), "careermap/land_picture");
	outAssets.Add("{\"shader\": \"Lit\", \"_MainTex\": \"careermap/land_picture\", \"repeat\": true, \"sharpness\": 2, \"_Gloss\": 0.05}\n", "careermap/land.material.json");
	const auto add = [&](const char* inName, const auto& inBuild) {
		MeshBuilder mesh(inName);
		mesh.mUv = Trim::cWhite.Centre();
		mesh.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
		inBuild(mesh);
		outAssets.Add(mesh.Finish(), fmt::format("careermap/{}_mesh", inName));
	};
	add("plain", [](MeshBuilder& m) { m.Face({-0.5f, 0, -0.5f}, {-0.5f, 0, 0.5f}, {0.5f, 0, 0.5f}, {0.5f, 0, -0.5f}, Trim::cWhite); });
	add("tile_base", [](MeshBuilder& m) { m.Turned(std::array{Vec2{2.7f, 0.0f}, Vec2{2.9f, 0.15f}, Vec2{2.9f, 0.55f}, Vec2{2.7f, 0.75f}, Vec2{0.0f, 0.76f}}, 40); });
	add("tile_top", [](MeshBuilder& m) { m.Turned(std::array{Vec2{2.25f, 0.7f}, Vec2{2.2f, 0.95f}, Vec2{2.05f, 1.02f}, Vec2{0.0f, 1.03f}}, 40); });
	add("dot", [](MeshBuilder& m) { m.Turned(std::array{Vec2{0.42f, 0.0f}, Vec2{0.42f, 0.14f}, Vec2{0.3f, 0.22f}, Vec2{0.0f, 0.23f}}, 16); });
	add("star", [&](MeshBuilder& m) {
		m.mColor = _Gold;
		Emboss(m, Ring(10, 1.0f, 0.5f), 0.12f, 0.34f);
	});
	add("lock", [&](MeshBuilder& m) {
		m.mColor = _Steel;
		std::vector<Vec3> shackle{{-0.55f, 0.9f, 0}};
		for (int i = 0; i <= 10; ++i)
			shackle.push_back({-std::cos(cPi * static_cast<float>(i) / 10.0f) * 0.55f, 1.35f + std::sin(cPi * static_cast<float>(i) / 10.0f) * 0.55f, 0});
		shackle.push_back({0.55f, 0.9f, 0});
		m.Bar(shackle, 0.15f, 10);
		m.mColor = _Gold;
		m.Box({-0.9f, -0.35f, -0.32f}, {0.9f, 1.0f, 0.32f}, true);
		m.mColor = Color::FromHex(0x3A2A10);
		m.Box({-0.11f, 0.05f, -0.36f}, {0.11f, 0.55f, -0.3f}, true);
	});
	for (const auto& [name, color, sign] : {std::tuple{"bagTraining", 0x3DA0EAu, 5}, {"bagStar", 0xA25BEAu, 10}, {"bagChampion", 0xF5A914u, 10}})		// as the store shows them
		add(name, [&](MeshBuilder& m) {
			m.mColor = Color::FromHex(color);
			m.Turned(std::array{Vec2{0.0f, 0.0f}, Vec2{0.86f, 0.02f}, Vec2{1.04f, 0.3f}, Vec2{1.06f, 0.62f}, Vec2{0.95f, 1.0f}, Vec2{0.7f, 1.32f}, Vec2{0.42f, 1.5f}, Vec2{0.42f, 1.62f},
				Vec2{0.62f, 1.9f}, Vec2{0.72f, 2.12f}, Vec2{0.5f, 2.08f}, Vec2{0.0f, 1.8f}}, 24);
			m.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
			std::vector<Vec3> cord;
			for (int i = 0; i <= 20; ++i)
				cord.push_back({std::sin(cPi * static_cast<float>(i) / 10.0f) * 0.44f, 1.56f, std::cos(cPi * static_cast<float>(i) / 10.0f) * 0.44f});
			m.Bar(cord, 0.09f, 8);
			m.mPlace = {{0.0f, 0.68f, -0.98f}, Quat::FromEuler(8.0f, 0.0f, 0.0f)};
			Emboss(m, Ring(24, 0.56f, 0.56f), 0.08f, 0.1f);
			m.mColor = Shaded(Color::FromHex(color), 0.7f);
			m.mPlace.mPosition.z -= 0.06f;
			Emboss(m, Ring(sign, 0.36f, sign == 10 ? 0.17f : 0.36f), 0.08f, 0.12f);
		});
	add("gate", [&](MeshBuilder& m) {								// an arch with a board, over the first tile of a stage
		m.mColor = _Wood;
		for (const float x : {-3.3f, 3.3f})
			m.Bar(std::array{Vec3{x, 0, 0}, Vec3{x, 6.2f, 0}}, 0.34f, 10);
		m.mColor = Shaded(_Wood, 0.85f);
		m.Box({-4.0f, 5.0f, -0.3f}, {4.0f, 7.4f, 0.3f}, true);
		m.mColor = Color::FromHex(0xFFF6DC);
		m.Box({-3.7f, 5.25f, -0.42f}, {3.7f, 7.15f, -0.28f}, true);
		m.mColor = _Steel;
		for (float x = -2.7f; x < 3.0f; x += 0.9f)
			m.Bar(std::array{Vec3{x, 0.2f, 0}, Vec3{x, 4.2f, 0}}, 0.1f, 6);
		for (const float y : {1.0f, 3.6f})
			m.Bar(std::array{Vec3{-3.3f, y, 0}, Vec3{3.3f, y, 0}}, 0.12f, 6);
	});
	add("crown", [&](MeshBuilder& m) {
		m.mColor = _Gold;
		Emboss(m, {{0.0f, 0.8f}, {0.45f, 0.1f}, {1.15f, 0.7f}, {0.9f, -0.6f}, {-0.9f, -0.6f}, {-1.15f, 0.7f}, {-0.45f, 0.1f}}, 0.12f, 0.34f);
	});
}
