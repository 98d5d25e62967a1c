#include "presentation/GoalHitEffect.h"

#include "career/CareerModeUtility.h"
#include "gameplay/goal/Goal.h"
#include "platform/physics/Body.h"

REGISTER(GoalHitEffect)

void GoalHitEffect::Created()
{
	Goal::OnGoal().Add(*this, &GoalHitEffect::HandleOnGoal);
}

void GoalHitEffect::HandleOnGoal(Ref<Body> inBall)
{
	if (inBall)
		pTransform().pPosition(inBall->pPosition());
	const auto& objectives = CareerModeUtility::_CurrentRoundData()._Objectives;
	if (!mNormalHitEffect || objectives.empty() || objectives.front()._Objective != Objective::ObjectiveType::Goals)
		return;
	mNormalHitEffect->pActive(false);								// it plays from its start
	mNormalHitEffect->pActive(true);
}
