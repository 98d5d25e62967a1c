#include "gameplay/powers/FireBall.h"

#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/powers/PowerupManager.h"

REGISTER(FireBall)

void FireBall::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	ThroughWall::Initialize(inBall, inFoot, inGoalPoint);
	for (const Opened& part : mOpened)
		if (const Ref<CollisionAnnouncer> announcer = part.mCollider->Get<CollisionAnnouncer>())
		{
			announcer->pNeedTriggerExits(true);
			announcer->OnTriggerExits.Add(*this, &FireBall::HandleOnTriggerExits);
		}
}

/// Then the fire goes out. Other balls, and other powers, fly on.
void FireBall::HandleOnTriggerExits(Collider& inBall, Collider&)
{
	const Ref<PowerupManager> powers = PowerupManager::Instance();
	if (inBall.pBody() == ballRigidbody && --_NumberOfDefendersToPass == 0 && powers)
		powers->End(PowerupType::FireBall);
}

void FireBall::PutBack()
{
	for (const Opened& part : mOpened)
		if (const Ref<CollisionAnnouncer> announcer = part.mCollider ? part.mCollider->Get<CollisionAnnouncer>() : Ref<CollisionAnnouncer>())
			announcer->pNeedTriggerExits(false);
	ThroughWall::PutBack();
}
