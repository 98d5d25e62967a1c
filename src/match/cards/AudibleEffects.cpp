#include "match/cards/AudibleEffects.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "match/cards/AudibleRules.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"

REGISTER(AudibleEffects)

void AudibleEffects::Step()
{
	if (!mCard || !mScenarioLogic || !mScenarioLogic->Kicked() || mScenarioLogic->GoalMissHappened())
		return;
	Body& ball = *mScenarioLogic->_BallRigidbody;
	ball.pVelocity(ball.pVelocity() + AudibleRules::Push(*mCard, ball.pVelocity()) * Time::cPhysicsStep);
}
