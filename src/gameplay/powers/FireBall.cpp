#include "gameplay/powers/FireBall.h"

#include "gameplay/defenders/Defender.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/obstacles/TrainingDummyAnimation.h"
#include "gameplay/powers/FreezeBall.h"
#include "gameplay/powers/PowerupManager.h"
#include "platform/scene/Scenes.h"

REGISTER(FireBall)

void FireBall::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	if (const Ref<FreezeBall> ice = PowerupManager::FindFirstPowerupOfType<FreezeBall>())
		ice->SetCubesTrigger();
	for (const Ref<TrainingDummyAnimation>& dummy : Scenes::All<TrainingDummyAnimation>())
		Open(dummy->pObject());
	for (const Ref<Defender>& defender : Scenes::All<Defender>())
		Open(defender->pObject());
}

void FireBall::Open(SceneObject& inFigure)
{
	for (const Ref<Collider>& collider : inFigure.AllBelow<Collider>())
	{
		mCollidersToReset.push_back({collider, collider->pTrigger()});
		collider->pTrigger(true);
		if (const Ref<CollisionAnnouncer> announcer = collider->Get<CollisionAnnouncer>())
		{
			announcer->pNeedTriggerExits(true);
			announcer->OnTriggerExits.Add(*this, &FireBall::HandleOnTriggerExits);
		}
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
	for (const Opened& part : mCollidersToReset)
	{
		if (!part.mCollider)
			continue;
		part.mCollider->pTrigger(part.mWasTrigger);
		if (const Ref<CollisionAnnouncer> announcer = part.mCollider->Get<CollisionAnnouncer>())
			announcer->pNeedTriggerExits(false);
	}
	mCollidersToReset.clear();
}
