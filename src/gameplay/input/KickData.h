#pragma once

#include "gameplay/input/FlickData.h"

/// A kick as the swipe has asked for it.
struct KickData
{
	std::shared_ptr<const FlickData> flickData;						// the swipe itself, live
	bool isValid = false;
	Vec3 worldTarget;												// the aimed point in the plane of the goal
	Vec2 viewportHeading;											// unit direction in the view

	std::string ToString() const;
};

struct CurlData
{
	Vec2 curlForce;													// x: to the right of the aiming line; y: upwards
};
