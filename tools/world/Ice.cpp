#include "world/Recipes.h"

#include "common/Maker.h"
#include "common/MeshBuilder.h"
#include "common/Noise.h"
#include "common/Painting.h"

void IceRecipe::Make(MadeAssets& outAssets) const
{
	constexpr int cPixels = 256, cSides = 7;
	Painting picture(cPixels, cPixels);
	picture.Paint([&](Vec2 p, Color) {
		const Vec2 place = p / static_cast<float>(cPixels);
		const float cloud = TiledClouds(place, 4, 4, 7);
		const float crack = SmoothStep(0.03f, 0.0f, std::abs(TiledClouds(place, 3, 3, 19) - 0.5f));
		const float frost = std::max(SmoothStep(0.5f, 0.8f, cloud), crack * 0.8f);
		Color color = Blend(_Color, _Frost, frost);
		color.a = Blend(0.42f, 0.9f, frost);
		return color;
	});

	// Rings of corners, a little out of place, with flat faces between them.
	static constexpr Vec2 cRings[] = {{0.40f, -1.05f}, {0.47f, -0.6f}, {0.44f, 0.2f}, {0.40f, 0.7f}, {0.22f, 0.98f}};		// radius, height
	const auto corner = [&](size_t inRing, int inSide) {
		const uint32_t side = static_cast<uint32_t>(inSide % cSides), ring = static_cast<uint32_t>(inRing);
		const float angle = (static_cast<float>(side) + 0.5f * Hash(side, ring, 1)) * 2.0f * cPi / cSides;
		const float radius = cRings[inRing].x * (0.88f + 0.24f * Hash(side, ring, 2));
		const float height = cRings[inRing].y + (inRing == 0 ? 0.0f : 0.12f * (Hash(side, ring, 3) - 0.5f));
		return Vec3{std::cos(angle) * radius, height, std::sin(angle) * radius * 0.8f};
	};
	MeshBuilder mesh("ice");
	for (int side = 0; side < cSides; ++side)
	{
		for (size_t ring = 0; ring + 1 < std::size(cRings); ++ring)
		{
			const float light = 0.86f + 0.28f * Hash(static_cast<uint32_t>(side), static_cast<uint32_t>(ring), 4);
			mesh.mColor = Shaded({0.9f, 0.9f, 0.9f, 1.0f}, light);
			const float u = static_cast<float>(side) / cSides, v = static_cast<float>(ring) / 4.0f;
			mesh.Face(corner(ring, side + 1), corner(ring + 1, side + 1), corner(ring + 1, side), corner(ring, side), {u, v, 1.0f / cSides, 0.25f});
		}
		const Vec3 top{0.03f, 1.04f, 0.0f}, a = corner(std::size(cRings) - 1, side + 1), b = corner(std::size(cRings) - 1, side);
		mesh.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
		mesh.Face(a, top, top, b, {0.3f, 0.3f, 0.1f, 0.1f});
	}
	outAssets.Add(mesh.Finish(), "powers/ice_mesh");
	outAssets.Add(picture, "powers/ice_picture");
	outAssets.Add(std::string("{\"shader\": \"Lit/See-through\", \"_MainTex\": \"powers/ice_picture\", \"_Gloss\": 0.8}\n"), "powers/ice.material.json");
}
