#include "gameplay/goalkeeper/KeeperRule.h"

#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/kick/BurningBall.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/powers/Teleport.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"

namespace
{
	struct Blocks
	{
		int mGoalsBlocked = 0;
	};

	constexpr int cReachesFrom = 1, cRunsFrom = 2, cDivesFrom = 3;	// difficulties
	constexpr float cPunch = 10.0f;									// metres per second, of a ball that it has stopped
	constexpr float cStraightAbove = 1.0f;							// metres to each side

	constexpr float Squared(float inValue)							{ return inValue * inValue; }
}

void GoalieController::ResetGoalsBlocked()							{ State<Blocks>().mGoalsBlocked = 0; }
int GoalieController::GetGoalsBlockedCount()						{ return State<Blocks>().mGoalsBlocked; }

void GoalieController::HandleOnKick()
{
	if (AimControlManager::Instance())
		_predictedSpot = AimControlManager::GetPredictedEndPointOnKick();
	_canMove = true;
}

void GoalieController::Step()
{
	const Ref<AnimationController> body = mInitDone ? animator() : nullptr;
	if (!body)
		return;
	body->pRootMotion(true);
	if (_frozen)
		return;
	if (!_ballMoved)
	{
		if (Time::pGame() - startTime > boredTime)
		{
			mDoSideStep = false;
			body->Set("SideStep", 0);								// else he goes on to that side, out of the goal
			body->Set("IdleVariation", -1);
			body->Set("Bored", true);
		}
		return;
	}
	if (Teleport::IsBallAway())
		return;
	if (_waited)
		return Guard();
	_goalieReactionDelay -= Time::cPhysicsStep;
	_waited = _goalieReactionDelay <= 0.0f;
}

void GoalieController::Guard()
{
	if (!goalieBody->CenterMass || !lookAtTarget())
		return;
	PredictSpot();
	_useHands |= _difficulty >= cReachesFrom;
	if (_difficulty >= cRunsFrom)
		StrafeToLocation();
	if (_difficulty >= cDivesFrom)
		_useDive = true;
	CheckProximity();
}

void GoalieController::PredictSpot()
{
	if (_debugPredictedSpot)
		_predictedSpot = *_debugPredictedSpot;
	else if (_kickHandler)
		_predictedSpot = _kickHandler->GetPredictedWorldTarget(Plane(pTransform().pPosition(), -pTransform().pForward())).value_or(_predictedSpot);
}

void GoalieController::StrafeToLocation()
{
	if (_goalieState != GoalieState::Idle || !std::exchange(_perdictionSkipped, true))
		return;
	const Transform& centre = goalieBody->CenterMass->pTransform();
	if ((lookAtTarget()->pTransform().pPosition() - centre.pPosition()).LengthSquared() > Squared(mSkill.strafeRadius))
		return;
	const float side = centre.ToLocal(_predictedSpot).x;
	TDDebug::Log(Format("{0} - {1}", side, mSkill.strafeDeadDistance));
	if (std::abs(side) <= mSkill.strafeDeadDistance)
		animator()->Set("StrafeDirection", 0);
	else if (std::exchange(_canMove, false))
		animator()->Set("StrafeDirection", side < 0.0f ? -1 : 1);
}

void GoalieController::CheckProximity()
{
	const Transform& centre = goalieBody->CenterMass->pTransform();
	const Vec3 ball = lookAtTarget()->pTransform().pPosition(), spot = centre.ToLocal(_predictedSpot);
	if (_goalieState != GoalieState::Idle || ball.z >= _predictedSpot.z)
		return;
	const KeeperMove move = ChooseMove(mSkill, _useDive, centre.ToLocal(ball), spot);
	if (move == KeeperMove::Dive)
		DiveAfterBall(spot.XY());
	else if (const Ref<Body> body = lookAtTargetRigidBody(); move == KeeperMove::Reach && _useHands && body && body->pVelocity().z > 0.0f)
		CloseCourtersReact(spot.XY());
}

void GoalieController::DiveAfterBall(Vec2 inSpot)
{
	TDDebug::Log("Diving after ball");
	_goalieState = GoalieState::Diving;
	mDoSideStep = false;
	ReachFor(inSpot);
	if (inSpot.x != 0.0f)
		animator()->Trigger(inSpot.x < 0.0f ? "DiveLeft" : "DiveRight");
}

void GoalieController::CloseCourtersReact(Vec2 inSpot)
{
	TDDebug::Log("CloseCourtersReact");
	_goalieState = GoalieState::Swipping;
	mDoSideStep = false;
	const bool isAbove = std::abs(_predictedSpot.x - goalieBody->CenterMass->pTransform().pPosition().x) <= cStraightAbove;
	if (isAbove && inSpot.y > _MinRangeToJumpHigh * mSkill.jumpDeadDistance)
	{
		_useDive = false;
		return animator()->Trigger("JumpHigh");
	}
	ReachFor(inSpot);
	animator()->Trigger("ReactToBall");
}

/// Dives and reaches go as high as the ball.
void GoalieController::ReachFor(Vec2 inSpot)
{
	const Vec2 reach = inSpot / mSkill.jumpDeadDistance;
	animator()->Set("BallPosX", -closeQuarterScalerX * reach.x);
	animator()->Set("BallPosY", closeQuarterScalerY * reach.y);
}

/// The ball has touched the body: it is knocked back into the field.
void GoalieController::HandleOnTrigger(Collider& inOther, Collider&)
{
	if (BurningBall::Burns() || Teleport::IsBallAway())
		return;
	TDDebug::Log("Goalie Block");
	++State<Blocks>().mGoalsBlocked;
	const Ref<Body> ball = inOther.pBody();
	if (!ball || ball->pKinematic())
		return;
	ball->pVelocity(-pTransform().pForward() * cPunch);
	AudioController::PlaySFX(Sounds::GlovesHit, "SFX", {.mPitch = Sounds::AnyPitch()});
}
