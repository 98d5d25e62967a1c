#pragma once

#include "world/Stadium.h"

// The land of the career map. The camera looks along -x, so z runs from left to right on the screen and x from far to near.

/// Houses side by side, which look at the camera.
struct HouseRow
{
	float _Place = -40.0f;									// x of the fronts
	float _From = -20.0f, _To = 20.0f;						// z
	float _Ground = 0.0f;									// height on which they stand
	HouseStyle _Style = HouseStyle::Village;
	Vec2 _Storeys{1.0f, 3.0f};								// fewest, most
	std::vector<Color> _Colors;
	int _Seed = 1;

	DESCRIBE(HouseRow, _Place, _From, _To, _Ground, AS_NAME(_Style), _Storeys, _Colors, _Seed)
};

/// A whole stadium, small as a toy.
struct ToyStadium
{
	Vec2 _Place;											// x, z
	Vec2 _Size{14.0f, 18.0f};								// half, along x and z
	float _Height = 7.0f;
	Color _Wall, _Roof, _Pitch;
	std::vector<Color> _Seats;								// blocks, one after the other

	DESCRIBE(ToyStadium, _Place, _Size, _Height, _Wall, _Roof, _Pitch, _Seats)
};

/// A small pitch with two goals and a fence on its far side.
struct Court
{
	Vec2 _Place, _Size{8.0f, 12.0f};						// half size
	Color _Ground, _Line, _Fence;

	DESCRIBE(Court, _Place, _Size, _Ground, _Line, _Fence)
};

/// A round hill behind everything.
struct Hill
{
	Vec2 _Place;
	Vec3 _Size;												// half
	Color _Color;

	DESCRIBE(Hill, _Place, _Size, _Color)
};

/// One section of the map: bundle "careermap", template "<name>Land" with the markers of its tiles.
struct LandRecipe
{
	static constexpr float cFar = -190.0f, cNear = 45.0f;	// where all lands end, x

	std::string _Name;
	float _Length = 45.0f;									// along z
	std::vector<Vec2> _Tiles;								// x, z; from left to right
	Vec2 _Ends;												// x of the path where the land begins and ends
	bool _IsFirst = false;									// the path begins at its first tile
	Color _Ground, _Patch, _Path, _PathRim;
	Color _Before, _After;									// the neighbours' ground, towards which this one fades
	std::vector<Rect> _Water;								// x, z, width, depth
	std::vector<HouseRow> _Rows;
	std::vector<ToyStadium> _Stadiums;
	std::vector<Court> _Courts;
	std::vector<Hill> _Hills;
	std::vector<Tree> _Trees;

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(LandRecipe, _Name, _Length, _Tiles, _Ends, _IsFirst, _Ground, _Patch, _Path, _PathRim, _Before, _After, _Water, _Rows, _Stadiums, _Courts, _Hills, _Trees)

private:
	MeshData GroundMesh() const;
};

/// What lies around all lands: meadow, beach and sea, and the cup to which the road leads.
struct CoastRecipe
{
	float _From = 0.0f, _To = 0.0f;							// z where the first land begins and the last one ends
	Vec2 _Meadow{3.0f, 3.0f};								// its width there
	float _Beach = 4.0f;
	Vec2 _Cup;												// x, z
	Color _Before, _After;									// the lands' ground where they begin and end, towards which the meadow fades
	Color _Ground, _Sand, _Sea, _Foam, _Path, _PathRim, _Stone, _Gold;

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(CoastRecipe, _From, _To, _Meadow, _Beach, _Cup, _Before, _After, _Ground, _Sand, _Sea, _Foam, _Path, _PathRim, _Stone, _Gold)
};

/// What stands on the land: tiles, stars, padlock, gate and crown.
struct MapPiecesRecipe
{
	Color _Gold, _Steel, _Wood;

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(MapPiecesRecipe, _Gold, _Steel, _Wood)
};

/// A flat spot, round or long.
void Spot(MeshBuilder& outMesh, Vec2 inMiddle, Vec2 inSize, float inHeight, int inSides = 20);
