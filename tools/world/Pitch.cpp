#include "world/Pitch.h"

#include "common/Noise.h"

#include <set>

// Metres, as the rules of the game have them. The goal line is at z 0, the pitch lies before it.
static constexpr float cLength = 105.0f, cWidth = 68.0f, cLine = 0.12f;
static constexpr float cPenaltySpot = 11.0f, cArc = 9.15f;
static constexpr float cMeanGrass = 0.86f, cMeanHard = 0.93f;	// how bright the pictures are on average
static constexpr float cGroundPiece = 5.0f;					// metres until the picture repeats

/// Short blades, most of them pointing away from the kicker.
static Painting GrassPicture()
{
	static constexpr int cPixels = 1024, cBlades = 42000;
	Painting picture(cPixels, cPixels);
	picture.Paint([&](Vec2 p, Color) {
		const float tuft = TiledClouds(p / static_cast<float>(cPixels), 24, 3, 7);
		return Shaded({1.0f, 1.0f, 1.0f, 1.0f}, cMeanGrass - 0.08f + 0.10f * tuft);
	});
	for (uint32_t blade = 0; blade < cBlades; ++blade)
	{
		const float lean = (Hash(blade, 1) - 0.5f) * 1.3f, length = 9.0f + 13.0f * Hash(blade, 2), light = Hash(blade, 3);
		const Vec2 root = Vec2{Hash(blade, 4), Hash(blade, 5)} * static_cast<float>(cPixels);
		const Color color = Blend(Color{0.70f, 0.75f, 0.66f}, Color{1.0f, 0.99f, 0.88f}, light);
		for (float along = 0.0f; along < length; along += 0.7f)
		{
			const float share = along / length;
			const Vec2 place = root + Vec2{std::sin(lean) * along + 2.0f * share * share * lean, std::cos(lean) * along};
			const float width = 1.5f * (1.0f - 0.7f * share);
			for (int y = -1; y <= 1; ++y)
				for (int x = -1; x <= 1; ++x)
				{
					const int px = static_cast<int>(place.x) + x, py = static_cast<int>(place.y) + y;
					const float distance = Distance(Vec2{px + 0.5f, py + 0.5f}, place);
					Color over = Shaded(color, 0.82f + 0.18f * share);
					over.a = 0.5f * Clamp01(width - distance);
					Color& pixel = picture.At((px + cPixels) % cPixels, (py + cPixels) % cPixels);
					pixel = Over(pixel, over);
				}
		}
	}
	return picture;
}

/// Concrete under old paint: grains, stains, and cracks that run through it.
static Painting HardPicture()
{
	static constexpr int cPixels = 1024, cCracks = 7;
	Painting picture(cPixels, cPixels);
	picture.Paint([&](Vec2 p, Color) {
		const Vec2 place = p / static_cast<float>(cPixels);
		const float grain = Hash(static_cast<uint32_t>(p.x), static_cast<uint32_t>(p.y)), stain = TiledClouds(place, 4, 5, 21), rough = TiledClouds(place, 60, 2, 22);
		return Shaded({1.0f, 1.0f, 1.0f, 1.0f}, cMeanHard + 0.05f * (grain - 0.5f) + 0.16f * (stain - 0.5f) + 0.07f * (rough - 0.5f));
	});
	for (uint32_t crack = 0; crack < cCracks; ++crack)
	{
		Vec2 place = Vec2{Hash(crack, 1, 5), Hash(crack, 2, 5)} * static_cast<float>(cPixels);
		float heading = Hash(crack, 3, 5) * 2.0f * cPi;
		const int steps = 200 + static_cast<int>(Hash(crack, 4, 5) * 500.0f);
		for (int step = 0; step < steps; ++step)
		{
			heading += (Hash(crack, static_cast<uint32_t>(step), 6) - 0.5f) * 0.55f;
			place += Vec2{std::sin(heading), std::cos(heading)};
			const float width = 1.3f * (1.0f - static_cast<float>(step) / static_cast<float>(steps)) + 0.4f;
			for (int y = -2; y <= 2; ++y)
				for (int x = -2; x <= 2; ++x)
				{
					const int px = static_cast<int>(std::floor(place.x)) + x, py = static_cast<int>(std::floor(place.y)) + y;
					Color& pixel = picture.At((px % cPixels + cPixels) % cPixels, (py % cPixels + cPixels) % cPixels);
					pixel = Over(pixel, {0.42f, 0.40f, 0.38f, 0.22f * Clamp01(width - Distance(Vec2{px + 0.5f, py + 0.5f}, place))});
				}
		}
	}
	return picture;
}

Painting GroundPicture(const Pitch& inPitch)
{
	return inPitch._Surface == Surface::Grass ? GrassPicture() : HardPicture();
}

namespace
{
	/// Parts of the picture of marks, in pixels of 1024.
	constexpr Rect cLinePart{0.0f, 24.0f, 1024.0f, 64.0f};		// 2.56 m long, 0.16 m wide
	constexpr Rect cSpotPart{8.0f, 120.0f, 112.0f, 112.0f};
	constexpr Rect cMouthPart{0.0f, 512.0f, 1024.0f, 512.0f};
	constexpr Rect cScuffPart{256.0f, 112.0f, 384.0f, 384.0f};
	constexpr float cMarkPixels = 1024.0f, cLinePiece = 2.56f;

	constexpr Rect Uv(Rect inPart)								{ return {inPart.x / cMarkPixels, inPart.y / cMarkPixels, inPart.mWidth / cMarkPixels, inPart.mHeight / cMarkPixels}; }

	/// Flat pictures just above the grass, the later ones on top.
	class Marks
	{
	public:
		explicit Marks(MeshBuilder& outMesh) : mMesh(outMesh)		{ }

		void Patch(Vec2 inMiddle, Vec2 inSize, Rect inPart, float inTurn = 0.0f)
		{
			const Quat turn = Quat::FromEuler(0.0f, inTurn, 0.0f);
			const auto corner = [&](float x, float z) { return Vec3{inMiddle.x, cHeight, inMiddle.y} + turn * Vec3{x * inSize.x * 0.5f, 0.0f, z * inSize.y * 0.5f}; };
			mMesh.Face(corner(-1, -1), corner(-1, 1), corner(1, 1), corner(1, -1), Uv(inPart));
		}

		void Line(Vec2 inFrom, Vec2 inTo)							// pieces as long as the picture
		{
			const float length = Distance(inFrom, inTo);
			const Vec2 along = (inTo - inFrom) / length;
			for (float at = 0.0f; at < length - 0.001f; at += cLinePiece)
				Piece(inFrom + along * at, inFrom + along * std::min(at + cLinePiece, length), along, along, 0.0f);
		}

		void Arc(Vec2 inMiddle, float inRadius, float inFrom, float inTo)	// degrees from +z towards +x
		{
			const int pieces = std::max(4, static_cast<int>(std::abs(inTo - inFrom) * cDegToRad * inRadius / 0.6f));
			const auto at = [&](int i) { const float a = Blend(inFrom, inTo, static_cast<float>(i) / static_cast<float>(pieces)) * cDegToRad; return Vec2{std::sin(a), std::cos(a)}; };
			const auto along = [&](int i) { return Vec2{at(i).y, -at(i).x}; };
			for (int i = 0; i < pieces; ++i)
				Piece(inMiddle + at(i) * inRadius, inMiddle + at(i + 1) * inRadius, along(i), along(i + 1), static_cast<float>(i % 4) * 0.6f);
		}

	private:
		void Piece(Vec2 inFrom, Vec2 inTo, Vec2 inAlongFrom, Vec2 inAlongTo, float inStart)
		{
			const float half = cLine * 0.5f * cLinePart.mHeight / 48.0f;
			const auto corner = [&](Vec2 inPlace, Vec2 inAlong, float inSide) { return Vec3{inPlace.x - inAlong.y * inSide * half, cHeight, inPlace.y + inAlong.x * inSide * half}; };
			Rect part = Uv(cLinePart);
			part.x += inStart / cLinePiece;
			part.mWidth = Distance(inFrom, inTo) / cLinePiece;
			mMesh.Face(corner(inFrom, inAlongFrom, -1), corner(inFrom, inAlongFrom, 1), corner(inTo, inAlongTo, 1), corner(inTo, inAlongTo, -1), part);
		}

		static constexpr float cHeight = 0.004f;
		MeshBuilder& mMesh;
	};
}

Painting MarksPicture(const Pitch& inPitch)
{
	Painting picture(1024, 1024);
	picture.Paint([&](Vec2 p, Color) {
		const float fine = TiledClouds(p / cMarkPixels, 128, 2, 3), coarse = TiledClouds(p / cMarkPixels, 16, 3, 4);
		const auto chalk = [&](float inInside) {				// pixels inside the edge
			Color color = Shaded(inPitch._Line, 0.94f + 0.06f * fine);
			color.a = SmoothStep(-2.5f, 2.5f, inInside + 5.0f * (fine - 0.5f)) * (0.97f - 0.25f * SmoothStep(0.62f, 0.8f, coarse));
			return color;
		};
		const auto worn = [&](float inStrength) {
			Color color = Shaded(inPitch._Worn, 0.86f + 0.24f * fine);
			color.a = 0.72f * inPitch._Wear * SmoothStep(0.34f, 0.80f, inStrength * (0.55f + 0.75f * coarse) + 0.25f * (fine - 0.5f) * Clamp01(inStrength * 3.0f));
			return color;
		};
		if (p.y < 104.0f)
			return chalk(24.0f - std::abs(p.y - cLinePart.Centre().y));
		if (cSpotPart.Contains(p))
			return chalk(48.0f - Distance(p, cSpotPart.Centre()));
		if (cMouthPart.Contains(p))
		{
			const Vec2 place = (p - cMouthPart.Centre()) * Vec2{2.0f / cMouthPart.mWidth, 2.0f / cMouthPart.mHeight};
			return worn(Clamp01(1.25f * (1.0f - std::pow(std::abs(place.x), 3.0f) - std::pow(std::abs(place.y), 2.0f))));
		}
		if (cScuffPart.Contains(p))
			return worn(Clamp01(1.1f * (1.0f - Distance(p, cScuffPart.Centre()) * 2.0f / cScuffPart.mWidth)));
		return Color{0.0f, 0.0f, 0.0f, 0.0f};
	});
	picture.SpreadColors(24);
	return picture;
}

/// Squares between all edges of stripes and zones, each in one colour.
MeshData GroundMesh(const Pitch& inPitch)
{
	static constexpr float cColumn = 3.0f;
	const float half = cWidth * 0.5f + inPitch._Margin, back = -cLength - inPitch._Margin, front = inPitch._Margin;
	std::set<float> across{-half, half}, along{back, front};
	for (float x = -half + cColumn; x < half - 1.0f; x += cColumn)
		across.insert(x);
	for (float z = 0.0f; z > back; z -= inPitch._StripeWidth)
		along.insert(z);
	for (const Zone& zone : inPitch._Zones)
	{
		across.insert({zone._Part.x, zone._Part.Right()});
		along.insert({zone._Part.y, zone._Part.Top()});
	}

	const float mean = inPitch._Surface == Surface::Grass ? cMeanGrass : cMeanHard;
	MeshBuilder mesh("ground");
	const auto corner = [&](float x, float z, Color inColor) {
		const float patch = PerlinNoise(x * 0.21f + 40.0f, z * 0.17f + 90.0f);
		mesh.mColor = Shaded(inColor, (0.95f + 0.10f * patch) / mean);
		return mesh.Corner({x, 0.0f, z}, Vec3::Up(), Vec2{x, z} / cGroundPiece);
	};
	for (auto near = along.begin(), far = std::next(near); far != along.end(); near = far++)
		for (auto left = across.begin(), right = std::next(left); right != across.end(); left = right++)
		{
			const Vec2 middle{(*left + *right) * 0.5f, (*near + *far) * 0.5f};
			Color color = static_cast<int>(std::floor(middle.y / inPitch._StripeWidth)) % 2 == 0 ? inPitch._Dark : inPitch._Light;
			for (const Zone& zone : inPitch._Zones)
				if (zone._Part.Contains(middle))
					color = zone._Color;
			mesh.Quad(corner(*left, *near, color), corner(*left, *far, color), corner(*right, *far, color), corner(*right, *near, color));
		}
	return mesh.Finish();
}

MeshData MarksMesh()
{
	MeshBuilder mesh("marks");
	Marks marks(mesh);
	const float half = cWidth * 0.5f;
	for (const float end : {0.0f, -cLength})
	{
		const float into = end == 0.0f ? -1.0f : 1.0f;
		marks.Patch({0.0f, end + into * 1.1f}, {8.6f, 3.4f}, cMouthPart);
		marks.Patch({0.0f, end + into * cPenaltySpot}, {2.2f, 1.8f}, cScuffPart);
		marks.Patch({-2.6f, end + into * 6.2f}, {3.0f, 2.2f}, cScuffPart, 40.0f);
		marks.Patch({3.4f, end + into * 8.0f}, {2.4f, 2.0f}, cScuffPart, 130.0f);
	}
	for (const float end : {0.0f, -cLength})
	{
		const float into = end == 0.0f ? -1.0f : 1.0f, facing = end == 0.0f ? 180.0f : 0.0f;
		for (const auto& [side, depth] : {std::pair(9.16f, 5.5f), std::pair(20.16f, 16.5f)})
		{
			marks.Line({-side, end}, {-side, end + into * depth});
			marks.Line({side, end}, {side, end + into * depth});
			marks.Line({-side - cLine * 0.5f, end + into * depth}, {side + cLine * 0.5f, end + into * depth});
		}
		const float opening = std::acos((16.5f - cPenaltySpot) / cArc) * cRadToDeg;
		marks.Arc({0.0f, end + into * cPenaltySpot}, cArc, facing - opening, facing + opening);
		marks.Patch({0.0f, end + into * cPenaltySpot}, {0.26f, 0.26f}, cSpotPart);
		marks.Arc({-half, end}, 1.0f, end == 0.0f ? 90.0f : 0.0f, end == 0.0f ? 180.0f : 90.0f);
		marks.Arc({half, end}, 1.0f, end == 0.0f ? 180.0f : 270.0f, end == 0.0f ? 270.0f : 360.0f);
		marks.Line({-half - cLine * 0.5f, end}, {half + cLine * 0.5f, end});
	}
	marks.Line({-half, 0.0f}, {-half, -cLength});
	marks.Line({half, 0.0f}, {half, -cLength});
	marks.Line({-half, -cLength * 0.5f}, {half, -cLength * 0.5f});
	marks.Arc({0.0f, -cLength * 0.5f}, cArc, 0.0f, 360.0f);
	return mesh.Finish();
}
