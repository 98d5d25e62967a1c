#include "world/Net.h"

#include "common/Noise.h"
#include "world/GoalShape.h"

using namespace GoalShape;

namespace
{
	constexpr int cAcross = 28, cRoof = 3, cBack = 13, cInto = 6;
	constexpr float cWidth = 2.0f * cSide - 0.04f;

	const Vec2 cBar{cPost, cTop}, cFold{cRoofDepth, cHeight - 0.02f}, cGround{cDepth, 0.03f};		// depth behind the line, height

	/// Taut between bar, stays and ground, it hangs through only as far as its own weight takes it.
	Vec3 OnRoof(float inAcross /* -1 to 1 */, float inBack /* 0 to 1 */)
	{
		const Vec2 cut = Blend(cBar, cFold, inBack);
		return {inAcross * cWidth * 0.5f, cut.y - 0.03f * inBack * (1.0f - std::pow(inAcross, 4.0f)), cut.x};
	}

	Vec3 OnBack(float inAcross, float inDown)
	{
		const Vec2 cut = Blend(cFold, cGround, inDown);
		const float loose = 1.0f - std::pow(inAcross, 4.0f), folds = 0.015f * std::sin(inAcross * 9.0f + 0.7f);
		return {inAcross * cWidth * 0.5f, cut.y - 0.03f * (1.0f - inDown) * loose, cut.x + (folds - 0.05f) * std::sin(inDown * cPi) * loose};
	}

	/// From the post to the stay.
	Vec3 OnSide(float inSide, float inInto, float inDown)
	{
		const Vec2 cut = Blend(Blend(cBar, {cPost, cGround.y}, inDown), Blend(cFold, cGround, inDown), inInto);
		return {inSide * (cWidth * 0.5f - 0.03f * std::sin(inInto * cPi) * std::sin(inDown * cPi)), cut.y, cut.x};
	}

	/// Cords have no front: light falls on them as on what faces the kicker.
	constexpr Vec3 cTowardsKicker{0.0f, 0.6f, -0.8f};
}

MeshData NetMesh(const Net& inNet)
{
	MeshBuilder net("net");
	const auto patch = [&](int inColumns, int inRows, const auto& inPlace) {
		std::vector<uint32_t> before;
		for (int y = 0; y <= inRows; ++y)
		{
			std::vector<uint32_t> row;
			for (int x = 0; x <= inColumns; ++x)
			{
				const auto [place, meshes] = inPlace(static_cast<float>(x) / static_cast<float>(inColumns), static_cast<float>(y) / static_cast<float>(inRows));
				row.push_back(net.Corner(place, cTowardsKicker, meshes + Vec2{0.5f, 0.5f}));		// a cord lies on each edge
			}
			for (int x = 0; y > 0 && x < inColumns; ++x)
				net.Quad(row[x], before[x], before[x + 1], row[x + 1]);
			before = std::move(row);
		}
	};
	const auto meshes = [&](float inLength) { return std::round(inLength / inNet._MeshSize); };
	const float across = meshes(cWidth), into = meshes(Distance(cBar, cFold)), down = meshes(Distance(cFold, cGround));
	patch(cAcross, cRoof, [&](float x, float y) { return std::pair(OnRoof(2.0f * x - 1.0f, y), Vec2{x * across, (1.0f - y) * into}); });
	patch(cAcross, cBack, [&](float x, float y) { return std::pair(OnBack(2.0f * x - 1.0f, y), Vec2{x * across, -y * down}); });
	for (const float side : {-1.0f, 1.0f})
		patch(cInto, cBack, [&](float x, float y) {
			const Vec3 place = OnSide(side, x, y);
			return std::pair(place, Vec2{(place.z - cPost) / inNet._MeshSize, -y * down});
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
