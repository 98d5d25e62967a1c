#pragma once

#include "common/Painting.h"

/// One picture for all that is built around the pitch. It is mostly white and coloured by the mesh: strips run from side to
/// side and repeat along a wall, stickers are single pictures such as windows.
namespace Trim
{
	struct Strip { float mLow, mHigh, mLength; };			// v; metres until it repeats
	constexpr Strip cPlain{0.004f, 0.012f, 1.0f}, cSeats{0.0625f, 0.1171f, 8.0f}, cBricks{0.14f, 0.29f, 9.0f}, cPlaster{0.31f, 0.46f, 9.0f};

	/// The part for a wall that begins somewhere along the strip.
	constexpr Rect Part(const Strip& inStrip, float inFrom, float inLength)
	{
		return {inFrom / inStrip.mLength, inStrip.mLow, inLength / inStrip.mLength, inStrip.mHigh - inStrip.mLow};
	}
	constexpr Rect cWhite = Part(cPlain, 0.0f, 1.0f);

	constexpr int cStickers = 16;							// two rows of eight
	constexpr Rect Sticker(int inIndex)
	{
		return {(inIndex % 8) * 0.125f + 0.002f, 0.5f + (inIndex / 8) * 0.1875f + 0.002f, 0.121f, 0.1835f};
	}
	// In the lower row village windows and doors, in the upper one those of large houses.
	constexpr int cVillageWindows = 0, cVillageDoor = 5, cBrickWindows = 8, cOfficeWindows = 13;

	Painting Picture();
}
