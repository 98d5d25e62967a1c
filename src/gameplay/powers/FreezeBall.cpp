#include "gameplay/powers/FreezeBall.h"

#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scenes.h"

REGISTER(FreezeBall)

namespace
{
	struct Freezing
	{
		Event<> mOnActivated, mOnDeactivated;
	};

	constexpr float cReach = 100.0f;								// metres: the whole pitch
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
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	OnFreezeActivated()();
	if (!_IceCube)
		return Log::Error("The ice ball has no template for its ice");
	for (const Ref<Collider>& collider : Physics::InSphere(pTransform().pPosition(), cReach, Layers::Bit(ScenarioLogic::LAYER_DEFENCE_NAME)))
		if (IsMiddleOfFigure(*collider) && std::find(_IgnoreTagList.begin(), _IgnoreTagList.end(), collider->pObject().pTag()) == _IgnoreTagList.end())
			cubes.push_back(SceneObject::Copy(_IceCube, {}, Pose{collider->pTransform().pPosition(), {}}));
	if (PowerupManager::PowerupIsActive(PowerupType::FireBall))
		SetCubesTrigger();
}

void FreezeBall::SetCubesTrigger()
{
	for (const Ref<SceneObject>& cube : cubes)
		if (const Ref<Collider> collider = cube ? cube->Get<Collider>() : Ref<Collider>())
			collider->pTrigger(true);
}

void FreezeBall::HandleOnGoal()
{
	PowerupEffect::HandleOnGoal();
	OnFreezeDeactivated()();
}

void FreezeBall::PutBack()
{
	for (const Ref<SceneObject>& cube : cubes)
		if (cube)
			cube->Destroy();
	cubes.clear();
	OnFreezeDeactivated()();
}
