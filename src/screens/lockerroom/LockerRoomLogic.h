#pragma once

#include "avatar/articles/AbstractArticle.h"
#include "framework/assets/ResourceTypes.h"
#include "platform/audio/SoundClip.h"
#include "platform/render/Texture.h"
#include "player/configuration/records/GameItem.h"
#include "ui/panels/StateBase.h"

class ItemSlot;
class LockerRoomCamera;
class LockerRoomPanel;
class Mannequin;
class SwipeRotator;
enum class MainScreenType;
enum class SoundEvent;

/// The state "Locker Room": the player's figure stands on a lit platform, turns under the finger, and puts on what is tapped.
///
/// What the player owns goes into his profile when he leaves. What he doesn't own is only tried on: leaving puts the old
/// clothes back.
class LockerRoomLogic : public StateBase
{
public:
	using Subcategory = GameItem::Subcategory;

	/// What the panel's OK means.
	enum class BackButtonHandleType { Other, AllDone /* closes the player's own jersey */, Exit };

	void			Init() override;
	void			DeInit() override;

	// Trying on: LockerRoomDressing.cpp
	void			HandleOnArticleTabSelected(ArticleType inDefaultType, Subcategory inDefaultSubCategory);
	void			HandlePanelOnSelectOption(ItemSlot& inSlot);
	void			UpdateMannequinItem(ItemSlot& inSlot);
	void			HandleItemAddAndEquip(bool inSuccess, ItemSlot& inSlot);
	void			RemoveFromNewItemsArray(ItemSlot& inSlot);
	void			RefreshItemPanel();
	void			HandleBagClosed(const std::string&)				{ RefreshItemPanel(); }
	void			HandleWardrobeClosed()							{ mHasDressed |= HasChanged(); RefreshItemPanel(); }	// what he has on may be his now
	/// Enters what the player wears and owns among his equipped items. Tells whether that changed them.
	bool			HasChanged();
	void			RestoreParts()									{ SetDirty(true, currentArticle); }

	// Leaving
	void			HandleOnSelectOk();
	void			HandleOnAllDoneClicked();
	void			OnAcceptingChallenge();							// leaves in any case
	void			HandleOnCustomJerseyToggle(bool inIsOpen);

	// The figure: LockerRoomStage.cpp
	Routine			ChangeGender();									// to the one in the profile
	Routine			ApplyFace(Ref<AbstractArticle> inFace);			// out of sight
	Routine			MoveChangedPlayerIn();
	Routine			MovePlayerOut(bool inOutfitUpdated);
	void			OnLoadingComplete();							// the other figure is dressed
	void			OnLockerRoomLoaded(ResourceEvent inEvent, const std::string& inURL, const Asset& inObject);
	void			HandleCameraZoomInComplete();
	void			HandleCameraZoomOutComplete()					{ HandleCameraZoomInComplete(); }

	void			OnFbLogin(bool inSuccess);
	void			HandleOnTweenInComplete();
	Routine			StartTutorial(std::string inTutorial);			// there is none
	static int		GetDifference(int inCost);						// coins that are missing
	static std::string GetDifferenceMessage(int inCost);

	DESCRIBE(LockerRoomLogic, BASE(StateBase), mannequin, lockerRoomCamera, swipeRotator, _MainMenuIntro, _MainMenuLoop, panel, _PlayerOutAnimSpeed, METHOD(HandleOnCustomJerseyToggle),
		METHOD(HandleOnAllDoneClicked), METHOD(OnAcceptingChallenge), METHOD(RestoreParts))

protected:
	void			OnAwake() override;
	void			AppPaused(bool inPaused) override;

private:
	static constexpr const char* _AssetBundlePath = "lockerroom/Pf-PlatformWithLight";
	static constexpr const char* _UiAssetPath = "lockerpanel/Panel - LockerRoom";

	void			HideMenu();
	void			OnPanelLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inPanel);
	void			ShowPanel();
	void			BindPanel(bool inBind);
	void			HandleScreenChange(MainScreenType inType);
	void			HandleOnGenderChange(bool inIsMale);
	void			OnAudioClipSoundEvent(const Sound& inClip, SoundEvent inEvent);
	void			HandleOnPlayerPicDone(const AssetOf<Texture>& inTexture);
	void			Leave();

	void			SetDirty(bool inStatus, std::optional<ArticleType> inType);
	void			SetDirtyFlag(bool inStatus);					// of all places that outfits fill
	void			OnSelectingFaceArticleType(ItemSlot& inSlot);
	void			PutOn(ArticleType inType, const std::string& inId);
	static void		PlayAudioOnClothingChange(std::optional<ArticleType> inType);

	void			OnLockerRoomReady();
	void			ShowClosely(ArticleType inType);				// the part of the figure that wears it
	void			StepOnStage();
	void			StepOffStage();
	void			TurnFigure(float inYaw);						// degrees, as seen from its place
	Routine			WalkOut();

	Ref<Mannequin> mannequin;										// the player's, unless the scene sets another
	Ref<LockerRoomCamera> lockerRoomCamera;							// the stage's, unless the scene sets another
	Ref<SwipeRotator> swipeRotator;									// of the current figure
	Sound _MainMenuIntro, _MainMenuLoop;
	std::optional<ArticleType> currentArticle;						// of the open tab
	std::optional<Subcategory> currentSubType;
	Ref<LockerRoomPanel> panel;										// loaded when the room is first entered
	BackButtonHandleType backButtonHandle = BackButtonHandleType::Exit;
	Ref<SceneObject> mLoadedStage;
	Ref<ItemSlot> mCurrentSlot;										// applied last; again does nothing
	float _PlayerOutAnimSpeed = 1.5f;								// with which the figure walks off

	Ref<SceneObject> mPlace;										// on the stage, where the figure stands
	bool mIsLeaving = false;										// what is worn is in the profile
	bool mHasDressed = false;										// since he has come
	RoutineHandle mGenderChange;
};
