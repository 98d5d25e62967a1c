#include "common/Maker.h"
#include "common/MeshBuilder.h"
#include "common/Painting.h"
#include "world/Recipes.h"

#include <array>

// Seen from +z; the figure stands in the origin, on top of the platform.

static constexpr float cFloor = -0.35f, cWall = -3.2f, cHigh = 5.2f;	// metres
static constexpr int cLockers = 11;

static void AddLocker(MeshBuilder& outMesh, float inLeft, float inWidth, Color inColor)
{
	const float right = inLeft + inWidth, top = 2.3f, front = cWall + 0.55f;
	outMesh.mColor = Shaded(inColor, 0.62f);
	outMesh.Box({inLeft, cFloor + 0.12f, cWall}, {right, top, front});
	outMesh.mColor = inColor;
	outMesh.Box({inLeft + 0.035f, cFloor + 0.18f, front}, {right - 0.035f, top - 0.05f, front + 0.035f});
	outMesh.mColor = Shaded(inColor, 0.45f);
	for (int i = 0; i < 4; ++i)										// vents
		outMesh.Box({inLeft + 0.2f, top - 0.3f - static_cast<float>(i) * 0.09f, front + 0.03f}, {right - 0.2f, top - 0.26f - static_cast<float>(i) * 0.09f, front + 0.042f});
	outMesh.mColor = Color::FromHex(0xF3F6FA);
	outMesh.Box({right - 0.15f, 0.75f, front + 0.03f}, {right - 0.11f, 1.0f, front + 0.075f});
}

static void AddBench(MeshBuilder& outMesh, float inLeft, float inRight, Color inColor)
{
	outMesh.mColor = inColor;
	for (const float back : {cWall + 1.0f, cWall + 1.22f})
		outMesh.Box({inLeft, cFloor + 0.42f, back}, {inRight, cFloor + 0.48f, back + 0.19f}, true);
	outMesh.mColor = Color::FromHex(0xDCE3EC);
	for (const float x : {inLeft + 0.2f, inRight - 0.26f})
		outMesh.Box({x, cFloor, cWall + 1.04f}, {x + 0.06f, cFloor + 0.42f, cWall + 1.36f});
}

/// Light that falls from a lamp behind the figure: a sheet that fades towards its sides and the ground.
static void AddBeam(MeshBuilder& outMesh, Vec3 inLamp, Vec3 inGround, float inRadius, Color inColor)
{
	constexpr int cColumns = 8, cRows = 4;
	std::array<std::array<uint32_t, cColumns + 1>, cRows + 1> corners;
	for (int row = 0; row <= cRows; ++row)
		for (int column = 0; column <= cColumns; ++column)
		{
			const float down = static_cast<float>(row) / cRows, aside = 2.0f * static_cast<float>(column) / cColumns - 1.0f;
			const float soft = std::cos(aside * 0.5f * cPi);
			outMesh.mColor = {inColor.r, inColor.g, inColor.b, inColor.a * soft * soft * (1.0f - down)};
			corners[static_cast<size_t>(row)][static_cast<size_t>(column)] = outMesh.Corner(Blend(inLamp, inGround, down) + Vec3{-aside * Blend(0.5f, inRadius, down), 0.0f, 0.0f}, Vec3{0.0f, 0.0f, 1.0f});
		}
	for (size_t row = 0; row < cRows; ++row)
		for (size_t column = 0; column < cColumns; ++column)
			outMesh.Quad(corners[row + 1][column], corners[row][column], corners[row][column + 1], corners[row + 1][column + 1]);
}

void LockerRoomRecipe::Make(MadeAssets& outAssets) const
{
	MeshBuilder room("LockerRoom");
	for (int x = -7; x < 7; ++x)									// tiles
		for (int z = -4; z < 5; ++z)
		{
			room.mColor = (x + z) % 2 == 0 ? _Floor : Shaded(_Floor, 0.93f);
			const float left = static_cast<float>(x), back = static_cast<float>(z);
			room.Face({left, cFloor, back}, {left, cFloor, back + 1.0f}, {left + 1.0f, cFloor, back + 1.0f}, {left + 1.0f, cFloor, back});
		}
	room.mColor = _Wall;
	room.Face({-7.0f, cFloor, cWall}, {-7.0f, cHigh, cWall}, {7.0f, cHigh, cWall}, {7.0f, cFloor, cWall});
	room.mColor = _Stripe;
	room.Box({-7.0f, 2.62f, cWall}, {7.0f, 2.78f, cWall + 0.03f});
	constexpr float cWidth = 0.82f;
	for (int i = 0; i < cLockers; ++i)
		AddLocker(room, (static_cast<float>(i) - cLockers * 0.5f) * cWidth, cWidth, i % 2 == 0 ? _Locker : _OtherLocker);
	AddBench(room, -4.2f, -1.7f, _Bench);
	AddBench(room, 1.7f, 4.2f, _Bench);
	outAssets.Add(room.Finish(), "lockerroom/room_mesh");

	MeshBuilder platform("Platform");
	platform.mColor = _Platform;
	platform.Turned(std::array{Vec2{1.5f, cFloor}, Vec2{1.5f, -0.2f}, Vec2{1.42f, -0.16f}, Vec2{1.42f, -0.1f}, Vec2{1.36f, 0.0f}, Vec2{1.15f, 0.0f}}, 48);
	platform.mColor = _Stripe;
	platform.Turned(std::array{Vec2{1.15f, 0.0f}, Vec2{1.02f, 0.001f}}, 48);
	platform.mColor = Shaded(_Platform, 0.96f);
	platform.Turned(std::array{Vec2{1.02f, 0.001f}, Vec2{0.0f, 0.001f}}, 48);
	outAssets.Add(platform.Finish(), "lockerroom/platform_mesh");

	MeshBuilder ring("Ring");
	ring.mColor = _Glow;
	ring.Turned(std::array{Vec2{1.43f, -0.175f}, Vec2{1.47f, -0.165f}, Vec2{1.47f, -0.115f}, Vec2{1.41f, -0.1f}}, 48);
	outAssets.Add(ring.Finish(), "lockerroom/ring_mesh");

	MeshBuilder beams("Beams");
	AddBeam(beams, {0.0f, 4.6f, -2.3f}, {0.0f, 0.1f, -1.6f}, 1.9f, {1.0f, 0.97f, 0.86f, 0.6f});
	outAssets.Add(beams.Finish(), "lockerroom/beams_mesh");
}
