#include "gameplay/defenders/Defender.h"

#include "framework/device/GameDataConfig.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "framework/util/Utilities.h"
#include "framework/util/VibrationUtility.h"
#include "gameplay/defenders/DefenderRule.h"
#include "gameplay/defenders/DefendersOfShot.h"
#include "gameplay/kick/BurningBall.h"
#include "gameplay/powers/PowerupManager.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/scene/Scenes.h"

static constexpr float cMagnetWeakens = 0.1f;						// part of the deflection that is left
static constexpr float cJumpSpeed = 15.0f, cSettleSpeed = 10.0f;	// metres per second
static constexpr float cLeavesGround = 0.1f, cComesDown = 0.3f;		// parts of the jump's clip
static constexpr const char* cJumpState = "HitJumpUp";

static bool BallGoesThrough()
{
	return BurningBall::Burns() || PowerupManager::PowerupIsActive(PowerupType::FireBall) || PowerupManager::PowerupIsActive(PowerupType::FreezeBall);
}

void Defender::ResetHitCounter()									{ State<DefendersOfShot>().mNumberOfTimesBallHit = 0; }
int Defender::GetHitCounter()										{ return State<DefendersOfShot>().mNumberOfTimesBallHit; }

/// Also for who has left the ball to one that was picked.
void Defender::HandleOnKick()
{
	mBallKicked = mWatchesBall = true;
	_Blocking = false;
	mApproachSpeed = _ApproachSpeed;
}

/// The first defender who reacts keeps the ball to itself.
void Defender::HandleOnDefenderReacting(Defender& inDefender)
{
	if (&inDefender == this)
		return;
	if (type != ObstacleType::ApproachDefender)
		mBallKicked = false;
	_Blocking = mReactToBallParamName.empty();
}

/// Who won't get to the ball, and doesn't try, hops as it comes by; who stands in the way of one that goes through him staggers;
/// everybody turns round after it. The wall stops no more and no less than if it stood still.
void Defender::WatchBall()
{
	constexpr float cTakeOff = 0.25f, cStruck = 0.05f;				// seconds before the ball comes by
	constexpr float cOutOfReach = 0.4f;								// metres beyond its reach
	constexpr float cInTheWay = 0.5f;								// metres
	const Ref<Body> body = ball ? ball->Get<Body>() : nullptr;
	if (!body)
		return;
	const Transform& root = pTransform();
	const Vec3 place = root.ToLocal(body->pPosition()), way = root.pRotation().Inverse() * body->pVelocity();
	const float left = way.z < 0.0f ? place.z / -way.z : cTakeOff;
	const float beside = place.x + way.x * std::max(left, 0.0f);
	if (place.z < 0.0f)
	{
		mWatchesBall = false;
		animator->Trigger(beside > 0.0f ? "TurnRight" : "TurnLeft");
	}
	else if (mHasMoved)
		return;
	else if (BallGoesThrough() && left < cStruck && std::abs(beside) < cInTheWay)
	{
		mHasMoved = true;
		Stagger();
	}
	else if (const bool isIdle = type != ObstacleType::StationaryDefender || !mBallKicked;
			 isIdle && left < cTakeOff && std::abs(beside) > mProximityCheckRange + cOutOfReach)
	{
		mHasMoved = true;
		animator->Trigger(beside > 0.0f ? "HopRight" : "HopLeft");
	}
}

void Defender::ShowFeelings(const char* inParameter)
{
	if (initialized)
		animator->Set(inParameter, true);
}

// The block attempt --------------------------------------------------------------------------------------------------

void Defender::TryBlockBall()
{
	if (_Blocking || !ball)
		return;
	const Vec3 place = ball->pTransform().pPosition();
	const Transform& body = animator->pTransform();
	const Vec3 seen = body.ToLocal(place);
	if (seen.z < 0.0f)
	{
		mBallKicked = false;
		return;
	}
	if (std::abs(place.z - body.pPosition().z) > _MinDistanceToDetect)
		return;
	if (!mReactToBallParamName.empty() && mReactToBallParamName != "RunTowards")
	{
		if (mReactToBallParamName == "JumpUp")
			Jump();
		_Blocking = true;
		return;
	}
	if (seen.x == 0.0f)
		return;

	const bool isRight = seen.x > 0.0f;								// its own right
	const Vec3 way = place - body.pPosition();
	const float toRight = way.x / pTransform().pRight().x;			// along the goal line, which it needn't face straight
	const DefenderMove move = ChooseMove(type, mProximityCheckRange, isRight ? toRight : -toRight, way.y);
	const bool isSideways = move == DefenderMove::Stretch || move == DefenderMove::Step;
	if (move == DefenderMove::Wait || (isSideways && HasNeighbourNearerTo(place)))
		return;
	if (move == DefenderMove::Jump)
	{
		mDefenderApproach = ReactDirection::UP;
		Jump();
	}
	else if (move != DefenderMove::Stand)
	{
		const bool isNear = move == DefenderMove::Stretch;
		animator->Trigger(isRight ? (isNear ? "HitRightLeg" : "ReactToRight") : isNear ? "HitLeftLeg" : "ReactToLeft");
		mDefenderApproach = isRight ? ReactDirection::RIGHT : ReactDirection::LEFT;
	}
	_Blocking = true;
	OnDefenderReactingToBall()(*this);
}

/// Whose legs are in the way of his own.
bool Defender::HasNeighbourNearerTo(Vec3 inBall) const
{
	constexpr float cNext = 1.1f;									// metres
	const Vec3 own = pTransform().pPosition();
	return std::ranges::any_of(Scenes::All<Defender>(), [&](const Ref<Defender>& other) {
		const Vec3 place = other->pTransform().pPosition();
		return other->type == type && Distance(place, own) < cNext && std::abs(place.x - inBall.x) < std::abs(own.x - inBall.x);
	});
}

void Defender::ApproachBall()
{
	if (mApproachSpeed <= 0.0f)
		return;
	const bool sideways = mDefenderApproach == ReactDirection::RIGHT || mDefenderApproach == ReactDirection::LEFT;
	if (!sideways || !ball)
	{
		mApproachSpeed = 0.0f;
		return;
	}
	const Vec3 root = pTransform().pPosition();
	const float x = Blend(root.x, ball->pTransform().pPosition().x, mApproachSpeed * mPercentageAppraoch * Time::pStep());
	pTransform().pPosition({x, root.y, root.z});
	mApproachSpeed *= mDefenderApproach == ReactDirection::RIGHT ? 0.8f : 0.9f;
}

void Defender::Jump()
{
	if (mDefenderApproach != ReactDirection::UP)
		return;
	animator->Trigger("JumpUp");
	if (mPercentageAppraoch > 0.0f)
		StartRoutine(LiftJump());
}

/// The clip only stretches the body: this lifts it, holds the clip while it rises, and brings it down again, also who staggers by then.
Routine Defender::LiftJump()
{
	co_await Until{[this] { return JumpHasPlayed(cLeavesGround); }};
	animator->pSpeed(0.0f);
	const float top = pBodyHeight() + mPercentageAppraoch;
	while (pBodyHeight() < top)
	{
		pBodyHeight(std::min(pBodyHeight() + cJumpSpeed * Time::pStep(), top));
		co_await NextFrame{};
	}
	animator->pSpeed(1.0f);
	co_await Until{[this] { return animator->State().mName != cJumpState || JumpHasPlayed(cComesDown); }};
	co_await ComeDown(cJumpSpeed);
	animator->pTransform().pLocalPosition({});
}

bool Defender::JumpHasPlayed(float inPart) const
{
	const StateInfo state = animator->State();
	return state.mName == cJumpState && state.mNormalisedTime >= inPart;
}

Routine Defender::ComeDown(float inSpeed)
{
	while (pBodyHeight() > 0.0f)
	{
		pBodyHeight(std::max(pBodyHeight() - inSpeed * Time::pStep(), 0.0f));
		co_await NextFrame{};
	}
}

float Defender::pBodyHeight() const
{
	return animator->pTransform().pLocalPosition().y;
}

void Defender::pBodyHeight(float inHeight)
{
	const Vec3 place = animator->pTransform().pLocalPosition();
	animator->pTransform().pLocalPosition({place.x, inHeight, place.z});
}

// The ball touches the body ------------------------------------------------------------------------------------------

void Defender::HandleOnTrigger(Collider& inBall, Collider& inBodyPart)
{
	if (BallGoesThrough() || !pEnabled())
		return;
	const Ref<Body> body = inBall.pBody();
	if (!body || body->pKinematic())
		return;
	++State<DefendersOfShot>().mNumberOfTimesBallHit;
	if (body->pVelocity().Dot(pTransform().pForward()) >= 0.0f)		// from behind
		return;
	const float power = PowerupManager::PowerupIsActive(PowerupType::MagnetBall) ? ballDeflectPower * cMagnetWeakens : ballDeflectPower;
	body->pVelocity(pTransform().pForward() * power);
	AudioController::PlaySFX(Sounds::BodyHit, "SFX", {.mPitch = Sounds::AnyPitch()});

	const bool isInJump = type == ObstacleType::WallDefender && animator->State().mName == cJumpState;
	if (isInJump || std::exchange(State<DefendersOfShot>().mDidHitReact, true))
		return;
	PlayHit(ToLower(inBodyPart.pObject().pName()));
	StartRoutine(ComeDown(cSettleSpeed));
	if (Utilities::GetPrefBool("GamePlayVibrate", true))
		VibrationUtility::Vibrate(ParseWhole(GameDataConfig::GetString("VibrateDuration", "100")).value_or(100));
}

void Defender::Stagger()
{
	animator->Set("HitPowerupSel", Random::Whole(0, 2));
	animator->Trigger("HitPowerup");
}

void Defender::PlayHit(const std::string& inPart)
{
	const auto isPart = [&](std::string_view inWord) { return inPart.find(inWord) != std::string::npos; };
	if (PowerupManager::IsPowerActive())
	{
		if (isPart("calf"))
		{
			animator->Trigger("HitPowerupLow");
			animator->Set("Direction", 0);
		}
		else
			Stagger();
		return;
	}
	static constexpr std::pair<const char*, const char*> reactions[] = {
		{"spine", "HitCenter"}, {"head", "HitHead"}, {"l_clavicle", "HitLeft"}, {"r_clavicle", "HitRight"}, {"r_calf", "HitRightLeg"}, {"l_calf", "HitLeftLeg"},
		{"thigh", "HitCenter"}, {"forearm", "HitCenter"}};
	for (const auto& [word, trigger] : reactions)
		if (isPart(word))
			animator->Trigger(trigger);
}
