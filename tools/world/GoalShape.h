#pragma once

#include "platform/core/Maths.h"

/// The frame and how its net hangs: inner width 7.32, height 2.44, posts 0.12 thick. The goal line is at z 0.
namespace GoalShape
{
	constexpr float cHalfWidth = 3.66f, cHeight = 2.44f, cPost = 0.06f;
	constexpr float cSide = cHalfWidth + cPost, cTop = cHeight + cPost;		// middle lines of posts and bar
	constexpr float cRoofDepth = 0.9f, cDepth = 2.0f;						// of the net: above, and on the ground
}
