#include "gameplay/targets/Collectibles.h"

#include "framework/sound/AudioController.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/render/Text3D.h"
#include "platform/ui/Localization.h"
#include "ui/motion/Anim3D.h"

REGISTER(Collectibles)

namespace
{
	struct Listener
	{
		Collectibles::Collected mOnCollected;
	};

	constexpr float cMostHeight = 1.5f;								// above the goal line, metres
}

void Collectibles::Created()
{
	BaseBehaviour::Created();
	pObject().pTag("Collectible");
}

void Collectibles::Init(std::shared_ptr<CollectibleData> inData, Collected inCallback, Ref<ScenarioLogic> inScenario)
{
	State<Listener>().mOnCollected = std::move(inCallback);
	mCollectibleData = std::move(inData);
	mScenarioLogic = inScenario;
	if (Occasion::Now().mType != MatchType::FREEKICK)
		pTransform().pPosition(mCollectibleData->_StartingPosition);
	pTransform().pLocalScale({1.0f, 1.0f, 0.1f});
	mIsShowing3DText = false;
	if (_TextMesh)
		_TextMesh->pObject().pActive(false);
	if (_MeshRenderer)
		_MeshRenderer->pObject().pActive(false);
}

// Movement -----------------------------------------------------------------------------------------------------------

void Collectibles::Step()
{
	Pose pose = pTransform().pPose();
	if (mCollectibleData)
		pose.mPosition += Float();
	if (mMoveToStartingPosition)
		pose.mPosition = Glide();
	if (mScenarioLogic && mScenarioLogic->cam)
		pose.mRotation = Quat::Look(pose.mPosition - mScenarioLogic->cam->pTransform().pPosition());
	if (const Ref<Body> body = Get<Body>())							// is drawn smoothly between the steps
		body->MoveTo(pose.mPosition, pose.mRotation);
	else
		pTransform().pPose(pose);
}

/// The way of one step. At the end of its range it turns back; who is outside already and on the way back just goes on.
Vec3 Collectibles::Float()
{
	Vec3& direction = mCollectibleData->_MovementDirection;
	if (direction.x == 0.0f && direction.y == 0.0f)
		return {};
	const auto way = [&] { return pTransform().pRotation() * Vec3{direction.x, direction.y, 0.0f}; };
	const Vec3 away = pTransform().pPosition() - mCollectibleData->_StartingPosition;
	const Vec2 range = mCollectibleData->_FloatingValues;
	if (range.x != 0.0f && std::abs(away.x) >= range.x && away.x * way().x > 0.0f)
		direction.x = -direction.x;
	if (range.y != 0.0f && std::abs(away.y) >= range.y && away.y * way().y > 0.0f)
		direction.y = -direction.y;
	if (range.y == 0.0f && mScenarioLogic && mScenarioLogic->goal && mScenarioLogic->goal->bottomCenter)
	{
		const float height = pTransform().pPosition().y + _GoalBottomCenterYAdjust - mScenarioLogic->goal->bottomCenter->pTransform().pPosition().y;
		if ((height < 0.0f && way().y < 0.0f) || (height > cMostHeight && way().y > 0.0f))
			direction.y = -direction.y;
	}
	return way() * (mCollectibleData->_Speed * Time::cPhysicsStep);
}

void Collectibles::MoveToStartingPosition(Vec3 inFrom)
{
	mStartingPosition = inFrom;
	mWaitTime = 0.0f;
	mMoveToStartingPosition = mCollectibleData != nullptr;
}

Vec3 Collectibles::Glide()
{
	mWaitTime += Time::cPhysicsStep;
	mMoveToStartingPosition = mWaitTime < _WaitTime;
	const Vec3 end = mCollectibleData->_StartingPosition;
	return mMoveToStartingPosition ? Blend(mStartingPosition, end, mWaitTime / _WaitTime) : end;
}

void Collectibles::ShowItemAtPosition(Vec3 inPosition)
{
	pObject().pActive(true);
	pTransform().pPosition(inPosition);
}

void Collectibles::OnCollidedWithPost(const std::string& inPost)
{
	if (!mCollectibleData)
		return;
	Vec3& direction = mCollectibleData->_MovementDirection;
	if (inPost == "Left_Post" || inPost == "Right_Post")
		direction.x = -direction.x;
	if (inPost == "Top_Post" || inPost == "Bottom_Post")
		direction.y = -direction.y;
}

// Collecting ---------------------------------------------------------------------------------------------------------

void Collectibles::TriggerEntered(Collider& inOther, Collider&)
{
	const std::string& name = inOther.pObject().pName();
	if (!pEnabled())
		return;
	if (name.find("Post") != std::string::npos)
		return OnCollidedWithPost(name);
	const Ref<Body> body = inOther.pBody();
	if (name.find("Ball") == std::string::npos || (body && body->pVelocity().z <= 0.0f))
		return;
	OnCollect();
	if (mCollectibleData)
		OnCollectCollectible(*mCollectibleData);
}

void Collectibles::OnCollect()
{
	if (mScenarioLogic && mScenarioLogic->GoalMissHappened())
		return;
	if (mCollectibleData)
		State<Listener>().mOnCollected(mCollectibleData->_Rewards, mCollectibleData->_Type, pTransform().pPosition(), pObject());
	ShowCollected(_CardAnimatingTransform ? _CardAnimatingTransform->pTransform().pPosition() : pTransform().pPosition());
}

void Collectibles::ShowCollected(Vec3 inPlace)
{
	if (_Particles)
		SceneObject::Copy(_Particles, {}, Pose{inPlace, {}});
	if (_CollectSound)
		AudioController::PlaySFX(_CollectSound, "UI", {false, _Volume});
	if (!_WaitForAnimToComplete && mScenarioLogic && mScenarioLogic->_CollectibleParent)
		pObject().SetParent(mScenarioLogic->_CollectibleParent);
}

// The amount ---------------------------------------------------------------------------------------------------------

void Collectibles::Show3DText(int inQuantity, AssetOf<Texture> inTexture, const char* inAnimation)
{
	if (!_TextMesh || !_MeshRenderer || std::exchange(mIsShowing3DText, true))
		return;
	for (const AssetOf<Material>& material : _MeshRenderer->Materials())
		material->pMainTexture(inTexture);
	_TextMesh->pText(inQuantity <= 0 ? Localization::Text("joker") : inQuantity >= 1000 ? Format("{0}K", inQuantity / 1000.0) : std::to_string(inQuantity));
	_TextMesh->pSize(static_cast<float>(inQuantity <= 0 ? _JokerFontSize : _FontSize) / 1000.0f);
	_TextMesh->pObject().pActive(true);
	_MeshRenderer->pObject().pActive(true);
	if (inAnimation)
		PlayHit(inAnimation);
}

void Collectibles::PlayHit(const char* inAnimation)
{
	if (const Ref<AnimationController> animator = Get<AnimationController>())
		animator->Set(inAnimation, true);
	else if (const Ref<Anim3D> moves = Below<Anim3D>())
		moves->Play(inAnimation);
}
