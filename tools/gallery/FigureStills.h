#pragma once

#include "platform/core/Maths.h"

#include <functional>
#include <string>
#include <vector>

/// Pictures of the people: each figure from all sides, and each of its moves.
struct FigureStill
{
	std::string mName;
	std::function<void()> mBuild;								// the figures and the camera; the stage is there already
};

std::vector<FigureStill> FigureStills();

/// Kicker, wall and keeper of a shot from the ball's place, ready for the swipe.
void PlacePlayers(Vec3 inBall);
