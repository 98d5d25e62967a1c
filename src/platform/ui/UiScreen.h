#pragma once

#include "platform/core/Maths.h"

/// The plane that widgets stand in. It has 1280 units from bottom to top, whatever the window; the width follows. Only on the
/// longest phones it has more, so that the widest screens fit in. The origin is the middle of the screen, x to the right, y up;
/// UI world units are the same.
struct UiScreen
{
	static constexpr int cActiveHeight = 1280, cLeastWidth = 590;

	static int		pWidth();										// units, rounded up
	static int		pHeight();
	static Rect		pBounds();										// exact
	static float	pPixelsPerUnit();

	static Vec2		FromPixels(Vec2 inScreen)						{ return inScreen / pPixelsPerUnit() + Vec2{pBounds().x, pBounds().y}; }
	static Vec2		ToPixels(Vec2 inUnits)							{ return (inUnits - Vec2{pBounds().x, pBounds().y}) * pPixelsPerUnit(); }
};
