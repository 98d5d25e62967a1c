#pragma once

#include "platform/render/Canvas.h"
#include "platform/ui/Widget.h"

#include <array>

/// Which parts of the screen something covers, roughly: to know what may be drawn in another order.
class Tiles
{
public:
	void Add(const Rect& inUnits);
	void Add(const Tiles& inOther)									{ for (int y = 0; y < cRows; ++y) mRows[y] |= inOther.mRows[y]; }
	bool Overlaps(const Tiles& inOther) const
	{
		uint32_t both = 0;
		for (int y = 0; y < cRows; ++y)
			both |= mRows[y] & inOther.mRows[y];
		return both != 0;
	}
	bool operator==(const Tiles&) const = default;

private:
	static constexpr int cRows = 32;								// a bit in them is a column

	std::array<uint32_t, cRows> mRows{};
};

/// What a widget hands over to the canvas, kept until it changes.
struct WidgetDrawing
{
	std::vector<Canvas::Vertex> mQuads;								// four corners each, in UI world units
	AssetOf<Texture> mTexture;
	Tiles mTiles;

	// What it was drawn for.
	uint32_t mPlace = 0;											// version of the transform
	Color mTone;
	bool mWasMoving = false;
	uint32_t mGlyphs = 0;											// edition of the glyph cache, 0 for other pictures
};

/// Draws one widget: takes quads as the widget's object sees them, and puts them into the world. The alphas of the widget
/// and of all above it are multiplied in.
class Brush
{
public:
	Brush(WidgetDrawing& outDrawing, const Matrix& inMatrix, Color inTone, bool inMoving)
		: mDrawing(outDrawing), mMatrix(inMatrix), mTone(inTone), mMoving(inMoving) { }

	void	pTexture(const AssetOf<Texture>& inTexture)				{ mDrawing.mTexture = inTexture; }

	void	Quad(const Rect& inPlace, const Rect& inUv, Color inColor)	{ Quad(inPlace, inUv, inColor, inColor); }
	void	Quad(const Rect& inPlace, const Rect& inUv, Color inTop, Color inBottom);
	struct Corner { Vec2 mPlace, mUv; Color mColor; };
	void	Quad(const std::array<Corner, 4>& inCorners);			// in turn
	/// In UI world units.
	void	WorldQuad(const Rect& inPlace, const Rect& inUv, Color inColor);

	const Matrix& pMatrix() const									{ return mMatrix; }
	bool	pMoving() const											{ return mMoving; }			// sharpness can wait until it rests
	void	DependsOnGlyphs(uint32_t inEdition)						{ mDrawing.mGlyphs = inEdition; }

private:
	Vec2	World(Vec2 inPoint) const								{ return {mMatrix.m[0][0] * inPoint.x + mMatrix.m[1][0] * inPoint.y + mMatrix.m[3][0], mMatrix.m[0][1] * inPoint.x + mMatrix.m[1][1] * inPoint.y + mMatrix.m[3][1]}; }

	WidgetDrawing& mDrawing;
	const Matrix& mMatrix;
	Color mTone;
	bool mMoving;
};
