#include "platform/physics/Bounce.h"

static constexpr float cLiesBelow = 0.5f;							// metres per second; slower impacts don't bounce
static constexpr float cRollingLoss = 0.08f;						// of the speed with which the ball is pressed down: grass, 0.8 m/s each second
static constexpr float cInertia = 2.0f / 3.0f;						// of a hollow ball with mass and radius 1

static Vec3 Less(Vec3 inVector, float inBy)
{
	const float length = inVector.Length();
	return length > inBy ? inVector * (1.0f - inBy / length) : Vec3{};
}

BallMotion Bounce(const BallMotion& inBall, const Impact& inImpact)
{
	const Vec3 normal = inImpact.mNormal;
	const Vec3 meeting = inBall.mVelocity - inImpact.mSurfaceVelocity;
	const float speed = -meeting.Dot(normal);
	if (speed <= 0.0f)
		return inBall;

	const float back = speed > cLiesBelow ? inImpact.mBounce * (speed - inImpact.mFallAhead) - inImpact.mFallAhead : 0.0f;
	const float press = (speed + std::max(back, 0.0f)) * inImpact.mShare;
	BallMotion ball = inBall;
	ball.mVelocity += normal * press;

	// Friction stops the place that touches, as far as it can, and turns the ball.
	const Vec3 arm = normal * -inImpact.mRadius;
	const Vec3 slip = meeting + normal * speed + inBall.mSpin.Cross(arm);
	const float most = slip.Length() * inImpact.mShare / (1.0f + 1.0f / cInertia);
	const Vec3 grip = slip.Normalised() * -std::min(inImpact.mFriction * press, most);
	ball.mVelocity += grip;
	ball.mSpin += arm.Cross(grip) / (cInertia * inImpact.mRadius * inImpact.mRadius);

	if (back <= 0.0f)
	{
		const Vec3 carried = inImpact.mSurfaceVelocity - normal * inImpact.mSurfaceVelocity.Dot(normal);
		const Vec3 along = ball.mVelocity - carried;
		const Vec3 up = normal * along.Dot(normal);
		ball.mVelocity = carried + up + Less(along - up, cRollingLoss * press);
		ball.mSpin = Less(ball.mSpin, cRollingLoss * press / inImpact.mRadius);
	}
	return ball;
}
