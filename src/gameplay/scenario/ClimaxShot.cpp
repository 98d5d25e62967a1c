// What is left of a completed level, in kicks or seconds, becomes the multiplier of one bonus shot.

#include "gameplay/scenario/ScenarioLogic.h"

#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/LifeCountPanel.h"
#include "match/hud/ScoreParticles3D.h"
#include "match/quests/QuestManager.h"

static constexpr Vec3 cOutOfSight{0.0f, 0.0f, -1000.0f};
static constexpr float cPause = 3.0f, cStart = 0.5f;				// seconds

void ScenarioLogic::StartClimaxShot()
{
	StartRoutine(CountUpClimax());
}

Routine ScenarioLogic::CountUpClimax()
{
	RemoveDefendersAndTeammates();
	RemoveBoats();
	if (player)
		player->pObject().pActive(false);
	if (goalieController)
		goalieController->pTransform().pPosition(cOutOfSight);
	if (cam)
		cam->SetState(FieldCameraController::State::ScenarioIntro);
	ShowObjectiveCompletePanel();
	co_await Seconds{cPause};
	co_await Seconds{cStart};
	if (_ClimaxEffects)
		mClimaxEffects = SceneObject::Copy(_ClimaxEffects);
	const Ref<ScoreParticles3D> balloon = mClimaxEffects ? mClimaxEffects->Get<ScoreParticles3D>() : Ref<ScoreParticles3D>();
	mStreakBonus = 0;

	MatchStateData& match = StageManager::matchStateData();
	const Ref<QuestManager> quests = QuestManager::Instance();
	const bool countsKicks = quests && quests->IsKickQuest();
	while (quests && (countsKicks ? match.currentScenario() < match.ScenariosPerMatch() : mTimer > 1.0f))
	{
		co_await Seconds{_ClimaxEffectsDelay};
		if (countsKicks)
		{
			match.currentScenario(match.currentScenario() + 1);
			if (_LifeCountPanel)
				_LifeCountPanel->TakeKick();
		}
		else
			quests->OnTimerCollected(-_SecondsPerMultiplier, false);
		mStreakBonus += _ClimaxMultiplierPerShot;
		if (balloon)
			balloon->SetValues(0, mStreakBonus, "Baloon", {}, false, -1, false);
		co_await Seconds{_ClimaxEffectsDelay};
	}
	if (_LifeCountPanel)
		_LifeCountPanel->HideCounters();
	if (_MatchLogic)
		_MatchLogic->ClimaxEffectComplete();
}
