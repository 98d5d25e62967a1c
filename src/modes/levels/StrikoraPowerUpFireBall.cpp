#include "modes/levels/StrikoraPowerUpFireBall.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/sound/AudioController.h"
#include "framework/util/Utilities.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/obstacles/MovingObstacle.h"
#include "gameplay/obstacles/ScenarioObstacles.h"
#include "gameplay/obstacles/TrainingDummyAnimation.h"
#include "gameplay/obstacles/WoodenGridObstacle.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/CurrentRound.h"
#include "match/MatchLogic.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/physics/Body.h"
#include "platform/scene/Scenes.h"

REGISTER(StrikoraPowerUpEffect)
REGISTER(StrikoraPowerUpFireBall)
REGISTER(StrikoraPowerUpBehaviour)

static constexpr float cBurningDelay = 2.0f;						// seconds

// The flame ----------------------------------------------------------------------------------------------------------

void StrikoraPowerUpEffect::Activate(SceneObject& inGhostBall)
{
	AudioController::PlaySFX(FIREBALL_LOADED, "SFX", {.mVolume = _YouWinVolume});
	CallLater(cBurningDelay, CallbackTo<&StrikoraPowerUpEffect::InvokeBuringSFX>(*this));
	pObject().SetParent(inGhostBall, Placement::Zero);
	_BusterParticles->pActive(true);
	MatchLogic::OnDeinit().Add(*this, [this] { pObject().pActive(false); });
}

void StrikoraPowerUpEffect::InvokeBuringSFX()
{
	mIsBurning = true;
	if (!pRuns())
		return;
	AudioController::PlaySFX(FIREBALL_BURNING, "SFX", {.mLoop = true, .mVolume = _YouWinVolume});
}

void StrikoraPowerUpEffect::OnKick(SceneObject& inBall)
{
	pObject().SetParent(inBall, Placement::Zero);
	_BusterParticles->pActive(false);
	_TrailParticles->pActive(true);
}

void StrikoraPowerUpEffect::Enabled()
{
	if (mIsBurning)
		InvokeBuringSFX();
}

void StrikoraPowerUpEffect::Disabled()
{
	AudioController::Stop(FIREBALL_BURNING);
}

// The way through ----------------------------------------------------------------------------------------------------

void StrikoraPowerUpFireBall::Initilize(Body& inBall, SphereCollider& inBallCollider, const Asset& inEffect)
{
	ScenarioLogic::OnKick().Add(*this, &StrikoraPowerUpFireBall::Onkick);
	ballRigidbody = inBall;
	ballCollider = inBallCollider;
	if (const StrikoraPowerUpData* data = StrikoraPowerUpManager::Instance().pStrikoraPowerUpData().Get())
		mNumberOfDefendersToPass = data->_PowerUpFireBall._NumberOfDefendersToPass;
	effectComponent = Utilities::Instantiate<StrikoraPowerUpEffect>(inEffect, "FireBall", pObject());
	const Ref<PrototypePlayer> player = CareerModeUtility::_CareerModeMatch()->pMatchLogic()->scenarioLogic->player;
	if (effectComponent && player && player->ghostBall)
		effectComponent->Activate(*player->ghostBall);
	GetAllDefenders();
	isResetDone = false;
}

void StrikoraPowerUpFireBall::GetAllDefenders()
{
	for (const Ref<TrainingDummyAnimation>& dummy : Scenes::All<TrainingDummyAnimation>())
		Open(dummy->AllBelow<Collider>(), mCollidersToReset);
	for (const Ref<Defender>& defender : Scenes::All<Defender>())
		Open(defender->AllBelow<Collider>(), mTriggersToReset);
	for (const Ref<GoalieController>& keeper : Scenes::All<GoalieController>())
		if (const Ref<SceneObject> body = keeper->goalieRoot())
			Open(body->AllBelow<Collider>(), mTriggersToReset);
	for (const Ref<MovingObstacle>& obstacle : Scenes::All<MovingObstacle>())
		Open(obstacle->Colliders(), mCollidersToReset);
	for (const Ref<WoodenGridObstacle>& planks : Scenes::All<WoodenGridObstacle>())
		Open(planks->Colliders(), mCollidersToReset);
	for (const Ref<ScenarioObstacles>& scenery : Scenes::All<ScenarioObstacles>())		// a car
		Open(scenery->AllBelow<Collider>(), mCollidersToReset);
}

void StrikoraPowerUpFireBall::Open(const std::vector<Ref<Collider>>& inColliders, std::vector<Ref<Collider>>& ioList)
{
	for (const Ref<Collider>& collider : inColliders)
	{
		if (!collider || (collider->pTrigger() && &ioList == &mCollidersToReset))		// not solid in normal play either
			continue;
		collider->pTrigger(true);
		ioList.push_back(collider);
		if (const Ref<CollisionAnnouncer> announcer = collider->Get<CollisionAnnouncer>())
		{
			announcer->pNeedTriggerExits(true);
			announcer->OnTriggerExits.AddOnce(*this, &StrikoraPowerUpFireBall::OnTriggerExits);
		}
	}
}

void StrikoraPowerUpFireBall::Close(std::vector<Ref<Collider>>& ioList, bool inSolid)
{
	for (const Ref<Collider>& collider : std::exchange(ioList, {}))
	{
		if (!collider)
			continue;
		if (inSolid)
			collider->pTrigger(false);
		if (const Ref<CollisionAnnouncer> announcer = collider->Get<CollisionAnnouncer>())
			announcer->pNeedTriggerExits(false);					// which ends listening, too
	}
}

void StrikoraPowerUpFireBall::Onkick()
{
	ScenarioLogic::OnKick().Remove(*this, &StrikoraPowerUpFireBall::Onkick);
	GetAllDefenders();												// after a start of the game planks come later than the fire
	if (effectComponent)
		effectComponent->OnKick(ballRigidbody->pObject());
}

void StrikoraPowerUpFireBall::OnTriggerExits(Collider& inBall, Collider&)
{
	if (&inBall != ballCollider.Get() || --mNumberOfDefendersToPass > 0)
		return;
	ResetAll();
	Destroy();
}

void StrikoraPowerUpFireBall::ResetAll()
{
	if (std::exchange(isResetDone, true))
		return;
	if (effectComponent)
		effectComponent->pObject().Destroy();
	Close(mCollidersToReset, true);
	Close(mTriggersToReset, false);
}

void StrikoraPowerUpFireBall::Destroyed()
{
	if (isResetDone)
		return;
	if (StrikoraPowerUpManager::HasInstance())
		StrikoraPowerUpManager::Instance().OnPowerUpCompleted();
	ResetAll();
}

// The ball -----------------------------------------------------------------------------------------------------------

void StrikoraPowerUpBehaviour::Started()
{
	StrikoraPowerUpManager::Instance().OnPowerUpActivated.Add(*this, &StrikoraPowerUpBehaviour::OnPowerUpActivated);
	StrikoraPowerUpManager::Instance().OnPowerUpEnabled.Add(*this, &StrikoraPowerUpBehaviour::OnPowerUpEnabled);
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) {
		if (CurrentRound::Data()._Objectives.empty() && StrikoraPowerUpManager::Instance().ISPowerUpActive(StrikoraPowerUpType::FireBall))
			PutOut();												// paid for in the levels, and not kicked there
	});
}

/// Who has paid for one still has it when he begins the level or the game anew, for the obstacles that are there now.
void StrikoraPowerUpBehaviour::OnPowerUpEnabled(StrikoraPowerUpType)
{
	if (StrikoraPowerUpManager::pIsPaid())
		StrikoraPowerUpManager::Instance().ISPowerUpActive(StrikoraPowerUpType::FireBall) ? SetUpFireBallSetUp() : PutOut();
}

void StrikoraPowerUpBehaviour::OnPowerUpActivated(StrikoraPowerUpType inType)
{
	if (inType == StrikoraPowerUpType::FireBall)
		SetUpFireBallSetUp();
}

void StrikoraPowerUpBehaviour::SetUpFireBallSetUp()
{
	if (fireball)
	{
		fireball->ResetAll();
		fireball->Destroy();
	}
	fireball = pObject().Add<StrikoraPowerUpFireBall>();
	fireball->Initilize(*_Rigidbody, *_Collider, StrikoraPowerUpManager::Instance().GetEffect(StrikoraPowerUpType::FireBall));
	CareerModeUtility::_CareerModeMatch()->pMatchLogic()->scenarioLogic->OnScenarioComplete.AddOnce(*this, &StrikoraPowerUpBehaviour::OnScenarioCompleted);
}

void StrikoraPowerUpBehaviour::OnScenarioCompleted(ScenarioLogic& inScenario, bool, bool)
{
	inScenario.OnScenarioComplete.Remove(*this, &StrikoraPowerUpBehaviour::OnScenarioCompleted);
	PutOut();
}

void StrikoraPowerUpBehaviour::PutOut()
{
	StrikoraPowerUpManager::Instance().OnPowerUpCompleted();
	if (fireball)
		fireball->Destroy();
}
