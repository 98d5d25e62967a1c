#include "gameplay/powers/PowerupEffect.h"

#include "framework/sound/AudioController.h"
#include "gameplay/powers/PowerupManager.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Particles.h"

REGISTER(PowerupEffect)

using enum PowerupTrail::TriggerTime;

static void Play(const std::vector<Ref<Particles>>& inParticles)
{
	for (const Ref<Particles>& particles : inParticles)
		if (particles)
			particles->Play();
}

static void Stop(const std::vector<Ref<Particles>>& inParticles)
{
	for (const Ref<Particles>& particles : inParticles)
		if (particles)
			particles->Stop();
}

static void PlaySound(const std::string& inName, float inVolume)
{
	if (!inName.empty())
		AudioController::PlaySFX(inName, "SFX", {.mVolume = inVolume});
}

void PowerupEffect::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	ballRigidbody = inBall.Get<Body>();
	target = inFoot;
	goalTarget = inGoalPoint;
	if (rotType == FollowRotationType::AlwaysIdentity)
		pTransform().pRotation({});
	initialized = true;
	Follow();
	Play(initializationParticles);
	TrailTrigger(Init);
	PlaySound(_PowerAudio, _PowerUpVolume);
}

void PowerupEffect::HandleOnKick()
{
	if (ballRigidbody)
		target = ballRigidbody->pObject();
	kicked = true;
	Follow();
	Play(kickParticles);
	if (stopInitParticlesOnKick)
		Stop(initializationParticles);
	TrailTrigger(Kick);
	PlaySound(_PowerKickAudio, _PowerUpKickVolume);
}

void PowerupEffect::HandleOnGoal()
{
	Follow();
	if (!std::exchange(playedGoalParticles, true))
		Play(goalParticles);
	if (stopKickParticlesOnGoal)
		Stop(kickParticles);
	TrailTrigger(Goal);
}

void PowerupEffect::HandleEndScenario()
{
	if (initialized)
		Cleanup(vfxDestroyDelay, selfDestroyDelay);
}

void PowerupEffect::Cleanup(float inLookDelay, float inOwnDelay)
{
	TakeBack();
	if (vfxObject)
		vfxObject->Destroy(inLookDelay);
	pObject().Destroy(inOwnDelay);
}

void PowerupEffect::TakeBack()
{
	if (initialized && !std::exchange(flaggedForCleanup, true))
		PutBack();
}

void PowerupEffect::Destroyed()
{
	TakeBack();														// the scene may end in the middle of a shot
}

/// To where the target is seen: between two physics steps, as it is drawn.
void PowerupEffect::Follow()
{
	if (target && !PowerupManager::PowerupIsActive(PowerupType::Teleport))
		pTransform().pPosition(target->pTransform().pShownMatrix().Point({}));
}

void PowerupEffect::Frame()
{
	if (!initialized)
		return;
	Follow();
	if (rotType == FollowRotationType::AlwaysFaceVelocity && ballRigidbody && ballRigidbody->pVelocity() != Vec3{})
		pTransform().pRotation(Quat::Look(ballRigidbody->pVelocity()));
	else if (rotType == FollowRotationType::MatchRotation && target)
		pTransform().pRotation(target->pTransform().pRotation());

	for (PowerupTrail& trail : powerupTrails)
	{
		if (!trail.mFading || !trail.renderer)
			continue;
		trail.mFading = std::min(*trail.mFading + Time::pStep(), trail.disapearTime);
		const float left = trail.disapearTime > 0.0f ? 1.0f - *trail.mFading / trail.disapearTime : 0.0f;
		trail.renderer->pTime(trail.lengthTime * left);
		if (left <= 0.0f)
		{
			trail.renderer->pEnabled(false);
			trail.mFading.reset();
		}
	}
}

void PowerupEffect::TrailTrigger(PowerupTrail::TriggerTime inTime)
{
	for (PowerupTrail& trail : powerupTrails)
	{
		if (!trail.renderer)
			continue;
		if (trail.start == inTime)
		{
			trail.renderer->pTime(trail.lengthTime);
			trail.renderer->pEnabled(true);
		}
		if (trail.end == inTime && !trail.mFading)
			trail.mFading = 0.0f;
	}
}
