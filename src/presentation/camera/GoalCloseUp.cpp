#include "presentation/camera/GoalCloseUp.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/goalkeeper/GoalieController.h"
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
	_Camera->pMask(~(Layers::Bit("Signs") | Layers::Bit("UI")));		// signs are made for who stands before the goal
	Goal::OnGoal().Add(*this, &GoalCloseUp::HandleOnGoal);
	Goal::OnMiss().Add(*this, &GoalCloseUp::HandleOnMiss);
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) { End(); });
	Occasion::Now().mOnLeft.Add(*this, &GoalCloseUp::End);
	if (const Ref<MatchCamera> match = Scenes::First<MatchCamera>(true))
		match->OnFieldCamStateChange.Add(*this, [this](MatchCamera::State inState) {
			if (inState != MatchCamera::State::PostKick)
				End();
		});
}

void GoalCloseUp::HandleOnGoal(Ref<Body> inBall)
{
	constexpr float cNet = 1.9f, cAtGoal = -1.0f;					// metres from the goal line
	const MatchType type = Occasion::Now().mType;					// elsewhere a bonus shot or a clock may go on at once
	if (type != MatchType::NewCareerMode && type != MatchType::TurnBasedMultiplayer)
		return;
	if (!inBall || inBall->pPosition().z < cAtGoal)
		return;														// a skipped shot
	constexpr float cSteepest = 1.0f;								// metres across for each one behind the ball
	constexpr float cBeside = 0.8f;									// metres, so that it doesn't cover him
	Vec3 ball = inBall->pPosition() + inBall->pVelocity() * _FlightTime;
	ball.z = std::min(ball.z, cNet);
	const Vec3 keeper = Keeper();
	const float aside = std::clamp((ball.x - keeper.x) / (ball.z - keeper.z), -cSteepest, cSteepest);
	if (!Show({ball.x + aside * (_Behind - ball.z) - std::copysign(cBeside, aside), HeightFor(ball), _Behind}, ball, keeper))
		return;
	mBall = inBall;
	mSignSide = std::copysign(1.0f, Across(ball) - Across(keeper));
	StartRoutine(SlowDown());
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer(); player && player->pAnimation())
		player->pAnimation()->Play("Win");
}

/// Down with both, as they fall.
void GoalCloseUp::AfterFrame()
{
	if (!mBall)
		return;
	const Vec3 ball = mBall->pShownPosition(), eye = pTransform().pPosition();
	pTransform().pPosition({eye.x, HeightFor(ball), eye.z});
	LookAtBoth(ball, Keeper());
}

/// Where his body is, or what else there is to look at.
Vec3 GoalCloseUp::Keeper()
{
	constexpr Vec3 cPitch{0.0f, 0.8f, -4.0f};
	const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>();
	const Ref<GoalieController> keeper = scenario ? scenario->goalieController : Ref<GoalieController>();
	return keeper && keeper->IsGoalieActive() && keeper->goalieBody && keeper->goalieBody->SpineCenter ? keeper->goalieBody->SpineCenter->pTransform().pPosition() : cPitch;
}

void GoalCloseUp::HandleOnMiss()
{
	constexpr float cHigh = 3.0f, cEye = 1.2f;						// metres
	constexpr float cBeside = 0.5f;									// so that it doesn't fly into the eye
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (!player || !player->ballRigidbody || Occasion::Now().mType == MatchType::FREEKICK)		// that has a view of its own
		return;
	const Vec3 ball = player->ballRigidbody->pPosition(), spot{ball.x, 0.6f + ball.y * 0.35f, ball.z};
	const bool cameBack = player->ballRigidbody->pVelocity().z <= 0.0f;		// one that flies on is followed by the match's camera
	if (cameBack && ball.y < cHigh)
		Show({ball.x + cBeside, cEye, ball.z - _Before}, spot, spot);
}

/// With both things in the middle of the picture. The first ball of several is enough.
bool GoalCloseUp::Show(Vec3 inEye, Vec3 inOne, Vec3 inOther)
{
	if (_Camera->pObject().pActive())
		return false;
	pTransform().pPosition(inEye);
	LookAtBoth(inOne, inOther);
	_Camera->pObject().pActive(true);
	return true;
}

void GoalCloseUp::LookAtBoth(Vec3 inOne, Vec3 inOther)
{
	const Vec3 eye = pTransform().pPosition();
	pTransform().pRotation(Quat::Look((inOne - eye).Normalised() + (inOther - eye).Normalised()));
}

/// How far to the right it is seen, for each metre of distance.
float GoalCloseUp::Across(Vec3 inPlace) const
{
	const Vec3 seen = _Camera->pTransform().ToLocal(inPlace);
	return seen.x / seen.z;
}

Vec3 GoalCloseUp::PlaceForSign() const
{
	constexpr float cNear = 1.2f;									// metres: in front of the net
	constexpr float cUp = 0.5f, cBeside = 0.22f;					// parts of the way from the picture's middle to its upper edge
	const float edge = std::tan(_Camera->pFieldOfView() * cDegToRad / 2.0f), most = cBeside * edge;
	const float x = std::clamp(Across(mBall->pShownPosition()) + mSignSide * most, -most, most);
	return _Camera->pTransform().ToWorld(Vec3{x, cUp * edge, 1.0f} * cNear);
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
	mBall = {};
	BulletTime::LinearScaleTime(1.0f, 0.0f);
	_Camera->pObject().pActive(false);
}
