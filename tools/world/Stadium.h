#pragma once

#include "common/MeshBuilder.h"
#include "platform/core/Describe.h"

#include <optional>

class MadeAssets;

// A stadium is put together from a few kinds of parts. Places on the ground are (x, z), heights and sizes are metres.

enum class Surface { Grass, Hard };

/// A painted part of the ground.
struct Zone
{
	Rect _Part;												// x, z, width, depth
	Color _Color;

	DESCRIBE(Zone, _Part, _Color)
};

/// The ground with its stripes, lines and worn places.
struct Pitch
{
	Surface _Surface = Surface::Grass;
	Color _Light, _Dark, _Line, _Worn;
	float _StripeWidth = 5.5f;
	float _Wear = 1.0f;										// 0: fresh
	float _Margin = 5.0f;									// of the same ground around the lines
	std::vector<Zone> _Zones;								// the later ones on top

	DESCRIBE(Pitch, AS_NAME(_Surface), _Light, _Dark, _Line, _Worn, _StripeWidth, _Wear, _Margin, _Zones)
};

/// The net behind the frame, with a blend shape for each place where the ball can strike it.
struct Net
{
	Color _Color;
	float _MeshSize = 0.12f, _Cord = 0.005f;

	DESCRIBE(Net, _Color, _MeshSize, _Cord)
};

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

/// A stand behind an edge, which runs clockwise around the pitch as seen from above. It goes all the way round when the last
/// point is the first one.
struct Stand
{
	std::vector<Vec2> _Edge;
	std::vector<Tier> _Tiers;
	std::vector<Roof> _Roof;								// one or none
	Color _Concrete;
	float _Filled = 0.94f;									// share of the seats
	float _Shade = 0.25f;									// how much darker the last row is than the first
	float _LivelyFrom = -1000.0f;							// z from which on each fan hops and cheers alone; before it, whole rows are one piece
	std::vector<Color> _Flags;								// on the wall behind the last row

	DESCRIBE(Stand, _Edge, _Tiers, _Roof, _Concrete, _Filled, _Shade, _LivelyFrom, _Flags)
};

enum class HouseStyle { Village, Brick, Tower };

/// A house with a flat roof. Its windows look towards its front.
struct House
{
	Vec2 _Place;											// of its front's middle
	Vec3 _Size{8.0f, 9.0f, 8.0f};							// width, height, depth
	float _Turn = 0.0f;										// 0: the front faces the kicker; 90: towards -x
	float _Ground = 0.0f;									// height on which it stands
	HouseStyle _Style = HouseStyle::Village;
	Color _Color;
	bool _WaterTank = false;

	DESCRIBE(House, _Place, _Size, _Turn, _Ground, AS_NAME(_Style), _Color, _WaterTank)
};

/// Small houses all over a slope, which may lie on any side of the pitch.
struct HillTown
{
	float _Turn = 0.0f;										// 0: behind the goal; 90: to the right
	float _Near = 24.0f, _Steps = 6.0f, _StepDepth = 6.0f, _StepHeight = 2.9f;
	float _HalfWidth = 44.0f;
	std::vector<Color> _Colors;
	int _Seed = 1;

	DESCRIBE(HillTown, _Turn, _Near, _Steps, _StepDepth, _StepHeight, _HalfWidth, _Colors, _Seed)
};

struct Tree
{
	Vec2 _Place;
	float _Height = 7.0f;
	bool _Palm = false;
	Color _Leaves;

	DESCRIBE(Tree, _Place, _Height, _Palm, _Leaves)
};

/// Wire mesh between posts, from left to right as seen from the pitch.
struct Fence
{
	Vec2 _From, _To;
	float _Low = 0.0f, _High = 4.0f;
	Color _Posts;

	DESCRIBE(Fence, _From, _To, _Low, _High, _Posts)
};

/// Little flags on a string that hangs between two points.
struct Bunting
{
	Vec3 _From, _To;
	float _Sag = 1.0f;
	std::vector<Color> _Colors;

	DESCRIBE(Bunting, _From, _To, _Sag, _Colors)
};

/// A wall or block without anything on it; with a banner it shows one of the boards.
struct Block
{
	Vec3 _Low, _High;
	Color _Color;
	std::vector<int> _Banners;

	DESCRIBE(Block, _Low, _High, _Color, _Banners)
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
	Pitch _Pitch;
	Net _Net;
	Sky _Sky;
	Color _Around;											// the ground beyond the pitch
	std::vector<Stand> _Stands;
	std::vector<Board> _Boards;
	std::vector<BoardRow> _BoardRows;
	std::vector<Block> _Blocks;
	std::vector<House> _Houses;
	std::vector<HillTown> _HillTowns;
	std::vector<Tree> _Trees;
	std::vector<Fence> _Fences;
	std::vector<Bunting> _Buntings;
	std::vector<Color> _Skins, _Hair;						// of the crowd; hats have the colours of hair, too

	void Make(MadeAssets& outAssets) const;

private:
	void AddAdverts(MadeAssets& outAssets) const;

	DESCRIBE(StadiumRecipe, _Name, _Pitch, _Net, _Sky, _Around, _Stands, _Boards, _BoardRows, _Blocks, _Houses, _HillTowns, _Trees, _Fences,
			 _Buntings, _Skins, _Hair)
};

/// What all parts of one stadium are built into.
struct Site
{
	MeshBuilder mScenery{"scenery"};						// coloured, with strips of the trim picture
	MeshBuilder mBoards{"boards"};
	MeshBuilder mCrowd{"crowd"};							// one square for each fan
	MeshBuilder mRows{"rows"};								// whole rows of fans
	MeshBuilder mFence{"fence"};
	int mBoardPictures = 1;
};

void Build(Site& outSite, const Stand& inStand);
void Build(Site& outSite, const BoardRow& inRow);
void Build(Site& outSite, const Block& inBlock);
void Build(Site& outSite, const House& inHouse);
void Build(Site& outSite, const HillTown& inTown);
void Build(Site& outSite, const Tree& inTree);
void Build(Site& outSite, const Fence& inFence);
void Build(Site& outSite, const Bunting& inBunting);

/// Somebody who sits there and looks along the direction. The light is 0 to 1.
void AddFan(Site& outSite, Vec3 inSeat, Vec3 inLooksAlong, float inLight, uint32_t inNumber);
/// One of the boards as a flat picture, from its lower left corner.
void AddBanner(Site& outSite, Vec3 inCorner, Vec3 inAlong, Vec3 inUp, int inBoard);

