#include "gameplay/obstacles/WoodenGridObstacle.h"

#include "gameplay/obstacles/BallAnnouncers.h"
#include "gameplay/scenario/ScenarioData.h"

REGISTER(WoodenGridObstacle)

void WoodenGridObstacle::Init(const std::vector<PlankGrid>& inPlanks)
{
	colliders.clear();
	pObject().pActive(true);
	if (!mRoot)
		return;
	for (SceneObject* plank : mRoot->pChildren())
	{
		const auto record = std::find_if(inPlanks.begin(), inPlanks.end(), [&](const PlankGrid& p) { return p.elementName == plank->pName(); });
		const bool isShown = record != inPlanks.end() && record->isActive;
		plank->pActive(isShown);
		const Ref<Collider> collider = plank->Get<Collider>();
		if (!isShown || !collider)
			continue;
		colliders.push_back(collider);
		AnnounceBalls(*collider);
	}
}

void WoodenGridObstacle::DeInit()
{
	pObject().pActive(false);
	colliders.clear();
}

void WoodenGridObstacle::CollidersEnable(bool inEnable)
{
	for (const Ref<Collider>& collider : colliders)
		if (collider)
			collider->pEnabled(inEnable);
}
