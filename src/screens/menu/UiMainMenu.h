#pragma once

#include "platform/render/Material.h"
#include "player/configuration/records/Rewards.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/MenuStrip.h"

class Anim3D;
class Button;
class Grid;
class Label;
class MainScreen;
class MeshRenderer;
class ModeUnlockPopUp;
class ProgressBar;
class PrototypePlayer;
class TDWidget;
enum class AdState;

/// The hub of the game: a strip of screens in front of the player's figure, from which he gets to every mode.
///
/// The pitch is what the game starts with; `MainScreen` leads here, and `OnBackToPitch` leads back.
class UiMainMenu : public MenuStrip
{
public:
	static Ref<UiMainMenu> Instance()								{ return dynamic_cast<UiMainMenu*>(MenuStrip::Instance().Get()); }

	// The strip
	void			Show(bool inAnimate) override;
	void			Hide(bool inAnimate) override;					// always by its animation; not while it is being shown
	void			ShowScreenType(MainScreenType inType, StoreType = StoreType::NONE) override;
	void			OnStoreClicked()								{ ShowScreenType(MainScreenType::STORE); }
	void			OnBagClicked()									{ ShowScreenType(MainScreenType::STORE, StoreType::GACHA); }
	void			OnBallsClicked()								{ ShowScreenType(MainScreenType::INVENTORY); }
	void			OnLockerRoomClicked()							{ ShowScreenType(MainScreenType::LOCKERROOM); }
	bool updatePic = false;											// the player's picture is to be taken anew

	// Modes
	void			OnVersusClicked() override;
	void			OnModeSelect(const std::string& inState);		// a name of `States`
	void			OnModePlayclick(const std::string& inMode);		// in the popup that tells of a new mode
	void			OnHideAnimationDone();							// of that popup
	void			OnBackToPitch();
	void			OnLoadingCompleted();							// to the mode in which points are collected
	void			OnAcceptChallenge()								{ CallLater(0.2f, &UiMainMenu::GoToChallenge, this); }
	void			ShowTransition()								{ Hide(true); }
	void			OnPlayImmediateClick()							{ mStartScreenType = MainScreenType::NONE; }
	void			ToggleStages(const std::string& inName);		// where the next match takes place
	void			BotNamesReceived(const std::vector<std::string>& inBotNames);
	void			OnClickVIP();
	void			OnBack();										// asks whether to quit
	void			OnProfileClicked();

	// Coins for videos and offers
	void			OnFreeCashClicked();
	void			VideoAdStateHandler(AdState inState);
	void			OnOfferwallRewards(const std::string& inCurrencyId, int inRewardAmount);

	// Badges
	Event<>			OnNews;											// there may be some: time has passed, or something was bought
	void			CheckBagStatus();
	void			UpdateSplOffersCount();
	void			UpdateCount();									// of the small games that can be played
	void			HandelOnChallengesCountUpdated(int inCount);
	void			HandleOnMiniGameActivated(bool inCooldown);
	void			OnPlayedInOnMiniGameButton()					{ CallLater(1.0f, &UiMainMenu::CheckForMiniGameActivated, this); }
	void			CheckForMiniGameActivated();
	void			OnFriendStatusChange();
	void			HighlightvsFriendsButton();

	static void		EvaluateWinStreaks();							// ends those that the stored flags name
	void			OnClickingLB();
	void			OnServerGiftReceived(const Rewards* inRewards);	// or none
	void			OnPopUpPanelLoaded();							// that asks for a rating
	void			StartGearGachaTutorial();						// once
	void			OnGearGachaRewarded(const Rewards* inReward);	// or none
	void			OnGetGacha(const std::string& inGachaName, const Rewards& inRewards);

	/// The strip's first layout; the figure takes its place.
	void			LayOutStrip();
	void			TakeFigure();									// to where it stands in the menu, also before that is shown

	DESCRIBE(UiMainMenu, BASE(GuiPanel), _MainMenu, _StoreTransform, _MainMenuTransform, _InventoryTransform, _LockerRoomPanelTransform, _EventPanelTransform, _Grid,
		_BlurredBackgroundTexture, _BackgroundTexture, _LockerRoomTexture, _BackgroundGroundTexture, _LockerRoomGroundTexture, _BottomGroundShadow, _BackgroundMesh,
		animationTime, mainAnimator, cameraSetup, _CareerProgress, _PlayText, _RushStar, _BallsStar, _Vip, _SagaBar, _FriendsDefaultSubText, _KOTournamentLockedAnim, _KOTournamentUnlockedAnim,
		_KOTournamentUnlocked, _KOTournamentDescText, _CareerLockedAnim, _CareerUnlockedAnim, _CareerUnlocked, _CareerDescText, _LBTimerWidget, _KOTournamentLocked,
		_CareerLocked, _ChallengeFriendsActiveAnim, _MiniGameActiveAnim, _vsFrindsBtnAnim, _CareerModeBtnAnim, _ModeUnlockPopUp, _FreeCashVideoAdBtn,
		_MiniGameNotification, _TournamentNotificationWidget, _OpenChallengesWidget, _SpecialOffersCount, _BagAnim3D, _TieredSepnder, dailyRewardVFX,
		_PlayerPosition_9_16, _PlayerPosition_3_4, _PlayerPosition_iPhoneX, _BonusBagIntervalCheck, _RefreshTime, _ResetDelayForSwipe, _ResetSwipeSpeed,
		METHOD(OnVersusClicked), METHOD(OnModeSelect), METHOD(OnModePlayclick), METHOD(OnHideAnimationDone), METHOD(OnBackToPitch), METHOD(OnBack), METHOD(OnProfileClicked), METHOD(OnStoreClicked), METHOD(OnBagClicked), METHOD(OnBallsClicked), METHOD(OnFreeCashClicked),
		METHOD(OnClickVIP), METHOD(OnClickingLB), METHOD(OnLoadingCompleted), METHOD(OnAcceptChallenge), METHOD(OnPlayImmediateClick), METHOD(ToggleStages),
		METHOD(OnPlayedInOnMiniGameButton), METHOD(OnLockerRoomClicked))

protected:
	void			Created() override;
	void			Started() override;
	void			Frame() override;
	void			Disabled() override;
	void			AppPaused(bool inPaused) override;
	void			OnShown() override;

private:
	// The strip: UiMainMenu.cpp
	void			StartSpringEffect(Ref<SceneObject> inTarget, float inStrength);
	void			OnSpringFinished();								// a screen has come to rest
	void			OnFirstLayout();
	void			PlayMenuMusic();
	void			EnterState(const char* inState);

	// The figure, what is behind it, and the camera: UiMainMenuStage.cpp
	void			ShowStage(bool inShow);
	void			ShowAvatar(bool inShow);
	void			PlacePlayer();
	void			OnPictureTaken(const AssetOf<Texture>&);
	void			CheckForSwipeReset();							// a figure that was turned turns back
	void			BlendBackground();
	void			FillView();
	Routine			BlendTextures();
	AssetOf<Texture> BackgroundOf(MainScreenType inType) const;

	void			GoToChallenge();
	void			ShowProgress();									// on the tiles of the modes, and which level is next
	void			ShowNews();
	void			PlayMiniGameAnim();
	void			OnFacebookLinkedWithGamesparks();
	void			OnServerRewardPopupNotified()					{ }
	void			LoadRateMePopUp()								{ }

	Ref<MainScreen> _MainMenu;
	Ref<SceneObject> _RushStar, _BallsStar, _Vip;
	Ref<SceneObject> _StoreTransform, _MainMenuTransform, _InventoryTransform, _LockerRoomPanelTransform, _EventPanelTransform;		// of the strip
	Ref<Grid> _Grid;

	AssetOf<Texture> _BlurredBackgroundTexture, _BackgroundTexture, _LockerRoomTexture, _BackgroundGroundTexture, _LockerRoomGroundTexture;
	Ref<MeshRenderer> _BottomGroundShadow, _BackgroundMesh;
	float animationTime = 1.0f;										// seconds from one background to the next
	Ref<AnimationController> mainAnimator;							// moves the camera
	Ref<SceneObject> cameraSetup;									// holds it; on while the menu is

	Ref<Label> _CareerProgress, _PlayText, _FriendsDefaultSubText, _KOTournamentDescText, _CareerDescText;
	Ref<ProgressBar> _SagaBar;
	Ref<Anim3D> _KOTournamentLockedAnim, _KOTournamentUnlockedAnim, _CareerLockedAnim, _CareerUnlockedAnim, _ChallengeFriendsActiveAnim, _MiniGameActiveAnim,
		_vsFrindsBtnAnim, _CareerModeBtnAnim, _BagAnim3D;
	Ref<SceneObject> _KOTournamentUnlocked, _CareerUnlocked, _KOTournamentLocked, _CareerLocked, _TieredSepnder, dailyRewardVFX;
	Ref<ModeUnlockPopUp> _ModeUnlockPopUp;
	Ref<Button> _FreeCashVideoAdBtn;
	Ref<TDWidget> _LBTimerWidget, _MiniGameNotification, _TournamentNotificationWidget, _OpenChallengesWidget, _SpecialOffersCount;

	Ref<SceneObject> _PlayerPosition_9_16, _PlayerPosition_3_4, _PlayerPosition_iPhoneX;		// where the figure stands; only the first counts
	float _BonusBagIntervalCheck = 5.0f, _RefreshTime = 1.0f;		// seconds, for layouts with bags and badges that come with time
	float _ResetDelayForSwipe = 2.0f;								// seconds until the figure turns back
	float _ResetSwipeSpeed = 2.0f;									// part of the way in a second

	bool _IsFreeSpinAvailable = false, mFreeKickAvailable = false, mIsInCooldown = true, mIsPlayedIn = false;
	bool mShowBagForCurrentVisit = false;
	bool mIsGearGachaApiCalled = false, mShowingMainMenu = false;
	bool mIsPosing = false;											// the photographer has called the figure
	Ref<SceneObject> mCurrentScreenTransform;
	Ref<SceneObject> mHiddenCamera;									// of the pitch
	Vec3 mCurrentRotation;											// of the figure at rest, degrees
	Vec3 mBackgroundSize;											// in an upright window
	float mResetDelayForSwipe = 0.0f;
	float mNewsAge = 0.0f;											// seconds
	std::string mLastAnimPlayedOnBagIcon, mModePopupDisplayed;
};
