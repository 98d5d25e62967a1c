#include "gameplay/defenders/Defender.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/defenders/DefenderMarker.h"
#include "gameplay/powers/PowerupManager.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Particles.h"

static constexpr float cGuardReacts = 0.9f, cOthersReact = 0.7f;

void Defender::Marker::SetMarkerState(bool inState) const
{
	if (_Marker)
		_Marker->pObject().pActive(inState);
	else
		Log::Error("Error!, Marker reference is not set in editor");
}

void Defender::OnTriggerDefender(Defender& inDefender)
{
	mSelected |= &inDefender == this;
	if (!mSelected)
		return;
	if (defenderSelectedParticles)
		defenderSelectedParticles->Play();
	for (const Marker& marker : _Markers)
		if (marker._Type == type && marker._Marker)
		{
			marker.SetMarkerState(true);
			marker._Marker->ActivateOnSelectMarker();
		}
}

/// From now on it plays harder, in a way that depends on its kind; the others leave the ball to it.
void Defender::OnSelectByOpponent()
{
	if (PowerupManager::PowerupIsActive(PowerupType::FreezeBall))
		return;
	mPercentageAppraoch = type == ObstacleType::StationaryDefender ? cGuardReacts : cOthersReact;
	OnTriggerDefender(*this);
	mReactToBallParamName.clear();
	if (type == ObstacleType::StrafingDefender)
		animator->pSpeed(animator->pSpeed() + mPercentageAppraoch);
	else if (type == ObstacleType::ApproachDefender)
	{
		animator->Trigger("RunTowards");
		StartRoutine(RunTowardsKicker());
	}
	else if (type == ObstacleType::WallDefender)
	{
		mDefenderApproach = ReactDirection::UP;
		mReactToBallParamName = "JumpUp";
	}
	if (initialized)
		RefreshDifficulty(ObstaclesDifficulty::HARD);
	OnDefenderReactingToBall()(*this);
}

Routine Defender::RunTowardsKicker()
{
	frozen = true;													// it no longer goes step by step
	while (Distance(animator->pTransform().pPosition().Flat(), mFinalApproachTarget) > distanceMarginOfError)
		co_await NextFrame{};
	if (const Ref<PrototypePlayer> kicker = AvatarManager::pCurrentPlayer())
		BeginLookAtPosition(kicker->pTransform().pPosition());
	co_await PhysicsStep{};
	animator->Trigger("Reset");
}

bool Defender::CheckIfDefenderIsFitForCards(const std::vector<std::string>& inCards, AudibleType inCardType)
{
	return std::any_of(inCards.begin(), inCards.end(), [&](const std::string& card) { return EnumValue<AudibleType>(card) == inCardType; });
}

void Defender::DeInitTurnBasedFactors()
{
	mSelectDefenderByForce = mSelected = false;
	mReactToBallParamName.clear();
	RemoveMarkers();
}

// Markers ------------------------------------------------------------------------------------------------------------

void Defender::SetHeightOfReachForWallDefender(const Marker& inMarker) const
{
	if (type == ObstacleType::WallDefender && inMarker._Type == type && inMarker._Marker)
		inMarker._Marker->SetHeightOfReach(mPercentageAppraoch * 0.5f + 1.0f);
}

void Defender::StartTimerForApproachDefender(const Marker& inMarker) const
{
	if (type == ObstacleType::ApproachDefender && inMarker._Type == type && inMarker._Marker)
		inMarker._Marker->SetTextureOffset({});
}

/// The marker shows how long the defender still waits.
Routine Defender::StartFillTimer(Marker inMarker)
{
	const auto& points = mObstacleData._ApproachPoints;
	if (mApproachIndex >= static_cast<int>(points.size()) || !inMarker._Marker)
		co_return;
	const float delay = points[static_cast<size_t>(mApproachIndex)]._ApproachDelay;
	inMarker._Marker->SetTextureOffset({});
	while (delay > 0.0f && mApproachWaitCountDown > 0.0f && inMarker._Marker)
	{
		inMarker._Marker->SetTextureOffset({std::clamp(0.5f - mApproachWaitCountDown / delay * 0.5f, 0.0f, 0.5f), 0.0f});
		co_await NextFrame{};
	}
}

void Defender::RemoveMarkers() const
{
	for (const Marker& marker : _Markers)
		marker.SetMarkerState(false);
}
