#include "modes/levels/GoalHitEffect.h"

#include "gameplay/goal/Goal.h"
#include "gameplay/targets/CurrentRound.h"
#include "modes/levels/SwazzleGamePlayHud.h"
#include "platform/physics/Body.h"

REGISTER(GoalHitEffect)

void GoalHitEffect::Started()
{
	SwazzleGamePlayHud::OnObjectiveCompleted().Add(*this, &GoalHitEffect::HandleOnObjectiveCompleted);
	Goal::OnGoal().Add(*this, &GoalHitEffect::HandleOnGoal);
}

void GoalHitEffect::HandleOnGoal(Ref<Body> inBall)
{
	if (inBall)
		pTransform().pPosition(inBall->pPosition());
	if (!CurrentRound::AsksForTargets())
		ShowHitEffect();
}

void GoalHitEffect::HandleOnObjectiveCompleted()
{
	if (CurrentRound::AsksForTargets())
		ShowHitEffect();
}

void GoalHitEffect::ShowHitEffect()
{
	const auto& shots = CurrentRound::Data()._ScenarioNames;		// none in other modes
	const bool last = !shots.empty() && CurrentRound::Kicks() == std::ssize(shots);
	if (const Ref<SceneObject> effect = last ? mFinalShotHitEffect : mNormalHitEffect)
	{
		effect->pActive(false);										// it plays from its start
		effect->pActive(true);
	}
}
