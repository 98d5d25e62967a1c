#pragma once

#include "economy/balls/UICard.h"
#include "ui/panels/GuiPanel.h"

class Grid;
class ScrollView;
enum class MainScreenType;

/// The player's balls: those of the loadout, the others that he has, and those that an arena will bring.
///
/// A ball of the collection takes the place of one in the loadout: "use" puts it up for choice, a tap on a ball of the loadout
/// lets the two change places.
class UIInventory : public GuiPanel
{
public:
	static Ref<UICard> pSelectedCollectionCard();					// put up for choice, or none
	static void	Open();												// loads the screen the first time

	void		Initialize();
	void		OnLeaveInventory();
	void		OnClose();											// back to the main menu
	void		OnBallSwapRevert(bool inIsLeaving);					// nothing while the balls fly
	void		OnRevert()											{ OnBallSwapRevert(false); }
	void		OnRevertChanges();
	void		ClearMenu();
	void		ResetAnimation();
	void		OnStartReposition();

	void		OnClickUse(UICard& inCard);							// of the collection
	void		OnWearClicked(UICard& inCard);						// of the loadout
	void		OnLoadoutItemSelected(UICard& inCard);
	void		OnCardClicked(UICard&)								{ }
	void		OnUpGradeClicked(UICard& inCard);
	void		OnLoadoutSaved(const std::vector<std::string>& inLoadout);

	DESCRIBE(UIInventory, BASE(GuiPanel), _Card, _BagTable, _CollectionTable, _LockedGrid, _ParentTable, _Scrollview, _BagTransform, _CardSelectPanel, _CardPosition,
		mInventoryLastPos, bagGridLoadoutWidth, METHOD(Initialize), METHOD(OnLeaveInventory), METHOD(OnClose), METHOD(OnRevert), METHOD(OnStartReposition))

protected:
	void		Created() override;

private:
	UICard&		InstantiateCard(Grid& inGrid, UICard::CardName inKind, const std::string& inId, bool inIsOwned);
	void		FillCard(UICard& ioCard, const std::string& inId, int inCount);
	void		PopulateMyBagItems();
	void		PopulateMyCollectionItems();
	void		PopulateLockedItems();
	void		ShowWorn();
	void		RepositionBagGrid(bool inIsLoadOut);
	void		ClearLeaving();
	void		HandleOnScreenChanged(MainScreenType inType);
	std::vector<Ref<UICard>> BagCards() const;
	void		Listen(UICard& ioCard, UICard::CardName inKind);	// to what its kind can do
	Routine		OnRotatingAnimStart(float inAnimTime);
	void		ChangeLoadout();
	void		OnAnimDone();

	Ref<UICard> _Card;												// the template
	Ref<Grid> _BagTable, _CollectionTable, _LockedGrid;
	Ref<Table> _ParentTable;										// stacks the three groups
	Ref<ScrollView> _Scrollview;
	Ref<SceneObject> _BagTransform, _CardSelectPanel, _CardPosition;
	Vec3 mInventoryLastPos;											// where the loadout rests

	std::vector<std::string> mloadout;								// as on show
	Ref<UICard> mSelectedCollectionCard, mLoadoutReplaceCard;
	int replaceCardIndex = 0;										// place of the second in its grid
	bool mIsBagItemsPopulated = false, mIsCollectionItemsPopulated = false, mIsLockedItemsPopulated = false;
	bool isLoadOutAnimating = false, isSavingLoadout = false;
	float initialBagGridWidth = 0.0f, bagGridLoadoutWidth = 168.0f;	// of a cell, without and with a choice to make
};
