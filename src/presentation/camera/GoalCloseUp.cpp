#include "presentation/camera/GoalCloseUp.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/obstacles/MovingObstacle.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/Collectible.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "presentation/camera/BulletTime.h"

REGISTER(GoalCloseUp)

static constexpr float cPost = 3.66f;								// metres from the goal's middle

/// The part of the way to the eye on which nothing stands, or comes by: a turning fan, say, a board or a ring. Nor the kicker, when a
/// defender has run up to him.
static float FreeWay(Vec3 inSpot, Vec3 inEye)
{
	constexpr float cStruck = 0.3f, cStep = 0.1f;					// parts of the way; what has stopped the ball is no obstacle
	constexpr float cRoom = 0.3f, cKicker = 0.9f;					// metres
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	const auto isKicker = [&](Vec3 place) {
		return player && player->SpineCenter && Distance(player->SpineCenter->pTransform().pPosition().Flat(), place.Flat()) < cKicker;
	};
	const auto things = Scenes::All<Collider>();
	const auto boards = Scenes::All<MovingObstacle>();
	float free = cStruck;
	const auto isFree = [&](Vec3 place) {
		return !isKicker(place) && std::ranges::none_of(boards, [&](const Ref<MovingObstacle>& board) { return board->PassesBy(place, cRoom); }) &&
			   std::ranges::none_of(things, [&](const Ref<Collider>& thing) {
				   return thing->pEnabled() && (!thing->pTrigger() || thing->Above<Collectible>()) && Distance(thing->NearestOnBounds(place), place) < cRoom;
			   });
	};
	while (free < 1.0f && isFree(Blend(inSpot, inEye, free + cStep)))
		free += cStep;
	return std::min(free, 1.0f);
}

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
	StartRoutine(SlowDown(_FlightTime));
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer(); player && player->pAnimation())
		player->pAnimation()->Play("Win");
}

/// After the ball; down with it and the keeper, as they fall.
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
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	const Ref<Body> ball = player ? player->ballRigidbody : Ref<Body>();
	if (!ball || Occasion::Now().mType == MatchType::FREEKICK)		// that has a view of its own
		return;
	constexpr float cHigh = 3.5f, cAside = 9.0f;					// metres: it comes from something that has stopped it before
	const Vec3 place = ball->pPosition();
	const bool isBeside = place.z > 0.0f && std::abs(place.x) > cPost;
	if (isBeside || place.y > cHigh || std::abs(place.x) > cAside)
		ShowPast(place);
	else
		ShowStopped(place, ball->pVelocity());
}

/// How far to the right the defenders stand who are next to the ball, or the keeper; without them, the ball.
float GoalCloseUp::MiddleOfThoseAt(Vec3 inBall)
{
	constexpr float cNear = 1.3f;									// metres: who was struck, and his neighbours
	float sum = 0.0f;
	int count = 0;
	const auto add = [&](Vec3 inPlace) {
		if (Distance({inPlace.x, inBall.y, inPlace.z}, inBall) > cNear)
			return;
		sum += inPlace.x;
		++count;
	};
	for (const Ref<Defender>& defender : Scenes::All<Defender>())
		add(defender->_PlayerModel->pTransform().pPosition());
	if (count == 0)
		add(Keeper());
	return count > 0 ? sum / static_cast<float>(count) : inBall.x;
}

/// From nearer, if something stands between.
void GoalCloseUp::ShowStopped(Vec3 inBall, Vec3 inVelocity)
{
	constexpr float cEye = 1.2f, cNearest = 0.5f;					// metres; part of the way there
	constexpr float cBeside = 0.5f;
	const Vec3 spot{MiddleOfThoseAt(inBall), 0.6f + inBall.y * 0.35f, inBall.z};
	Vec3 eye{inBall.x + std::copysign(cBeside, spot.x - inBall.x), cEye, inBall.z - _Before};
	const float back = inBall.x - inVelocity.x / inVelocity.z * _Before;		// where it comes by
	if (std::abs(eye.x - back) < cBeside)							// it would fly into the eye, and be cut open
		eye.x = back + std::copysign(cBeside, eye.x - back);
	if (const float free = FreeWay(spot, eye); free >= cNearest)
		Show(Blend(spot, eye, free), spot, spot);
}

/// From beside the goal and behind its line: the ball comes by, and post, net and keeper stay in the picture.
void GoalCloseUp::ShowPast(Vec3 inBall)
{
	constexpr float cBeside = 2.6f, cFarthest = 12.0f;				// metres from the ball, and from the goal's middle
	constexpr float cHighest = 3.0f, cEye = 0.5f, cRise = 0.4f;		// metres; for each one that the ball is high
	constexpr float cMiddle = 1.2f;									// of the post
	const float side = std::copysign(1.0f, inBall.x);
	const Vec3 eye{side * std::min(std::abs(inBall.x) + cBeside, cFarthest), cEye + std::min(inBall.y, cHighest) * cRise, _Beside};
	if (Show(eye, {side * cPost, cMiddle, 0.0f}, Keeper()))
		StartRoutine(SlowDown(0.0f));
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

Routine GoalCloseUp::SlowDown(float inAfter) const
{
	constexpr float cRamp = 0.1f;									// seconds
	if (inAfter > 0.0f)
		co_await Seconds{inAfter};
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
