#include "gameplay/defenders/Defender.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/ObLookAt.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"

static constexpr float cApproachOffset = 1.5f;						// metres in front of the kicker
static constexpr float cLongestPartOfWay = 0.85f;
static constexpr Vec3 cLookOffset{0.0f, -5.0f, 0.0f};				// degrees past the target

// To and fro ---------------------------------------------------------------------------------------------------------

/// The animation runs; this turns it round at a place that changes each time, and holds it on its line.
void Defender::Move(const char* inParameter)
{
	if (frozen)
		return;
	float x = animator->pTransform().pLocalPosition().x;
	int direction = curDir;
	if (std::abs(x) > mMoveDistance + Time::pStep())
	{
		direction = -direction;
		x = std::copysign(mMoveDistance, x);
	}
	else if (std::abs(x) > mMoveVariation)
		direction = x > 0.0f ? -1 : 1;
	mInitPos.x = x;
	animator->pTransform().pLocalPosition(mInitPos);
	if (direction != curDir || animator->Get<int>(inParameter) == 0)
		ChangeDir(direction, inParameter);
}

void Defender::ChangeDir(int inDirection, const char* inParameter)
{
	mMoveVariation = Random::Between(0.0f, mMoveDistance * 0.5f);
	animator->Set(inParameter, inDirection);
	OnDirectionChange(inDirection);
	curDir = inDirection;
	if (type != ObstacleType::ApproachDefender || inDirection != -1)
		return;

	const Vec3 place = animator->pTransform().pPosition().Flat();
	if (!mBallKicked && Distance(place, mFinalApproachTarget) < distanceMarginOfError)
		return animator->Trigger("Reset");
	const auto& points = mObstacleData._ApproachPoints;
	if (!points.empty() && mApproachIndex == static_cast<int>(points.size()))
		mWaitInDef = points.back()._ApproachDelay < 0.0f;
	mWaitApproach = !mBallKicked;
	if (!mIsMine)
		for (const Marker& marker : _Markers)
			StartTimerForApproachDefender(marker);
}

// Towards the kicker -------------------------------------------------------------------------------------------------

void Defender::SetFinalApproachTarget(int inCount, bool inIsMultipleApproach)
{
	const Ref<PrototypePlayer> kicker = AvatarManager::pCurrentPlayer();
	const Vec3 place = kicker ? kicker->pTransform().pPosition() : pTransform().pPosition();
	mFinalApproachTarget = place.Flat() - place.Flat().Normalised() * cApproachOffset;
	if (inIsMultipleApproach)
	{
		const Vec3 side = Vec3::Up().Cross(place.Normalised()).Normalised();
		mFinalApproachTarget += inCount <= 0 ? side : -side;
	}
}

void Defender::Approach()
{
	if (mWaitApproach)
		WaitToApproach();
	const Transform& body = animator->pTransform();
	const bool ahead = !frozen && body.pForward().Dot(mCurrentApprochTarget - body.pPosition()) > 0.0f &&
					   Distance(body.pPosition().Flat(), mFinalApproachTarget) > distanceMarginOfError;
	int direction = curDir;
	if (mBallKicked)
	{
		if (direction == 1)
		{
			mWaitApproach = false;
			direction = -1;
		}
	}
	else if (ahead && !mWaitApproach)
		direction = 1;
	else if (direction == 1)
	{
		ArriveAtApproachPoint();
		direction = -1;
	}
	if (direction != curDir || (direction != 0 && animator->Get<int>("Approach") == 0))
		ChangeDir(direction, "Approach");
}

void Defender::WaitToApproach()
{
	mApproachWaitCountDown -= Time::pStep();
	if (mApproachWaitCountDown >= 0.0f)
		return;
	mWaitApproach = mWaitInDef;
	const auto& points = mObstacleData._ApproachPoints;
	if (mCurrentApprochTarget != mFinalApproachTarget && mApproachIndex < static_cast<int>(points.size()))
	{
		const float part = std::clamp(points[static_cast<size_t>(mApproachIndex)]._NormalizedApproachPos, 0.0f, cLongestPartOfWay);
		mCurrentApprochTarget = Blend(mStartPos, mFinalApproachTarget, part);
	}
	else
		mCurrentApprochTarget = mFinalApproachTarget;
}

void Defender::ArriveAtApproachPoint()
{
	if (mApproachIndex < static_cast<int>(mObstacleData._ApproachPoints.size()))
		mApproachWaitCountDown = mObstacleData._ApproachPoints[static_cast<size_t>(mApproachIndex)]._ApproachDelay;
	++mApproachIndex;
}

// Where it looks -----------------------------------------------------------------------------------------------------

ObLookAt& Defender::LookAt()
{
	if (!lookAt)
		lookAt = animator->pObject().GetOrAdd<ObLookAt>();
	lookAt->_OffsetAngle = cLookOffset;
	return *lookAt;
}

void Defender::BeginLookAtTarget(Ref<SceneObject> inTarget)
{
	LookAt().SetTarget(inTarget);
}

void Defender::BeginLookAtPosition(Vec3 inTarget)
{
	LookAt().SetTarget(inTarget);
}
