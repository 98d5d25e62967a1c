#include "presentation/camera/GoalCloseUp.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/physics/Body.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "presentation/camera/BulletTime.h"

REGISTER(GoalCloseUp)

void GoalCloseUp::Started()
{
	_Camera->pMask(~Layers::Bit("Signs"));							// they are made for who stands before the goal
	Goal::OnGoal().Add(*this, &GoalCloseUp::HandleOnGoal);
	Goal::OnMiss().Add(*this, &GoalCloseUp::HandleOnMiss);
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) { End(); });
	Occasion::Now().mOnLeft.Add(*this, &GoalCloseUp::End);
}

void GoalCloseUp::HandleOnGoal(Ref<Body> inBall)
{
	if (!inBall || !Show(inBall->pPosition() + inBall->pVelocity() * _FlightTime, _Behind))		// no ball: a skipped shot
		return;
	StartRoutine(SlowDown());
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer(); player && player->pAnimation())
		player->pAnimation()->Play("Win");
}

void GoalCloseUp::HandleOnMiss()
{
	constexpr Vec3 cNear{4.5f, 3.0f, 2.5f};							// a ball that flies on is followed by the match's camera
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (!player || !player->ballRigidbody)
		return;
	const Vec3 ball = player->ballRigidbody->pPosition();
	if (std::abs(ball.x) < cNear.x && ball.y < cNear.y && ball.z < 0.0f && ball.z > -cNear.z)
		Show(ball, _Before);
}

/// From the ball's side, with the keeper in the picture. The first ball of several is enough.
bool GoalCloseUp::Show(Vec3 inBall, float inDistance)
{
	const MatchType type = Occasion::Now().mType;					// elsewhere a bonus shot or a clock may go on at once
	if (_Camera->pObject().pActive() || (type != MatchType::NewCareerMode && type != MatchType::TurnBasedMultiplayer))
		return false;
	SetPosition({inBall.x, 0.0f, inDistance}, true);
	SetRotation(Quat::Look(Vec3{inBall.x * 0.8f, 0.6f + inBall.y * 0.35f, 0.0f} - pTransform().pPosition()), true);
	_Camera->pObject().pActive(true);
	return true;
}

/// Once the ball is in the net.
Routine GoalCloseUp::SlowDown() const
{
	constexpr float cRamp = 0.1f;									// seconds
	co_await Seconds{_FlightTime};
	BulletTime::LinearScaleTime(_TimeScale, 0.0f);
	co_await RealSeconds{_SlowTime};
	BulletTime::LinearScaleTime(1.0f, cRamp);
}

void GoalCloseUp::End()
{
	if (!_Camera->pObject().pActive())
		return;
	StopRoutines();
	BulletTime::LinearScaleTime(1.0f, 0.0f);
	_Camera->pObject().pActive(false);
}
