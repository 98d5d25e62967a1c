// What is left of a completed level, in kicks or seconds, becomes the multiplier of one bonus shot.

#include "match/ScenarioLogic.h"

#include "avatar/PrototypePlayer.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/QuestManager.h"
#include "match/StageManager.h"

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
	co_await Seconds{cPause};
	co_await Seconds{cStart};
	if (_ClimaxEffects)
		mClimaxEffects = SceneObject::Copy(_ClimaxEffects);
	mStreakBonus = 0;

	MatchStateData& match = StageManager::matchStateData();
	const Ref<QuestManager> quests = QuestManager::Instance();
	const bool countsKicks = quests && quests->IsKickQuest();
	while (countsKicks ? match.currentScenario() < match.ScenariosPerMatch() : mTimer > 1.0f)
	{
		co_await Seconds{_ClimaxEffectsDelay};
		if (countsKicks)
			match.currentScenario(match.currentScenario() + 1);
		else if (quests)
			quests->OnTimerCollected(-_SecondsPerMultiplier, false);
		mStreakBonus += _ClimaxMultiplierPerShot;
		co_await Seconds{_ClimaxEffectsDelay};
	}
	if (_MatchLogic)
		_MatchLogic->ClimaxEffectComplete();
}
