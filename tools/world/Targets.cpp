/*
 * Makes the meshes of the targets: a piece of a disc, a piece of a ring and a board. Slice turns a
 * cross-section, made by Bevelled with sharp edges or by Tube with smooth ones, about the line of
 * sight and closes both ends. Panel makes flat boxes, from which the board is put together. The
 * front is towards -z, and a colour set on the builder holds for what is added after it.
 */
#include "world/Targets.h"

#include "common/Maker.h"
#include "common/MeshBuilder.h"

// An eighth of a full turn, in radians; the pieces are centred on the top.
static constexpr float cPiece = 2.0f * cPi / 8.0f;

namespace
{
	/// A point of a cross-section: distance from the middle and depth, and where its surface looks.
	struct Edge
	{
		Vec2 mPlace, mNormal;
	};

	Vec3 Turned(Vec2 inEdge, float inAngle)					// clockwise from the top, as the kicker sees it
	{
		// Angle 0 is straight up and a quarter turn is to the right, so a radius of 1 gives (0, 1)
		// and (1, 0).
		return {std::sin(inAngle) * inEdge.x, std::cos(inAngle) * inEdge.x, inEdge.y};
	}

	/// Part of a body turned about the line of sight, with a picture of 2 by 2 metres seen from the front. The section runs from
	/// the front over the outside to the back.
	void Slice(MeshBuilder& outMesh, const std::vector<Edge>& inSection, float inFrom, float inTo)
	{
		static constexpr int cSteps = 5;
		const auto corner = [&](const Edge& inEdge, float inAngle) {
			const Vec3 place = Turned(inEdge.mPlace, inAngle);
			// The picture spans -1 to 1 in both directions: the topmost point (0, 1) takes (0.5,
			// 1) from it.
			return outMesh.Corner(place, Turned(inEdge.mNormal, inAngle), {0.5f + place.x * 0.5f, 0.5f + place.y * 0.5f});
		};
		for (size_t i = 0; i + 1 < inSection.size(); ++i)
			for (int step = 0; step < cSteps && !(inSection[i].mPlace == inSection[i + 1].mPlace); ++step)
			{
				const float a = Blend(inFrom, inTo, static_cast<float>(step) / cSteps), b = Blend(inFrom, inTo, static_cast<float>(step + 1) / cSteps);
				outMesh.Quad(corner(inSection[i], a), corner(inSection[i + 1], a), corner(inSection[i + 1], b), corner(inSection[i], b));
			}
		for (const float side : {-1.0f, 1.0f})				// the cuts
		{
			const float angle = side < 0.0f ? inFrom : inTo;
			// Along the turn at the end and against it at the start, so that it points out of the
			// body.
			const Vec3 normal = Vec3{std::cos(angle), -std::sin(angle), 0.0f} * side;
			const auto cut = [&](size_t inEdge) { return corner({inSection[inEdge].mPlace, {}}, angle); };
			const auto place = [&](size_t inEdge) { return Turned(inSection[inEdge].mPlace, angle); };
			for (size_t i = 1; i + 1 < inSection.size(); ++i)
			{
				// A fan from the section's first point. The section may bend both ways, so each
				// triangle is checked and turned to look out of the cut.
				const bool turns = (place(i) - place(0)).Cross(place(i + 1) - place(0)).Dot(normal) < 0.0f;
				outMesh.Triangle(cut(0), cut(turns ? i + 1 : i), cut(turns ? i : i + 1));
			}
		}
	}

	/// Straight lines between the points, each with a face of its own.
	std::vector<Edge> Bevelled(std::initializer_list<Vec2> inPoints)
	{
		std::vector<Edge> section;
		for (const Vec2* point = inPoints.begin(); point + 1 != inPoints.end(); ++point)
		{
			// The normal is the direction turned to the right, so a line that runs outwards looks
			// to the front. Each line brings both its ends, and so a bend stays sharp: 8 points
			// give 14 edges. There must be at least one point.
			const Vec2 along = (point[1] - point[0]).Normalised(), normal{along.y, -along.x};
			section.push_back({point[0], normal});
			section.push_back({point[1], normal});
		}
		return section;
	}

	std::vector<Edge> Tube(float inRadius, float inThickness)
	{
		static constexpr int cSides = 12;
		std::vector<Edge> section;
		// The last edge repeats the first to close the tube. It starts at the front and goes over
		// the outside, as Slice expects.
		for (int i = 0; i <= cSides; ++i)
		{
			const float angle = 2.0f * cPi * static_cast<float>(i) / cSides;
			const Vec2 normal{std::sin(angle), -std::cos(angle)};
			section.push_back({Vec2{inRadius, 0.0f} + normal * inThickness, normal});
		}
		return section;
	}

	/// A flat box with round corners, its front at -z.
	void Panel(MeshBuilder& outMesh, Vec2 inCentre, Vec2 inHalf, float inRound, float inFront, float inBack)
	{
		static constexpr int cSteps = 6;
		std::vector<Vec2> rim, out;
		for (int corner = 0; corner < 4; ++corner)			// clockwise from the upper right
			for (int step = 0; step <= cSteps; ++step)
			{
				const float angle = cPi / 2.0f * (static_cast<float>(corner) + static_cast<float>(step) / cSteps);
				// Corners 0 and 1 are on the right, 0 and 3 at the top. The rounding must not
				// exceed half the width or height, or the corners' middles would cross.
				const Vec2 middle{(corner < 2 ? 1.0f : -1.0f) * (inHalf.x - inRound), (corner % 3 == 0 ? 1.0f : -1.0f) * (inHalf.y - inRound)};
				out.push_back({std::sin(angle), std::cos(angle)});
				rim.push_back(inCentre + middle + out.back() * inRound);
			}
		const auto corner = [&](Vec2 inPlace, float inDepth, Vec3 inNormal) { return outMesh.Corner({inPlace.x, inPlace.y, inDepth}, inNormal); };
		const Vec3 front{0.0f, 0.0f, -1.0f};
		for (size_t i = 0; i < rim.size(); ++i)
		{
			const size_t next = (i + 1) % rim.size();
			const Vec3 a{out[i].x, out[i].y, 0.0f}, b{out[next].x, out[next].y, 0.0f};
			outMesh.Triangle(corner(inCentre, inFront, front), corner(rim[i], inFront, front), corner(rim[next], inFront, front));
			// The back runs the other way round, so that it shows from behind.
			outMesh.Triangle(corner(inCentre, inBack, -front), corner(rim[next], inBack, -front), corner(rim[i], inBack, -front));
			outMesh.Quad(corner(rim[i], inFront, a), corner(rim[i], inBack, a), corner(rim[next], inBack, b), corner(rim[next], inFront, b));
		}
	}
}

void TargetsRecipe::Make(MadeAssets& outAssets) const
{
	MeshBuilder disc("disc_piece");
	// A flat front with a rim raised by 5 cm, from the middle out to a radius of 1 and back to the
	// middle.
	Slice(disc, Bevelled({{0.0f, -0.09f}, {0.84f, -0.09f}, {0.88f, -0.14f}, {0.95f, -0.14f}, {1.0f, -0.09f}, {1.0f, 0.09f}, {0.95f, 0.14f}, {0.0f, 0.14f}}), -cPiece / 2.0f, cPiece / 2.0f);
	outAssets.Add(disc.Finish(), "targets/disc_piece_mesh");

	MeshBuilder ring("ring_piece");
	// The ring reaches from 0.76 to 1.0, the same outer radius as the disc.
	const std::vector<Edge> tube = Tube(0.88f, 0.12f);
	ring.mColor = _Ring;
	// Each piece is half ring colour and half stripe, so eight of them in a circle alternate 16
	// times.
	Slice(ring, tube, -cPiece / 2.0f, 0.0f);
	ring.mColor = _Stripe;
	Slice(ring, tube, 0.0f, cPiece / 2.0f);
	outAssets.Add(ring.Finish(), "targets/ring_piece_mesh");

	MeshBuilder board("board");								// ten times as deep as it is shown
	board.mColor = _Frame;
	Panel(board, {}, {1.3f, 0.5f}, 0.14f, -0.3f, 0.3f);
	board.mColor = _Panel;
	for (const float x : {-0.82f, 0.82f})
		Panel(board, {x, 0.0f}, {0.4f, 0.42f}, 0.1f, -0.6f, 0.0f);
	board.mColor = _BestPanel;
	Panel(board, {}, {0.36f, 0.42f}, 0.1f, -0.6f, 0.0f);
	outAssets.Add(board.Finish(), "targets/board_mesh");
}
