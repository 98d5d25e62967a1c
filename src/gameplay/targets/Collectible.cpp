#include "gameplay/targets/Collectible.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "gameplay/targets/ColorTargetLogic.h"
#include "gameplay/targets/CurrentRound.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/physics/Collider.h"
#include "platform/render/Particles.h"

REGISTER(Collectible)

namespace
{
	struct Listeners
	{
		Event<CollectibleType, CollectibleSubType> mOnCollected;
	};

	constexpr const char* BUNDLE_NAME = "targetmaterials/";
	constexpr Vec3 cPlaceWithoutPath{-2.0f, 1.5f, 0.0f};
	constexpr float cNearPoint = 0.25f;								// metres
}

Event<CollectibleType, CollectibleSubType>& Collectible::OnCollected()	{ return State<Listeners>().mOnCollected; }

void Collectible::Init(const CollectiblesData& inData, int inCount)
{
	collectiableCount = inCount;
	pObject().pActive(true);
	mCollectiblesData = inData;
	if (inData._MovementPos.empty())
		TDDebug::LogError("Not found position in collectible data");
	pTransform().pPose({inData._MovementPos.empty() ? cPlaceWithoutPath : inData._MovementPos.front(), Quat::FromEuler(inData._Rotation)});
	pTransform().pLocalScale(inData._Size);

	if (inData._CollectibleMoveType == CollectibleMoveType::NONE)
		SetMovementDirection();
	else if (movementAnimator)
		movementAnimator->Trigger(EnumName(inData._CollectibleMoveType));
	if (inData._CollectibleType != CollectibleType::CollectableRing)
		LoadMaterial();
}

void Collectible::Destroyed()
{
	if (!mMaterialPath.empty())
		ResourceManager::Unload(mMaterialPath);
}

// Look ---------------------------------------------------------------------------------------------------------------

void Collectible::LoadMaterial()
{
	mMaterialPath = BUNDLE_NAME + EnumName(mCollectiblesData._CollectibleType);
	ResourceManager::Load(mMaterialPath, ResourceCallback(*this, [this](ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset) {
		if (inEvent == ResourceEvent::ERROR)
			TDDebug::LogError("Couldent load material at path: " + inPath);
		if (inEvent != ResourceEvent::COMPLETE)
			return;
		for (const Ref<MeshRenderer>& part : mMesh)
			part->SetMaterial(inAsset);
		if (mCollectiblesData._CollectibleType == CollectibleType::CollectableColor)
			SetCollectableColor();
	}));
}

void Collectible::SetCollectableColor()
{
	const Ref<ColorTargetLogic> palette = ColorTargetLogic::Instance();
	if (!palette || mMesh.empty())
		return;
	ColorTargetLogic::ColorData color;
	if (collectiableCount < 2)
	{
		color.color = palette->GetColorBySequence(CurrentRound::Kicks());
		color.collectibleColorType = palette->TypeOf(color.color);
	}
	else
		color = palette->GetRandomColor(CurrentRound::WantedColor(), collectiableCount);

	mCollectiblesData._CollectibleSubType = color.collectibleColorType;
	const AssetOf<Material> painted = mMesh.front()->OwnMaterial();
	painted->pColor(color.color);
	for (const Ref<MeshRenderer>& part : mMesh)
		part->SetMaterial(painted);
}

// Movement -----------------------------------------------------------------------------------------------------------

void Collectible::SetMovementDirection()
{
	const std::vector<Vec3>& path = mCollectiblesData._MovementPos;
	if (path.size() < 2)
		return;
	mCurrentPosIndex = mNextPosIndex;
	if (mCurrentPosIndex == 0 || mCurrentPosIndex == path.size() - 1)
		mIsDirectionPositive = mCurrentPosIndex == 0;
	mNextPosIndex = mIsDirectionPositive ? mCurrentPosIndex + 1 : mCurrentPosIndex - 1;
	mMovementDirection = (path[mNextPosIndex] - path[mCurrentPosIndex]).Normalised();
}

/// A long frame takes it to its point, never past it.
void Collectible::Frame()
{
	if (mMovementDirection == Vec3{})
		return;
	const Vec3 place = pTransform().pPosition(), target = mCollectiblesData._MovementPos[mNextPosIndex];
	const float step = mCollectiblesData._Speed * Time::pStep(), left = (target - place).Dot(mMovementDirection);
	const Vec3 next = place + mMovementDirection * std::min(step, std::max(left, 0.0f));
	pTransform().pPosition(next);
	if (left <= step || Distance(next, target) < cNearPoint)
		SetMovementDirection();
}

// Hit ----------------------------------------------------------------------------------------------------------------

void Collectible::TriggerEntered(Collider& inOther, Collider&)
{
	if (inOther.pObject().pTag() != "Ball" || !mCollider || !mCollider->pEnabled())
		return;
	if (shatterAnimator)
		shatterAnimator->Trigger("Shatter");
	if (hitParticle)
	{
		hitParticle->Play();
		CallLater(hitParticle->pDuration(), {*this, [this] { pObject().pActive(false); }});
	}
	mCollider->pEnabled(false);
	OnCollected()(mCollectiblesData._CollectibleType, mCollectiblesData._CollectibleSubType);
}
