/*
 * Turns descriptions of houses, hill towns, blocks, trees, fences and buntings into faces in the
 * builders of a Site: the wire of a fence goes to mFence, the other shapes made here to mScenery.
 * A builder keeps its place and colour between calls, so colours are set before faces are added,
 * and the functions that move mPlace put it back for those that work in world coordinates. A hill
 * town lays out rows of houses and hands each to the Build for House. Variety comes from hashes of
 * positions and seeds.
 */
#include "world/Town.h"

#include "common/Noise.h"
#include "world/Stadium.h"
#include "world/Trim.h"

static constexpr float cStorey = 3.0f;

namespace
{
	/// A wall of one storey after the other, so that the strip of the picture fits each of them.
	void AddWall(MeshBuilder& outMesh, Vec3 inLeft, Vec3 inRight, float inHeight, const Trim::Strip& inStrip)
	{
		const float width = Distance(inLeft, inRight);
		// The 0.01 keeps rounding from adding a sliver on top. A wall of 6.1 gets pieces from 0 to
		// 3, 3 to 6 and 6 to 6.1; the last takes a thirtieth of the strip, so its pattern is not
		// squeezed.
		for (float low = 0.0f; low < inHeight - 0.01f; low += cStorey)
		{
			const float high = std::min(low + cStorey, inHeight);
			Rect part = Trim::Part(inStrip, 0.0f, width);
			part.mHeight *= (high - low) / cStorey;
			outMesh.Face(inLeft + Vec3{0, low, 0}, inLeft + Vec3{0, high, 0}, inRight + Vec3{0, high, 0}, inRight + Vec3{0, low, 0}, part);
		}
	}

	// The sticker stands inOut in front of the plane z = 0 of the current place, since two faces
	// in one plane would flicker.
	void AddSticker(MeshBuilder& outMesh, Vec2 inMiddle, Vec2 inSize, float inOut, int inSticker)
	{
		const float left = inMiddle.x - inSize.x * 0.5f, right = inMiddle.x + inSize.x * 0.5f, low = inMiddle.y - inSize.y * 0.5f, high = inMiddle.y + inSize.y * 0.5f;
		outMesh.Face({left, low, -inOut}, {left, high, -inOut}, {right, high, -inOut}, {right, low, -inOut}, Trim::Sticker(inSticker));
	}

	/// A round body of the given half sizes.
	void AddBall(MeshBuilder& outMesh, Vec3 inMiddle, Vec3 inSize, int inRings = 6, int inSides = 9)
	{
		// Rows go from the lower pole to the upper one, each joined to the one before. A row has
		// inSides + 1 corners, the last in the place of the first, so side + 1 needs no wrap: the
		// defaults give 7 rows of 10.
		std::vector<uint32_t> before;
		for (int ring = 0; ring <= inRings; ++ring)
		{
			std::vector<uint32_t> row;
			const float up = cPi * (static_cast<float>(ring) / static_cast<float>(inRings) - 0.5f);
			for (int side = 0; side <= inSides; ++side)
			{
				const float turn = 2.0f * cPi * static_cast<float>(side) / static_cast<float>(inSides);
				const Vec3 normal{std::cos(up) * std::sin(turn), std::sin(up), std::cos(up) * std::cos(turn)};
				row.push_back(outMesh.Corner(inMiddle + normal * inSize, normal, outMesh.mUv));
			}
			for (int side = 0; ring > 0 && side < inSides; ++side)
				outMesh.Quad(before[side], before[side + 1], row[side + 1], row[side]);
			before = std::move(row);
		}
	}

	/// Wooden barrel on legs, with a pointed lid.
	void AddWaterTank(MeshBuilder& outMesh, Vec3 inFoot)
	{
		// Works within the caller's place and restores it at the end, but leaves the colour of the
		// lid. Legs, barrel and lid overlap a little in height, so that no gap shows between them.
		const Pose before = outMesh.mPlace;
		outMesh.mPlace = before * Pose{inFoot, {}};
		outMesh.mColor = Color::FromHex(0x4A4A55);
		for (const float x : {-0.9f, 0.9f})
			for (const float z : {-0.9f, 0.9f})
				outMesh.Bar(std::array{Vec3{x, 0, z}, Vec3{x, 1.8f, z}}, 0.09f, 4);
		outMesh.mColor = Color::FromHex(0x9A6A45);
		outMesh.Turned(std::array{Vec2{1.4f, 1.7f}, Vec2{1.45f, 2.8f}, Vec2{1.4f, 4.0f}}, 10);
		outMesh.mColor = Color::FromHex(0x5D5F6B);
		outMesh.Turned(std::array{Vec2{1.6f, 3.95f}, Vec2{0.05f, 5.1f}}, 10);
		outMesh.mPlace = before;
	}
}

void Build(Site& outSite, const House& inHouse)
{
	MeshBuilder& mesh = outSite.mScenery;
	// In the space of the house the origin is the middle of the front at ground level, and the
	// depth runs to +z. No back wall is built.
	mesh.mPlace = {{inHouse._Place.x, inHouse._Ground, inHouse._Place.y}, Quat::FromEuler(0.0f, inHouse._Turn, 0.0f)};
	const float half = inHouse._Size.x * 0.5f, height = inHouse._Size.y, depth = inHouse._Size.z;
	const Trim::Strip& strip = inHouse._Style == HouseStyle::Brick ? Trim::cBricks : Trim::cPlaster;
	// Seed for door and windows, taken from the place alone, so a house keeps its choices when
	// others are added. A negative value wraps in the cast.
	const auto number = static_cast<uint32_t>(std::lround((inHouse._Place.x + 300.0f) * 10.0f + inHouse._Place.y * 7777.0f));

	mesh.mColor = inHouse._Color;
	AddWall(mesh, {-half, 0, 0}, {half, 0, 0}, height, strip);
	mesh.mColor = Shaded(inHouse._Color, 0.86f);
	AddWall(mesh, {-half, 0, depth}, {-half, 0, 0}, height, strip);
	AddWall(mesh, {half, 0, 0}, {half, 0, depth}, height, strip);
	mesh.mColor = Shaded(inHouse._Color, 0.75f);
	mesh.Face({-half, height, 0}, {-half, height, depth}, {half, height, depth}, {half, height, 0}, Trim::cWhite);

	// A rim around the roof.
	const float rim = inHouse._Style == HouseStyle::Village ? 0.28f : 0.7f, over = inHouse._Style == HouseStyle::Tower ? 0.0f : 0.12f;
	mesh.mColor = inHouse._Style == HouseStyle::Brick ? Color::FromHex(0xD9CDB8) : Shaded(inHouse._Color, 1.12f);
	// The side pieces start at 0.25, where the front piece ends, so they do not overlap it. All
	// sink 0.1 into the house: a village rim of 0.28 stands 0.18 above the roof.
	mesh.Box({-half - over, height - 0.1f, -over}, {half + over, height - 0.1f + rim, 0.25f});
	mesh.Box({-half - over, height - 0.1f, 0.25f}, {-half + 0.2f, height - 0.1f + rim, depth});
	mesh.Box({half - 0.2f, height - 0.1f, 0.25f}, {half + over, height - 0.1f + rim, depth});

	const float spacing = inHouse._Style == HouseStyle::Village ? 2.3f : inHouse._Style == HouseStyle::Brick ? 2.6f : 2.2f;
	// Even a very narrow house gets one column. A village house 6 wide and 6.1 high has int(5.2 /
	// 2.3) = 2 columns and int(6.5 / 3) = 2 storeys; the leftover 0.1 stays without windows.
	const int columns = std::max(1, static_cast<int>((inHouse._Size.x - 0.8f) / spacing)), storeys = static_cast<int>((height + 0.4f) / cStorey);
	const Vec2 size = inHouse._Style == HouseStyle::Village ? Vec2{1.15f, 1.35f} : inHouse._Style == HouseStyle::Brick ? Vec2{1.25f, 1.9f} : Vec2{2.0f, 2.6f};
	mesh.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
	for (int storey = 0; storey < storeys; ++storey)
		for (int column = 0; column < columns; ++column)
		{
			const float chance = Hash(number, static_cast<uint32_t>(storey), static_cast<uint32_t>(column));
			const float x = (static_cast<float>(column) - static_cast<float>(columns - 1) * 0.5f) * spacing, y = (static_cast<float>(storey) + 0.52f) * cStorey;
			// The door replaces one ground floor window, in a column picked by the seed. Elsewhere
			// a chance of 0.9 or more leaves a village wall bare, and the rest is spread over five
			// windows: 0.45 gives index 2. Squaring favours the first brick window, which is taken
			// up to a chance of about 0.5.
			if (inHouse._Style == HouseStyle::Village && storey == 0 && column == static_cast<int>(number % static_cast<uint32_t>(columns)))
				AddSticker(mesh, {x, 1.1f}, {1.1f, 2.2f}, 0.04f, Trim::cVillageDoor + (chance < 0.5f ? 0 : 1));
			else if (inHouse._Style == HouseStyle::Village && chance < 0.9f)
				AddSticker(mesh, {x, y}, size, 0.04f, Trim::cVillageWindows + static_cast<int>(chance * 5.0f / 0.9f));
			else if (inHouse._Style == HouseStyle::Brick)
				AddSticker(mesh, {x, y}, size, 0.05f, Trim::cBrickWindows + static_cast<int>(chance * chance * 3.99f));
			else if (inHouse._Style == HouseStyle::Tower)
				AddSticker(mesh, {x, y}, size, 0.05f, Trim::cOfficeWindows + static_cast<int>(chance * 2.99f));
		}
	if (inHouse._WaterTank)
		AddWaterTank(mesh, {half * 0.3f, height, depth * 0.45f});
	// The Build for Block sets no place of its own and counts on this.
	mesh.mPlace = {};
}

void Build(Site& outSite, const HillTown& inTown)
{
	static constexpr Vec3 cMiddle{0.0f, 0.0f, -25.0f};		// the town turns about the part of the pitch where the game is played
	const Quat turn = Quat::FromEuler(0.0f, inTown._Turn, 0.0f);
	const auto place = [&](float x, float y, float z) { return cMiddle + turn * (Vec3{x, y, z} - cMiddle); };
	for (int step = static_cast<int>(inTown._Steps) - 1; step >= 0; --step)
	{
		const auto row = static_cast<uint32_t>(step) + static_cast<uint32_t>(inTown._Seed) * 100u;
		for (float x = -inTown._HalfWidth + 3.0f * Hash(row, 1); x < inTown._HalfWidth;)
		{
			// Reads x by reference, so x must not change before the house is done. Each property
			// asks with its own number, to vary apart from the others. The 100 keeps the value
			// from going negative, which must not be cast to unsigned, for half widths up to 100.
			const auto chance = [&](uint32_t inWhat) { return Hash(row, static_cast<uint32_t>((x + 100.0f) * 10.0f), inWhat); };
			House house;
			house._Size = {4.6f + 3.6f * chance(2), 3.1f + 3.0f * std::floor(2.3f * chance(3)), 6.0f};
			house._Turn = inTown._Turn;
			const float middle = x + house._Size.x * 0.5f, front = inTown._Near + inTown._StepDepth * static_cast<float>(step) + 2.0f * chance(4);
			house._Place = {place(middle, 0.0f, front).x, place(middle, 0.0f, front).z};
			const float hill = 0.72f + 0.28f * std::sin(x * 0.055f + static_cast<float>(inTown._Seed));		// the ridge rises and falls
			house._Ground = inTown._StepHeight * static_cast<float>(step) * hill - 0.5f;
			const float haze = 0.07f * static_cast<float>(step);											// far houses are paler
			// The 0.999 keeps the index below the size even for a chance of 1: with 4 colours,
			// 3.996 gives 3. The list must not be empty.
			house._Color = Blend(inTown._Colors[static_cast<size_t>(chance(5) * 0.999f * static_cast<float>(inTown._Colors.size()))], Color::FromHex(0xCFE3F5), haze);
			Build(outSite, house);
			if (inTown._Turn == 0.0f && step < 2 && chance(6) < 0.5f)	// somebody watches from the roof
				for (int i = 0; i < 2 + static_cast<int>(chance(7) * 3.0f); ++i)
					AddFan(outSite, place(middle + (static_cast<float>(i) - 1.0f) * 0.75f, house._Ground + house._Size.y + 0.25f, front + 0.35f), turn * Vec3{0, 0, -1}, 0.95f, row * 31u + static_cast<uint32_t>(x * 8.0f + 900.0f) + static_cast<uint32_t>(i));
			// Leaves a slit or, less often, an alley before the next house. The loop tests the
			// left edge alone, so the last house may reach beyond the half width.
			x += house._Size.x + (chance(8) < 0.3f ? 1.4f : 0.05f);
		}
	}
}

void Build(Site& outSite, const Block& inBlock)
{
	outSite.mScenery.mColor = inBlock._Color;
	AddWall(outSite.mScenery, inBlock._Low, {inBlock._High.x, inBlock._Low.y, inBlock._Low.z}, inBlock._High.y - inBlock._Low.y, Trim::cPlaster);
	outSite.mScenery.Face({inBlock._Low.x, inBlock._High.y, inBlock._Low.z}, {inBlock._Low.x, inBlock._High.y, inBlock._High.z}, {inBlock._High.x, inBlock._High.y, inBlock._High.z},
						  {inBlock._High.x, inBlock._High.y, inBlock._Low.z}, Trim::cWhite);
	const float height = (inBlock._High.y - inBlock._Low.y) * 0.84f, length = height * 8.0f;
	const auto count = static_cast<float>(inBlock._Banners.size());
	// Equal gaps before, between and after the banners: a block 30 wide and 1 high with three
	// banners of 6.72 leaves 9.84 / 4 = 2.46. Banners too long for the block make the gap negative
	// and overlap.
	const float gap = (inBlock._High.x - inBlock._Low.x - count * length) / (count + 1.0f);
	for (size_t i = 0; i < inBlock._Banners.size(); ++i)
		AddBanner(outSite, {inBlock._Low.x + gap + static_cast<float>(i) * (length + gap), inBlock._Low.y + height * 0.1f, inBlock._Low.z - 0.03f}, {length, 0, 0}, {0, height, 0}, inBlock._Banners[i]);
}

void Build(Site& outSite, const Tree& inTree)
{
	MeshBuilder& mesh = outSite.mScenery;
	mesh.mPlace = {{inTree._Place.x, 0.0f, inTree._Place.y}, {}};
	const auto number = static_cast<uint32_t>((inTree._Place.x + 200.0f) * 16.0f);
	const float height = inTree._Height;
	mesh.mColor = inTree._Palm ? Color::FromHex(0xA8835A) : Color::FromHex(0x7A5A40);
	if (!inTree._Palm)
	{
		mesh.Bar(std::array{Vec3{0, 0, 0}, Vec3{0.05f, height * 0.6f, 0}}, 0.035f * height, 7);
		for (uint32_t i = 0; i < 6; ++i)
		{
			const float turn = static_cast<float>(i) * 2.4f, out = i == 0 ? 0.0f : height * 0.17f, size = height * (0.20f + 0.05f * Hash(number, i));
			mesh.mColor = Shaded(inTree._Leaves, 0.88f + 0.04f * static_cast<float>(i));
			AddBall(mesh, {std::sin(turn) * out, height * (0.68f + 0.18f * Hash(number, i, 2)), std::cos(turn) * out}, {size, size * 0.86f, size});
		}
	}
	else
	{
		const Vec3 top{0.10f * height, height, 0.0f};
		mesh.Bar(std::array{Vec3{0, 0, 0}, Vec3{0.01f * height, height * 0.35f, 0}, Vec3{0.045f * height, height * 0.7f, 0}, top}, 0.16f, 7);
		for (int leaf = 0; leaf < 11; ++leaf)
		{
			const float turn = 2.0f * cPi * static_cast<float>(leaf) / 11.0f + 0.2f, length = height * (0.30f + 0.06f * Hash(number, static_cast<uint32_t>(leaf)));
			const Vec3 out{std::sin(turn), 0.0f, std::cos(turn)}, side{out.z, 0.0f, -out.x};
			mesh.mColor = Shaded(inTree._Leaves, 0.80f + 0.25f * Hash(number, static_cast<uint32_t>(leaf), 3));
			Vec3 before = top;
			float wide = 0.12f;
			for (int piece = 1; piece <= 4; ++piece)
			{
				const float t = static_cast<float>(piece) / 4.0f;
				// The leaf first rises, then droops: about 0.05 of its length up at t = 0.25, 0.03
				// down at 0.5 and 0.53 down at the tip.
				const Vec3 next = top + out * (length * t) + Vec3{0.0f, length * (0.42f * t - 0.95f * t * t), 0.0f};
				const float nextWide = piece == 4 ? 0.03f : 0.36f * std::sin(t * 2.6f + 0.4f);
				// The same piece twice with its corners in opposite order, so that it shows from
				// above and below. Its outer edge becomes the inner edge of the next piece, which
				// leaves no gap.
				mesh.Face(before - side * wide, next - side * nextWide, next + side * nextWide, before + side * wide, Trim::cWhite);
				mesh.Face(before + side * wide, next + side * nextWide, next - side * nextWide, before - side * wide, Trim::cWhite);
				before = next, wide = nextWide;
			}
		}
	}
	mesh.mPlace = {};
}

void Build(Site& outSite, const Fence& inFence)
{
	static constexpr float cMesh = 0.16f;
	const Vec3 from{inFence._From.x, 0, inFence._From.y}, to{inFence._To.x, 0, inFence._To.y};
	const float length = Distance(from, to);
	// At least one field, because the posts are placed by dividing by this count. A length of 10
	// gives 3 fields and 4 posts.
	const int fields = std::max(1, static_cast<int>(std::lround(length / 3.2f)));
	outSite.mScenery.mColor = inFence._Posts;
	for (int i = 0; i <= fields; ++i)
	{
		const Vec3 foot = Blend(from, to, static_cast<float>(i) / static_cast<float>(fields));
		outSite.mScenery.Bar(std::array{foot + Vec3{0, inFence._Low, 0}, foot + Vec3{0, inFence._High + 0.08f, 0}}, 0.045f, 6);
	}
	for (const float height : {inFence._Low + 0.1f, inFence._High})
		outSite.mScenery.Bar(std::array{from + Vec3{0, height, 0}, to + Vec3{0, height, 0}}, 0.035f, 5);
	outSite.mFence.mColor = inFence._Posts;
	// A single face carries all the wire. The picture repeats once per cMesh, 62.5 times over a
	// length of 10, so the wire looks equally fine on long and short fences.
	outSite.mFence.Face(from + Vec3{0, inFence._Low, 0}, from + Vec3{0, inFence._High, 0}, to + Vec3{0, inFence._High, 0}, to + Vec3{0, inFence._Low, 0},
						{0, 0, length / cMesh, (inFence._High - inFence._Low) / cMesh});
}

void Build(Site& outSite, const Bunting& inBunting)
{
	MeshBuilder& mesh = outSite.mScenery;
	const int flags = static_cast<int>(Distance(inBunting._From, inBunting._To) / 0.55f);
	// A parabola: no sag at the ends, all of it in the middle, three quarters of it at a quarter
	// of the way.
	const auto at = [&](float inShare) { return Blend(inBunting._From, inBunting._To, inShare) - Vec3{0.0f, inBunting._Sag * 4.0f * inShare * (1.0f - inShare), 0.0f}; };
	for (int i = 0; i < flags; ++i)
	{
		const Vec3 left = at(static_cast<float>(i) / static_cast<float>(flags)), right = at(static_cast<float>(i + 1) / static_cast<float>(flags));
		const Vec3 a = Blend(left, right, 0.1f), b = Blend(left, right, 0.9f), tip = Blend(left, right, 0.5f) - Vec3{0.0f, 0.5f, 0.06f * static_cast<float>(i % 3)};
		mesh.mColor = inBunting._Colors[static_cast<size_t>(i) % inBunting._Colors.size()];
		const Vec3 front{0.0f, 0.4f, -1.0f};
		const auto corner = [&](Vec3 p, Vec3 n) { return mesh.Corner(p, n, mesh.mUv); };
		mesh.Triangle(corner(tip, front), corner(a, front), corner(b, front));
		mesh.Triangle(corner(tip, -front), corner(b, -front), corner(a, -front));
		mesh.mColor = Color::FromHex(0xF4F1E6);
		mesh.Face(left - Vec3{0, 0.03f, 0}, left, right, right - Vec3{0, 0.03f, 0}, Trim::cWhite);
	}
}

Painting FencePicture()
{
	static constexpr int cPixels = 64;
	Painting picture(cPixels, cPixels);
	// Wires run where x + y or x - y is a whole number, so the picture joins itself at its edges
	// when repeated. At (0.25, 0.75) the sum is 1 and alpha is 1; at (0.5, 0) both lie half-way
	// and alpha is 0.
	picture.Paint([](Vec2 p, Color) {
		const Vec2 place = p / static_cast<float>(cPixels);
		const auto wire = [](float inAt) { const float t = std::abs(inAt - std::round(inAt)); return 1.0f - SmoothStep(0.055f, 0.10f, t); };
		return Color{1.0f, 1.0f, 1.0f, std::max(wire(place.x + place.y), wire(place.x - place.y))};
	});
	return picture;
}
