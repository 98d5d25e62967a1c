#include "platform/ui/Brush.h"

#include "platform/ui/UiScreen.h"

void Tiles::Add(const Rect& inUnits)
{
	const Rect screen = UiScreen::pBounds();
	const auto tile = [](float inPlace, float inStart, float inLength) { return std::clamp(static_cast<int>((inPlace - inStart) / inLength * cRows), 0, cRows - 1); };
	const int left = tile(inUnits.x, screen.x, screen.mWidth), right = tile(inUnits.Right(), screen.x, screen.mWidth);
	const int bottom = tile(inUnits.y, screen.y, screen.mHeight), top = tile(inUnits.Top(), screen.y, screen.mHeight);
	const uint32_t columns = (~0u >> (31 - right)) & (~0u << left);
	for (int y = bottom; y <= top; ++y)
		mRows[y] |= columns;
}

void Brush::Quad(const std::array<Corner, 4>& inCorners)
{
	for (const Corner& corner : inCorners)
		mDrawing.mQuads.push_back({World(corner.mPlace), corner.mUv, Canvas::Packed(corner.mColor * mTone)});
}

void Brush::Quad(const Rect& inPlace, const Rect& inUv, Color inTop, Color inBottom)
{
	Quad({{{{inPlace.x, inPlace.y}, {inUv.x, inUv.y}, inBottom}, {{inPlace.Right(), inPlace.y}, {inUv.Right(), inUv.y}, inBottom},
		   {{inPlace.Right(), inPlace.Top()}, {inUv.Right(), inUv.Top()}, inTop}, {{inPlace.x, inPlace.Top()}, {inUv.x, inUv.Top()}, inTop}}});
}

void Brush::WorldQuad(const Rect& inPlace, const Rect& inUv, Color inColor)
{
	const uint32_t color = Canvas::Packed(inColor * mTone);
	mDrawing.mQuads.push_back({{inPlace.x, inPlace.y}, {inUv.x, inUv.y}, color});
	mDrawing.mQuads.push_back({{inPlace.Right(), inPlace.y}, {inUv.Right(), inUv.y}, color});
	mDrawing.mQuads.push_back({{inPlace.Right(), inPlace.Top()}, {inUv.Right(), inUv.Top()}, color});
	mDrawing.mQuads.push_back({{inPlace.x, inPlace.Top()}, {inUv.x, inUv.Top()}, color});
}
