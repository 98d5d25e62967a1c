#pragma once

#include "platform/render/Texture.h"
#include "player/configuration/records/ArticleType.h"
#include "player/configuration/records/GameItem.h"
#include "screens/lockerroom/CategoryCount.h"
#include "ui/panels/GuiPanel.h"

class AbstractArticle;
class Grid;
class ItemSlot;
class LockerRoomLogic;
class LockerRoomNotification;
class OutfitData;
class ScrollView;
class Sprite;
class TDWidget;
class TextureWidget;
class Toggle;
enum class MainScreenType;

/// The screen of the locker room: tabs for each kind of clothes, and below them what there is of it. It tells what the player
/// taps; `LockerRoomLogic` dresses the figure.
class LockerRoomPanel : public GuiSingleton<LockerRoomPanel>
{
public:
	using Subcategory = GameItem::Subcategory;

	struct NotificationContainers
	{
		ArticleType article{};
		Ref<LockerRoomNotification> notification;

		DESCRIBE(NotificationContainers, AS_NAME(article), notification)
	};

	Event<>							OnSelectOk;
	Event<ItemSlot&>				OnArticleSelect, OnOutfitSelect;
	Event<const OutfitData*>		OnSelectingOutfitsTab;			// or none
	Event<ArticleType, Subcategory>	OnSelectingArticleTab, OnDeselectingArticleTab;
	Event<bool>						OnGenderChange;					// to a man

	// For the logic
	void			SetOptionMode(ArticleType inType, Subcategory inSubCategory);		// shows what there is of a kind
	void			SetDummyState(bool inState);					// takes no taps on clothes
	void			HidePanelContents(bool inStatus);				// shows them when true, else name and number
	void			DisableArticleNotification(ArticleType inType);	// its articles have been seen
	void			ShowMarks();									// of what is new
	void			RefreshGenderTabStatus();
	ArticleType		pCurrentArticleType() const						{ return _CurrentArticleType; }
	Subcategory		pCurrentArticleSubType() const					{ return _CurrentArticleSubType; }

	/// Notes whether what is worn in a place is the player's own, and says so when something isn't.
	void			UpdateLockStatus(ArticleType inType, bool inIsLocked);
	bool			CanShowLockMessage() const;

	// For the controls
	void			OnItemTabValueChange();
	void			OnMaleTabClick();
	void			OnFemaleTabClick();
	void			HandleOnItemClicked(ItemSlot& inSlot);
	void			HandleOnOutfitClicked(ItemSlot& inSlot);
	void			HandleOnArticleTabSelected(ArticleType inType, Subcategory inSubCategory);
	void			HandleOnOutfitTabSelected(const OutfitData* inOutfit);
	void			HandleOnHomeClicked()							{ OnSelectOk(); }
	void			HandleOnCashClick();
	void			HandleOnCrownClick();
	void			OnClickGetMore();								// to the wardrobe, where kits are sold
	void			OnClickCustomJersey();							// name and number in place of clothes, until OK
	void			OnMoveFromLockerRoom();
	void			ResetArticleSelectButtons();

	void			RefreshArticlesCount(bool inRemoveFromHistory);	// those of the open tab count as seen then
	void			ForgetTriedOn();								// the figure wears its own
	void			SetGenderTabStatus();
	Routine			StartTutorial();								// there is none

	/// The type that was shown last in this run.
	static std::optional<ArticleType>& mCurrentlySelectedArticle();

	OrderedMap<ArticleType, bool> lockStatus;						// of what was tried on last, by place
	Ref<LockerRoomLogic> _LockerLogic;
	Ref<Grid>		_ButtonGrid;									// of the slots
	AssetOf<Texture> defaultTexture;								// for articles without a picture

	DESCRIBE(LockerRoomPanel, BASE(GuiPanel), btnSelectHair, btnSelectShorts, btnSelectShoes, btnSelectSocks, btnSelectSkin, btnSelectFaces, btnSelectShirt,
		btnSelectFace, btnSelectAvatar, btnSelectOutfits, btnSelectCostume, btnHome, lockMessageGroup, cannotEquipGroup, _BagTexture, _Male_Tab, _Female_Tab,
		toggleTShirt, toggleJersey, toggleHoodie, toggleShorts, togglePants, toggleShoes, toggleSocks, toggleEyewear, toggleHeadgear, toggleSkinTone, toggleFace,
		toggleFacialHair, toggleCostumeBundle, _ButtonGrid, _BottomPanel, itemDragPanel, defaultTexture, _AvatarItemsParent, _CustomJersey, _ArticleDummyMask, _ItemPanelDummyMask,
		_LockerLogic, notificationContainers, _NotificationSprites, _ArticlesCount, _Slot, METHOD(OnMaleTabClick), METHOD(OnFemaleTabClick),
		METHOD(HandleOnHomeClicked), METHOD(HandleOnCashClick), METHOD(HandleOnCrownClick), METHOD(OnClickGetMore), METHOD(OnClickCustomJersey), METHOD(OnMoveFromLockerRoom), METHOD(ResetArticleSelectButtons))

protected:
	void			Created() override;
	void			Started() override;
	void			OnShown() override;

private:
	struct Tab
	{
		Ref<Toggle> LockerRoomPanel::* mToggle;
		ArticleType mType;
		Subcategory mSubCategory;
	};
	static const Tab cTabs[];										// the first that is on decides

	Routine			HideTransition();								// opens the tab once the logic listens
	void			OnMainMenuLoaded();
	void			HandleOnWardrobeClosed(GuiPanel& inWardrobe);
	void			OnLockerRoomLoaded(MainScreenType inType);
	void			OnDeselectingArticleTabCallback(ArticleType inType, Subcategory inSubCategory);
	void			AddGroup(Ref<SceneObject> inButton, Ref<Toggle> inFirst);
	void			TurnOn(Toggle& inToggle);						// and all others off
	void			ShowTabs();										// of the group of the open one; kinds without articles have none
	void			FillSlots(const std::vector<Ref<AbstractArticle>>& inArticles);
	static std::vector<Ref<AbstractArticle>> ArticlesOf(ArticleType inType, Subcategory inSubCategory);

	// Buttons of groups of tabs
	Ref<TDWidget> btnSelectHair, btnSelectShorts, btnSelectShoes, btnSelectSocks, btnSelectSkin, btnSelectFaces;
	Ref<SceneObject> btnSelectShirt, btnSelectFace, btnSelectAvatar, btnSelectOutfits, btnSelectCostume, btnHome;
	Vec3 btnHairPos, btnShirtPos, btnShortsPos, btnSocksPos, btnSkinPos;

	Ref<SceneObject> lockMessageGroup, cannotEquipGroup;
	Ref<TextureWidget> _BagTexture;
	Ref<Toggle> _Male_Tab, _Female_Tab;
	Ref<Toggle> toggleTShirt, toggleJersey, toggleHoodie, toggleShorts, togglePants, toggleShoes, toggleSocks, toggleEyewear, toggleHeadgear, toggleSkinTone,
		toggleFace, toggleFacialHair, toggleCostumeBundle;			// the tabs
	Ref<SceneObject> _BottomPanel;
	Ref<ScrollView> itemDragPanel;
	Ref<ItemSlot> _Slot;											// of which all others are copies
	Ref<SceneObject> _AvatarItemsParent, _CustomJersey;
	Ref<SceneObject> _ArticleDummyMask, _ItemPanelDummyMask;		// take the taps
	std::vector<NotificationContainers> notificationContainers;
	std::vector<Ref<Sprite>> _NotificationSprites;					// a dot for each type, by its number
	CategoryCount _ArticlesCount;

	ArticleType _CurrentArticleType = ArticleType::Shirt;
	Subcategory _CurrentArticleSubType = Subcategory::None;
	bool mCallDeselectCallback = false;
	Ref<ItemSlot> mCurrentSelectedSlot;
	std::vector<Ref<ItemSlot>> mSlots;
	std::vector<std::pair<Ref<SceneObject>, Ref<Toggle>>> mGroups;	// a button, and the first tab of its group
	bool mIsSwitching = false;										// tabs are not what they will be
};
