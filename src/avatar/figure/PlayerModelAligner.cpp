#include "avatar/figure/PlayerModelAligner.h"

#include "avatar/articles/Face.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "avatar/figure/SwipeRotator.h"
#include "framework/core/ObLookAt.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Renderer.h"
#include "ui/panels/MenuStrip.h"

REGISTER(PlayerModelAligner)

Event<PositionMode>& PlayerModelAligner::OnPositionModeChanges()
{
	struct Placements { Event<PositionMode> mOnChange; };
	return State<Placements>().mOnChange;
}

Ref<PrototypePlayer> PlayerModelAligner::pPlayer()					{ return AvatarManager::pCurrentPlayer(); }
Ref<SceneObject> PlayerModelAligner::pObject()						{ return pPlayer() ? Ref<SceneObject>(pPlayer()->pObject()) : nullptr; }
Ref<ClipPlayer> PlayerModelAligner::pAnimation()					{ return pPlayer() ? pPlayer()->pAnimation() : nullptr; }

void PlayerModelAligner::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	mIsIdle = true;
	mKneeFrom = 0.5f;
}

void PlayerModelAligner::Init()
{
	mSwipeRotator = nullptr;
	const Ref<MenuStrip> menu = Scenes::First<MenuStrip>();
	SetSwipingOnPlayer(menu || TarrowFSM::pCurrentStateName() == States::LockerRoom);
}

void PlayerModelAligner::SetSwipingOnPlayer(bool inIsOn)
{
	if (!mSwipeRotator && pPlayer())
		mSwipeRotator = pPlayer()->Get<SwipeRotator>();
	if (mSwipeRotator)
		inIsOn ? mSwipeRotator->Init() : mSwipeRotator->DeInit();
}

// Places -------------------------------------------------------------------------------------------------------------

void PlayerModelAligner::StandAt(Ref<SceneObject> inPlace)
{
	if (inPlace)
		pPlayer()->pTransform().pPose(inPlace->pTransform().pPose());
}

void PlayerModelAligner::SetPositionMode(PositionMode inMode)
{
	const Ref<PrototypePlayer> player = pPlayer();
	if (!player)
		return;
	player->StopRoutines();
	_curPositionMode = inMode;
	mIsLockerWarmUp = mOverRideAnimEvent = false;
	const auto holdBall = [&] {
		if (player->ballRigidbody)
			player->ballRigidbody->pKinematic(true);
	};
	const auto behave = [&](bool inIdle, bool inWarmingUp) {
		mIsIdle = inIdle;
		mIsWarmingUp = inWarmingUp;
	};
	Transform& place = player->pTransform();
	player->ShowBlobShadow(true);
	switch (inMode)
	{
		case PositionMode::SinglePlayer:
			PlayFace({});
			place.pLocalPosition({});
			place.pLocalRotation({});
			break;
		case PositionMode::LockerRoom:
			StandAt(playerModelPosRefLockerRoom);
			holdBall();
			PlayerInFromLeftSide();
			behave(false, false);
			mIsLockerWarmUp = true;
			break;
		case PositionMode::Home:
			player->pObject().pActive(true);
			StandAt(playerModelPosRef);
			holdBall();
			PlayerInFromLeftSide();
			behave(true, false);
			break;
		case PositionMode::PostMatch:
			player->ShowBlobShadow(false);
			mOverRideAnimEvent = true;
			place.pLocalRotation(Quat::FromEuler(0.0f, 135.0f, 0.0f));
			PlayOutcome(NextOf(_WinAnims, mCurrentWinLoopAnimIndex));
			behave(false, false);
			break;
		case PositionMode::FailMatch:
			player->ShowBlobShadow(false);
			mOverRideAnimEvent = true;
			place.pLocalRotation(Quat::FromEuler(0.0f, -150.0f, 0.0f));
			if (!Component::pObject().pActiveInTree())
				break;
			StartRoutine(LookAtFailCam(player->pObject()));
			PlayOutcome(NextOf(_LostAnims, mCurrentLoseLoopAnimIndex));
			break;
		case PositionMode::PostChallenge:
			mOverRideAnimEvent = true;
			PlayOutcome(AnyOf(_WinAnims));
			player->pObject().pActive(true);
			behave(false, true);
			break;
		case PositionMode::FailChallenge:
			mOverRideAnimEvent = true;
			PlayOutcome(AnyOf(_LostAnims));
			break;
		case PositionMode::ChallengeAcceptedFromLeft:
			holdBall();
			PlayerInFromLeftSide();
			behave(false, true);
			break;
		case PositionMode::ChallengeAcceptedFromRight:
			Component::pObject().pActive(true);
			PlayerInFromRightSide();
			break;
		case PositionMode::MatchMakingIn:
			PlayerInMatchMaking();
			break;
		case PositionMode::FTUE:
			StandAt(playerModelFTUERef);
			break;
	}
	OnPositionModeChanges()(inMode);
}

std::string PlayerModelAligner::NextOf(const std::vector<std::string>& inNames, int& ioIndex)
{
	if (ioIndex >= static_cast<int>(inNames.size()))
		ioIndex = 0;
	return inNames.empty() ? "" : inNames[static_cast<size_t>(ioIndex++)];
}

std::string PlayerModelAligner::AnyOf(const std::vector<std::string>& inNames)
{
	return inNames.empty() ? "" : Random::AnyOf(inNames);
}

void PlayerModelAligner::PlayOutcome(const std::string& inName)
{
	StartRoutine(StartAnimLoop(_curPositionMode, inName + "_Loop", inName, inName + "_OneShot"));
}

Routine PlayerModelAligner::LookAtFailCam(Ref<SceneObject> inPlayer)
{
	constexpr float cTurn = 0.3f;									// seconds
	ObLookAt& look = inPlayer->Add<ObLookAt>([](ObLookAt& outLook) { outLook._LockXY = true; });
	look.SetTarget(Scenes::Find("FailCameraNode"));
	const Ref<ObLookAt> added = look;
	co_await Seconds{cTurn};
	if (added)
		added->Destroy();
}

// Clips --------------------------------------------------------------------------------------------------------------

void PlayerModelAligner::PlayAnim()
{
	if (mOverRideAnimEvent)
		return;
	if (mIsIdle || mIsWarmingUp || mIsLockerWarmUp)
		PlacedFigure::PlayAnim();
	else
		PlayIdleAnimation();
}

void PlayerModelAligner::PlayerInMatchMaking()
{
	if (pPlayer() && pPlayer()->_BallRenderer)
		pPlayer()->_BallRenderer->pObject().pActive(true);
	Show("Anim_MatchMaking_Player_Slow");
}

void PlayerModelAligner::PlayFTUEWinAnimation()
{
	if (pAnimation())
		pAnimation()->Stop();
	mOverRideAnimEvent = true;
	StartRoutine(StartAnimLoop(_curPositionMode, "Win_Loop", "Win", "Win_OneShot"));
	mIsIdle = mIsWarmingUp = false;
}

void PlayerModelAligner::PlayWarmingUpForFTUE()
{
	mOverRideAnimEvent = true;
	StopAnimation();
	StartRoutine(StartWarmupLoop("Juggle"));
}

/// Ends when something else is to be seen.
Routine PlayerModelAligner::StartWarmupLoop(std::string inLoop)
{
	while (mOverRideAnimEvent && pAnimation())
	{
		Show(inLoop, inLoop);
		for (float left = GetClipLengthFor(inLoop); left > 0.0f; left -= Time::pStep())
			co_await NextFrame{};
		co_await NextFrame{};
	}
}

void PlayerModelAligner::SetAnimationSpeed(const std::string& inName, float inSpeed)
{
	if (ClipState* state = pAnimation() ? (*pAnimation())[inName] : nullptr)
		state->pSpeed(inSpeed);
	else
		TDDebug::LogError("No state found for animation " + inName + " to set the speed!");
}

float PlayerModelAligner::GetClipLengthFor(const std::string& inName)
{
	if (const ClipState* state = pAnimation() ? (*pAnimation())[inName] : nullptr)
		return state->pLength();
	TDDebug::LogError("Clip not found for " + inName);
	return 0.0f;
}

void PlayerModelAligner::PlayFace(const std::string& inClip)
{
	const Ref<Face> face = Mannequin::Instance().GetCurrentFacialBlend();
	if (face && pPlayer())
		FacialBlendBehaviour::Play(FacialBlendBehaviour::Find(faceAnimations, *face, inClip, AvatarManager::GetCurrentGender()), *face,
								   pPlayer()->_PlayerGeoAnimation, Mannequin::Instance().skinRenderer);
}
