#include "gameplay/powers/ThroughWall.h"

#include "gameplay/defenders/Defender.h"
#include "gameplay/obstacles/TrainingDummyAnimation.h"
#include "platform/scene/Scenes.h"

void ThroughWall::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	const auto open = [&](const auto& inFigures) {
		for (const auto& figure : inFigures)
			for (const Ref<Collider>& collider : figure->pObject().template AllBelow<Collider>())
			{
				mOpened.push_back({collider, collider->pTrigger()});
				collider->pTrigger(true);
			}
	};
	open(Scenes::All<TrainingDummyAnimation>());
	open(Scenes::All<Defender>());
}

void ThroughWall::PutBack()
{
	for (const Opened& part : mOpened)
		if (part.mCollider)
			part.mCollider->pTrigger(part.mWasTrigger);
	mOpened.clear();
}
