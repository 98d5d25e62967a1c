#include "gameplay/powers/Slacken.h"

#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/animation/AnimationController.h"

REGISTER(Slacken)

void Slacken::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	const Ref<ScenarioLogic> scenario = PowerupManager::pScenarioLogic();
	mKeeper = scenario && scenario->goalieController ? scenario->goalieController->animator() : Ref<AnimationController>();
	if (!mKeeper)
		return;
	mPreviousSpeed = mKeeper->pSpeed();
	mKeeper->pSpeed(_SlackenSpeed);
	if (vfxObject)
		vfxObject->SetParent(mKeeper->pObject(), Placement::KeepLocal);
}

void Slacken::PutBack()
{
	if (mKeeper)
		mKeeper->pSpeed(mPreviousSpeed);
}
