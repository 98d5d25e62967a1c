#pragma once

#include "common/MeshBuilder.h"
#include "platform/core/Describe.h"

#include <optional>

class MadeAssets;

// A stadium is put together from a few kinds of parts. Places on the ground are (x, z), heights and sizes are metres.

/// Rows of seats that rise one behind the other.
struct Tier
{
	int _Rows = 12;
	float _Behind = 0.0f;									// between the stand's edge, or the tier before, and the first row
	float _Height = 1.0f;									// of the first row's floor
	float _RowDepth = 0.8f, _Rise = 0.4f;
	Color _Seats, _Front;									// the wall before the first row
	std::vector<int> _Banners;								// numbers of boards that hang on that wall, from left to right, again and again

	DESCRIBE(Tier, _Rows, _Behind, _Height, _RowDepth, _Rise, _Seats, _Front, _Banners)
};

/// Steel trusses that reach over the rows, with sheets on top.
struct Roof
{
	float _Height = 11.0f, _Lift = 1.0f;					// at the back; how much higher its front edge is
	float _Reach = 12.0f;									// from the stand's back towards the pitch
	float _Spacing = 6.0f;									// between two trusses
	Color _Sheet, _Steel;

	DESCRIBE(Roof, _Height, _Lift, _Reach, _Spacing, _Sheet, _Steel)
};

/// A stand behind an edge, which runs clockwise around the pitch as seen from above.
struct Stand
{
	std::vector<Vec2> _Edge;
	std::vector<Tier> _Tiers;
	std::vector<Roof> _Roof;								// one or none
	Color _Concrete;
	float _Filled = 0.94f;									// share of the seats
	float _Shade = 0.25f;									// how much darker the last row is than the first
	bool _Lively = true;									// single fans who hop and cheer; else rows of them in one piece

	DESCRIBE(Stand, _Edge, _Tiers, _Roof, _Concrete, _Filled, _Shade, _Lively)
};

/// Boards around the pitch, as long as their pictures are: 8 m each.
struct BoardRow
{
	Vec2 _From, _To;										// seen from the pitch: from left to right
	std::vector<int> _Boards;

	DESCRIBE(BoardRow, _From, _To, _Boards)
};

/// A board's picture: a text on a colour, with a mark before it.
struct Board
{
	std::string _Text, _Font = "Lato Black", _Mark;			// the mark is a path in a square of 100 units
	float _Size = 86.0f;									// of the letters; the board is 1024 by 128
	Color _Back, _Front, _Accent;

	DESCRIBE(Board, _Text, _Font, _Mark, _Size, _Back, _Front, _Accent)
};

struct Sky
{
	Color _Zenith, _Horizon, _CloudLight, _CloudShade;
	int _Clouds = 9;
	int _Seed = 1;

	DESCRIBE(Sky, _Zenith, _Horizon, _CloudLight, _CloudShade, _Clouds, _Seed)
};

/// Written into the bundle of its name.
struct StadiumRecipe
{
	std::string _Name;
	Sky _Sky;
	std::vector<Stand> _Stands;
	std::vector<Board> _Boards;
	std::vector<BoardRow> _BoardRows;
	std::vector<Color> _Skins, _Hair;						// of the crowd; hats have the colours of hair, too

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(StadiumRecipe, _Name, _Sky, _Stands, _Boards, _BoardRows, _Skins, _Hair)
};

/// What all parts of one stadium are built into.
struct Site
{
	MeshBuilder mScenery{"scenery"};						// coloured, with strips of the trim picture
	MeshBuilder mBoards{"boards"};
	MeshBuilder mCrowd{"crowd"};							// one square for each fan
	MeshBuilder mRows{"rows"};								// whole rows of fans
	int mBoardPictures = 1;
};

void Build(Site& outSite, const Stand& inStand);
void Build(Site& outSite, const BoardRow& inRow);

/// A picture whose strips run from side to side and repeat along a wall: mostly white, coloured by the mesh.
namespace Trim
{
	struct Strip { float mLow, mHigh, mLength; };			// v; metres until it repeats
	constexpr Strip cPlain{0.004f, 0.012f, 1.0f}, cSeats{0.0625f, 0.1171f, 8.0f}, cSteps{0.129f, 0.184f, 1.2f};

	/// The part for a wall that begins somewhere along the strip.
	constexpr Rect Part(const Strip& inStrip, float inFrom, float inLength)
	{
		return {inFrom / inStrip.mLength, inStrip.mLow, inLength / inStrip.mLength, inStrip.mHigh - inStrip.mLow};
	}
}
