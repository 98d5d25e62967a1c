#include "gameplay/powers/Teleport.h"

#include "gameplay/kick/AimControlManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scenes.h"

REGISTER(Teleport)

void Teleport::MeetDefenders(bool inMeet)
{
	if (Layers::Exists("Ball") && Layers::Exists(ScenarioLogic::LAYER_DEFENCE_NAME))
		Physics::SetMeet(Layers::Number("Ball"), Layers::Number(ScenarioLogic::LAYER_DEFENCE_NAME), inMeet);
	if (mBallTrailRenderer && mBallTrailRenderer->pEnabled() != inMeet)
		mBallTrailRenderer->pEnabled(inMeet);
}

void Teleport::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	mBallTrailRenderer = inBall.Below<Trail>(true);
	MeetDefenders(false);
}

void Teleport::Frame()
{
	const Ref<AimControlManager> aim = AimControlManager::Instance();
	const float reticle = aim && aim->_Reticle3d ? aim->_Reticle3d->pTransform().pPosition().z : 0.0f;
	if (kicked && !mIsTeleported && ballRigidbody && ballRigidbody->pPosition().z > reticle)
	{
		mIsTeleported = true;
		MeetDefenders(true);
	}
	PowerupEffect::Frame();
}

void Teleport::PutBack()
{
	MeetDefenders(true);
}
