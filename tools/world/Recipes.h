#pragma once

#include "platform/core/Describe.h"

class MadeAssets;

/// A ball of 32 panels. Written as "balls/<_Name>".
struct BallRecipe
{
	std::string _Name;
	Color _Leather, _Patch;									// the 20 hexagons, the 12 pentagons
	Color _Seam;

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(BallRecipe, _Name, _Leather, _Patch, _Seam)
};

/// Frame and net of the goal. The net has a blend shape for each place where the ball can strike it.
struct GoalRecipe
{
	Color _FrameColor, _NetColor;
	float _RoofDepth = 0.9f, _Depth = 2.0f;					// of the net, above and on the ground
	float _MeshSize = 0.12f, _CordThickness = 0.013f;

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(GoalRecipe, _FrameColor, _NetColor, _RoofDepth, _Depth, _MeshSize, _CordThickness)
};

/// The grass with its stripes, lines and worn places.
struct PitchRecipe
{
	Color _Light, _Dark, _Line, _Worn;
	float _StripeWidth = 5.5f;
	float _Wear = 1.0f;										// 0: a fresh pitch

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(PitchRecipe, _Light, _Dark, _Line, _Worn, _StripeWidth, _Wear)
};
