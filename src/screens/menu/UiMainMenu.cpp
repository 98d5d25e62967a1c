#include "screens/menu/UiMainMenu.h"

#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PlayerLook.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "career/chapters/UiCareerLevelSelection.h"
#include "career/map/CityUnlockPanel.h"
#include "economy/balls/UIInventory.h"
#include "economy/stores/UIStore.h"
#include "framework/assets/LoadingScreen.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/device/TDSocialPlayServices.h"
#include "framework/sound/AudioController.h"
#include "match/versus/UITierDetail.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Time.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Spring.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/GameConfigUpdater.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "presentation/sound/AudioGameplayController.h"
#include "screens/menu/MainScreen.h"
#include "screens/menu/UiModeSelection.h"
#include "services/accounts/TDGooglePlayAchievementManager.h"
#include "services/adverts/AdLogic.h"
#include "services/updates/ProductVersionController.h"
#include "ui/messages/UiLoadingCursor.h"

REGISTER(UiMainMenu)

// Life ---------------------------------------------------------------------------------------------------------------

void UiMainMenu::Created()
{
	GuiSingleton::Created();
	GameConfigUpdater::RegistorPauseEvent();
	AdLogic::OnInterstitialsClosed().Add(*this, [](AdState) { UiLoadingCursor::Show(false); });
	TDSocialPlayServices::Activate();
	TDSocialPlayServices::Authenticate(Callback<bool>::Free([](bool inSuccess) {
		if (inSuccess)
			TDGooglePlayAchievementManager::Init();
	}));
	TarrowFSM::AddOnCreateListener({*this, [this](TarrowFSM& ioMachine) { ioMachine.OnStateChange.Add(*this, [this] { mResetDelayForSwipe = _ResetDelayForSwipe; }); }});
	mResetDelayForSwipe = _ResetDelayForSwipe;
	UiModeSelection::OnModeSelection().Add(*this, [this](const std::string& inMode) {
		UiModeSelection::HideModeSelection();
		OnModeSelect(inMode);
	});
}

void UiMainMenu::Started()
{
	GSConfiguration::AddConfigLoadedListener({*this, [this](const Catalog&) { AddListener(CallbackTo<&UiMainMenu::LayOutStrip>(*this)); }});
	UserData::OnFacebookLinkedWithBackend().AddOnce(*this, &UiMainMenu::OnFacebookLinkedWithGamesparks);
}

/// The other account brings other clothes.
void UiMainMenu::OnFacebookLinkedWithGamesparks()
{
	UserData::OnFacebookLinkedWithBackend().Remove(*this, &UiMainMenu::OnFacebookLinkedWithGamesparks);
	if (Mannequin::HasInstance())
		Mannequin::Instance().ReloadOutfitDataFromDatabase();
}

void UiMainMenu::Frame()
{
	GuiSingleton::Frame();
	CheckForSwipeReset();
	FillView();
	mNewsAge += Time::pRealStep();
	if (isShown && mNewsAge >= _RefreshTime)
		ShowNews();													// some comes with time
}

void UiMainMenu::Disabled()
{
	mIsPlayedIn = false;
	if (PlayerModelAligner::HasInstance() && TarrowFSM::pCurrentStateName() != States::LockerRoom)
		PlayerModelAligner::Instance().SetSwipingOnPlayer(false);
}

void UiMainMenu::AppPaused(bool inPaused)
{
	if (!inPaused && isShown)
		ShowNews();													// hours may have passed
}

// Showing and hiding -------------------------------------------------------------------------------------------------

void UiMainMenu::Show(bool inAnimate)
{
	PlayerIOManager::UserData().UpdateCurrencyWithAnimation(1.0f);
	if (_MainMenu)
		_MainMenu->RefreshScreen();
	if (isShown && mEndScreenType == MainScreenType::MAINMENU)
		return OnShown();
	mShowingMainMenu = true;
	mStartScreenType = mEndScreenType = MainScreenType::MAINMENU;
	AudioController::StopCategory("SFX");
	GuiSingleton::Show(inAnimate);
	OnScreenLoaded(MainScreenType::MAINMENU);
}

void UiMainMenu::OnShown()
{
	mShowingMainMenu = false;
	mStartScreenType = MainScreenType::MAINMENU;
	GuiSingleton::OnShown();
	ProductVersionController::Init({}, true);
	ShowStage(true);
	ShowProgress();
	ShowNews();
	UpdateSplOffersCount();
	UpdateCount();
	EvaluateWinStreaks();
	UiArenaUnlockPopup::Announce();
	CityUnlockPanel::Announce();
	if (!ResourceManager::pUiLoadingScreen())
		PlayMenuMusic();
	TellWaiting();
	if (PlayerLook::IsPicOutdated())
	{
		mIsPosing = true;
		UserData::OnPlayerPicIsUpdated().AddOnce(*this, &UiMainMenu::OnPictureTaken);
		StartRoutine(PlayerLook::TakePlayerPic());
	}
}

/// The figure was away for it, and comes now.
void UiMainMenu::OnPictureTaken(const AssetOf<Texture>&)
{
	UserData::OnPlayerPicIsUpdated().Remove(*this, &UiMainMenu::OnPictureTaken);
	mIsPosing = false;
	PlacePlayer();
}

void UiMainMenu::Hide(bool inAnimate)
{
	if (!isShown)
		return GuiSingleton::Hide(false);							// its first state
	if (mShowingMainMenu)
		return;
	GuiSingleton::Hide(true);
	ShowStage(false);
	mStartScreenType = mEndScreenType = MainScreenType::NONE;
}

void UiMainMenu::PlayMenuMusic()
{
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->PlayBackGroundMusic();
}

// The strip ----------------------------------------------------------------------------------------------------------

void UiMainMenu::EnterState(const char* inState)
{
	if (TarrowFSM::pInstance() && TarrowFSM::pCurrentStateName() != inState)
		TarrowFSM::pInstance()->ChangeState(inState);
}

void UiMainMenu::ShowScreenType(MainScreenType inType, StoreType inStoreType)
{
	if (inType == MainScreenType::STORE && TarrowFSM::pCurrentStateName() != States::MainMenu)
	{
		EnterState(States::MainMenu);								// which shows the menu itself first
		UiCareerLevelSelection::HideCareerLevelSelection();
	}
	if (inType == mEndScreenType)
		return;
	if (inType == MainScreenType::STORE)
		mBeforeStore = mEndScreenType;
	mEndScreenType = inType;
	if (_BottomGroundShadow)
		_BottomGroundShadow->pEnabled(inType == MainScreenType::MAINMENU || inType == MainScreenType::LOCKERROOM);
	const auto moveCamera = [&](MainScreenType inNeighbour, const char* inFromThere, const char* inFromElsewhere) {
		if (mainAnimator)
			mainAnimator->Trigger(mStartScreenType == inNeighbour ? inFromThere : inFromElsewhere);
	};
	switch (inType)
	{
		case MainScreenType::STORE:
			UIStore::Open(inStoreType);
			break;
		case MainScreenType::INVENTORY:
			UIInventory::Open();
			break;
		case MainScreenType::EVENTSCREEN:
			break;
		case MainScreenType::MAINMENU:
			ShowAvatar(true);
			mCurrentScreenTransform = _MainMenuTransform;
			moveCamera(MainScreenType::LOCKERROOM, "camhome", "camLockerStatic");
			if (mStartScreenType != MainScreenType::LOCKERROOM && std::exchange(updatePic, false))
				StartRoutine(PlayerLook::TakePlayerPic());
			EnterState(States::MainMenu);							// its logic shows the menu
			break;
		case MainScreenType::LOCKERROOM:
			ShowAvatar(true);
			EnterState(States::LockerRoom);
			moveCamera(MainScreenType::MAINMENU, "camlocker", "camothers");
			break;
		case MainScreenType::NONE:
			break;
	}
	OnScreenChanged(inType);
	BlendBackground();
	StartSpringEffect(mCurrentScreenTransform, 10.0f);
}

/// Moves the strip until the screen stands in the middle.
void UiMainMenu::StartSpringEffect(Ref<SceneObject> inTarget, float inStrength)
{
	if (!_Grid || !inTarget)
		return OnSpringFinished();
	const Vec3 strip = _Grid->pTransform().pLocalPosition();
	const float screen = pTransform().ToLocal(inTarget->pTransform().pPosition()).x;
	Spring::Begin(_Grid->pObject(), {strip.x - screen, 0.0f, strip.z}, inStrength, CallbackTo<&UiMainMenu::OnSpringFinished>(*this));
}

void UiMainMenu::OnSpringFinished()
{
	OnScreenLoaded(mEndScreenType);
	mStartScreenType = mEndScreenType;
	TellWaiting();
	if (_MainMenu && mEndScreenType == MainScreenType::MAINMENU)
		_MainMenu->RefreshScreen();
	ShowNews();														// something may have been bought or upgraded
	if (const Ref<LoadingScreen> screen = ResourceManager::pUiLoadingScreen())
		screen->_OnLoadingScreenDestroyed.AddOnce(*this, &UiMainMenu::PlayMenuMusic);
}

void UiMainMenu::LayOutStrip()
{
	PlacePlayer();
	if (!_Grid)
		return;
	if (const Ref<Widget> store = _StoreTransform ? _StoreTransform->Get<Widget>() : Ref<Widget>())
		_Grid->pCellWidth(static_cast<float>(store->pWidth()));
	_Grid->OnLaidOut.AddOnce(*this, &UiMainMenu::OnFirstLayout);
	_Grid->LayOutNow();
}

void UiMainMenu::OnFirstLayout()
{
	_Grid->OnLaidOut.Remove(*this, &UiMainMenu::OnFirstLayout);
	StartSpringEffect(_MainMenuTransform, 100.0f);
}
