#include "gameplay/powers/Teleport.h"

#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"
#include "platform/render/Particles.h"
#include "platform/scene/Scenes.h"

REGISTER(Teleport)

static constexpr float cBeforeLine = 0.9f;							// metres: there it can be seen again, behind the keeper
static constexpr float cRolls = 1.0f;								// metres per second: slower, it hardly gets there

bool Teleport::IsBallAway()
{
	const Ref<Teleport> power = PowerupManager::FindFirstPowerupOfType<Teleport>();
	return power && power->mIsAway;
}

void Teleport::MeetDefenders(bool inMeet)
{
	if (Layers::Exists("Ball") && Layers::Exists(ScenarioLogic::LAYER_DEFENCE_NAME))
		Physics::SetMeet(Layers::Number("Ball"), Layers::Number(ScenarioLogic::LAYER_DEFENCE_NAME), inMeet);
	if (mBallTrailRenderer && mBallTrailRenderer->pEnabled() != inMeet)
		mBallTrailRenderer->pEnabled(inMeet);
}

void Teleport::ShowBall(bool inShow)
{
	mIsAway = !inShow;
	if (mBallRenderer)
		mBallRenderer->pEnabled(inShow);
}

void Teleport::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	mBallTrailRenderer = inBall.Below<Trail>(true);
	MeetDefenders(false);
}

void Teleport::HandleOnKick()
{
	PowerupEffect::HandleOnKick();
	if (const Ref<ScenarioLogic> scenario = PowerupManager::pScenarioLogic(); scenario && scenario->player)
		mBallRenderer = scenario->player->_BallRenderer;
	ShowBall(false);
}

void Teleport::Frame()
{
	const Ref<AimControlManager> aim = AimControlManager::Instance();
	const float reticle = aim && aim->_Reticle3d ? aim->_Reticle3d->pTransform().pPosition().z : 0.0f;
	if (mIsAway && ballRigidbody && (ballRigidbody->pPosition().z > reticle - cBeforeLine || ballRigidbody->pVelocity().z < cRolls))
	{
		ShowBall(true);
		pTransform().pPosition(ballRigidbody->pPosition());
		for (const Ref<Particles>& burst : kickParticles)			// as where it vanished
			burst->Play();
	}
	if (kicked && !mIsTeleported && ballRigidbody && ballRigidbody->pPosition().z > reticle)
	{
		mIsTeleported = true;
		MeetDefenders(true);
	}
	PowerupEffect::Frame();
}

void Teleport::PutBack()
{
	ShowBall(true);
	MeetDefenders(true);
}
