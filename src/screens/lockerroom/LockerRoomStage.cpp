#include "screens/lockerroom/LockerRoomLogic.h"

#include "avatar/articles/OutfitData.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PlayerLook.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "avatar/figure/PrototypePlayer.h"
#include "avatar/figure/SwipeRotator.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Time.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "presentation/lights/LightMapUtilities.h"
#include "screens/lockerroom/LockerRoomCamera.h"
#include "screens/lockerroom/LockerRoomPanel.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/messages/UiLoadingCursor.h"

// The stage ----------------------------------------------------------------------------------------------------------

void LockerRoomLogic::OnLockerRoomLoaded(ResourceEvent inEvent, const std::string&, const Asset& inObject)
{
	if (inEvent != ResourceEvent::COMPLETE || !isRunning || mLoadedStage)
		return;
	mLoadedStage = Utilities::AddChild(nullptr, inObject);
	if (mLoadedStage)
		OnLockerRoomReady();
}

void LockerRoomLogic::OnLockerRoomReady()
{
	LightMapUtilities::RestoreAll(*mLoadedStage);
	backButtonHandle = BackButtonHandleType::Exit;
	mPlace = mLoadedStage->Descendant("PlayerPlace");
	StepOnStage();
	if (!lockerRoomCamera)
		lockerRoomCamera = mLoadedStage->Below<LockerRoomCamera>(true);
	if (lockerRoomCamera)
	{
		lockerRoomCamera->pObject().pActive(true);
		lockerRoomCamera->Init();
		ShowClosely(currentArticle.value_or(ArticleType::CostumeBundle));
	}
	if (PlayerModelAligner::HasInstance())
		PlayerModelAligner::Instance().SetSwipingOnPlayer(true);
}

void LockerRoomLogic::ShowClosely(ArticleType inType)
{
	const bool isOnHead = inType == ArticleType::Face || inType == ArticleType::Eyewear || inType == ArticleType::FacialHair;
	if (lockerRoomCamera && lockerRoomCamera->pObject().pActive())
		lockerRoomCamera->ZoomCameraIn(isOnHead ? lockerRoomCamera->headNode : lockerRoomCamera->GetNodeName(inType));
}

void LockerRoomLogic::StepOnStage()
{
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (!player || !mPlace)
		return;
	player->pTransform().pPosition(mPlace->pTransform().pPosition());
	TurnFigure(backButtonHandle == BackButtonHandleType::AllDone ? -50.0f : 160.0f);		// name and number are on its back
}

void LockerRoomLogic::StepOffStage()
{
	const Ref<UiMainMenu> menu = UiMainMenu::Instance();
	if (std::exchange(mPlace, nullptr) && menu)						// there the way out leads, also for who came from the career map
		menu->TakeFigure();
}

/// 160 faces the camera.
void LockerRoomLogic::TurnFigure(float inYaw)
{
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer())
		player->pTransform().pRotation((mPlace ? mPlace->pTransform().pRotation() : Quat()) * Quat::FromEuler(0.0f, inYaw, 0.0f));
}

// The other gender ---------------------------------------------------------------------------------------------------

void LockerRoomLogic::HandleOnGenderChange(bool inIsMale)
{
	PlayerIOManager::UserData().SaveGenderType(inIsMale);			// also for who leaves before the other one has come
	if (!mGenderChange.pRunning())
		mGenderChange = StartRoutine(ChangeGender());
}

/// Waits for half the way: the clip is played faster, and its end is not worth waiting for.
Routine LockerRoomLogic::WalkOut()
{
	if (panel)
		panel->SetDummyState(true);
	TurnFigure(-90.0f);
	PlayerModelAligner& aligner = PlayerModelAligner::Instance();
	float left = aligner.GetClipLengthFor(PlayerModelAligner::_LockerRoomOutClipName);
	aligner.PlayLockerRoomOutAnimation();
	aligner.SetAnimationSpeed(PlayerModelAligner::_LockerRoomOutClipName, _PlayerOutAnimSpeed);
	for (; left > 0.0f; left -= 2.0f * Time::pStep())
		co_await NextFrame{};
}

Routine LockerRoomLogic::ChangeGender()
{
	constexpr Vec3 cOutOfSight{100.0f, 100.0f, 100.0f};
	co_await WalkOut();
	HasChanged();													// what was chosen comes along
	Mannequin::Instance().UnloadCurrentOutFit();
	AvatarManager::Instance().PickPlayerWithGender(UserData::pIsMale(), false);		// he may have changed his mind
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (player)
	{
		player->pTransform().pPosition(cOutOfSight);				// until it is dressed
		swipeRotator = player->Get<SwipeRotator>();
	}
	mannequin = Mannequin::Instance();
	mannequin->SavePlayerCustomization();
	co_await EndOfFrame{};
	if (swipeRotator)
		swipeRotator->Init();
	const OutfitData outfit = mannequin->GetOutfitData();
	mannequin->LoadQueuedOutfit(&outfit, CallbackTo<&LockerRoomLogic::OnLoadingComplete>(*this));
}

void LockerRoomLogic::OnLoadingComplete()
{
	if (!isRunning)
		return;
	StepOnStage();
	if (lockerRoomCamera)
		lockerRoomCamera->Init();									// films the new figure
	if (panel)
	{
		panel->ForgetTriedOn();
		panel->RefreshGenderTabStatus();							// the other one may have been tapped meanwhile
	}
	StartRoutine(MoveChangedPlayerIn());
}

// Coming and going ---------------------------------------------------------------------------------------------------

static void WalkIn()
{
	PlayerModelAligner& aligner = PlayerModelAligner::Instance();
	aligner.PlayerInFromLeftSide();
	aligner.SetAnimationSpeed(PlayerModelAligner::_LockerRoomOutClipName, 1.0f);
}

Routine LockerRoomLogic::ApplyFace(Ref<AbstractArticle> inFace)
{
	co_await WalkOut();
	PlayerIOManager::UserData().SavePlayerCustomizationByType(inFace->slot(), inFace->ID);
	SetDirty(false, currentArticle);
	if (currentArticle)
		PutOn(*currentArticle, inFace->ID);
	co_await EndOfFrame{};
	TurnFigure(160.0f);
	WalkIn();
	co_await Seconds{1.0f};
	if (panel)
		panel->SetDummyState(false);
}

Routine LockerRoomLogic::MoveChangedPlayerIn()
{
	WalkIn();
	co_await Until{[] {
		const Ref<ClipPlayer> player = PlayerModelAligner::Instance().pAnimation();
		const ClipState* idle = player ? (*player)["Idle1"] : nullptr;
		return !idle || idle->pEnabled();
	}};
	if (panel)
		panel->SetDummyState(false);
	RefreshItemPanel();
}

Routine LockerRoomLogic::MovePlayerOut(bool inOutfitUpdated)
{
	if (mPlace)
		TurnFigure(160.0f);
	if (inOutfitUpdated)
	{
		UserData::OnPlayerPicIsUpdated().AddOnce(*this, &LockerRoomLogic::HandleOnPlayerPicDone);
		StartRoutine(PlayerLook::TakePlayerPic());
	}
	else
		HandleOnPlayerPicDone({});
	co_await NextFrame{};
}

void LockerRoomLogic::HandleOnPlayerPicDone(const AssetOf<Texture>&)
{
	if (PlayerModelAligner::HasInstance())
		PlayerModelAligner::Instance().PlayIdleAnimation();
	UserData::OnPlayerPicIsUpdated().Remove(*this, &LockerRoomLogic::HandleOnPlayerPicDone);
	UiLoadingCursor::Show(false);
}

void LockerRoomLogic::HandleCameraZoomInComplete()
{
	if (panel)
		panel->SetDummyState(false);
}
