// What is left of a completed level, in kicks or seconds, becomes the multiplier of one bonus shot.

#include "match/MatchLogic.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/Banners.h"
#include "match/hud/LifeCountPanel.h"
#include "match/hud/ScoreParticles3D.h"
#include "match/hud/ShotFeedbackPanel.h"
#include "match/quests/QuestManager.h"

static constexpr float cStart = 0.4f;								// seconds until the banner is up
static constexpr float cCount = 1.5f;								// seconds at most, however much is left
static constexpr float cNextShot = 0.2f;							// seconds from the count to the bonus shot

/// Meanwhile the beaten goal stays in the picture.
Routine MatchLogic::CountUpClimax()
{
	ShowObjectiveCompletePanel();
	co_await Seconds{cStart};
	if (_ClimaxEffects)
		mClimaxEffects = SceneObject::Copy(_ClimaxEffects);
	const Ref<ScoreParticles3D> balloon = mClimaxEffects ? mClimaxEffects->Get<ScoreParticles3D>() : Ref<ScoreParticles3D>();
	int streak = 0;
	scenarioLogic->SetStreakBonus(streak);

	MatchStateData& match = StageManager::matchStateData();
	const Ref<QuestManager> quests = QuestManager::Instance();
	const bool countsKicks = quests && quests->IsKickQuest();
	const float steps = countsKicks ? static_cast<float>(match.ScenariosPerMatch() - match.currentScenario()) : mTimer / static_cast<float>(_SecondsPerMultiplier);
	const float step = std::min(_ClimaxEffectsDelay, cCount / std::max(steps, 1.0f));
	while (quests && (countsKicks ? match.currentScenario() < match.ScenariosPerMatch() : mTimer > 1.0f))
	{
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
		co_await Seconds{step};
	}
	if (_LifeCountPanel)
		_LifeCountPanel->HideCounters();
	nextSequenceDelay = cNextShot;
	ClimaxEffectComplete();
}

void MatchLogic::ShowObjectiveCompletePanel()
{
	if (shotFeedbackPanel)
		shotFeedbackPanel->Deinit();
	if (_ObjectiveCompletePanel)
		_ObjectiveCompletePanel->ShowRoundComplete();
}
