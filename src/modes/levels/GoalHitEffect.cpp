#include "modes/levels/GoalHitEffect.h"

#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/SwazzleGamePlayHud.h"
#include "modes/levels/SwazzleLevelFail.h"
#include "platform/physics/Body.h"

REGISTER(GoalHitEffect)

void GoalHitEffect::Started()
{
	for (Event<>* begun : {&CareerModeMatch::OnMatchEnded(), &CareerModeMatch::OnNewLevelLoaded(), &SwazzleLevelFail::OnLevelRestart()})
		begun->Add(*this, &GoalHitEffect::ResetShots);
	for (Event<>* revived : {&CareerModeMatch::OnLevelRevive(), &SwazzleLevelFail::OnLevelRevive()})
		revived->Add(*this, &GoalHitEffect::HandleOnRevive);
	ScenarioLogic::OnScenarioStart().Add(*this, &GoalHitEffect::HandleOnScenarioStart);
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
	const bool last = mCurrentShot == static_cast<int>(CurrentRound::Data()._ScenarioNames.size());
	if (const Ref<SceneObject> effect = last ? mFinalShotHitEffect : mNormalHitEffect)
	{
		effect->pActive(false);										// it plays from its start
		effect->pActive(true);
	}
}
