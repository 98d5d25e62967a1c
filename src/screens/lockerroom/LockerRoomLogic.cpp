#include "screens/lockerroom/LockerRoomLogic.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/JerseyManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PlayerLook.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "avatar/figure/PrototypePlayer.h"
#include "avatar/figure/SwipeRotator.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/sound/AudioController.h"
#include "match/NextLevel.h"
#include "platform/input/Input.h"
#include "player/backend/GSEquipment.h"
#include "player/profile/Data.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "screens/lockerroom/ItemSlot.h"
#include "screens/lockerroom/LockerRoomCamera.h"
#include "screens/lockerroom/LockerRoomPanel.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

REGISTER(LockerRoomLogic)

void LockerRoomLogic::OnAwake()
{
	if (lockerRoomCamera)
		lockerRoomCamera->pObject().pActive(false);
}

// Entering -----------------------------------------------------------------------------------------------------------

void LockerRoomLogic::Init()
{
	StateBase::Init();
	mIsLeaving = mHasDressed = false;
	if (!mannequin && Mannequin::HasInstance())
		mannequin = Mannequin::Instance();
	HasChanged();													// what he comes in is no change
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer(); player && !swipeRotator)
		swipeRotator = player->Get<SwipeRotator>();
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenChanged.AddOnce(*this, &LockerRoomLogic::HandleScreenChange);
	AudioController::OnAudioClipSoundEvent().AddOnce(*this, &LockerRoomLogic::OnAudioClipSoundEvent);
	if (PlayerModelAligner::HasInstance())
		PlayerModelAligner::Instance().SetSwipingOnPlayer(true);

	NextLevel::Get().mShowMenus(false);
	HideMatchHud();
	CallLater(0.0f, &LockerRoomLogic::HideMenu, this);				// once it has come to rest here
	ResourceManager::Load(_AssetBundlePath, CallbackTo<&LockerRoomLogic::OnLockerRoomLoaded>(*this));
	if (panel)
		ShowPanel();
	else
		ResourceManager::Load(_UiAssetPath, CallbackTo<&LockerRoomLogic::OnPanelLoaded>(*this));
}

void LockerRoomLogic::HideMenu()
{
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance(); isRunning && menu && menu->isShown)
		menu->Hide(true);
}

void LockerRoomLogic::OnPanelLoaded(ResourceEvent inEvent, const std::string&, const Asset& inPanel)
{
	if (inEvent == ResourceEvent::PROGRESS || panel)
		return;
	if (inPanel)
		panel = Utilities::Instantiate<LockerRoomPanel>(inPanel, "Panel - LockerRoom", GuiManager::Instance()._StatePanels);
	if (!isRunning)
		return;
	if (panel)
		return ShowPanel();
	Leave();
	TellOfMissingFile(Callback<>::Free([] { TarrowFSM::pInstance()->ChangeState(States::LockerRoom); }), true);
}

void LockerRoomLogic::ShowPanel()
{
	if (!panel)
		return;
	if (!panel->_LockerLogic)
		panel->_LockerLogic = *this;
	panel->Show(true);
	BindPanel(true);
}

void LockerRoomLogic::BindPanel(bool inBind)
{
	if (!panel)
		return;
	const Listening each{*this, inBind};
	each(panel->OnOutfitSelect, &LockerRoomLogic::HandlePanelOnSelectOption);
	each(panel->OnArticleSelect, &LockerRoomLogic::HandlePanelOnSelectOption);
	each(panel->OnSelectingArticleTab, &LockerRoomLogic::HandleOnArticleTabSelected);
	each(panel->OnSelectOk, &LockerRoomLogic::HandleOnSelectOk);
	each(panel->OnGenderChange, &LockerRoomLogic::HandleOnGenderChange);
}

// Leaving ------------------------------------------------------------------------------------------------------------

void LockerRoomLogic::HandleOnSelectOk()
{
	mCurrentSlot = nullptr;
	if (backButtonHandle != BackButtonHandleType::Exit)				// only the jersey is closed
	{
		if (panel)
		{
			currentArticle = panel->pCurrentArticleType();
			currentSubType = panel->pCurrentArticleSubType();
			HandleOnAllDoneClicked();
			panel->DisableArticleNotification(panel->pCurrentArticleType());
		}
		HandleOnCustomJerseyToggle(false);
		RefreshItemPanel();
		return;
	}
	mIsLeaving = true;
	if (panel)
		panel->OnSelectOk.Remove(*this, &LockerRoomLogic::HandleOnSelectOk);
	const bool outfitUpdated = HasChanged() || mHasDressed;
	if (AvatarManager::GetCurrentGender() != (UserData::pIsMale() ? Gender::_Male : Gender::_Female))
		PlayerLook::RefreshPickedGender();							// the other one hasn't come yet
	if (outfitUpdated)
		GSEquipment::SaveEquipped(UserData::mPlayer().equippedItems, {});
	SetDirty(true, currentArticle);
	StepOffStage();													// the photographer sends it back to where he called it
	StartRoutine(MovePlayerOut(outfitUpdated || PlayerLook::IsPicOutdated()));
	if (isRunning)
		Leave();
}

/// To the menu, or back to where the player came from.
void LockerRoomLogic::Leave()
{
	const TarrowFiniteState* previous = fsm ? fsm->pPreviousState() : nullptr;
	const Ref<UiMainMenu> menu = previous && previous->name() == States::CareerMap ? Ref<UiMainMenu>() : UiMainMenu::Instance();
	if (menu)
		menu->ShowScreenType(MainScreenType::MAINMENU);
	if (isRunning && fsm)
		fsm->Return();
}

void LockerRoomLogic::DeInit()
{
	AudioController::OnAudioClipSoundEvent().Remove(*this, &LockerRoomLogic::OnAudioClipSoundEvent);
	if (GuiManager::HasInstance())
		GuiManager::Instance().CancelPurchaseConfirmation();
	StateBase::DeInit();
	ShowMatchHud();
	backButtonHandle = BackButtonHandleType::Exit;
	if (!mIsLeaving)
		HandleOnSelectOk();
	if (mLoadedStage)
		mLoadedStage->Destroy();
	mLoadedStage = nullptr;
	if (Mannequin::HasInstance() && ArticleCatalogue::pIsReady())
	{
		const OutfitData stored = Mannequin::Instance().GetOutfitData();
		Mannequin::Instance().LoadQueuedOutfit(&stored, {});
	}
	StopRoutines();
	BindPanel(false);
	if (panel)
		panel->Hide(true);
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenChanged.Remove(*this, &LockerRoomLogic::HandleScreenChange);
	if (lockerRoomCamera)
	{
		lockerRoomCamera->DeInit();
		lockerRoomCamera->pObject().pActive(false);
	}
	if (swipeRotator)
		swipeRotator->DeInit();
	for (const char* path : {_AssetBundlePath, _UiAssetPath})
		ResourceManager::Unload(path);
	ResourceManager::UnloadUnusedAssets();
}

void LockerRoomLogic::HandleOnAllDoneClicked()
{
	if (panel)
		panel->HidePanelContents(true);
}

void LockerRoomLogic::OnAcceptingChallenge()
{
	if (backButtonHandle != BackButtonHandleType::Exit)
		HandleOnSelectOk();
	HandleOnSelectOk();
}

void LockerRoomLogic::HandleOnCustomJerseyToggle(bool inIsOpen)
{
	if (inIsOpen)
	{
		backButtonHandle = BackButtonHandleType::AllDone;
		TurnFigure(-50.0f);											// its back
		if (panel)
		{
			currentArticle = panel->pCurrentArticleType();
			currentSubType = panel->pCurrentArticleSubType();
		}
		if (lockerRoomCamera)
			lockerRoomCamera->ZoomCameraIn(lockerRoomCamera->customJerseyNode);
		return;
	}
	SetDirty(true, currentArticle);
	backButtonHandle = BackButtonHandleType::Exit;
	TurnFigure(160.0f);
	if (currentArticle)
		ShowClosely(*currentArticle);
}

// What happens meanwhile ---------------------------------------------------------------------------------------------

void LockerRoomLogic::HandleScreenChange(MainScreenType inType)
{
	if (inType == MainScreenType::LOCKERROOM || !HasChanged())
		return;
	GSEquipment::SaveEquipped(UserData::mPlayer().equippedItems, {});
	UiMainMenu::Instance()->updatePic = true;
}

void LockerRoomLogic::AppPaused(bool inPaused)
{
	const Ref<UiMainMenu> menu = UiMainMenu::Instance();
	const bool isHere = isRunning || (menu && menu->pEndScreenType() == MainScreenType::LOCKERROOM);
	if (inPaused && isHere && HasChanged())
		GSEquipment::SaveEquipped(UserData::mPlayer().equippedItems, {});
}

void LockerRoomLogic::OnAudioClipSoundEvent(const Sound& inClip, SoundEvent inEvent)
{
	if (inEvent == SoundEvent::End && inClip && inClip == _MainMenuIntro)
		AudioController::PlayMusic(_MainMenuLoop, "MainMenu", {.mLoop = true});
}

void LockerRoomLogic::OnFbLogin(bool inSuccess)
{
	if (!inSuccess || !panel)
		return;
	panel->RefreshGenderTabStatus();
	RefreshItemPanel();
}

void LockerRoomLogic::HandleOnTweenInComplete()						{ UiLoadingCursor::Show(false); }

int LockerRoomLogic::GetDifference(int inCost)						{ return inCost - UserData::GetSoftcurrency(); }

std::string LockerRoomLogic::GetDifferenceMessage(int inCost)
{
	return "You need " + std::to_string(GetDifference(inCost)) + " [crown].\n\tWould you like to purchase them?";
}

Routine LockerRoomLogic::StartTutorial(std::string)
{
	co_await EndOfFrame{};
	co_await EndOfFrame{};
}
