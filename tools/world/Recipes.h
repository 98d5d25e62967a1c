#pragma once

#include "platform/core/Describe.h"

class MadeAssets;

/// A ball of 32 panels. Written into the bundle "balls".
struct BallRecipe
{
	std::string _Name;
	Color _Leather, _Patch;									// the 20 hexagons, the 12 pentagons
	Color _Seam;
	Color _Ring{0.0f, 0.0f, 0.0f, 0.0f};					// on the hexagons; none when left out

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(BallRecipe, _Name, _Leather, _Patch, _Seam, _Ring)
};

/// A rough block of ice, large enough for a person. Written into the bundle "powers"; its origin is the person's middle.
struct IceRecipe
{
	Color _Color, _Frost;									// of the clear parts and of the white ones

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(IceRecipe, _Color, _Frost)
};

/// The frame of the goal, the same in all stadiums.
struct GoalRecipe
{
	Color _Color;

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(GoalRecipe, _Color)
};

/// What shows how far a ball bends and how true it flies: a strip of light that opens from the ball towards the goal.
struct CurveConeRecipe
{
	Color _Color;

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(CurveConeRecipe, _Color)
};

/// The room with the platform on which the player's figure changes clothes. Written into the bundle "lockerroom".
struct LockerRoomRecipe
{
	Color _Floor, _Wall, _Stripe, _Locker, _OtherLocker, _Bench, _Platform;
	Color _Glow;											// of the platform's edge and the lamps

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(LockerRoomRecipe, _Floor, _Wall, _Stripe, _Locker, _OtherLocker, _Bench, _Platform, _Glow)
};
