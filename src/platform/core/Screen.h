#pragma once

#include "platform/core/Maths.h"

/// The window, or the phone's whole screen. Positions on it are pixels from the bottom left.
struct Screen
{
	static Vec2		pSize();										// 720 x 1280 until a device tells otherwise
	static void		pSize(Vec2 inPixels);							// for whoever owns the window

	static Vec2		At(Vec2 inFraction)								{ return pSize() * inFraction; }		// (0.5, 0.5) is the middle
};
