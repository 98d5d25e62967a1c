#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/log/TDDebug.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/powers/PowerupManager.h"
#include "platform/core/Service.h"
#include "platform/physics/Body.h"
#include "player/reports/TDAnalyticsManager.h"

namespace
{
	constexpr int cGoldenBall = 2;									// times as much a goal with it is worth

	struct NextGoal
	{
		int mMultiplier = 0;										// on top of the scoring system's
	};
}

void ScenarioLogic::OnScoreMultiplier(int inValue)
{
	State<NextGoal>().mMultiplier = inValue;
}

bool ScenarioLogic::ReachedBonusCombo() const
{
	return std::find(_BonusValues.begin(), _BonusValues.end(), mStreakBonus) != _BonusValues.end();
}

int ScenarioLogic::ScoreGoal(int inZone)
{
	const int extra = State<NextGoal>().mMultiplier, times = PowerupManager::PowerupIsActive(PowerupType::GoldenBall) ? cGoldenBall : 1;
	if (mClimaxShot)
		return times * (mClimaxMultiplier > 0 ? mClimaxMultiplier : mStreakBonus);
	if (Occasion::Now().mType != MatchType::TurnBasedMultiplayer)
		return times * (mScoringSystem.OnGoal(inZone) + extra);
	mScoringSystem.pCurrentMultiplier(std::max(extra, 1));			// against others no combo grows
	return times * mScoringSystem.pCurrentMultiplier();
}

void ScenarioLogic::HandleGoal(Ref<Body> inBall)
{
	if (!mClimaxShot)
		++mStreakBonus;
	if (mShot == Shot::None || GoalMissHappened())
		return;

	const Vec3 place = inBall ? goal->bottomCenter->pTransform().ToLocal(inBall->pPosition()) : Vec3{};
	const int zone = goal->pStars();
	goal->ShowHitPointSprite();
	const int multiplier = ScoreGoal(zone);
	if (inBall)
		OnBallIn()(inBall->pPosition());
	OnGoal()(*this, static_cast<float>(multiplier), place.XY(), zone);
	OnScoreMultiplier(0);
	if (const Ref<PowerupManager> powers = PowerupManager::Instance())
		powers->HandleOnGoal();
	EndScenario(true);
	goal->Deinitialize();
}

void ScenarioLogic::HandleMiss()
{
	mScoringSystem.OnMiss();
	mStreakBonus = 0;
	if (mShot == Shot::None || GoalMissHappened())
		return;

	OnMiss()(*this);
	OnScoreMultiplier(0);											// it was for a goal with this shot
	if (const Ref<PowerupManager> powers = PowerupManager::Instance())
		powers->HandleOnMiss();
	EndScenario(false);
	AcceptingSwipes(false);
	goal->Deinitialize();
}

void ScenarioLogic::EndScenario(bool inGoal)
{
	if (GoalMissHappened())
		return;
	mShot = inGoal ? Shot::Goal : Shot::Miss;
	if (const Ref<PowerupManager> powers = PowerupManager::Instance())
		powers->HandleScenarioEnd();
	TDAnalyticsManager::SendCustomEvent("scenario_result", {{data.pName(), inGoal}});
	OnScenarioComplete(*this, mClimaxShot, inGoal);
}

void ScenarioLogic::DoSetItemPowerups(const std::vector<std::string>& inPowerups)
{
	const Ref<PowerupManager> powers = PowerupManager::Instance();
	for (const std::string& name : inPowerups)
		if (const auto type = EnumValue<PowerupType>(name); !type)
			TDDebug::LogError("There is no power \"" + name + "\"");
		else if (powers)
			powers->ActivatePowerup(*type);
}

// Slow motion --------------------------------------------------------------------------------------------------------

float ScenarioLogic::TimeInBulletTime() const
{
	return (player ? player->AnimTime() : 0.0f) - animTimeWhenBulletTimeStarted;
}

float ScenarioLogic::CalcWeightedAnimRate() const
{
	const float time = NormalizedBulletTimeStamp();
	return Blend(btAnimRate_Easy.At(time), btAnimRate_Hard.At(time), data ? data->gestureDifficulty : 0.5f);
}

void ScenarioLogic::EndBulletTime()
{
	SetAnimationSpeeds(1.0f);
}

void ScenarioLogic::OnFinalScenarioOver()
{
	if (goalieController)
	{
		goalieController->DeInit("OnFinalScenarioOver");
		goalieController->ForgetOutfit();
	}
}
