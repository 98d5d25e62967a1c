/*
 * Builds stands into the shared meshes: concrete, seats, flags and roofs into the scenery, fans
 * into the crowd or, for pieces that aren't lively, as strips into the rows. Build adds up the
 * tiers' depths outwards from the edge, then builds from the last tier to the first, and AddTier
 * goes from the back row to the front, so that nearer fans come later in the mesh. EdgeLine finds
 * the corners at a given distance, and RowPiece makes a frame of along, out and up from them, in
 * which the rest is placed. Chance comes from hashed numbers, so the same recipe gives the same
 * crowd.
 */
#include "world/Stadium.h"

#include "common/Noise.h"
#include "common/Painting.h"
#include "world/Fans.h"
#include "world/Trim.h"

static constexpr float cSeatWidth = 0.54f, cAisle = 1.05f, cAisleEvery = 12.5f;

namespace
{
	/// The stand's edge, moved outwards. Corners stay in line, so that rows meet there.
	class EdgeLine
	{
	public:
		// Keeps a reference only, so the points have to outlive this object.
		explicit EdgeLine(const std::vector<Vec2>& inPoints) : mPoints(inPoints) { }

		int Pieces() const									{ return static_cast<int>(mPoints.size()) - 1; }

		Vec3 Corner(int inIndex, float inOut, float inHeight) const
		{
			// In a closed line the first and the last corner both use the last and the first
			// piece, so the ring closes without a gap. At an open end both directions are those of
			// the one piece there, and the corner moves straight out.
			const bool round = mPoints.front() == mPoints.back();
			const Vec2 before = Outwards(inIndex > 0 ? inIndex - 1 : round ? Pieces() - 1 : 0), after = Outwards(inIndex < Pieces() ? inIndex : round ? 0 : Pieces() - 1);
			const Vec2 middle = (before + after).Normalised();
			// The corner lies on the line that halves the angle, and farther out than the row so
			// that both pieces keep their distance. For directions (0, 1) and (1, 0) the dot
			// product is 0.707, so 1 m outwards becomes 1.414 m along the diagonal, which is (1,
			// 1). Two pieces that turn straight back have no such corner, as their directions
			// cancel out.
			const Vec2 place = mPoints[inIndex] + middle * (inOut / middle.Dot(after));
			return {place.x, inHeight, place.y};
		}

		Vec2 Outwards(int inPiece) const
		{
			// A quarter turn to the left, which is outwards only if the edge runs clockwise. From
			// (-10, 12) to (10, 12) it gives (0, 1), away from the pitch.
			const Vec2 along = (mPoints[inPiece + 1] - mPoints[inPiece]).Normalised();
			return {-along.y, along.x};
		}

		// Both ends have to be far enough; a piece that crosses the border counts as not lively.
		bool IsLively(int inPiece, float inFrom) const		{ return std::min(mPoints[inPiece].y, mPoints[inPiece + 1].y) >= inFrom; }

	private:
		const std::vector<Vec2>& mPoints;
	};

	/// One straight piece of a row: walls and floors between two distances from its middle.
	class RowPiece
	{
	public:
		RowPiece(const EdgeLine& inEdge, int inPiece, float inNear, float inFar, float inFloor)
			: mStart(inEdge.Corner(inPiece, inNear, inFloor)), mEnd(inEdge.Corner(inPiece + 1, inNear, inFloor)),
			  mStartFar(inEdge.Corner(inPiece, inFar, inFloor)), mEndFar(inEdge.Corner(inPiece + 1, inFar, inFloor)),
			  mAlong((mEnd - mStart).Normalised()), mOut{inEdge.Outwards(inPiece).x, 0.0f, inEdge.Outwards(inPiece).y}
		{
			// The middle is taken on the edge itself and then moved straight out. Corners may
			// lengthen a row more on one side than on the other, and the middle of each row by
			// itself would let the aisles drift.
			const Vec3 middle = (inEdge.Corner(inPiece, 0.0f, inFloor) + inEdge.Corner(inPiece + 1, 0.0f, inFloor)) * 0.5f;
			mMiddle = middle + mOut * inNear;
			mLeft = (mStart - mMiddle).Dot(mAlong), mRight = (mEnd - mMiddle).Dot(mAlong);
			mLeftFar = (mStartFar - mMiddle).Dot(mAlong), mRightFar = (mEndFar - mMiddle).Dot(mAlong);
		}

		Vec3 At(float inAlong, float inOut, float inUp) const		{ return mMiddle + mAlong * inAlong + mOut * inOut + Vec3{0.0f, inUp, 0.0f}; }

		void Wall(MeshBuilder& outMesh, float inFrom, float inTo, float inOut, float inLow, float inHigh, const Trim::Strip& inStrip) const
		{
			// The strip starts at the distance from the piece's middle, so its pattern runs on
			// from one block to the next.
			outMesh.Face(At(inFrom, inOut, inLow), At(inFrom, inOut, inHigh), At(inTo, inOut, inHigh), At(inTo, inOut, inLow), Trim::Part(inStrip, inFrom, inTo - inFrom));
		}
		void Floor(MeshBuilder& outMesh, const Trim::Strip& inStrip = Trim::cPlain) const
		{
			outMesh.Face(mStart, mStartFar, mEndFar, mEnd, Trim::Part(inStrip, 0.0f, 1.0f));
		}

		// The order matters: mAlong is initialised from mStart and mEnd, which have to be declared
		// before it.
		Vec3 mStart, mEnd, mStartFar, mEndFar, mAlong, mOut, mMiddle;
		float mLeft, mRight, mLeftFar, mRightFar;			// along the piece, from its middle
	};

	/// The parts of a row between the aisles, which lie in line over all rows.
	std::vector<Vec2> Blocks(float inLeft, float inRight)
	{
		std::vector<Vec2> blocks;
		// From -15 to 15 there is room for two aisles, at -6.25 and 6.25, which leaves the blocks
		// -15 to -6.775, -5.725 to 5.725 and 6.775 to 15. Below 12.5 m there is no aisle and the
		// row is one block.
		const int aisles = std::max(0, static_cast<int>((inRight - inLeft) / cAisleEvery));
		float from = inLeft;
		for (int i = 0; i <= aisles; ++i)
		{
			const float aisle = (static_cast<float>(i) - static_cast<float>(aisles - 1) * 0.5f) * cAisleEvery;
			const float to = i < aisles ? aisle - cAisle * 0.5f : inRight;
			// Scraps of half a metre or less at the ends get no seats.
			if (to - from > 0.5f)
				blocks.push_back({from, to});
			from = aisle + cAisle * 0.5f;
		}
		return blocks;
	}

	void AddFans(Site& outSite, const RowPiece& inRow, Vec2 inBlock, float inSeat, float inFilled, float inLight, uint32_t inNumber)
	{
		for (float at = inBlock.x + cSeatWidth * 0.5f; at < inBlock.y - cSeatWidth * 0.4f; at += cSeatWidth)
		{
			// The number comes from the place. Seats are more than four eighths of a metre apart,
			// so neighbours differ, and the 500 keeps the sum positive. Within 500 m of the middle
			// it stays below 10007, so rows don't share numbers.
			const auto seat = static_cast<uint32_t>(std::lround((at + 500.0f) * 8.0f)) + inNumber * 10007u;
			// An empty seat simply adds nobody. Who sits there is shifted by up to 7 cm to either
			// side, so that the rows look less regular.
			if (Hash(seat, 1) <= inFilled)
				AddFan(outSite, inRow.At(at + (Hash(seat, 4) - 0.5f) * 0.14f, inSeat, 0.40f), -inRow.mOut, inLight, seat);
		}
	}

	void AddTier(Site& outSite, const Stand& inStand, const EdgeLine& inEdge, const Tier& inTier, float inNear, bool inIsLowest, uint32_t inNumber)
	{
		MeshBuilder& scenery = outSite.mScenery;
		for (int row = inTier._Rows - 1; row >= 0; --row)	// from the back, as see-through fans are drawn
			for (int piece = 0; piece < inEdge.Pieces(); ++piece)
			{
				const float floor = inTier._Height + inTier._Rise * static_cast<float>(row), near = inNear + inTier._RowDepth * static_cast<float>(row);
				// Row 6 of 12 with a shade of 0.25 gets 0.875. The last row gets 0.77, not quite
				// the full shade.
				const float light = 1.0f - inStand._Shade * static_cast<float>(row) / static_cast<float>(inTier._Rows);
				const RowPiece place(inEdge, piece, near, near + inTier._RowDepth, floor);

				scenery.mColor = Shaded(inStand._Concrete, light);
				place.Floor(scenery);
				scenery.mColor = Shaded(inStand._Concrete, light * 0.72f);
				// The riser, which closes the step up from the row before.
				place.Wall(scenery, place.mLeft, place.mRight, 0.0f, -inTier._Rise, 0.0f, Trim::cPlain);
				// Near and far side differ in length at corners. The shorter one counts, so that
				// seats don't reach into the neighbouring piece.
				const std::vector<Vec2> blocks = Blocks(std::max(place.mLeft, place.mLeftFar), std::min(place.mRight, place.mRightFar));
				const bool lively = inEdge.IsLively(piece, inStand._LivelyFrom);
				// Fans sit 12 cm before the seats' wall, so that it doesn't hide them.
				const float seat = inTier._RowDepth * 0.62f, fans = seat - 0.12f;
				for (const Vec2 block : blocks)
				{
					scenery.mColor = Shaded(inTier._Seats, light * 0.95f);
					place.Wall(scenery, block.x, block.y, seat, 0.08f, 0.52f, Trim::cSeats);
					if (lively)
					{
						// Row and piece make a number of their own as long as the edge has no more
						// than eight pieces.
						AddFans(outSite, place, block, fans, inStand._Filled, light, inNumber + static_cast<uint32_t>(row * 8 + piece));
						continue;
					}
					const float start = Hash(inNumber, static_cast<uint32_t>(row), static_cast<uint32_t>(piece));
					outSite.mRows.mColor = {start, light, start, 0.0f};		// as for AddFan, but they are many
					// The picture shows cRowPeople people and is repeated along the block, so each
					// takes the width of a seat. The random start keeps rows from looking alike.
					// This needs a material that repeats.
					outSite.mRows.Face(place.At(block.x, fans, 0.32f), place.At(block.x, fans, 0.32f + Fans::cCellSize), place.At(block.y, fans, 0.32f + Fans::cCellSize),
									   place.At(block.y, fans, 0.32f), {start, 0.0f, (block.y - block.x) / (Fans::cRowPeople * cSeatWidth), 1.0f});
				}
				for (size_t i = 1; lively && i < blocks.size(); ++i)	// half a step in each aisle
				{
					// The step fills the rear half of the row's depth at half the rise: 0.4 m deep
					// and 0.2 m high by default.
					const float left = blocks[i - 1].y, right = blocks[i].x, half = inTier._RowDepth * 0.5f, up = inTier._Rise * 0.5f;
					scenery.mColor = Shaded(inStand._Concrete, light * 1.12f);
					scenery.Face(place.At(left, half, up), place.At(left, inTier._RowDepth, up), place.At(right, inTier._RowDepth, up), place.At(right, half, up), Trim::cWhite);
					scenery.mColor = Shaded(inStand._Concrete, light * 0.95f);
					place.Wall(scenery, left, right, half, 0.0f, up, Trim::cPlain);
				}
			}

		// The wall before the first row, with a rail on it.
		const float foot = inIsLowest ? 0.0f : inTier._Height - 0.9f, parapet = inTier._Height + 0.75f;
		// The lowest wall stands on the ground; those of upper tiers hang 0.9 m below their first
		// floor. The pieces are made with floor 0, so heights here are absolute.
		for (int piece = 0; piece < inEdge.Pieces(); ++piece)
		{
			const RowPiece wall(inEdge, piece, inNear - 0.35f, inNear, 0.0f);
			scenery.mColor = inTier._Front;
			wall.Wall(scenery, wall.mLeft, wall.mRight, 0.0f, foot, parapet, Trim::cPlain);
			scenery.mColor = Shaded(inStand._Concrete, 1.05f);
			scenery.Face(inEdge.Corner(piece, inNear - 0.42f, parapet), inEdge.Corner(piece, inNear - 0.2f, parapet), inEdge.Corner(piece + 1, inNear - 0.2f, parapet),
						 inEdge.Corner(piece + 1, inNear - 0.42f, parapet), Trim::cWhite);
			// The rail's front is 7 cm before the wall, which is the same 0.42 m before the first
			// row as the edge of its top.
			wall.Wall(scenery, wall.mLeft, wall.mRight, -0.07f, parapet - 0.10f, parapet, Trim::cPlain);
			if (inTier._Banners.empty())
				continue;
			// Banners are eight times as long as high, like the boards' pictures. With 0.95 m they
			// are 7.6 m long, and a wall of 30 m takes three of them.
			const float height = std::min(parapet - foot - 0.25f, 0.95f), length = height * 8.0f;
			const int banners = static_cast<int>((wall.mRight - wall.mLeft) / (length + 0.8f));
			for (int i = 0; i < banners; ++i)
			{
				// Centres the group, with half of the 0.8 m gap on each side: three banners start
				// at -12.2, -3.8 and 4.6, and the last ends at 12.2.
				const float left = (static_cast<float>(i) - static_cast<float>(banners) * 0.5f) * (length + 0.8f) + 0.4f, low = parapet - 0.14f - height;
				AddBanner(outSite, wall.At(left, -0.04f, low), wall.mAlong * length, {0.0f, height, 0.0f}, inTier._Banners[static_cast<size_t>(i) % inTier._Banners.size()]);
			}
		}
	}

	/// A cloth on a pole that the wind holds out.
	void AddFlag(MeshBuilder& outMesh, Vec3 inFoot, Vec3 inAlong, Color inColor)
	{
		static constexpr float cPole = 2.3f, cCloth = 0.8f, cLength = 1.25f;
		outMesh.mColor = Color::FromHex(0xE8EAF0);
		outMesh.Bar(std::array{inFoot, inFoot + Vec3{0.0f, cPole, 0.0f}}, 0.03f, 4);
		const Vec3 out = inAlong.Cross(Vec3::Up());
		// The swing grows with the distance from the pole, where the cloth is held fast, and the
		// tip sags by 16 cm. The foot's x shifts the wave, so that flags along x don't move as
		// one.
		const auto wave = [&](float inShare, float inUp) {
			return inFoot + inAlong * (inShare * cLength) + out * (0.13f * std::sin(inShare * 6.5f + inFoot.x) * inShare) + Vec3{0.0f, cPole - cCloth * (1.0f - inUp) - 0.16f * inShare * inShare, 0.0f};
		};
		static constexpr int cFolds = 5;
		for (int fold = 0; fold < cFolds; ++fold)
		{
			const float from = static_cast<float>(fold) / cFolds, to = static_cast<float>(fold + 1) / cFolds;
			// The light follows the slope of the wave in the middle of the fold.
			outMesh.mColor = Shaded(inColor, 0.92f + 0.14f * std::cos(6.5f * (from + to) * 0.5f + inFoot.x));
			// Faces show on one side only, so the cloth is laid twice. A picture part without size
			// gives all corners the same point.
			outMesh.Face(wave(from, 0), wave(from, 1), wave(to, 1), wave(to, 0), {outMesh.mUv.x, outMesh.mUv.y, 0, 0});
			outMesh.Face(wave(to, 0), wave(to, 1), wave(from, 1), wave(from, 0), {outMesh.mUv.x, outMesh.mUv.y, 0, 0});
		}
	}

	void AddRoof(Site& outSite, const EdgeLine& inEdge, const Stand& inStand, const Roof& inRoof, float inBack, float inBackFloor)
	{
		MeshBuilder& scenery = outSite.mScenery;
		const float front = inBack - inRoof._Reach;
		for (int piece = 0; piece < inEdge.Pieces(); ++piece)
		{
			// Near and far are swapped here: the middle lies at the back, and the roof reaches
			// inwards from it.
			const RowPiece place(inEdge, piece, inBack, front, 0.0f);
			const float left = std::max(place.mLeft, place.mLeftFar), right = std::min(place.mRight, place.mRightFar);
			const bool lively = inEdge.IsLively(piece, inStand._LivelyFrom);
			// This counts the gaps; there is one truss more. 30 m with a spacing of 6 m make 5
			// gaps, or 2 where the stand isn't lively. At least one gap avoids a division by zero
			// below.
			const int trusses = std::max(1, static_cast<int>(std::lround((right - left) / inRoof._Spacing / (lively ? 1.0f : 3.0f)))), bays = lively ? 6 : 3;
			const auto chord = [&](float inAlong, float inShare, float inOver) {		// from the back to the front edge
				return place.At(inAlong, -inRoof._Reach * inShare, inRoof._Height + inRoof._Lift * inShare + inOver);
			};
			const auto depth = [](float inShare) { return 1.5f - 1.1f * inShare; };	// of a truss: thinner towards its tip

			for (int i = 0; i <= trusses; ++i)
			{
				const float along = Blend(left, right, static_cast<float>(i) / static_cast<float>(trusses));
				scenery.mColor = inRoof._Steel;
				scenery.Bar(std::array{place.At(along, 0.0f, inBackFloor), chord(along, 0.0f, depth(0.0f))}, 0.16f, 6);
				scenery.Bar(std::array{chord(along, 0.0f, 0.0f), chord(along, 1.0f, 0.0f)}, 0.085f, 5);
				scenery.Bar(std::array{chord(along, 0.0f, depth(0.0f)), chord(along, 1.0f, depth(1.0f))}, 0.085f, 5);
				for (int bay = 0; bay < bays; ++bay)
				{
					const float from = static_cast<float>(bay) / static_cast<float>(bays), to = static_cast<float>(bay + 1) / static_cast<float>(bays), middle = (from + to) * 0.5f;
					// A zigzag from the lower bar to the upper and back.
					scenery.Bar(std::array{chord(along, from, 0.0f), chord(along, middle, depth(middle)), chord(along, to, 0.0f)}, 0.045f, 4);
				}
			}

			// Sheets with a rib between them. The sun shines through: they are as bright below as above.
			static constexpr int cSheets = 5;
			for (int sheet = 0; sheet < cSheets; ++sheet)
			{
				const float from = static_cast<float>(sheet) / cSheets, to = static_cast<float>(sheet + 1) / cSheets - 0.012f;
				// Both sides of a sheet get the upward normal, which is what makes them equally
				// bright.
				const auto corner = [&](float inAlong, float inShare) { return scenery.Corner(chord(inAlong, inShare, depth(inShare)), Vec3::Up(), scenery.mUv); };
				scenery.mColor = Shaded(inRoof._Sheet, 0.72f + 0.16f * to);
				scenery.Quad(corner(right, from), corner(right, to), corner(left, to), corner(left, from));
				scenery.mColor = inRoof._Sheet;
				scenery.Quad(corner(left, from), corner(left, to), corner(right, to), corner(right, from));
				scenery.mColor = inRoof._Steel;
				scenery.Bar(std::array{chord(left, from, depth(from) - 0.05f), chord(right, from, depth(from) - 0.05f)}, 0.06f, 4);
			}
			scenery.mColor = Shaded(inRoof._Steel, 1.05f);
			// A board along the front edge hides the tips of the trusses.
			scenery.Face(chord(left, 1.0f, -0.15f), chord(left, 1.0f, depth(1.0f) + 0.1f), chord(right, 1.0f, depth(1.0f) + 0.1f), chord(right, 1.0f, -0.15f), Trim::cWhite);
		}
	}
}

void AddFan(Site& outSite, Vec3 inSeat, Vec3 inLooksAlong, float inLight, uint32_t inNumber)
{
	// Each question has its own number, so one answer says nothing about another.
	const auto chance = [&](uint32_t inWhat) { return Hash(inNumber, inWhat, 50); };
	// The factor keeps the index below cPeople even if the chance is 1.
	const auto person = static_cast<int>(chance(2) * 0.999f * Fans::cPeople);
	const float size = Fans::cCellSize * (0.92f + 0.14f * chance(3));
	// The part stays 1.5 pixels inside its cell at top and bottom, so that filtering doesn't bring
	// in the person above or below.
	const float cell = 1.0f / Fans::cColumns, rim = 1.5f * cell / Fans::cCellPixels;
	const float width = Fans::cWidth / Fans::cCellSize;
	Rect part{(static_cast<float>(person % Fans::cColumns) + (1.0f - width) * 0.5f) * cell, static_cast<float>(person / Fans::cColumns) * cell + rim, cell * width, cell - 2.0f * rim};
	// A negative width from the right edge mirrors the picture.
	if (chance(6) < 0.5f)									// the same person turned to the other side
		part = {part.Right(), part.y, -part.mWidth, part.mHeight};

	// The direction has to be level and of length 1, else the fan's width is wrong.
	const Vec3 right = Vec3::Up().Cross(-inLooksAlong) * (size * width * 0.5f), up{0.0f, size, 0.0f};
	const Vec3 low = inSeat - Vec3{0.0f, Fans::cBelow + 0.10f * (chance(5) - 0.5f), 0.0f};
	outSite.mCrowd.mColor = {chance(7), inLight * (0.94f + 0.06f * chance(8)), chance(9), 1.0f};		// what the crowd's shader wants to know
	outSite.mCrowd.Face(low - right, low - right + up, low + right + up, low + right, part);
}

void Build(Site& outSite, const Stand& inStand)
{
	const EdgeLine edge(inStand._Edge);
	std::vector<float> nears;
	float near = 0.0f;
	for (const Tier& tier : inStand._Tiers)
	{
		// With 12 rows of 0.8 m in the first tier and 2 m before the second, the first rows are at
		// 0 and 11.6. After the loop near is the back of the last tier, where wall and roof go on.
		nears.push_back(near += tier._Behind);
		near += tier._RowDepth * static_cast<float>(tier._Rows);
	}
	for (size_t i = inStand._Tiers.size(); i-- > 0;)
		AddTier(outSite, inStand, edge, inStand._Tiers[i], nears[i], i == 0, static_cast<uint32_t>(i * 1000 + inStand._Edge.size() * 77));

	// A stand needs at least one tier.
	const Tier& last = inStand._Tiers.back();
	const float top = last._Height + last._Rise * static_cast<float>(last._Rows - 1);
	for (int piece = 0; piece < edge.Pieces(); ++piece)
	{
		const RowPiece wall(edge, piece, near, near + 0.3f, 0.0f);
		outSite.mScenery.mColor = Shaded(inStand._Concrete, 1.0f - inStand._Shade);
		wall.Wall(outSite.mScenery, wall.mLeft, wall.mRight, 0.0f, top, top + 1.25f, Trim::cPlain);
		if (!inStand._Flags.empty() && edge.IsLively(piece, inStand._LivelyFrom))
			for (float at = wall.mLeft + 1.4f; at < wall.mRight - 1.0f; at += 2.8f)
				AddFlag(outSite.mScenery, wall.At(at, 0.1f, top + 1.2f), wall.mAlong, inStand._Flags[static_cast<size_t>((at - wall.mLeft) / 2.8f) % inStand._Flags.size()]);
	}
	for (const Roof& roof : inStand._Roof)
		AddRoof(outSite, edge, inStand, roof, near + 0.2f, top);
}
