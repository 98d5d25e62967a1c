#pragma once

#include "common/Painting.h"

/// The people of the crowd as one picture: square cells, the lower half of them calm, the upper half the same people cheering.
namespace Fans
{
	constexpr int cColumns = 8, cPeople = cColumns * cColumns / 2, cCellPixels = 128;
	constexpr float cCellSize = 1.16f, cBelow = 0.08f;		// metres; how much of a cell lies below the seat
	constexpr float cWidth = 0.72f;							// nobody reaches farther out: the rest of a cell is never drawn
	constexpr int cRowPeople = 16;							// in a picture of a whole row
}

/// The lowest two rows of pixels hold the colours from which the shader picks.
Painting FansPicture(const std::vector<Color>& inSkins, const std::vector<Color>& inThirds);
/// A row of people in the same channels, which repeats from side to side. Some wear the third colour as their shirt.
Painting FansRowPicture(const Painting& inFans);
