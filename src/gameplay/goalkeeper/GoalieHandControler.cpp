#include "gameplay/goalkeeper/GoalieHandControler.h"

#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"

REGISTER(GoalieHandControler)
REGISTER(GoalieAnimationEventAnnouncer)

namespace
{
	struct Announcements
	{
		Event<> mOnComplete;
	};
}

void GoalieHandControler::Posed(AnimationController& inController)
{
	if (!ball)
		return;
	const Vec3 place = ball->pTransform().pPosition();
	inController.LookAt(place, 1.0f);

	mHandWeight = Blend(mHandWeight, blocking ? ikWeight : 0.0f, Time::pStep() * handFollowSpeed);
	blocking = blocking && place.z < pTransform().pPosition().z;
	if (blocking)
		_ballLocation = place;
	inController.Reach(AnimationController::Hand::Left, _ballLocation, mHandWeight);
	inController.Reach(AnimationController::Hand::Right, _ballLocation, mHandWeight);
}

Event<>& GoalieAnimationEventAnnouncer::OnAnimationComplete()
{
	return State<Announcements>().mOnComplete;
}
