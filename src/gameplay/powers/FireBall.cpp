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

void FireBall::HandleOnTriggerExits(Collider&, Collider&)
{
	const Ref<PowerupManager> powers = PowerupManager::Instance();
	if (--_NumberOfDefendersToPass == 0 && powers)
		powers->Deinitialize();
}

void FireBall::PutBack()
{
	for (const Opened& part : mOpened)
		if (const Ref<CollisionAnnouncer> announcer = part.mCollider ? part.mCollider->Get<CollisionAnnouncer>() : Ref<CollisionAnnouncer>())
			announcer->pNeedTriggerExits(false);
	ThroughWall::PutBack();
}
