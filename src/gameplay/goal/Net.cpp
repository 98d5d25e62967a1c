#include "gameplay/goal/Net.h"

#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Time.h"
#include "platform/physics/Contact.h"

REGISTER(Net)
REGISTER(Ball)
REGISTER(NetAnimCollider)
REGISTER(BallMissTracker)
REGISTER(TurnbasedStageGoalpostBehaviour)

void Net::ContactBegan(const Contact& inContact)
{
	constexpr float cLoud = 15.0f;									// metres per second
	if (!inContact.mBody)
		return;
	inContact.mBody->pVelocity(inContact.mBody->pVelocity() * multiplier);
	if (!Goal::pGoal())												// from outside; a goal has a sound of its own
		AudioController::PlaySFX(Sounds::NetHit, "SFX", {.mVolume = Clamp01(inContact.mVelocity.Length() / cLoud), .mPitch = Sounds::AnyPitch()});
}

void Ball::Started()
{
	startPos = pTransform().pPosition();
}

void Ball::ContactBegan(const Contact& inContact)
{
	constexpr float cLeftByTheNet = 0.15f;
	const Ref<Body> body = Get<Body>();
	if (body && inContact.mObject && inContact.mObject->pTag() == "Net")
		body->pVelocity(body->pVelocity() * cLeftByTheNet);
}

void Ball::Reset()
{
	const Ref<Body> body = Get<Body>();
	body->pVelocity({});
	body->pAngularVelocity({});
	body->pRotation({});
	body->pPosition(startPos);
}

void NetAnimCollider::Started()
{
	mAnimator = Get<AnimationController>();
	for (const auto& announcer : _Announcers)
		announcer->OnTrigger.Add(*this, &NetAnimCollider::TriggerGoal);
}

void NetAnimCollider::TriggerGoal(Collider& inOther, Collider& inOwn)
{
	if (mAnimId != -1)
		return;
	static constexpr std::string_view zones[] = {"LeftGoalTrigger", "CenterGoalTrigger", "RightGoalTrigger"};
	const auto zone = std::find(std::begin(zones), std::end(zones), inOwn.pObject().pName());
	if (zone != std::end(zones))
	{
		mAnimId = static_cast<int>(zone - std::begin(zones)) + 1;
		if (mAnimator)
		{
			const Vec3 place = pTransform().ToLocal(inOther.pObject().pTransform().pPosition());
			mAnimator->Set("Across", place.x);
			mAnimator->Set("Height", place.y);
			mAnimator->Set("Location", mAnimId);
		}
	}
	mResetTimer = _ResetTimer;
}

void NetAnimCollider::Frame()
{
	if (mResetTimer <= 0.0f)
		return;
	mResetTimer -= Time::pStep();
	if (mResetTimer > 0.0f)
		return;
	mResetTimer = 0.0f;
	mAnimId = -1;
	if (mAnimator)
		mAnimator->Set("Location", 0);
}

void BallMissTracker::Started()
{
	scenarioLogic = PowerupManager::pScenarioLogic();
	goal = scenarioLogic ? scenarioLogic->goal : Ref<Goal>();
}

void BallMissTracker::Frame()
{
	if (!scenarioLogic || !goal || !scenarioLogic->Kicked() || scenarioLogic->GoalMissHappened())
		return;
	const float distance = std::abs(pTransform().pPosition().z);
	const bool movesAway = prevDistance >= 0.0f && distance > prevDistance;
	prevDistance = distance;
	if (movesAway && !missDone)
	{
		missDone = true;
		goal->TriggerMissHelper(Get<Body>());
	}
}

void TurnbasedStageGoalpostBehaviour::SetGoalPostState(bool inEnableTransparent)
{
	const auto show = [&](const Ref<SceneObject>& inPost, bool inShow, const char* inName) {
		if (inPost)
			inPost->pActive(inShow);
		else
			TDDebug::LogError("TurnbasedStageGoalpostBehaviour::" + std::string(inName) + " reference is missing on object " + pObject().pName());
	};
	show(mOriginalGoalPost, !inEnableTransparent, "mOriginalGoalPost");
	show(mTransparentGoalPost, inEnableTransparent, "mTransparentGoalPost");
}
