#include "world/Net.h"

#include "common/Noise.h"
#include "world/GoalShape.h"

using namespace GoalShape;

namespace
{
	constexpr int cAcross = 28, cDown = 16, cInto = 6;
	constexpr float cWidth = 2.0f * cSide - 0.04f;

	const Vec2 cBar{cPost, cTop}, cFold{cRoofDepth, cHeight - 0.06f}, cGround{cDepth, 0.03f};		// depth behind the line, height

	float CutLength()										{ return Distance(cBar, cFold) + Distance(cFold, cGround); }

	/// The net's cut from the crossbar over its fold to the ground, 0 to 1. It sags on its way.
	Vec2 Cut(float inShare)
	{
		const float roof = Distance(cBar, cFold), back = Distance(cFold, cGround), along = inShare * (roof + back);
		if (along < roof)
		{
			const float t = along / roof;
			return Blend(cBar, cFold, t) - Vec2{0.0f, 0.15f * 4.0f * t * (1.0f - t)};
		}
		const float t = (along - roof) / back;
		return Blend(cFold, cGround, t) + Vec2{-0.10f, -0.02f} * (4.0f * t * (1.0f - t));
	}

	Vec3 OnSheet(float inAcross /* -1 to 1 */, float inDown /* 0 to 1 */)
	{
		const Vec2 cut = Cut(inDown);
		const float loose = std::sin(inDown * cPi) * (1.0f - std::pow(std::abs(inAcross), 4.0f));		// held at all edges
		const float folds = 0.06f * std::sin(inAcross * 9.0f + 0.7f) * SmoothStep(0.35f, 0.9f, inDown);
		const float swags = 0.05f * (1.0f + std::cos(inAcross * cPi * 7.0f)) * SmoothStep(0.0f, 0.12f, inDown) * SmoothStep(0.6f, 0.3f, inDown);	// between the hooks
		return {inAcross * cWidth * 0.5f, std::max(cut.y - 0.30f * (1.0f - inDown) * loose - swags, 0.02f), cut.x + (0.14f + folds) * loose};
	}

	/// Cords have no front: light falls on them as on what faces the kicker.
	constexpr Vec3 cTowardsKicker{0.0f, 0.6f, -0.8f};
}

MeshData NetMesh(const Net& inNet)
{
	MeshBuilder net("net");
	const auto patch = [&](int inColumns, const auto& inPlace) {
		std::vector<uint32_t> before;
		for (int y = 0; y <= cDown; ++y)
		{
			std::vector<uint32_t> row;
			for (int x = 0; x <= inColumns; ++x)
			{
				const auto [place, uv] = inPlace(static_cast<float>(x) / static_cast<float>(inColumns), static_cast<float>(y) / cDown);
				row.push_back(net.Corner(place, cTowardsKicker, uv / inNet._MeshSize));
			}
			for (int x = 0; y > 0 && x < inColumns; ++x)
				net.Quad(row[x], before[x], before[x + 1], row[x + 1]);
			before = std::move(row);
		}
	};
	patch(cAcross, [](float x, float y) { return std::pair(OnSheet(2.0f * x - 1.0f, y), Vec2{x * cWidth, -y * CutLength()}); });
	for (const float side : {-1.0f, 1.0f})
		patch(cInto, [&](float x, float y) {
			const Vec2 cut = Cut(y);
			const float depth = cPost + (cut.x - cPost) * x, belly = 0.10f * std::sin(x * cPi) * std::sin(Clamp01(cut.y / cHeight) * cPi);
			return std::pair(Vec3{side * (cWidth * 0.5f - belly), cut.y, depth}, Vec2{depth, cut.y});
		});

	// It gives way where the ball strikes: a pocket as deep as the ball gets, with the cords beside it drawn in. Places between
	// these shapes are blends of them.
	constexpr float cWide = 1.0f, cHigh = 0.8f, cEnd = 2.1f;		// metres; where the ball is held, behind the line
	MeshData mesh = net.Finish();
	for (const float height : {0.55f, 1.75f})
		for (const float middle : {-2.9f, -1.45f, 0.0f, 1.45f, 2.9f})
		{
			MeshData::BlendShape shape{"Pocket"};
			for (const MeshData::Vertex& vertex : mesh.mVertices)
			{
				const Vec3 p = vertex.mPosition;
				const float across = (p.x - middle) / cWide, up = (p.y - height) / cHigh, held = Clamp01(p.z / 0.6f) * Clamp01(p.y / 0.25f);
				const float push = std::exp(-(across * across + up * up)) * held;
				shape.mMoves.push_back({-0.68f * across * push, -0.5f * up * push, std::max(cEnd - p.z, 0.3f) * push});
				shape.mNormalMoves.emplace_back();
			}
			mesh.mBlendShapes.push_back(std::move(shape));
		}
	return mesh;
}

Painting NetPicture(const Net& inNet)
{
	static constexpr int cPixels = 128;						// one mesh of the net
	const float thickness = inNet._Cord / inNet._MeshSize;
	Painting picture(cPixels, cPixels);
	picture.Paint([&](Vec2 p, Color) {
		const Vec2 place = p / static_cast<float>(cPixels);
		const auto cord = [&](float inAcross, float inAlong) {
			const float middle = 0.5f + 0.012f * std::sin(inAlong * 2.0f * cPi), distance = std::abs(inAcross - middle) / (thickness * 0.5f);
			return std::pair(1.0f - SmoothStep(0.7f, 1.2f, distance), 1.0f - 0.16f * distance * distance);
		};
		const auto [upright, uprightShade] = cord(place.x, place.y);
		const auto [level, levelShade] = cord(place.y, place.x);
		const float knot = 1.0f - SmoothStep(0.7f, 1.1f, Distance(place, Vec2{0.5f, 0.5f}) / (thickness * 0.95f));
		Color color = Shaded(inNet._Color, std::max({upright * uprightShade, level * levelShade, knot, 0.84f}));
		color.a = std::max({upright, level, knot});
		return color;
	});
	return picture;
}
