#include "world/Props.h"

#include "common/Maker.h"
#include "common/MeshBuilder.h"
#include "common/Painting.h"

#include <fmt/format.h>

#include <fstream>
#include <sstream>

// All props share one picture: squares of 512 pixels, four in a row, drawn in content/recipes/props.svg.
static constexpr int cPixels = 2048, cRows = 2;

namespace
{
	enum Square { Target, Wood, Chevrons, Metal, TrainingDummy, HawaiianMan, SumoWrestler, White };

	Rect Part(Square inSquare, Rect inPart = {0.0f, 0.0f, 1.0f, 1.0f})		// lower row first
	{
		const float wide = 0.25f, high = 1.0f / cRows, rim = 0.004f;
		const float left = static_cast<float>(inSquare % 4) * wide + rim, low = static_cast<float>(inSquare / 4) * high + 2.0f * rim;
		const float width = wide - 2.0f * rim, height = high - 4.0f * rim;
		return {left + inPart.x * width, low + inPart.y * height, inPart.mWidth * width, inPart.mHeight * height};
	}

	// The white square carries small pictures at its edges.
	constexpr Rect cTaxi{0.0f, 0.75f, 1.0f, 0.25f}, cNumber{0.0f, 0.0f, 0.5f, 0.5f}, cNoFootball{0.5f, 0.0f, 0.5f, 0.5f}, cPlain{0.45f, 0.6f, 0.1f, 0.05f};

	/// A body turned about the upright axis; its front, in the middle of the picture, looks along +z.
	void Turn(MeshBuilder& outMesh, std::span<const Vec2> inProfile /* radius, height */, Square inSquare)
	{
		static constexpr int cSides = 22, cBetween = 3;
		std::vector<Vec2> rings;
		for (size_t i = 0; i + 1 < inProfile.size(); ++i)	// soft between the given ones
			for (int step = 0; step < cBetween; ++step)
			{
				const Vec2 a = inProfile[i > 0 ? i - 1 : 0], b = inProfile[i], c = inProfile[i + 1], d = inProfile[std::min(i + 2, inProfile.size() - 1)];
				const float t = static_cast<float>(step) / cBetween;
				rings.push_back((b * 2.0f + (c - a) * t + (a * 2.0f - b * 5.0f + c * 4.0f - d) * (t * t) + (b * 3.0f - a - c * 3.0f + d) * (t * t * t)) * 0.5f);
			}
		rings.push_back(inProfile.back());

		std::vector<uint32_t> before;
		for (size_t i = 0; i < rings.size(); ++i)
		{
			const Vec2 along = rings[std::min(i + 1, rings.size() - 1)] - rings[i > 0 ? i - 1 : 0];
			std::vector<uint32_t> row;
			for (int side = 0; side <= cSides; ++side)
			{
				const float share = static_cast<float>(side) / cSides, turn = 2.0f * cPi * (share - 0.5f);
				const Vec3 out{-std::sin(turn), 0.0f, std::cos(turn)};			// as seen from the front, the picture isn't mirrored
				const Rect uv = Part(inSquare, {share, rings[i].y / inProfile.back().y, 0.0f, 0.0f});
				row.push_back(outMesh.Corner(out * std::max(rings[i].x, 0.0f) + Vec3{0.0f, rings[i].y, 0.0f}, out * along.y - Vec3{0.0f, along.x, 0.0f}, {uv.x, uv.y}));
			}
			for (int side = 0; !before.empty() && side < cSides; ++side)
				outMesh.Quad(before[side + 1], before[side], row[side], row[side + 1]);
			before = std::move(row);
		}
	}

	/// A flat outline, clockwise as the kicker sees it, made as deep as it is wide to each side.
	void Slab(MeshBuilder& outMesh, std::span<const Vec2> inOutline, float inHalfDepth)
	{
		const size_t count = inOutline.size();
		const auto at = [&](size_t inCorner, float inSide) { return Vec3{inOutline[inCorner % count].x, inOutline[inCorner % count].y, inSide * inHalfDepth}; };
		for (size_t i = 0; i < count; ++i)
		{
			const Vec2 way = inOutline[(i + 1) % count] - inOutline[i];
			const Vec3 out = Vec3{-way.y, way.x, 0.0f}.Normalised();
			outMesh.Quad(outMesh.Corner(at(i, 1), out, outMesh.mUv), outMesh.Corner(at(i + 1, 1), out, outMesh.mUv), outMesh.Corner(at(i + 1, -1), out, outMesh.mUv), outMesh.Corner(at(i, -1), out, outMesh.mUv));
		}
		for (const float side : {-1.0f, 1.0f})
			for (size_t i = 1; i + 1 < count; ++i)
			{
				const auto corner = [&](size_t inCorner) { return outMesh.Corner(at(inCorner, side), {0.0f, 0.0f, side}, outMesh.mUv); };
				outMesh.Triangle(corner(0), corner(side < 0.0f ? i : i + 1), corner(side < 0.0f ? i + 1 : i));
			}
	}

	/// On both sides of something flat that is as deep as that to each side: lower left and upper right corner as the kicker sees them.
	void Panel(MeshBuilder& outMesh, Vec2 inLow, Vec2 inHigh, float inHalfDepth, Rect inUv, float inSlant = 0.0f)
	{
		const float l = inLow.x, r = inHigh.x, s = inSlant;
		outMesh.Face({l, inLow.y, -inHalfDepth}, {l + s, inHigh.y, -inHalfDepth}, {r + s, inHigh.y, -inHalfDepth}, {r, inLow.y, -inHalfDepth}, inUv);
		outMesh.Face({r, inLow.y, inHalfDepth}, {r + s, inHigh.y, inHalfDepth}, {l + s, inHigh.y, inHalfDepth}, {l, inLow.y, inHalfDepth}, inUv);
	}

	/// A round picture on both sides.
	void Badge(MeshBuilder& outMesh, Vec2 inMiddle, float inRadius, float inHalfDepth, Rect inPart)
	{
		static constexpr int cSides = 24;
		const Rect part = Part(White, inPart);
		outMesh.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
		for (const float side : {-1.0f, 1.0f})
		{
			const auto corner = [&](Vec2 inOut) {
				return outMesh.Corner({inMiddle.x - side * inOut.x * inRadius, inMiddle.y + inOut.y * inRadius, side * inHalfDepth}, {0.0f, 0.0f, side},
									  part.Centre() + Vec2{inOut.x * part.mWidth, inOut.y * part.mHeight} * 0.5f);
			};
			const uint32_t middle = corner({});
			uint32_t last = 0;
			for (int i = 0; i <= cSides; ++i)
			{
				const float turn = 2.0f * cPi * static_cast<float>(i) / cSides;
				const uint32_t next = corner({std::sin(turn), std::cos(turn)});
				if (i > 0)
					outMesh.Triangle(middle, last, next);
				last = next;
			}
		}
	}

	/// A taxi, 3.4 m long, seen from its side.
	void Car(MeshBuilder& outMesh)
	{
		static constexpr uint32_t cYellow = 0xF9B61E, cDark = 0x22262E, cChrome = 0xD5DAE2, cGlass = 0x2B3B57;
		static constexpr float cSide = 0.78f, cWheel = 1.05f;		// half its width; where the wheels are, along x
		const Rect plain = Part(White, cPlain);
		const auto paint = [&](uint32_t inColor) { outMesh.mColor = Color::FromHex(inColor); };
		paint(cYellow);
		Slab(outMesh, std::array{Vec2{-1.68f, 0.30f}, Vec2{-1.72f, 0.62f}, Vec2{-1.62f, 0.78f}, Vec2{-1.45f, 0.84f}, Vec2{-0.95f, 0.90f}, Vec2{1.40f, 0.91f}, Vec2{1.62f, 0.84f}, Vec2{1.71f, 0.62f}, Vec2{1.67f, 0.30f}}, cSide);
		paint(cGlass);
		Slab(outMesh, std::array{Vec2{-0.92f, 0.87f}, Vec2{-0.42f, 1.34f}, Vec2{0.92f, 1.34f}, Vec2{1.34f, 0.87f}}, 0.68f);
		paint(0x5F7FA8);											// the sky in them
		for (const float x : {-0.42f, 0.46f})
			Panel(outMesh, {x, 0.92f}, {x + 0.16f, 1.30f}, 0.682f, plain, 0.2f);
		paint(cYellow);
		Slab(outMesh, std::array{Vec2{-0.52f, 1.32f}, Vec2{-0.40f, 1.40f}, Vec2{-0.20f, 1.44f}, Vec2{0.72f, 1.44f}, Vec2{0.92f, 1.40f}, Vec2{1.02f, 1.32f}}, 0.70f);
		for (const float x : {-0.60f, 0.28f, 1.06f})				// the posts between them
			Slab(outMesh, std::array{Vec2{x - 0.07f, 0.87f}, Vec2{x * 0.86f - 0.05f, 1.34f}, Vec2{x * 0.86f + 0.05f, 1.34f}, Vec2{x + 0.07f, 0.87f}}, 0.70f);

		paint(0x3A4250);											// sill, bumpers, mirrors
		outMesh.Box({-1.60f, 0.20f, -cSide - 0.01f}, {1.60f, 0.34f, cSide + 0.01f}, true);
		for (const float end : {-1.72f, 1.70f})
			outMesh.Box({end - 0.08f, 0.30f, -0.74f}, {end + 0.08f, 0.46f, 0.74f}, true);
		for (const float side : {-1.0f, 1.0f})
			outMesh.Box({-0.76f, 0.90f, side * 0.83f - 0.08f}, {-0.64f, 1.03f, side * 0.83f + 0.08f}, true);

		for (int i = 0; i < 28; ++i)								// a chequered band between the wheels
		{
			paint(i % 2 == 0 ? cDark : 0xFFFFFF);
			const float x = -0.63f + 0.045f * static_cast<float>(i);
			Panel(outMesh, {x, 0.64f}, {x + 0.045f, 0.69f}, cSide + 0.002f, plain);
			paint(i % 2 == 0 ? 0xFFFFFF : cDark);
			Panel(outMesh, {x, 0.59f}, {x + 0.045f, 0.64f}, cSide + 0.002f, plain);
		}
		paint(0xA8700C);											// doors
		for (const float x : {-0.66f, 0.28f, 0.98f})
			Panel(outMesh, {x, 0.35f}, {x + 0.022f, 0.89f}, cSide + 0.003f, plain);
		paint(cChrome);
		for (const float x : {0.08f, 0.80f})
			outMesh.Box({x, 0.75f, -cSide - 0.03f}, {x + 0.14f, 0.79f, cSide + 0.03f}, true);
		Badge(outMesh, {-0.19f, 0.60f}, 0.19f, cSide + 0.006f, cNumber);

		for (const float side : {-1.0f, 1.0f})
		{
			for (const auto& [radius, out, color] : {std::tuple(0.14f, 0.05f, cChrome), std::tuple(0.11f, 0.07f, 0xFFF3B8u)})
			{
				paint(color);
				outMesh.Bar(std::array{Vec3{-1.60f, 0.62f, side * 0.56f}, Vec3{-1.70f - out, 0.62f, side * 0.56f}}, radius, 18);
			}
			paint(0xE0303A);
			outMesh.Box({1.60f, 0.58f, side * 0.66f - 0.13f}, {1.73f, 0.74f, side * 0.66f + 0.13f}, true);
			paint(0xFF7A1F);
			outMesh.Box({-1.62f, 0.58f, side * cSide - 0.02f}, {-1.50f, 0.66f, side * cSide + 0.02f}, true);
			for (const float x : {-cWheel, cWheel})
				for (const auto& [radius, out, color] : {std::tuple(0.375f, 0.005f, 0x15181Eu), std::tuple(0.31f, 0.035f, cDark), std::tuple(0.19f, 0.05f, cChrome), std::tuple(0.07f, 0.06f, 0x6B7484u)})
				{
					paint(color);
					outMesh.Bar(std::array{Vec3{x, 0.31f, side * 0.60f}, Vec3{x, 0.31f, side * (cSide + out)}}, radius, 22);
				}
		}
		paint(cDark);
		outMesh.Box({-1.735f, 0.54f, -0.36f}, {-1.66f, 0.70f, 0.36f}, true);
		paint(cDark);												// the sign on its roof
		outMesh.Box({0.0f, 1.43f, -0.16f}, {0.56f, 1.47f, 0.16f});
		paint(0xFFE14D);
		outMesh.Box({0.02f, 1.47f, -0.13f}, {0.54f, 1.62f, 0.13f});
		paint(0xFFFFFF);
		Panel(outMesh, {0.02f, 1.475f}, {0.54f, 1.615f}, 0.132f, Part(White, cTaxi));
	}

	/// With a sail, 3 m long, seen from its side. It stands on a cradle.
	void Boat(MeshBuilder& outMesh)
	{
		outMesh.mColor = Color::FromHex(0xE8503A);
		Slab(outMesh, std::array{Vec2{-1.15f, 0.12f}, Vec2{-1.50f, 0.72f}, Vec2{1.50f, 0.72f}, Vec2{1.28f, 0.12f}}, 0.46f);
		outMesh.mColor = Color::FromHex(0xFFFFFF);
		Slab(outMesh, std::array{Vec2{-1.54f, 0.70f}, Vec2{-1.60f, 0.84f}, Vec2{1.56f, 0.84f}, Vec2{1.52f, 0.70f}}, 0.52f);
		outMesh.mColor = Color::FromHex(0x9A6B3F);
		for (const float x : {-0.75f, 0.75f})
			outMesh.Box({x - 0.08f, 0.0f, -0.5f}, {x + 0.08f, 0.16f, 0.5f});
		outMesh.Bar(std::array{Vec3{0.1f, 0.80f, 0.0f}, Vec3{0.1f, 2.35f, 0.0f}}, 0.04f, 10);
		outMesh.mColor = Color::FromHex(0xFFF4DC);
		Slab(outMesh, std::array{Vec2{-1.20f, 1.02f}, Vec2{0.04f, 2.28f}, Vec2{0.04f, 1.02f}}, 0.02f);
		outMesh.mColor = Color::FromHex(0x1C5E9E);
		Slab(outMesh, std::array{Vec2{0.16f, 1.02f}, Vec2{0.16f, 2.05f}, Vec2{1.10f, 1.02f}}, 0.02f);
	}

	/// A piece of a cliff with snow on it: steep stones side by side.
	void Rock(MeshBuilder& outMesh)
	{
		struct Stone { Vec2 mPlace; float mRadius, mHeight; uint32_t mColor; };
		for (const Stone& stone : {Stone{{0.0f, 0.1f}, 0.52f, 2.1f, 0x7B889C}, Stone{{-0.42f, -0.08f}, 0.40f, 1.35f, 0x6E7A8E}, Stone{{0.40f, -0.12f}, 0.44f, 1.6f, 0x8793A6}})
		{
			const float r = stone.mRadius, h = stone.mHeight;
			outMesh.mPlace = {{stone.mPlace.x, 0.0f, stone.mPlace.y}, Quat::FromEuler({0.0f, 70.0f * h, 0.0f})};
			outMesh.mColor = Color::FromHex(stone.mColor);
			outMesh.Turned(std::array{Vec2{r * 1.15f, 0.0f}, Vec2{r, h * 0.35f}, Vec2{r * 0.86f, h * 0.84f}}, 5);
			outMesh.mColor = Color::FromHex(0xF4F9FD);
			outMesh.Turned(std::array{Vec2{r * 0.98f, h * 0.82f}, Vec2{r * 0.80f, h * 0.95f}, Vec2{0.0f, h}}, 5);
		}
		outMesh.mPlace = {};
	}

	constexpr float cPlatformTop = 0.005f;							// the soft shadows of figures and ball lie at 0.012

	/// Where the kicker stands at sea: planks between two beams, hardly higher than the ground.
	void Raft(MeshBuilder& outMesh)
	{
		static constexpr int cPlanks = 9;
		static constexpr float cHalf = 1.7f, cWide = 2.0f * cHalf / cPlanks;
		for (int i = 0; i < cPlanks; ++i)
		{
			const float left = -cHalf + cWide * static_cast<float>(i);
			outMesh.mColor = Shaded(Color::FromHex(0xC99A62), i % 2 == 0 ? 1.0f : 0.9f);
			outMesh.Box({left, -0.1f, -cHalf}, {left + cWide, cPlatformTop, cHalf});
		}
		outMesh.mColor = Color::FromHex(0xE8503A);
		for (const float side : {-1.0f, 1.0f})
			outMesh.Bar(std::array{Vec3{side * cHalf, 0.04f, -cHalf - 0.1f}, Vec3{side * cHalf, 0.04f, cHalf + 0.1f}}, 0.09f, 12);
	}

	/// Where the kicker stands on a cliff: trodden snow with stones around it, but for the side towards the goal.
	void Ledge(MeshBuilder& outMesh)
	{
		static constexpr int cStones = 15;
		outMesh.mColor = Color::FromHex(0xFFFFFF);
		outMesh.Turned(std::array{Vec2{1.85f, -0.05f}, Vec2{1.8f, cPlatformTop}, Vec2{0.0f, cPlatformTop}}, 28);
		for (int i = 0; i < cStones; ++i)
		{
			const float turn = cPi * (0.28f + 1.44f * static_cast<float>(i) / (cStones - 1)), size = 0.16f + 0.07f * std::sin(static_cast<float>(i) * 2.4f);
			outMesh.mColor = Shaded(Color::FromHex(0x8793A6), i % 3 == 0 ? 0.88f : 1.0f);
			outMesh.mPlace = {{std::sin(turn) * 1.85f, 0.0f, std::cos(turn) * 1.85f}, Quat::FromEuler({0.0f, 50.0f * static_cast<float>(i), 0.0f})};
			outMesh.Turned(std::array{Vec2{size * 1.2f, -0.05f}, Vec2{size, size * 0.6f}, Vec2{0.0f, size}}, 6);
		}
		outMesh.mPlace = {};
	}

	/// A flat box with a picture on both large sides, which look along -z and +z.
	void Board(MeshBuilder& outMesh, Vec3 inLow, Vec3 inHigh, Square inSquare, Color inEdge, Rect inPart = {0.0f, 0.0f, 1.0f, 1.0f})
	{
		const Vec3 l = inLow, h = inHigh;
		outMesh.mColor = inEdge;
		outMesh.Box(l, h, true);
		outMesh.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
		const float out = 0.002f;
		outMesh.Face({l.x, l.y, l.z - out}, {l.x, h.y, l.z - out}, {h.x, h.y, l.z - out}, {h.x, l.y, l.z - out}, Part(inSquare, inPart));
		outMesh.Face({h.x, l.y, h.z + out}, {h.x, h.y, h.z + out}, {l.x, h.y, h.z + out}, {l.x, l.y, h.z + out}, Part(inSquare, inPart));
	}

	void Disc(MeshBuilder& outMesh, float inRadius, float inThickness)
	{
		static constexpr int cSides = 40;
		const Rect part = Part(Target);
		for (const float side : {-1.0f, 1.0f})				// towards the kicker, and away
		{
			outMesh.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
			const uint32_t middle = outMesh.Corner({0.0f, 0.0f, side * inThickness * 0.5f}, {0.0f, 0.0f, side}, part.Centre());
			uint32_t last = 0;
			for (int i = 0; i <= cSides; ++i)
			{
				const float turn = -side * 2.0f * cPi * static_cast<float>(i) / cSides;
				const Vec2 out{std::sin(turn), std::cos(turn)};
				const uint32_t corner = outMesh.Corner({out.x * inRadius, out.y * inRadius, side * inThickness * 0.5f}, {0.0f, 0.0f, side}, part.Centre() + Vec2{out.x * part.mWidth, out.y * part.mHeight} * 0.5f);
				if (i > 0)
					outMesh.Triangle(middle, last, corner);
				last = corner;
			}
		}
		outMesh.mColor = Color::FromHex(0xE8EAF0);
		std::vector<Vec3> rim;
		for (int i = 0; i <= cSides; ++i)
			rim.push_back({std::sin(2.0f * cPi * static_cast<float>(i) / cSides) * inRadius, std::cos(2.0f * cPi * static_cast<float>(i) / cSides) * inRadius, 0.0f});
		outMesh.Bar(rim, inThickness * 0.62f, 8);
	}

	void Ring(MeshBuilder& outMesh, float inRadius, float inThickness)
	{
		static constexpr int cStripes = 12, cPieces = 4;
		for (int stripe = 0; stripe < cStripes; ++stripe)
		{
			std::vector<Vec3> path;
			for (int i = 0; i <= cPieces; ++i)
			{
				const float turn = 2.0f * cPi * (static_cast<float>(stripe) + static_cast<float>(i) / cPieces) / cStripes;
				path.push_back({std::sin(turn) * inRadius, std::cos(turn) * inRadius, 0.0f});
			}
			outMesh.mColor = Color::FromHex(stripe % 2 == 0 ? 0xF2303F : 0xFAFAFA);
			outMesh.Bar(path, inThickness, 12);
		}
	}
}

void PropsRecipe::Make(MadeAssets& outAssets) const
{
	std::ostringstream source;
	source << std::ifstream(_Picture).rdbuf();
	outAssets.Add(Painting::FromSvg(source.str(), cPixels, cPixels / 4 * cRows), "props/props_picture");
	outAssets.Add("{\"shader\": \"Lit\", \"_MainTex\": \"props/props_picture\", \"sharpness\": 2, \"_Gloss\": 0.25}\n", "props/props.material.json");

	const auto add = [&](const char* inName, const auto& inBuild) {
		MeshBuilder mesh(inName);
		mesh.mUv = Part(White, cPlain).Centre();
		mesh.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
		inBuild(mesh);
		outAssets.Add(mesh.Finish(), fmt::format("props/{}_mesh", inName));
		outAssets.Add(fmt::format("{{\"name\": \"{}\", \"components\": [{{\"class\": \"MeshRenderer\", \"_Mesh\": \"props/{}_mesh\", \"_Materials\": [\"props/props\"]}}]}}\n", inName, inName),
					  fmt::format("props/{}.object.json", inName));
	};
	add("target", [](MeshBuilder& m) { Disc(m, 0.5f, 0.07f); });
	add("ring", [](MeshBuilder& m) { Ring(m, 0.62f, 0.055f); });
	add("plank", [](MeshBuilder& m) { Board(m, {-0.45f, -0.4f, -0.03f}, {0.45f, 0.4f, 0.03f}, Wood, Color::FromHex(0xB98A55), {0.0f, 0.0f, 1.0f, 0.5f}); });
	add("board", [](MeshBuilder& m) {
		Board(m, {-0.72f, 0.14f, -0.03f}, {0.72f, 1.68f, 0.03f}, Wood, Color::FromHex(0xB98A55));
		Badge(m, {0.0f, 0.92f}, 0.42f, 0.034f, cNoFootball);
		m.mColor = Color::FromHex(0x2154D1);						// a painted frame, bolted together
		for (const float y : {0.12f, 1.60f})
			m.Box({-0.75f, y, -0.045f}, {0.75f, y + 0.1f, 0.045f}, true);
		for (const float x : {-0.75f, 0.65f})
			m.Box({x, 0.12f, -0.05f}, {x + 0.1f, 1.7f, 0.05f}, true);
		m.mColor = Color::FromHex(0xF2F5FA);
		for (const float x : {-0.7f, 0.7f})
			for (const float y : {0.17f, 0.92f, 1.65f})
				m.Bar(std::array{Vec3{x, y, -0.062f}, Vec3{x, y, 0.062f}}, 0.022f, 10);
		m.mColor = Color::FromHex(0x17398F);
		for (const float x : {-0.5f, 0.5f})							// its feet, with struts behind
		{
			m.Box({x - 0.06f, 0.0f, -0.3f}, {x + 0.06f, 0.12f, 0.45f});
			m.Bar(std::array{Vec3{x, 0.08f, 0.40f}, Vec3{x, 0.95f, 0.04f}}, 0.035f, 8);
		}
	});
	add("deflector", [](MeshBuilder& m) {
		Board(m, {-0.9f, 0.05f, -0.06f}, {0.9f, 1.75f, 0.06f}, Chevrons, Color::FromHex(0x2A2F3A));
		m.mColor = Color::FromHex(0x4A5160);
		for (const float x : {-0.8f, 0.8f})
			m.Bar(std::array{Vec3{x, 1.5f, 0.06f}, Vec3{x, 0.02f, 0.7f}}, 0.035f, 8);
	});
	add("fan_wing", [](MeshBuilder& m) {					// points up; the others are the same, turned
		Board(m, {-0.2f, 0.18f, -0.025f}, {0.2f, 1.35f, 0.025f}, Metal, Color::FromHex(0xD9303F));
	});
	add("fan_hub", [](MeshBuilder& m) {
		m.mColor = Color::FromHex(0xF2C230);
		m.Bar(std::array{Vec3{0.0f, 0.0f, -0.12f}, Vec3{0.0f, 0.0f, 0.12f}}, 0.22f, 20);
		m.mColor = Color::FromHex(0x2A2F3A);
		m.Bar(std::array{Vec3{0.0f, 0.0f, -0.15f}, Vec3{0.0f, 0.0f, 0.0f}}, 0.08f, 12);
	});
	add("fan_mast", [](MeshBuilder& m) {					// down to the ground, behind the wings
		m.mColor = Color::FromHex(0x4A5160);
		m.Bar(std::array{Vec3{0.0f, 0.0f, 0.1f}, Vec3{0.0f, -1.4f, 0.1f}}, 0.05f, 10);
		for (const float x : {-0.45f, 0.45f})
			m.Bar(std::array{Vec3{0.0f, -1.2f, 0.1f}, Vec3{x, -1.4f, 0.3f}}, 0.04f, 8);
	});
	add("car", &Car);
	add("boat", &Boat);
	add("rock", &Rock);
	add("raft", &Raft);
	add("ledge", &Ledge);
	add("TrainingDummy", [](MeshBuilder& m) {
		Turn(m, std::array{Vec2{0.02f, 0.0f}, Vec2{0.20f, 0.02f}, Vec2{0.30f, 0.14f}, Vec2{0.30f, 0.40f}, Vec2{0.26f, 0.75f}, Vec2{0.27f, 1.05f}, Vec2{0.23f, 1.28f}, Vec2{0.12f, 1.38f}, Vec2{0.17f, 1.52f}, Vec2{0.15f, 1.68f}, Vec2{0.01f, 1.78f}}, TrainingDummy);
	});
	add("Hawaiian_man", [](MeshBuilder& m) {
		Turn(m, std::array{Vec2{0.02f, 0.0f}, Vec2{0.22f, 0.02f}, Vec2{0.31f, 0.15f}, Vec2{0.31f, 0.45f}, Vec2{0.29f, 0.80f}, Vec2{0.26f, 1.10f}, Vec2{0.13f, 1.27f}, Vec2{0.18f, 1.40f}, Vec2{0.18f, 1.52f}, Vec2{0.33f, 1.57f}, Vec2{0.32f, 1.61f}, Vec2{0.17f, 1.63f}, Vec2{0.14f, 1.75f}, Vec2{0.01f, 1.79f}}, HawaiianMan);
	});
	add("SumoWrestler", [](MeshBuilder& m) {
		Turn(m, std::array{Vec2{0.02f, 0.0f}, Vec2{0.30f, 0.02f}, Vec2{0.44f, 0.16f}, Vec2{0.47f, 0.42f}, Vec2{0.46f, 0.72f}, Vec2{0.38f, 1.00f}, Vec2{0.20f, 1.16f}, Vec2{0.20f, 1.28f}, Vec2{0.19f, 1.42f}, Vec2{0.10f, 1.53f}, Vec2{0.06f, 1.56f}, Vec2{0.07f, 1.62f}, Vec2{0.01f, 1.66f}}, SumoWrestler);
	});
}
