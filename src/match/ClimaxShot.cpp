// What is left of a completed level, in kicks or seconds, becomes the multiplier of one bonus shot.

#include "match/MatchLogic.h"

#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/Banners.h"
#include "match/hud/LifeCountPanel.h"
#include "match/hud/ScoreParticles3D.h"
#include "match/quests/QuestManager.h"

static constexpr Vec3 cOutOfSight{0.0f, 0.0f, -1000.0f};
static constexpr float cPause = 3.0f, cStart = 0.5f;				// seconds

Routine MatchLogic::CountUpClimax()
{
	scenarioLogic->RemoveDefendersAndTeammates();
	scenarioLogic->RemoveBoats();
	if (scenarioLogic->player)
		scenarioLogic->player->pObject().pActive(false);
	if (scenarioLogic->goalieController)
		scenarioLogic->goalieController->pTransform().pPosition(cOutOfSight);
	if (scenarioLogic->cam)
		scenarioLogic->cam->SetState(MatchCamera::State::ScenarioIntro);
	ShowObjectiveCompletePanel();
	co_await Seconds{cPause};
	co_await Seconds{cStart};
	if (_ClimaxEffects)
		mClimaxEffects = SceneObject::Copy(_ClimaxEffects);
	const Ref<ScoreParticles3D> balloon = mClimaxEffects ? mClimaxEffects->Get<ScoreParticles3D>() : Ref<ScoreParticles3D>();
	int streak = 0;
	scenarioLogic->SetStreakBonus(streak);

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
		streak += _ClimaxMultiplierPerShot;
		scenarioLogic->SetStreakBonus(streak);
		if (balloon)
			balloon->SetValues(0, streak, "Baloon", {}, false, -1, false);
		co_await Seconds{_ClimaxEffectsDelay};
	}
	if (_LifeCountPanel)
		_LifeCountPanel->HideCounters();
	ClimaxEffectComplete();
}

void MatchLogic::ShowObjectiveCompletePanel()
{
	if (_ObjectiveCompletePanel)
		_ObjectiveCompletePanel->ShowRoundComplete();
}
