#include "world/Recipes.h"

#include "common/Maker.h"
#include "common/MeshBuilder.h"
#include "common/Painting.h"
#include "world/GoalShape.h"

using namespace GoalShape;

void GoalRecipe::Make(MadeAssets& outAssets) const
{
	MeshBuilder frame("goal_frame");
	frame.mColor = _Color;
	frame.Bar(std::array{Vec3{-cSide, -0.02f, 0.0f}, Vec3{-cSide, cTop, 0.0f}, Vec3{cSide, cTop, 0.0f}, Vec3{cSide, -0.02f, 0.0f}}, cPost, 24);

	// What ties the net to bar and posts.
	constexpr float cTies = 0.5f;							// metres from one to the next
	frame.mColor = Shaded(_Color, 0.9f);
	const auto tie = [&](Vec3 inPlace, Vec3 inAlong) { frame.Bar(std::array{inPlace - inAlong * 0.012f, inPlace + inAlong * 0.012f}, cPost + 0.008f, 12); };
	for (float x = -cSide + cTies * 0.5f; x < cSide; x += cTies)
		tie({x, cTop, 0.0f}, {1.0f, 0.0f, 0.0f});
	for (float y = cTies * 0.5f; y < cTop; y += cTies)
		for (const float x : {-cSide, cSide})
			tie({x, y, 0.0f}, {0.0f, 1.0f, 0.0f});

	// Stays and a bar on the ground hold the net.
	frame.mColor = Shaded(_Color, 0.82f);
	for (const float x : {-cSide, cSide})
	{
		const Vec3 start{x, cTop, cPost}, fold{x, cHeight + 0.02f, cRoofDepth}, ground{x, 0.03f, cDepth + 0.05f};
		std::vector<Vec3> stay{start};
		for (int i = 0; i <= 6; ++i)						// a soft bend at the fold
			stay.push_back(QuadraticBezier(Blend(fold, start, 0.25f), fold, Blend(fold, ground, 0.12f), static_cast<float>(i) / 6.0f));
		stay.push_back(ground);
		frame.Bar(stay, 0.022f, 8);
		frame.Bar(std::array{Vec3{x, 0.03f, cPost}, ground}, 0.025f, 8);
	}
	frame.Bar(std::array{Vec3{-cSide, 0.03f, cDepth + 0.05f}, Vec3{cSide, 0.03f, cDepth + 0.05f}}, 0.025f, 8);
	outAssets.Add(frame.Finish(), "match/goal_frame_mesh");
	outAssets.Add("{\"shader\": \"Lit\", \"_Gloss\": 0.3}\n", "match/goal_frame.material.json");
}
