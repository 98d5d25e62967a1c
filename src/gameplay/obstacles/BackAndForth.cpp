#include "gameplay/obstacles/BackAndForth.h"

#include "platform/core/Time.h"
#include "platform/physics/Body.h"

REGISTER(BackAndForth)

void BackAndForth::Place()
{
	mIsPlaced = goingLeft = true;
	timeSinceReverse = 0.0f;
	mBody = Get<Body>();
	left = pTransform().pPosition() + Vec3::Right() * distanceLeft;
	right = pTransform().pPosition() - Vec3::Right() * distanceLeft;
}

void BackAndForth::Frame()
{
	if (!mIsPlaced)
		Place();
	if (!mBody || moveTime <= 0.0f)
		return;
	const float part = timeSinceReverse / moveTime;
	const Vec3 place = goingLeft ? Blend(right, left, part) : Blend(left, right, part);
	timeSinceReverse += Time::pStep();
	if (timeSinceReverse >= moveTime)
	{
		timeSinceReverse = 0.0f;
		goingLeft = !goingLeft;
	}
	mBody->MoveTo(place, pTransform().pRotation());
}
