#include "gameplay/powers/MagnetBall.h"

#include "gameplay/kick/AimControlManager.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"

REGISTER(MagnetBall)

static constexpr float cInsidePost = 0.2f;							// metres
static constexpr float cBehindGoal = 3.0f;							// metres from the goal point to the one that it aims at
static constexpr float cSlowest = 20.0f;							// metres per second towards it
static constexpr float cStrongest = 100.0f;							// metres/s², at that point
static constexpr float cFadesOver = 20.0f;							// metres along the pitch

static Vec3 Towards(Vec3 inFrom, Vec3 inTo, float inMost)
{
	const Vec3 way = inTo - inFrom;
	const float length = way.Length();
	return length <= inMost ? inTo : inFrom + way * (inMost / length);
}

Vec3 MagnetBall::Steered(Vec3 inVelocity, Vec3 inBall, Vec3 inGoal)
{
	const Vec3 way = Vec3{inGoal.x - inBall.x, 0.0f, inGoal.z + cBehindGoal - inBall.z};
	const Vec3 direction = way.Normalised();
	const Vec3 wanted = direction * std::max(cSlowest, inVelocity.Flat().Dot(direction));
	const float strength = Blend(cStrongest, 0.0f, std::abs(way.z) / cFadesOver);
	const Vec3 flat = Towards(inVelocity.Flat(), wanted, strength * Time::cPhysicsStep);
	return {flat.x, inVelocity.y, flat.z};
}

void MagnetBall::Step()
{
	if (!initialized || doneApplyingForce || !ballRigidbody)
		return;
	if (kicked)
		ballRigidbody->pVelocity(Steered(ballRigidbody->pVelocity(), ballRigidbody->pPosition(), goalTarget));
	Catch();
	Pull();
}

void MagnetBall::Catch()
{
	for (const Ref<Collider>& collider : Physics::InSphere(ballRigidbody->pPosition(), attractionRange))
	{
		const Ref<Body> body = collider->pBody();
		const std::string& tag = collider->pObject().pTag();
		if (!body || !body->pFree() || tag == "Collectible" || tag == "Ball")
			continue;
		if (std::any_of(caughtJunk.begin(), caughtJunk.end(), [&](const Junk& junk) { return junk.mCollider == collider; }))
			continue;
		caughtJunk.push_back({collider, collider->pTransform().pPosition(), collider->pTrigger(), body->pGravity()});
		collider->pTrigger(kicked);									// what flies along doesn't block the ball
		body->pGravity(false);
	}
}

/// The more it has caught, the harder it pulls.
void MagnetBall::Pull()
{
	for (const Junk& junk : caughtJunk)
		if (const Ref<Body> body = junk.mCollider ? junk.mCollider->pBody() : Ref<Body>())
			body->AddForce(Towards({}, target->pTransform().pPosition() - body->pPosition(), attractionForce) * static_cast<float>(caughtJunk.size()), attractionMode);
}

void MagnetBall::HandleOnKick()
{
	PowerupEffect::HandleOnKick();
	if (AimControlManager::Instance())
	{
		const float aside = AimControlManager::GetPredictedEndPointOnKick().x - goalTarget.x;
		const Vec3 way = goalTarget - ballRigidbody->pPosition();
		goalTarget.x += std::copysign(AimControlManager::pGoalHalfWidth() - cInsidePost, aside)		// in the middle stands the keeper
						+ way.x * cBehindGoal / way.z;												// from the side, too, it crosses the line there
	}
	for (const Junk& junk : caughtJunk)
		if (junk.mCollider)
			junk.mCollider->pTrigger(true);
}

void MagnetBall::HandleOnGoal()
{
	PowerupEffect::HandleOnGoal();
	doneApplyingForce = true;
}

void MagnetBall::PutBack()
{
	for (const Junk& junk : caughtJunk)
	{
		if (!junk.mCollider)
			continue;
		junk.mCollider->pTrigger(junk.mWasTrigger);
		junk.mCollider->pTransform().pPosition(junk.mPosition);
		if (const Ref<Body> body = junk.mCollider->pBody())
		{
			body->pGravity(junk.mHadGravity);
			body->pVelocity({});
		}
	}
	caughtJunk.clear();
}
