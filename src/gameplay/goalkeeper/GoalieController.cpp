#include "gameplay/goalkeeper/GoalieController.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/log/TDDebug.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/goalkeeper/GoalieHandControler.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"
#include "player/profile/Data.h"

REGISTER(GoalieController)

static constexpr float cNearestToLine = -1.5f;
static constexpr Vec3 cTurnedRound{0.0f, 180.0f, 0.0f};

void GoalieController::Created()
{
	BaseBehaviour::Created();
	ReplaceGoalie();
	if (InitOnAwake)
		Init(nullptr);
	ScenarioLogic::OnGoal().Add(*this, [this](auto&&...) {
		ResetStrafingAnimation();
		if (mInitDone && animator() && lookAtTarget())				// he turns round to where the ball lies
			animator()->Set("Beaten", animator()->pTransform().ToLocal(lookAtTarget()->pTransform().pPosition()).x < 0.0f ? -1 : 1);
	});
	ScenarioLogic::OnMiss().Add(*this, [this](auto&&...) {
		ResetStrafingAnimation();
		if (mInitDone && animator())
			animator()->Set("Relieved", true);
	});
	ScenarioLogic::OnKick().Add(*this, &GoalieController::HandleOnKick);
}

// Placement and activation -------------------------------------------------------------------------------------------

void GoalieController::SetGoaliePosition(Vec3 inPosition, Quat inRotation)
{
	pTransform().pRotation(inRotation);
	SetGoaliePosition(inPosition);
}

void GoalieController::SetGoaliePosition(Vec3 inPosition)
{
	pTransform().pPosition({inPosition.x, inPosition.y, inPosition.z < 0.0f ? inPosition.z : cNearestToLine});
	if (const Ref<AnimationController> body = animator())
	{
		body->pTransform().pLocalPosition({});
		body->pTransform().pLocalEuler(cTurnedRound);
	}
	DeInit("SetGoaliePosition");
}

void GoalieController::SetGoalieDifficulty(int inDifficulty)
{
	TDDebug::Log("SetGoalieDifficulty: " + std::to_string(inDifficulty));
	_difficulty = inDifficulty;
	_useDive = false;
	RefreshDifficulty();
}

void GoalieController::RefreshDifficulty()
{
	if (goalieDataArray.empty())
		return;
	_difficulty = std::clamp(_difficulty, MIN_DIFFICULTY, static_cast<int>(goalieDataArray.size()) - 1);
	mSkill = goalieDataArray[static_cast<size_t>(_difficulty)];
	_goalieReactionDelay = mSkill.reactionDelay;
}

void GoalieController::Init(Ref<KickHandler> inKickHandler)
{
	ResetAnimator();
	ReplaceGoalie();
	StopRoutines();

	_goalieState = GoalieState::Idle;
	_perdictionSkipped = _waited = _ballMoved = mDoSideStep = false;
	_canMove = true;
	_debugPredictedSpot = std::nullopt;
	_kickHandler = inKickHandler;
	if (goalieBody)
	{
		_predictedSpot = goalieBody->CenterMass ? goalieBody->CenterMass->pTransform().pPosition() : pTransform().pPosition();
		if (goalieBody->handController)
			goalieBody->handController->blocking = false;
		goalieBody->SetBlobShadow();
	}
	PlayGoalieIdle();
	startTime = Time::pGame();
	mInitDone = true;
}

void GoalieController::DeInit(const std::string& inContext)
{
	TDDebug::Log("GOALIE DE-INIT - " + inContext);
	_ballMoved = mInitDone = false;
	StopRoutines();
	ResetAnimator();
	if (goalieBody)
		goalieBody->SetMarkerState(false);
}

// Its body -----------------------------------------------------------------------------------------------------------

void GoalieController::ReplaceGoalie()
{
	if (goalieBody)
		ReplaceGoalie(goalieBody->pObject());
	else if (goalieModelTemplate)
		ReplaceGoalie(SceneObject::Copy(goalieModelTemplate));
	else
		return;
	OnGoalieReplaced();
}

void GoalieController::ReplaceGoalie(SceneObject& inNewGoalie)
{
	if (!goalieBody)
		goalieBody = inNewGoalie.Get<GoalieBody>();
	if (!goalieBody)
		return TDDebug::LogError("The goalkeeper's model has no GoalieBody: " + inNewGoalie.pPath());
	Transform& body = goalieBody->pTransform();
	body.pObject().SetParent(pObject());
	body.pLocalPosition({});
	body.pLocalEuler(cTurnedRound);
	if (goalieBody->handController)
		goalieBody->handController->ball = lookAtTarget();
	if (Occasion::Now().mHasStages)
		UpdateOutfit();
	for (const Ref<CollisionAnnouncer>& part : goalieBody->colliders)
		if (part)
			part->OnTrigger.AddOnce(*this, &GoalieController::HandleOnTrigger);
}

void GoalieController::ResetAnimator()
{
	const Ref<AnimationController> body = animator();
	if (!body)
		return;
	body->Trigger("Reset");
	for (const char* trigger : {"DiveLeft", "DiveRight", "ShuffleLeft", "ShuffleRight", "ReactToBall"})
		body->ClearTrigger(trigger);
	for (const char* state : {"Bored", "Beaten", "Relieved"})
		body->Set(state, false);
	body->Set("BallPosX", 1);
	body->Set("BallPosY", 1);
	body->Set("StrafeDirection", 0);
	body->pSpeed(1.0f);
	body->pRootMotion(true);
	body->Rebind();
}

void GoalieController::Freeze()
{
	TDDebug::Log(pObject().pName() + " Freeze");
	if (const Ref<AnimationController> body = animator())
		body->pSpeed(0.0f);
	_frozen = true;
}

void GoalieController::Thaw()
{
	if (const Ref<AnimationController> body = animator())
		body->pSpeed(1.0f);
	_frozen = false;
}

Ref<SceneObject> GoalieController::lookAtTarget() const
{
	const Ref<Body> ball = lookAtTargetRigidBody();
	return ball ? Ref<SceneObject>(ball->pObject()) : mBall;
}

Ref<Body> GoalieController::lookAtTargetRigidBody() const
{
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	return player ? player->ballRigidbody : nullptr;
}

void GoalieController::Frame()
{
	const int forced = goalieDataArray.empty() ? difficulty : std::min(difficulty, static_cast<int>(goalieDataArray.size()) - 1);
	if ((difficultyOverride || Data::Persistent().hardGoalies) && _difficulty != forced)
		SetGoalieDifficulty(forced);
}

// For trying things out ----------------------------------------------------------------------------------------------

bool GoalieController::GoalieAtPositionWouldRunIntoGoal(Vec3 inTestPos) const
{
	if (inTestPos.z >= 0.0f)
		return true;
	if (goalieDataArray.empty())
		return false;
	const float room = 1.5f * std::max(goalieDataArray.back().jumpDeadDistance, goalieDataArray.back().strafeDeadDistance);
	const Vec3 chest = inTestPos + Vec3::Up(), right = pTransform().pRight();
	return Physics::FirstHit({chest, right}, room, goalCastMask) || Physics::FirstHit({chest, -right}, room, goalCastMask);
}

void GoalieController::RandomizeGoaliePlacement()
{
	pTransform().pLocalPosition({Random::Between(goaliePosRange.x, goaliePosRange.y + 1.0f), 0.0f, pTransform().pLocalPosition().z});
}

void GoalieController::TestKick()
{
	TDDebug::Log("Test Kick");
	_debugPredictedSpot = testPerdictLocation->pTransform().pPosition();
	_ballMoved = true;
}

Routine GoalieController::TurnOffIK()
{
	co_await Seconds{1.0f};
	if (goalieBody && goalieBody->handController)
		goalieBody->handController->blocking = false;
}
