#pragma once

#include "platform/core/Maths.h"

/// How a ball moves about its centre and with it.
struct BallMotion
{
	Vec3 mVelocity;
	Vec3 mSpin;														// radians per second
};

/// What a ball meets. All speeds in metres per second.
struct Impact
{
	Vec3 mNormal;													// out of the surface
	Vec3 mSurfaceVelocity;											// of the place that is touched
	float mBounce = 0.0f, mFriction = 0.0f;							// 0 to 1
	float mRadius = 0.1f;
	float mShare = 1.0f;											// of the change that is the ball's: below 1 when the other one gives way
	float mFallAhead = 0.0f;										// the velocity is that of the step's middle: how much faster the ball falls there than at the impact
};

/// The ball after the impact: bounces, slides, rolls or lies still. Does nothing when they part.
BallMotion Bounce(const BallMotion& inBall, const Impact& inImpact);
