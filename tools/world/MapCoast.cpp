#include "common/Maker.h"
#include "common/Noise.h"
#include "world/MapLand.h"
#include "world/Trim.h"

namespace
{
	/// Where the lands end.
	struct Stop
	{
		Vec2 mPlace, mOut;											// the way to the sea
		float mAlong;												// 0 beside the first land, 1 beside the last one
		float mMeadow;												// metres until the beach
	};

	/// From the camera along the first land, behind all of them, and back.
	std::vector<Stop> Edge(const CoastRecipe& inCoast)
	{
		static constexpr float cStep = 2.5f;
		static constexpr int cTurns = 6;
		std::vector<Stop> stops;
		const auto add = [&](Vec2 inPlace, Vec2 inOut) {
			const float along = (inPlace.y - inCoast._From) / (inCoast._To - inCoast._From), at = static_cast<float>(stops.size());
			const float bay = 1.5f * std::sin(at * 0.33f) + 0.9f * std::sin(at * 0.81f + 1.0f);
			stops.push_back({inPlace, inOut, along, Blend(inCoast._Meadow.x, inCoast._Meadow.y, along) + bay});
		};
		const auto side = [&](Vec2 inStart, Vec2 inEnd, Vec2 inOut) {
			const int steps = static_cast<int>((inEnd - inStart).Length() / cStep);
			for (int i = 0; i <= steps; ++i)
				add(inStart + (inEnd - inStart) * (static_cast<float>(i) / static_cast<float>(steps)), inOut);
		};
		const auto corner = [&](Vec2 inPlace, Vec2 inOut, Vec2 inNext) {
			for (int i = 1; i < cTurns; ++i)
				add(inPlace, (inOut * static_cast<float>(cTurns - i) + inNext * static_cast<float>(i)).Normalised());
		};
		const Vec2 left{0.0f, -1.0f}, far{-1.0f, 0.0f}, right{0.0f, 1.0f}, first{LandRecipe::cFar, inCoast._From}, last{LandRecipe::cFar, inCoast._To};
		side({LandRecipe::cNear, inCoast._From}, first, left);
		corner(first, left, far);
		side(first, last, far);
		corner(last, far, right);
		side(last, {LandRecipe::cNear, inCoast._To}, right);
		return stops;
	}

	/// A band along the coast; the call gives place and colour of its two lines.
	template <class Lines>
	void Belt(MeshBuilder& outMesh, const std::vector<Stop>& inEdge, Lines inLines)
	{
		std::array<uint32_t, 2> before{};
		for (size_t i = 0; i < inEdge.size(); ++i)
		{
			std::array<uint32_t, 2> now{};
			for (size_t line = 0; line < 2; ++line)
			{
				const auto [out, height, color] = inLines(inEdge[i], line);
				const Vec2 place = inEdge[i].mPlace + inEdge[i].mOut * out;
				outMesh.mColor = color;
				now[line] = outMesh.Corner({place.x, height, place.y}, Vec3::Up(), outMesh.mUv);
			}
			if (i > 0)
				outMesh.Quad(now[0], before[0], before[1], now[1]);
			before = now;
		}
	}

	/// Of a wave far out, as it is seen from the land: thick in its middle.
	void Crest(MeshBuilder& outMesh, Vec2 inPlace, float inLength, float inHeight)
	{
		static constexpr int cSteps = 6;
		std::array<uint32_t, 2> before{};
		for (int i = 0; i <= cSteps; ++i)
		{
			const float along = static_cast<float>(i) / cSteps * 2.0f - 1.0f, arch = 1.0f - along * along;
			const auto corner = [&](float inDepth) { return outMesh.Corner({inPlace.x - arch * inDepth, inHeight, inPlace.y + along * inLength * 0.5f}, Vec3::Up(), outMesh.mUv); };
			const std::array now{corner(0.95f), corner(0.5f)};
			if (i > 0)
				outMesh.Quad(before[0], now[0], now[1], before[1]);
			before = now;
		}
	}

	/// On a square, as large as a house.
	void Cup(MeshBuilder& outMesh, const CoastRecipe& inCoast)
	{
		const auto square = [&](Color inColor, float inSize, float inHeight) {
			outMesh.mColor = inColor;
			Spot(outMesh, inCoast._Cup, {inSize, inSize}, inHeight, 32);
		};
		square(inCoast._PathRim, 5.1f, 0.13f);
		square(inCoast._Path, 4.6f, 0.18f);
		outMesh.mPlace = {{inCoast._Cup.x, 0.0f, inCoast._Cup.y}, {}};
		outMesh.mColor = inCoast._Stone;
		outMesh.Turned(std::array{Vec2{2.5f, 0.1f}, Vec2{2.5f, 0.8f}, Vec2{1.8f, 0.85f}, Vec2{1.6f, 2.0f}, Vec2{1.8f, 2.2f}, Vec2{0.0f, 2.25f}}, 24);
		outMesh.mColor = inCoast._Gold;
		outMesh.Turned(std::array{Vec2{1.2f, 2.2f}, Vec2{1.1f, 2.5f}, Vec2{0.35f, 2.9f}, Vec2{0.3f, 3.6f}, Vec2{1.1f, 4.1f}, Vec2{1.65f, 5.0f}, Vec2{1.8f, 6.4f}, Vec2{1.55f, 6.4f}, Vec2{0.0f, 4.9f}}, 24);
		for (const float side : {-1.0f, 1.0f})						// its handles
		{
			std::vector<Vec3> handle;
			for (int i = 0; i <= 8; ++i)
			{
				const float turn = cPi * static_cast<float>(i) / 8.0f;
				handle.push_back({0.0f, 5.2f + 0.85f * std::cos(turn), side * (1.55f + 0.95f * std::sin(turn))});
			}
			outMesh.Bar(handle, 0.16f, 8);
		}
		outMesh.mPlace = {};
	}
}

void CoastRecipe::Make(MadeAssets& outAssets) const
{
	struct Line { float mOut, mHeight; Color mColor; };				// metres from the meadow's end
	const std::vector<Stop> edge = Edge(*this);
	const auto beyondMeadow = [](Line inFirst, Line inSecond) {
		return [=](const Stop& inStop, size_t inLine) {
			const Line& line = inLine == 0 ? inFirst : inSecond;
			return Line{inStop.mMeadow + line.mOut, line.mHeight, line.mColor};
		};
	};
	const Color wet = Shaded(_Sand, 0.86f), shallow = Blend(_Sea, _Foam, 0.35f), middle = Blend(_Sea, _Foam, 0.16f);

	MeshBuilder shore("shore"), surf("surf");
	shore.mUv = surf.mUv = Trim::cWhite.Centre();
	Belt(shore, edge, [&](const Stop& inStop, size_t inLine) {
		return inLine == 0 ? Line{0.0f, 0.0f, Blend(_Before, _After, inStop.mAlong)} : Line{inStop.mMeadow, 0.0f, _Ground};
	});
	Belt(shore, edge, beyondMeadow({0.0f, 0.0f, _Sand}, {_Beach, -0.4f, _Sand}));
	Belt(shore, edge, beyondMeadow({_Beach, -0.4f, wet}, {_Beach + 1.6f, -0.6f, wet}));
	Belt(shore, edge, beyondMeadow({_Beach + 1.6f, -0.6f, shallow}, {_Beach + 6.0f, -0.65f, shallow}));
	Belt(shore, edge, beyondMeadow({_Beach + 6.0f, -0.65f, middle}, {_Beach + 13.0f, -0.7f, middle}));
	Cup(shore, *this);
	outAssets.Add(shore.Finish(), "careermap/shore_mesh");

	Belt(surf, edge, beyondMeadow({_Beach + 1.3f, -0.5f, _Foam}, {_Beach + 2.1f, -0.5f, _Foam}));
	surf.mColor = Blend(_Sea, _Foam, 0.6f);
	for (uint32_t i = 0; i < 120; ++i)								// on both sides, as far as one can tell them apart
	{
		const float out = _Beach + 7.0f + 60.0f * Hash(i, 1);
		Crest(surf, {34.0f - 120.0f * Hash(i, 2), i % 2 == 0 ? _From - _Meadow.x - out : _To + _Meadow.y + out}, 1.8f + 2.2f * Hash(i, 3), -0.5f);
	}
	outAssets.Add(surf.Finish(), "careermap/surf_mesh");
}
