#include "world/MapLand.h"

#include "common/Maker.h"
#include "common/Noise.h"
#include "world/Trim.h"

#include <fmt/format.h>

static constexpr Color cWhite{1.0f, 1.0f, 1.0f, 1.0f};

namespace
{
	constexpr Vec3 At(Vec2 inPlace, float inHeight = 0.0f)			{ return {inPlace.x, inHeight, inPlace.y}; }

	/// A soft way through all points.
	std::vector<Vec2> Smooth(const std::vector<Vec2>& inPoints)
	{
		static constexpr int cBetween = 10;
		std::vector<Vec2> way;
		for (size_t i = 0; i + 1 < inPoints.size(); ++i)
			for (int step = 0; step < cBetween; ++step)
			{
				const Vec2 a = inPoints[i > 0 ? i - 1 : 0], b = inPoints[i], c = inPoints[i + 1], d = inPoints[std::min(i + 2, inPoints.size() - 1)];
				const float t = static_cast<float>(step) / cBetween;
				way.push_back((b * 2.0f + (c - a) * t + (a * 2.0f - b * 5.0f + c * 4.0f - d) * (t * t) + (b * 3.0f - a - c * 3.0f + d) * (t * t * t)) * 0.5f);
			}
		way.push_back(inPoints.back());
		return way;
	}

	/// A flat band along the way. It is cut where the way ends, so that it goes on in the next land.
	void Band(MeshBuilder& outMesh, const std::vector<Vec2>& inWay, float inWidth, float inHeight)
	{
		const auto corner = [&](Vec2 inPlace) {
			return outMesh.Corner({inPlace.x, inHeight, std::clamp(inPlace.y, inWay.front().y, inWay.back().y)}, Vec3::Up(), outMesh.mUv);
		};
		uint32_t left = 0, right = 0;
		for (size_t i = 0; i < inWay.size(); ++i)
		{
			const Vec2 along = (inWay[std::min(i + 1, inWay.size() - 1)] - inWay[i > 0 ? i - 1 : 0]).Normalised();
			const bool isEnd = i == 0 || i + 1 == inWay.size();
			const Vec2 side = isEnd ? Vec2{inWidth * 0.5f, 0.0f} : Vec2{along.y, -along.x} * (inWidth * 0.5f);
			const uint32_t a = corner(inWay[i] - side), b = corner(inWay[i] + side);
			if (i > 0)
				outMesh.Quad(left, a, b, right);
			left = a, right = b;
		}
	}

	void AddRow(Site& outSite, const HouseRow& inRow)
	{
		const auto seed = static_cast<uint32_t>(inRow._Seed);
		for (float z = inRow._From; z < inRow._To - 3.0f;)
		{
			const auto chance = [&](uint32_t inWhat) { return Hash(seed, static_cast<uint32_t>((z + 200.0f) * 10.0f), inWhat); };
			House house;
			house._Style = inRow._Style;
			house._Turn = -90.0f;
			const float storeys = std::floor(inRow._Storeys.x + chance(1) * (inRow._Storeys.y - inRow._Storeys.x + 0.99f));
			house._Size = {std::min(4.6f + 3.4f * chance(2), inRow._To - z), storeys * 3.0f + 0.1f, 6.0f};
			house._Place = {inRow._Place - 1.5f * chance(3), z + house._Size.x * 0.5f};
			house._Ground = inRow._Ground;
			house._Color = inRow._Colors[static_cast<size_t>(chance(4) * 0.999f * static_cast<float>(inRow._Colors.size()))];
			house._WaterTank = inRow._Style == HouseStyle::Brick && chance(5) < 0.4f;
			Build(outSite, house);
			z += house._Size.x + (chance(6) < 0.25f ? 1.2f : 0.05f);
		}
	}

	void AddCourt(MeshBuilder& outMesh, const Court& inCourt)
	{
		const Vec2 p = inCourt._Place, s = inCourt._Size;
		const auto area = [&](Vec2 inHalf, Color inColor, float inHeight) {
			outMesh.mColor = inColor;
			outMesh.Face(At(p - inHalf, inHeight), At({p.x - inHalf.x, p.y + inHalf.y}, inHeight), At(p + inHalf, inHeight), At({p.x + inHalf.x, p.y - inHalf.y}, inHeight), Trim::cWhite);
		};
		area(s, inCourt._Line, 0.10f);
		area(s - Vec2{0.35f, 0.35f}, inCourt._Ground, 0.16f);
		outMesh.mColor = inCourt._Line;
		Spot(outMesh, p, {2.6f, 2.6f}, 0.20f);
		outMesh.mColor = inCourt._Ground;
		Spot(outMesh, p, {2.2f, 2.2f}, 0.25f);
		outMesh.mColor = inCourt._Line;
		outMesh.Face(At({p.x - s.x, p.y - 0.18f}, 0.28f), At({p.x - s.x, p.y + 0.18f}, 0.28f), At({p.x + s.x, p.y + 0.18f}, 0.28f), At({p.x + s.x, p.y - 0.18f}, 0.28f), Trim::cWhite);
		for (const float side : {-1.0f, 1.0f})
		{
			const float z = p.y + side * (s.y - 0.6f);
			outMesh.Bar(std::array{Vec3{p.x - 2.4f, 0.1f, z}, Vec3{p.x - 2.4f, 2.4f, z}, Vec3{p.x + 2.4f, 2.4f, z}, Vec3{p.x + 2.4f, 0.1f, z}}, 0.16f, 6);
		}
		outMesh.mColor = inCourt._Fence;
		for (float z = -s.y; z <= s.y + 0.01f; z += s.y / 4.0f)
			outMesh.Bar(std::array{Vec3{p.x - s.x - 0.5f, 0.0f, p.y + z}, Vec3{p.x - s.x - 0.5f, 3.4f, p.y + z}}, 0.1f, 5);
		for (const float height : {1.1f, 2.2f, 3.3f})
			outMesh.Bar(std::array{Vec3{p.x - s.x - 0.5f, height, p.y - s.y}, Vec3{p.x - s.x - 0.5f, height, p.y + s.y}}, 0.07f, 4);
	}

	void AddStadium(MeshBuilder& outMesh, const ToyStadium& inStadium)
	{
		static constexpr int cSides = 40;
		const float h = inStadium._Height;
		struct Ring { float mSize, mHeight; };
		const auto ring = [&](Ring inRing, int inSide) {
			const float turn = 2.0f * cPi * (static_cast<float>(inSide) + 0.5f) / cSides;
			const auto soft = [](float v) { return std::copysign(std::pow(std::abs(v), 0.72f), v); };		// between an ellipse and a box
			return Vec3{inStadium._Place.x + soft(std::cos(turn)) * inStadium._Size.x * inRing.mSize, inRing.mHeight, inStadium._Place.y + soft(std::sin(turn)) * inStadium._Size.y * inRing.mSize};
		};
		const auto belt = [&](Ring inFirst, Ring inSecond, const auto& inColor) {		// seen from the side on which it runs from first to second clockwise
			for (int i = 0; i < cSides; ++i)
			{
				outMesh.mColor = inColor(i);
				outMesh.Face(ring(inFirst, i), ring(inSecond, i), ring(inSecond, i + 1), ring(inFirst, i + 1), Trim::cWhite);
			}
		};
		const auto plain = [](Color inColor) { return [inColor](int) { return inColor; }; };
		const Color shade = Shaded(inStadium._Wall, 0.82f);
		belt({1.0f, 0.0f}, {1.0f, h * 0.34f}, plain(shade));
		belt({1.0f, h * 0.34f}, {1.04f, h * 0.4f}, plain(inStadium._Wall));
		belt({1.04f, h * 0.4f}, {1.04f, h * 0.86f}, [&](int i) { return i % 4 == 0 ? shade : inStadium._Wall; });
		belt({1.04f, h * 0.86f}, {1.08f, h}, plain(inStadium._Roof));
		belt({1.08f, h}, {0.80f, h * 1.1f}, plain(inStadium._Roof));
		belt({0.80f, h * 1.1f}, {0.80f, h * 1.02f}, plain(Shaded(inStadium._Roof, 0.8f)));
		belt({0.98f, h * 0.92f}, {0.56f, h * 0.12f}, [&](int i) { return inStadium._Seats[static_cast<size_t>(i / 4) % inStadium._Seats.size()]; });
		outMesh.mColor = inStadium._Pitch;
		const Vec2 field = inStadium._Size * 0.58f;
		Spot(outMesh, inStadium._Place, field, h * 0.14f, 40);
		outMesh.mColor = cWhite;
		const Vec3 middle = At(inStadium._Place, h * 0.16f);
		outMesh.Face(middle + Vec3{-field.x * 0.8f, 0, -0.15f}, middle + Vec3{-field.x * 0.8f, 0, 0.15f}, middle + Vec3{field.x * 0.8f, 0, 0.15f}, middle + Vec3{field.x * 0.8f, 0, -0.15f}, Trim::cWhite);
		for (int flag = 0; flag < 8; ++flag)
		{
			const Vec3 foot = ring({1.0f, h * 1.02f}, flag * cSides / 8);
			outMesh.mColor = Color::FromHex(0xF2F2F2);
			outMesh.Bar(std::array{foot, foot + Vec3{0, 3.0f, 0}}, 0.1f, 5);
			outMesh.mColor = inStadium._Seats[static_cast<size_t>(flag) % inStadium._Seats.size()];
			const Vec3 a = foot + Vec3{0, 3.0f, 0}, b = foot + Vec3{0, 1.7f, 0}, tip = foot + Vec3{0, 2.35f, 2.1f};
			for (const float side : {1.0f, -1.0f})
			{
				const auto corner = [&](Vec3 p) { return outMesh.Corner(p, {side, 0.3f, 0}, outMesh.mUv); };
				if (side > 0.0f)
					outMesh.Triangle(corner(b), corner(a), corner(tip));
				else
					outMesh.Triangle(corner(a), corner(b), corner(tip));
			}
		}
	}

	void AddHill(MeshBuilder& outMesh, const Hill& inHill)
	{
		outMesh.mPlace = {At(inHill._Place), {}};
		outMesh.mColor = inHill._Color;
		std::vector<Vec2> profile;
		for (int i = 0; i <= 8; ++i)
			profile.push_back({std::cos(cPi * 0.5f * static_cast<float>(i) / 8.0f) * inHill._Size.x, std::sin(cPi * 0.5f * static_cast<float>(i) / 8.0f) * inHill._Size.y});
		outMesh.Turned(profile, 24);
		outMesh.mPlace = {};
	}
}

void Spot(MeshBuilder& outMesh, Vec2 inMiddle, Vec2 inSize, float inHeight, int inSides)
{
	const auto corner = [&](Vec2 inPlace) { return outMesh.Corner(At(inPlace, inHeight), Vec3::Up(), outMesh.mUv); };
	const uint32_t middle = corner(inMiddle);
	uint32_t last = 0;
	for (int i = 0; i <= inSides; ++i)
	{
		const float turn = 2.0f * cPi * static_cast<float>(i) / static_cast<float>(inSides);
		const uint32_t next = corner(inMiddle + Vec2{std::cos(turn) * inSize.x, std::sin(turn) * inSize.y});
		if (i > 0)
			outMesh.Triangle(middle, next, last);
		last = next;
	}
}

MeshData LandRecipe::GroundMesh() const
{
	static constexpr int cStrips = 12;
	const float half = _Length * 0.5f;
	MeshBuilder mesh("ground");
	mesh.mUv = Trim::cWhite.Centre();
	std::array<uint32_t, 2> before{};
	for (int i = 0; i <= cStrips; ++i)
	{
		const float part = static_cast<float>(i) / cStrips, z = -half + part * _Length;
		const float toEdge = std::max(1.0f - std::min(part, 1.0f - part) / 0.2f, 0.0f) * 0.5f;
		mesh.mColor = Blend(_Ground, part < 0.5f ? _Before : _After, toEdge);
		const std::array<uint32_t, 2> now{mesh.Corner({cFar, 0, z}, Vec3::Up(), mesh.mUv), mesh.Corner({cNear, 0, z}, Vec3::Up(), mesh.mUv)};
		if (i > 0)
			mesh.Quad(before[0], now[0], now[1], before[1]);
		before = now;
	}
	mesh.mColor = _Patch;
	for (uint32_t i = 0; i < 16; ++i)
	{
		const Vec2 size{2.0f + 4.0f * Hash(i, 1), 1.5f + 3.0f * Hash(i, 2)};
		const float z = (Hash(i, 3, static_cast<uint32_t>(_Name.size())) * 2.0f - 1.0f) * (half * 0.78f - size.y);
		Spot(mesh, {24.0f - 60.0f * Hash(i, 4, static_cast<uint32_t>(_Name.size())), z}, size, 0.03f + 0.001f * static_cast<float>(i));
	}
	for (const Rect& water : _Water)
		for (const auto& [rim, color, height] : {std::tuple(1.2f, Color::FromHex(0xF7EBC8), 0.05f), std::tuple(0.0f, Color::FromHex(0x4FB7E8), 0.09f)})
		{
			mesh.mColor = color;
			mesh.Face({water.x - rim, height, water.y}, {water.x - rim, height, water.Top()}, {water.Right() + rim, height, water.Top()}, {water.Right() + rim, height, water.y}, Trim::cWhite);
		}
	std::vector<Vec2> way = _Tiles;
	if (!_IsFirst)
		way.insert(way.begin(), {_Ends.x, -half});
	way.push_back({_Ends.y, half});
	way = Smooth(way);
	mesh.mColor = _PathRim;
	Band(mesh, way, 4.4f, 0.13f);
	mesh.mColor = _Path;
	Band(mesh, way, 3.4f, 0.18f);
	return mesh.Finish();
}

void LandRecipe::Make(MadeAssets& outAssets) const
{
	Site site;
	site.mScenery.mUv = Trim::cWhite.Centre();
	for (const Hill& hill : _Hills)
		AddHill(site.mScenery, hill);
	for (const HouseRow& row : _Rows)
		AddRow(site, row);
	for (const Court& court : _Courts)
		AddCourt(site.mScenery, court);
	for (const ToyStadium& stadium : _Stadiums)
		AddStadium(site.mScenery, stadium);
	for (const Tree& tree : _Trees)
		Build(site, tree);

	std::string parts;
	for (const auto& [part, mesh] : {std::pair("Ground", GroundMesh()), std::pair("Scenery", site.mScenery.Finish())})
	{
		const std::string path = fmt::format("careermap/{}{}_mesh", _Name, part);
		outAssets.Add(mesh, path);
		parts += fmt::format("\t{{\"name\": \"{}\", \"components\": [{{\"class\": \"MeshRenderer\", \"_Mesh\": \"{}\", \"_Materials\": [\"careermap/land\"], \"_CastsShadows\": false}}]}},\n", part, path);
	}
	std::string markers;
	for (size_t i = 0; i < _Tiles.size(); ++i)						// turned towards the camera
		markers += fmt::format("{}\n\t\t{{\"name\": \"Marker{:03}\", \"position\": [{}, 0.2, {}], \"rotation\": [0, -90, 0]}}", i > 0 ? "," : "", i + 1, _Tiles[i].x, _Tiles[i].y);
	outAssets.Add(fmt::format("{{\"name\": \"{0}Land\", \"children\": [\n{1}"
							  "\t{{\"name\": \"Start\", \"position\": [0, 0, {2}]}},\n\t{{\"name\": \"End\", \"position\": [0, 0, {3}]}},\n"
							  "\t{{\"name\": \"Markers\", \"children\": [{4}\n\t]}}\n]}}\n", _Name, parts, -_Length * 0.5f, _Length * 0.5f, markers),
				  fmt::format("careermap/{}Land.object.json", _Name));
}
