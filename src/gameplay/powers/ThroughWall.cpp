#include "gameplay/powers/ThroughWall.h"

#include "gameplay/defenders/Defender.h"
#include "gameplay/obstacles/TrainingDummyAnimation.h"
#include "gameplay/powers/PowerupManager.h"
#include "platform/scene/Scenes.h"

/// What another power has opened before, and still holds open.
const ThroughWall::Opened* ThroughWall::OpenedByOther(const Ref<Collider>& inCollider) const
{
	for (const auto& effect : PowerupManager::ActivePowerups())
		if (const auto* other = dynamic_cast<const ThroughWall*>(effect.Get()); other && other != this)
			if (const auto found = std::ranges::find(other->mOpened, inCollider, &Opened::mCollider); found != other->mOpened.end())
				return &*found;
	return nullptr;
}

void ThroughWall::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	const auto open = [&](const auto& inFigures) {
		for (const auto& figure : inFigures)
			for (const Ref<Collider>& collider : figure->pObject().template AllBelow<Collider>())
			{
				const Opened* other = OpenedByOther(collider);
				mOpened.push_back({collider, other ? other->mWasTrigger : collider->pTrigger()});
				collider->pTrigger(true);
			}
	};
	open(Scenes::All<TrainingDummyAnimation>());
	open(Scenes::All<Defender>());
}

void ThroughWall::PutBack()
{
	for (const Opened& part : mOpened)
		if (part.mCollider && !OpenedByOther(part.mCollider))
			part.mCollider->pTrigger(part.mWasTrigger);
	mOpened.clear();
}
