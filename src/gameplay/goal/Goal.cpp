#include "gameplay/goal/Goal.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/powers/ExtraBalls.h"
#include "gameplay/scenario/Occasion.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/physics/Contact.h"
#include "ui/motion/Anim3D.h"

REGISTER(Goal)

namespace
{
	struct Verdicts
	{
		Event<Ref<Body>> mOnGoal;
		Event<> mOnMiss;
		Event<SceneObject&> mOnPost;
		Event<int> mOnStars;
		bool mGoal = false, mMiss = false;
	};

	Verdicts& Current()												{ return State<Verdicts>(); }

	constexpr int cMostStars = 3;

	void SwitchColliders(const std::vector<Ref<CollisionAnnouncer>>& inAnnouncers, bool inOn)
	{
		for (const Ref<CollisionAnnouncer>& announcer : inAnnouncers)
			if (const Ref<Collider> collider = announcer ? announcer->Get<Collider>() : Ref<Collider>())
				collider->pEnabled(inOn);
	}

	bool IsCollectingPoints()
	{
		return TarrowFSM::pCurrentStateName() == States::PointCollectingMode;
	}

	/// Some stages close the mouth behind a ball that went in. Where there are none, as when a scene is tried out, the line says why
	/// it stays open.
	template <class Call>
	void WithStage(Call inCall)
	{
		if (Occasion::Now().mHasStages)
			inCall(Occasion::Now().mStage);
		else
			TDDebug::LogWarning("Not-a-big-deal warning");
	}
}

Event<Ref<Body>>&		Goal::OnGoal()								{ return Current().mOnGoal; }
Event<>&				Goal::OnMiss()								{ return Current().mOnMiss; }
Event<SceneObject&>&	Goal::OnGoalPostCollision()					{ return Current().mOnPost; }
Event<int>&				Goal::OnStarsCollected()					{ return Current().mOnStars; }
bool					Goal::pGoal()								{ return Current().mGoal; }
bool					Goal::pMiss()								{ return Current().mMiss; }

void Goal::Started()
{
	for (const auto& trigger : NoGoalTriggerColliders)
		trigger->OnTrigger.Add(*this, &Goal::HandleNoGoal);
	for (const auto& post : GoalPostColliders)
		post->OnCollision.Add(*this, &Goal::OnPostCollision);
	if (_GoalTriggerParent)
		mGoalTriggerCollider = _GoalTriggerParent->AllBelow<CollisionAnnouncer>(true);
	for (const auto& trigger : mGoalTriggerCollider)
		trigger->OnTrigger.Add(*this, &Goal::TriggerGoal);

	for (const Ref<SceneObject>& zone : _TriggeringCollidersParent)
		mTriggeringColliders.push_back(zone->AllBelow<Collider>(true));
	if (!_TriggeringCollidersParent.empty())
		_CornerShotColliders = _TriggeringCollidersParent.back()->AllBelow<Collider>();
	Reset();
}

void Goal::Initialize()
{
	Reset();
	HideHitPointSprite();
	initialized = true;
}

void Goal::Reset()
{
	Current().mGoal = Current().mMiss = mKicked = false;
	mMissed.clear();
	mCounts = true;
	if (_GoalTriggerParent)
		_GoalTriggerParent->pActive(true);

	for (const auto* triggers : {&NoGoalTriggerColliders, &mGoalTriggerCollider})
		for (const auto& trigger : *triggers)
		{
			trigger->Reset();
			if (const Ref<Collider> collider = trigger->Get<Collider>())
				collider->pTrigger(true);
		}
	for (const auto* colliders : {&OuterColliders, &InnerCollider})
	{
		SwitchColliders(*colliders, false);
		for (const auto& announcer : *colliders)
			announcer->Reset();
	}
	if (OuterColliderJunior)
		OuterColliderJunior->pEnabled(false);
}

void Goal::DecideGoal(Ref<Collider> inThrough, Ref<Body> inBall)
{
	mTriggeredCollider = inThrough;
	Current().mGoal = true;
	if (_GoalTriggerParent)
		_GoalTriggerParent->pActive(false);
	OnGoal()(inBall);
}

void Goal::TriggerGoal(Collider& inOther, Collider& inOwn)
{
	const Ref<Body> ball = inOther.pBody();
	if (!mKicked || IsDecided() || !initialized || !ball || ball->pKinematic())
		return;
	if (!mCounts)
		return TriggerMissHelper(ball);
	DecideGoal(inOwn, ball);
	if (ExtraBalls::InPlay())
		return;														// the other balls find the mouth open
	WithStage([&](Stage inStage) {
		static constexpr Stage closing[] = {Stage::FTUE, Stage::National, Stage::CityPlayground, Stage::International, Stage::OverSea, Stage::SnowCliff};
		if (std::find(std::begin(closing), std::end(closing), inStage) != std::end(closing))
			SwitchColliders(OuterColliders, true);
		if (inStage == Stage::CityPlayground && OuterColliderJunior)
			OuterColliderJunior->pEnabled(true);
	});
}

void Goal::TriggerGoalForSkipShot()
{
	const Ref<Collider> corner = _CornerShotColliders.empty() ? Ref<Collider>() : Random::AnyOf(_CornerShotColliders);
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	DecideGoal(corner, player ? player->ballRigidbody : Ref<Body>());
}

void Goal::HandleNoGoal(Collider& inOther, Collider&)
{
	if (const Ref<Body> ball = inOther.pBody())
		TriggerMissHelper(ball);
}

/// Several may report the same one.
void Goal::TriggerMissHelper(const Ref<Body>& inBall)
{
	if (!mKicked)
		return;
	if (std::ranges::find(mMissed, inBall) == mMissed.end())
		mMissed.push_back(inBall);
	if (std::ssize(mMissed) > ExtraBalls::Count())
		TriggerMiss();
}

void Goal::TriggerMiss()
{
	if (!initialized || !mKicked || IsDecided())
		return;
	TDDebug::Log("Miss");
	OnMiss()();
	OnStarsCollected()(0);
	Current().mMiss = true;
	WithStage([&](Stage inStage) {
		if (inStage == Stage::International)
			SwitchColliders(InnerCollider, true);
	});
}

void Goal::OnPostCollision(const Contact&, SceneObject& inPost)
{
	if (_Frame)
		_Frame->Play("Hit");
	OnGoalPostCollision()(inPost);
}

int Goal::pStars() const
{
	if (!mTriggeredCollider || IsCollectingPoints())
		return 0;
	const auto holds = [&](const auto& inColliders) { return std::ranges::find(inColliders, mTriggeredCollider) != inColliders.end(); };
	const auto zone = std::ranges::find_if(mTriggeringColliders, holds);
	return zone == mTriggeringColliders.end() ? 0 : static_cast<int>(zone - mTriggeringColliders.begin()) + 1;
}

void Goal::ShowHitPointSprite()
{
	const int stars = pStars();
	if (stars == 0)
		return;
	ShowHitPointSpriteAtIndex(stars - 1);
	if (stars == cMostStars)
		OnGoodGoalViz();
	OnStarsCollected()(stars);
}

void Goal::ShowHitPointSpriteAtIndex(int inZone)
{
	if (IsCollectingPoints() || Occasion::Now().mType == MatchType::FREEKICK)
		return;
	if (inZone >= 0 && inZone < static_cast<int>(hitVisualizationSprites.size()))
		if (const Ref<SceneObject> marker = hitVisualizationSprites[static_cast<size_t>(inZone)])
			marker->pActive(true);
}

void Goal::HideHitPointSprite()
{
	if (IsCollectingPoints())
		return;
	for (const Ref<SceneObject>& marker : hitVisualizationSprites)
		if (marker)
			marker->pActive(false);
}
