#include "gameplay/obstacles/MovingObstacle.h"

#include "gameplay/obstacles/BallAnnouncers.h"
#include "platform/core/Time.h"
#include "ui/panels/ScreenParts.h"

REGISTER(MovingObstacle)
REGISTER(WoodenMovingObstacle)
REGISTER(FanMovingObstacle)

void MovingObstacle::Initilize(const MovingObstacleData& inData)
{
	obstacleData = inData;
	InitilizeObject();
	colliders = AllBelow<Collider>(true);
	for (const Ref<Collider>& collider : colliders)
		AnnounceBalls(*collider);
}

void MovingObstacle::InitilizeObject()
{
	pTransform().pPose({obstacleData._Position, Quat::FromEuler(obstacleData._Rotation)});
	pTransform().pLocalScale(obstacleData._Scale);
	SetActive(true);
	length = Distance(obstacleData._Position, obstacleData._EndPosition);
	startDelay = 0.0f;
}

void MovingObstacle::SetActive(bool inActive)
{
	mIsActive = inActive;
	pObject().pActive(inActive);
}

void MovingObstacle::CollidersEnable(bool inEnable)
{
	for (const Ref<Collider>& collider : colliders)
		if (collider)
			collider->pEnabled(inEnable);
}

bool MovingObstacle::PassesBy(Vec3 inPlace, float inRoom) const
{
	const Vec3 way = obstacleData._EnableMovement ? (obstacleData._EndPosition - obstacleData._Position).Normalised() : Vec3{};
	const float done = way.Dot(pTransform().pPosition() - obstacleData._Position);
	const float ahead = std::clamp(way.Dot(inPlace - pTransform().pPosition()), -done, length - done);		// where it comes nearest
	const Vec3 seen = inPlace - way * ahead;
	return mIsActive && std::ranges::any_of(colliders, [&](const Ref<Collider>& c) { return c && Distance(c->NearestOnBounds(seen), seen) < inRoom; });
}

void MovingObstacle::Frame()
{
	if (!mIsActive || !obstacleData._EnableMovement || length <= 0.0f)
		return;
	if (startDelay < obstacleData.movementDelay)
	{
		startDelay += Time::pStep();
		return;
	}
	const float way = PingPong(Time::pGame() * obstacleData._MovementSpeed, length);
	pTransform().pPosition(Blend(obstacleData._Position, obstacleData._EndPosition, way / length));
}

void FanMovingObstacle::InitilizeObject()
{
	MovingObstacle::InitilizeObject();
	ShowPart(_FanClockWiseObject, obstacleData.isClockWise);
	ShowPart(_FanAntiClockWiseObject, !obstacleData.isClockWise);
	const auto& wings = obstacleData.isClockWise ? _ClockWisewings : _AntiClockWisewings;
	for (size_t i = 0; i < wings.size(); ++i)
		ShowPart(wings[i], static_cast<int>(i) + 1 == obstacleData.fanWings);
}

void FanMovingObstacle::Frame()
{
	MovingObstacle::Frame();
	if (IsActive() && obstacleData._EnableRotation && obstacleData._RotationSpeed > 0.0f)
		pTransform().Turn(Vec3::Forward() * (obstacleData.isClockWise ? -1.0f : 1.0f), obstacleData._RotationSpeed * Time::pStep());
}
