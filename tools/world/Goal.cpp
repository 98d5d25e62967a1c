#include "world/Recipes.h"

#include "common/Maker.h"
#include "common/MeshBuilder.h"
#include "common/Noise.h"
#include "common/Painting.h"

// The frame is the same everywhere: inner width 7.32, height 2.44, posts 0.12 thick.
static constexpr float cHalfWidth = 3.66f, cHeight = 2.44f, cPost = 0.06f;

namespace
{
	/// The net's cut from the crossbar over its highest fold to the ground, 0 to 1.
	struct NetProfile
	{
		float mRoofDepth, mDepth;

		Vec2 At(float inShare) const						// depth behind the line, height
		{
			const Vec2 bar{cPost, cHeight + cPost}, fold{mRoofDepth, cHeight - 0.06f}, ground{mDepth, 0.03f};
			const float roof = Distance(bar, fold), back = Distance(fold, ground), along = inShare * (roof + back);
			if (along < roof)
			{
				const float t = along / roof;
				return Blend(bar, fold, t) - Vec2{0.0f, 0.13f * 4.0f * t * (1.0f - t)};
			}
			const float t = (along - roof) / back;
			return Blend(fold, ground, t) + Vec2{-0.10f, -0.02f} * (4.0f * t * (1.0f - t));
		}
		float Length() const								{ return Distance(Vec2{cPost, cHeight + cPost}, Vec2{mRoofDepth, cHeight}) + Distance(Vec2{mRoofDepth, cHeight}, Vec2{mDepth, 0.0f}); }
	};

	Painting CordPicture(Color inColor, float inThickness)
	{
		static constexpr int cPixels = 128;					// one mesh of the net
		Painting picture(cPixels, cPixels);
		picture.Paint([&](Vec2 p, Color) {
			const Vec2 place = p / static_cast<float>(cPixels);
			const auto cord = [&](float inAcross, float inAlong) {
				const float middle = 0.5f + 0.012f * std::sin(inAlong * 2.0f * cPi);
				const float distance = std::abs(inAcross - middle) / (inThickness * 0.5f);
				return std::pair(1.0f - SmoothStep(0.7f, 1.2f, distance), 1.0f - 0.22f * distance * distance);
			};
			const auto [upright, uprightShade] = cord(place.x, place.y);
			const auto [level, levelShade] = cord(place.y, place.x);
			const float knot = 1.0f - SmoothStep(0.7f, 1.1f, Distance(place, Vec2{0.5f, 0.5f}) / (inThickness * 0.95f));
			Color color = Shaded(inColor, std::max({upright * uprightShade, level * levelShade, knot, 0.78f}));
			color.a = std::max({upright, level, knot});
			return color;
		});
		return picture;
	}
}

void GoalRecipe::Make(MadeAssets& outAssets) const
{
	const NetProfile profile{_RoofDepth, _Depth};

	MeshBuilder frame("goal_frame");
	frame.mColor = _FrameColor;
	const float side = cHalfWidth + cPost, top = cHeight + cPost;
	frame.Bar(std::array{Vec3{-side, -0.02f, 0.0f}, Vec3{-side, top, 0.0f}, Vec3{side, top, 0.0f}, Vec3{side, -0.02f, 0.0f}}, cPost, 24);

	// Stays and a bar on the ground hold the net.
	frame.mColor = Shaded(_FrameColor, 0.82f);
	for (const float x : {-side, side})
	{
		std::vector<Vec3> stay;
		const Vec3 start{x, top, cPost}, fold{x, cHeight + 0.02f, _RoofDepth}, ground{x, 0.03f, _Depth + 0.05f};
		stay.push_back(start);
		for (int i = 0; i <= 6; ++i)						// a soft bend at the fold
			stay.push_back(QuadraticBezier(Blend(fold, start, 0.25f), fold, Blend(fold, ground, 0.12f), static_cast<float>(i) / 6.0f));
		stay.push_back(ground);
		frame.Bar(stay, 0.022f, 8);
		frame.Bar(std::array{Vec3{x, 0.03f, cPost}, ground}, 0.025f, 8);
	}
	frame.Bar(std::array{Vec3{-side, 0.03f, _Depth + 0.05f}, Vec3{side, 0.03f, _Depth + 0.05f}}, 0.025f, 8);
	outAssets.Add(frame.Finish(), "goal/goal_frame_mesh");

	// The net: one sheet from the bar to the ground, and two sides.
	MeshBuilder net("goal_net");
	static constexpr int cAcross = 28, cDown = 16, cInto = 6;
	const float width = 2.0f * side - 0.04f;
	std::vector<std::vector<uint32_t>> sheet(cDown + 1, std::vector<uint32_t>(cAcross + 1));
	const auto sheetPoint = [&](float inAcross, float inDown) {	// -1 to 1, 0 to 1
		const Vec2 cut = profile.At(inDown);
		const float loose = std::sin(inDown * cPi) * (1.0f - std::pow(std::abs(inAcross), 4.0f));	// held at all edges
		const float folds = 0.05f * std::sin(inAcross * 9.0f + 0.7f) * SmoothStep(0.35f, 0.9f, inDown);
		return Vec3{inAcross * width * 0.5f, std::max(cut.y - 0.10f * loose * (1.0f - inDown), 0.02f), cut.x + 0.14f * loose + folds * loose};
	};
	const auto normalOf = [](Vec3 inRight, Vec3 inDown) { return inDown.Cross(inRight).Normalised(); };
	for (int y = 0; y <= cDown; ++y)
		for (int x = 0; x <= cAcross; ++x)
		{
			const float across = 2.0f * x / cAcross - 1.0f, down = static_cast<float>(y) / cDown, step = 0.01f;
			const Vec3 point = sheetPoint(across, down);
			sheet[y][x] = net.Corner(point, normalOf(sheetPoint(across + step, down) - point, sheetPoint(across, std::min(down + step, 1.0f)) - sheetPoint(across, std::min(down + step, 1.0f) - step)),
									 Vec2{across * width * 0.5f, -down * profile.Length()} / _MeshSize);
		}
	for (int y = 0; y < cDown; ++y)
		for (int x = 0; x < cAcross; ++x)
			net.Quad(sheet[y + 1][x], sheet[y][x], sheet[y][x + 1], sheet[y + 1][x + 1]);

	for (const float x : {-1.0f, 1.0f})
	{
		std::vector<std::vector<uint32_t>> wall(cDown + 1, std::vector<uint32_t>(cInto + 1));
		for (int y = 0; y <= cDown; ++y)
			for (int z = 0; z <= cInto; ++z)
			{
				const float down = static_cast<float>(y) / cDown, into = static_cast<float>(z) / cInto;
				const Vec2 cut = profile.At(down);
				const float height = cut.y, depth = cPost + (cut.x - cPost) * into;
				const float belly = 0.10f * std::sin(into * cPi) * std::sin(Clamp01(height / cHeight) * cPi);
				wall[y][z] = net.Corner({x * (width * 0.5f - belly), height, depth}, {x, 0.0f, 0.0f}, Vec2{depth, height} / _MeshSize);
			}
		for (int y = 0; y < cDown; ++y)
			for (int z = 0; z < cInto; ++z)
				net.Quad(wall[y + 1][z], wall[y][z], wall[y][z + 1], wall[y + 1][z + 1]);
	}

	// It gives way where the ball strikes: the whole sheet swings out there and is drawn in beside it.
	MeshData mesh = net.Finish();
	for (const auto& [name, middle] : {std::pair("Left", -2.35f), std::pair("Center", 0.0f), std::pair("Right", 2.35f)})
	{
		MeshData::BlendShape shape{name};
		for (const MeshData::Vertex& vertex : mesh.mVertices)
		{
			const Vec3 p = vertex.mPosition;
			const float away = (p.x - middle) / 1.5f, height = (p.y - 1.1f) / 1.1f;
			const float held = Clamp01(p.z / 0.9f) * Clamp01(p.y / 0.4f);
			const float push = std::exp(-(away * away + height * height)) * held;
			shape.mMoves.push_back({-0.12f * away * push, 0.10f * push, 0.62f * push});
			shape.mNormalMoves.push_back({0.5f * away * push, 0.5f * height * push, 0.0f});
		}
		mesh.mBlendShapes.push_back(std::move(shape));
	}
	outAssets.Add(mesh, "goal/goal_net_mesh");
	outAssets.Add(CordPicture(_NetColor, _CordThickness / _MeshSize), "goal/goal_net_picture");
}
