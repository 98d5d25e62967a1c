#include "gameplay/defenders/Defender.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/ObLookAt.h"
#include "framework/log/TDDebug.h"
#include "gameplay/defenders/DefendersOfShot.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/powers/FreezeBall.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Renderer.h"

REGISTER(Defender)

Event<Defender&>& Defender::OnDefenderReactingToBall()				{ return State<DefendersOfShot>().mOnReacting; }
Event<Defender&>& Defender::OnDefenderSelected()					{ return State<DefendersOfShot>().mOnSelected; }

void Defender::Created()
{
	BaseBehaviour::Created();
	SetupReferences();
	ScenarioLogic::OnKick().Add(*this, &Defender::HandleOnKick);
	ScenarioLogic::OnGoal().Add(*this, [this](auto&&...) { ShowFeelings("Beaten"); });
	ScenarioLogic::OnMiss().Add(*this, [this](auto&&...) { ShowFeelings("Relieved"); });
	OnDefenderReactingToBall().Add(*this, &Defender::HandleOnDefenderReacting);
	OnDefenderSelected().Add(*this, &Defender::OnTriggerDefender);
}

void Defender::Destroyed()
{
	if (initialized)
		Deinitialize();
}

void Defender::SetupReferences()
{
	if (std::exchange(areRefsSet, true))
		return;
	if (!_PlayerModel)
		_PlayerModel = pObject().Child("DefenderMale_Model_03");
	if (!_PlayerModel && !pObject().pChildren().empty())
		_PlayerModel = *pObject().pChildren().front();
	if (!_PlayerModel)
		return TDDebug::LogError("Player model for defender isn't set!");
	animator = _PlayerModel->Get<AnimationController>();
	shadowTarget = _PlayerModel->Child("ROOT/Bip001/Bip001_Pelvis/Bip001_Spine");
	for (const Ref<CollisionAnnouncer>& part : AllBelow<CollisionAnnouncer>(true))
		part->OnTrigger.Add(*this, &Defender::HandleOnTrigger);
}

// One shot -----------------------------------------------------------------------------------------------------------

void Defender::Initialize(const ObstacleData& inData, float inMoveDistance, float inNormalizedPos, std::shared_ptr<const DefenderOutfitData> inOutfit, int)
{
	SetupReferences();
	if (!animator)
		return;
	const Ref<PrototypePlayer> kicker = AvatarManager::pCurrentPlayer();
	ball = kicker && kicker->ballRigidbody ? Ref<SceneObject>(kicker->ballRigidbody->pObject()) : nullptr;
	Transform& body = animator->pTransform();
	const Transform& root = pTransform();
	ResetAnimator();
	body.pLocalPosition({});
	body.pLocalRotation({});
	if (inOutfit)
		StartRoutine(Dress(inOutfit));

	mObstacleData = inData;
	type = inData.type;
	if (type == ObstacleType::MovingDefender && kicker)
		BeginLookAtTarget(kicker->pObject());
	if (type == ObstacleType::ApproachDefender)
	{
		const auto& points = inData._ApproachPoints;
		mCurrentApprochTarget = points.empty() ? mFinalApproachTarget : body.pPosition();
		mApproachWaitCountDown = points.empty() ? 0.0f : points.front()._ApproachDelay;
		mWaitApproach = true;
		BeginLookAtPosition(mFinalApproachTarget);
	}

	mMoveDistance = std::abs(inMoveDistance);
	mMoveVariation = 0.0f;
	rightPos = root.pPosition() + root.pRight() * (mMoveDistance * 0.5f);
	leftPos = root.pPosition() - root.pRight() * (mMoveDistance * 0.5f);
	mInitPos = {body.pLocalPosition().x, Blend(rightPos, leftPos, inNormalizedPos).y, initLocalZ};
	mStartPos = body.pPosition();
	if (Stationary())
		mChangeIdleAnimationAfter = _ChangeIdleAnimationAfter;
	else
		ChangeDir(inNormalizedPos <= 0.5f ? -1 : 1, type == ObstacleType::StrafingDefender ? "Direction" : "ShuffleDirection");

	FreezeBall::OnFreezeActivated().AddOnce(*this, &Defender::Freeze);
	FreezeBall::OnFreezeDeactivated().AddOnce(*this, &Defender::Thaw);
	initialized = true;
	_Blocking = mBallKicked = mWatchesBall = mHasMoved = false;
	if (_BlobShadow)
		_BlobShadow->pActive(false);
	mDefenderApproach = ReactDirection::NONE;
	RefreshDifficulty(inData._DefenderDifficulty);
}

void Defender::ResetAnimator()
{
	if (!animator->pReady())
		return;
	animator->pSpeed(1.0f);
	for (const char* parameter : {"Wall", "Alert", "Direction", "ShuffleDirection", "Approach", "Beaten", "Relieved"})
		animator->Set(parameter, 0);
	animator->Advance(0.0f);
}

void Defender::Deinitialize()
{
	if (std::exchange(initialized, false))
	{
		FreezeBall::OnFreezeActivated().Remove(*this, &Defender::Freeze);
		FreezeBall::OnFreezeDeactivated().Remove(*this, &Defender::Thaw);
	}
	State<DefendersOfShot>().mDidHitReact = false;
	StopRoutines();
	frozen = mWaitInDef = false;
	mIsMine = mWaitApproach = true;
	curDir = mCurrentVariation = mApproachIndex = 0;
	if (lookAt)
		lookAt->DeInit();
	DeInitTurnBasedFactors();
	if (faceRenderer)
		faceRenderer->ResetBlendShapes();
}

void Defender::RefreshDifficulty(ObstaclesDifficulty inDifficulty)
{
	for (const DefenderStats& group : _DefenderAttributes)
		for (const DefenderAttributes& row : group._Attributes)
			if (row._DefenderDifficulty == inDifficulty)
			{
				mProximityCheckRange = row._ProximityCheckRange;
				mPercentageAppraoch = row._PercentageDifficulty;
				break;
			}
}

void Defender::Freeze()
{
	TDDebug::Log(pObject().pName() + " Freeze");
	animator->pSpeed(0.0f);
	frozen = true;
}

void Defender::Thaw()
{
	TDDebug::Log(pObject().pName() + " Thaw");
	frozen = false;
	animator->pSpeed(1.0f);
}

// Frame --------------------------------------------------------------------------------------------------------------

void Defender::Frame()
{
	if (!initialized)
		return;
	animator->pRootMotion(true);
	const bool somebodyWasHit = State<DefendersOfShot>().mDidHitReact;
	switch (type)
	{
		case ObstacleType::StationaryDefender:
		case ObstacleType::WallDefender:
			TakeIdlePose();
			break;
		case ObstacleType::StrafingDefender:
			Move("Direction");
			break;
		case ObstacleType::MovingDefender:
			if (somebodyWasHit)
				animator->Set("ShuffleDirection", 0);
			else
				Move("ShuffleDirection");
			break;
		case ObstacleType::ApproachDefender:
			TakeIdlePose();
			if (!somebodyWasHit)
				Approach();
			break;
		default:
			break;
	}
	const bool blocks = type == ObstacleType::StationaryDefender || type == ObstacleType::WallDefender || type == ObstacleType::AlertDefender;
	if (blocks && mWatchesBall && !somebodyWasHit)
		WatchBall();
	if (blocks && mBallKicked && !somebodyWasHit)
		TryBlockBall();
}

void Defender::TakeIdlePose()
{
	if (mBallKicked || mChangeIdleAnimationAfter <= 0.0f)
		return;
	mChangeIdleAnimationAfter -= Time::pStep();
	if (mChangeIdleAnimationAfter > 0.0f)
		return;
	if (type == ObstacleType::WallDefender)
		animator->Set("Wall", true);
	else
		animator->Set("IdleVariation", mCurrentVariation);
}

void Defender::Step()
{
	if (initialized && _Blocking)
		ApproachBall();
}

void Defender::AfterFrame()
{
	if (initialized && _BlobShadow && shadowTarget)
		_BlobShadow->pTransform().pPosition(shadowTarget->pTransform().pPosition().Flat() + _BlobShadowOffset);
}
