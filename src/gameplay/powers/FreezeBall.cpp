#include "gameplay/powers/FreezeBall.h"

#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"
#include "platform/render/Particles.h"
#include "platform/scene/Scenes.h"

REGISTER(FreezeBall)

namespace
{
	struct Freezing
	{
		Event<> mOnActivated, mOnDeactivated;
	};

	constexpr float cReach = 100.0f;								// metres: the whole pitch
	constexpr float cKeepsSpeed = 0.8f;								// part of it that a ball has left behind the ice
	constexpr const char* TRAININGDUMMY_COLLIDER_NAME = "body";
	constexpr const char* DEFENDER_COLLIDER_NAME = "spine";

	/// Each figure has one collider in its middle.
	bool IsMiddleOfFigure(const Collider& inCollider)
	{
		const std::string name = ToLower(inCollider.pObject().pName());
		return name.find(TRAININGDUMMY_COLLIDER_NAME) != std::string::npos || name.find(DEFENDER_COLLIDER_NAME) != std::string::npos;
	}
}

Event<>& FreezeBall::OnFreezeActivated()							{ return State<Freezing>().mOnActivated; }
Event<>& FreezeBall::OnFreezeDeactivated()							{ return State<Freezing>().mOnDeactivated; }

void FreezeBall::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	ThroughWall::Initialize(inBall, inFoot, inGoalPoint);
	OnFreezeActivated()();
	if (!_IceCube)
		return Log::Error("The ice ball has no template for its ice");
	for (const Ref<Collider>& collider : Physics::InSphere(pTransform().pPosition(), cReach, Layers::Bit(ScenarioLogic::LAYER_DEFENCE_NAME)))
		if (IsMiddleOfFigure(*collider) && std::find(_IgnoreTagList.begin(), _IgnoreTagList.end(), collider->pObject().pTag()) == _IgnoreTagList.end())
			Freeze(*collider);
}

void FreezeBall::Freeze(Collider& inMiddle)
{
	const Ref<SceneObject> cube = cubes.emplace_back(SceneObject::Copy(_IceCube, {}, Pose{inMiddle.pTransform().pPosition(), {}}));
	if (const Ref<CollisionAnnouncer> ice = cube->Get<CollisionAnnouncer>())
		ice->OnTrigger.Add(*this, [cube, who = inMiddle.Above<Defender>()](Collider& inBall, Collider&) { Break(*cube, who, inBall.pBody()); });
}

/// It bursts, and who stood in it staggers.
void FreezeBall::Break(SceneObject& inCube, const Ref<Defender>& inWho, const Ref<Body>& inBall)
{
	if (inBall)
		inBall->pVelocity(inBall->pVelocity() * cKeepsSpeed);
	if (const Ref<MeshRenderer> ice = inCube.Get<MeshRenderer>())
		ice->pEnabled(false);
	if (const Ref<Particles> shards = inCube.Below<Particles>())
		shards->Play();
	AudioController::PlaySFX(Sounds::IceBallUsed);
	if (inWho)
		inWho->Thaw();
}

void FreezeBall::HandleOnGoal()
{
	PowerupEffect::HandleOnGoal();
	OnFreezeDeactivated()();
}

void FreezeBall::PutBack()
{
	ThroughWall::PutBack();
	for (const Ref<SceneObject>& cube : cubes)
		if (cube)
			cube->Destroy();
	cubes.clear();
	OnFreezeDeactivated()();
}
