#pragma once

#include "platform/core/Maths.h"

#include <array>

class Camera;

/// What a camera can see, as six planes that look inwards.
class ViewVolume
{
public:
	explicit ViewVolume(const Camera& inCamera);

	bool Sees(const Bounds& inBounds) const							// at least a part of it, or nearly so
	{
		const Vec3 centre = inBounds.Centre();
		const Vec3 half = inBounds.HalfSize();
		for (const Side& side : mSides)
		{
			const float reach = std::abs(side.mInwards.x) * half.x + std::abs(side.mInwards.y) * half.y + std::abs(side.mInwards.z) * half.z;
			if (side.mInwards.Dot(centre) + reach < side.mOffset)
				return false;
		}
		return true;
	}

private:
	struct Side
	{
		Vec3 mInwards;
		float mOffset;
	};
	std::array<Side, 6> mSides;
};
