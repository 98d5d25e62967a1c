#include "economy/balls/UIInventory.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "economy/balls/UIBallDetailPopup.h"
#include "framework/log/TDDebug.h"
#include "gameplay/kick/BallSystemManager.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"
#include "player/backend/GSEquipment.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/BallProgress.h"
#include "player/profile/PlayerRecord.h"
#include "player/profile/UserData.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIInventory)

using CardName = UICard::CardName;

namespace
{
	struct Screen { Ref<UIInventory> mInstance; };

	bool Holds(const std::vector<std::string>& inIds, const std::string& inId)		{ return std::ranges::find(inIds, inId) != inIds.end(); }
}

void UIInventory::Created()
{
	State<Screen>().mInstance = *this;
	if (!initialBagGridWidth)
		initialBagGridWidth = _BagTable->pCellWidth();
	GuiPanel::Created();
	UIBallDetailPopup::OnUpgradeClicked().AddOnce(*this, &UIInventory::OnUpGradeClicked);
}

Ref<UICard> UIInventory::pSelectedCollectionCard()
{
	const Ref<UIInventory> screen = State<Screen>().mInstance;
	return screen ? screen->mSelectedCollectionCard : Ref<UICard>();
}

void UIInventory::Open()
{
	if (const Ref<UIInventory> screen = State<Screen>().mInstance)
		return screen->Initialize();
	OpenScreen<UIInventory>("store/Panel - Inventory", GuiManager::Instance()._Root, [](UIInventory& inScreen) { inScreen.Initialize(); });
}

void UIInventory::Initialize()
{
	PlayerRecord::ShareBalls();
	if (!isShown)
		Show(true);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->OnScreenChanged.AddOnce(*this, &UIInventory::HandleOnScreenChanged);
	PopulateMyBagItems();
	PopulateMyCollectionItems();
	PopulateLockedItems();
}

void UIInventory::HandleOnScreenChanged(MainScreenType inType)
{
	if (inType == MainScreenType::INVENTORY || !isShown)
		return;
	OnLeaveInventory();
	Hide(true);
}

void UIInventory::OnClose()
{
	if (UICard::_IsLoadoutMode() && !isLoadOutAnimating)
		return OnRevert();
	OnLeaveInventory();
	Hide(true);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->ShowScreenType(MainScreenType::MAINMENU);
}

// Cards --------------------------------------------------------------------------------------------------------------

void UIInventory::Listen(UICard& ioCard, CardName inKind)
{
	ioCard.OnUseClick.Clear();
	ioCard.OnLoadoutItemSelected.Clear();
	if (inKind == CardName::BALLCOLLECTION)
		ioCard.OnUseClick.Add(*this, &UIInventory::OnClickUse);
	else
	{
		ioCard.OnUseClick.Add(*this, &UIInventory::OnWearClicked);
		ioCard.OnLoadoutItemSelected.Add(*this, &UIInventory::OnLoadoutItemSelected);
	}
}

UICard& UIInventory::InstantiateCard(Grid& inGrid, CardName inKind, const std::string& inId, bool inIsOwned)
{
	const Ref<UICard> card = Utilities::Instantiate<UICard>(Ref(_Card->pObject()), "Card_" + inId, inGrid.pObject());
	Listen(*card, inKind);
	card->OnCardClick.Add(*this, &UIInventory::OnCardClicked);
	card->pObject().pActive(true);
	card->Init(inKind);
	if (inIsOwned)
		FillCard(*card, inId, inKind == CardName::BALLLOADOUT ? 0 : 1);
	else
		card->SetItemsInCard(inId, 1, 1, {}, inId, false, "", UICard::BagWith(inId));
	return *card;
}

void UIInventory::FillCard(UICard& ioCard, const std::string& inId, int inCount)
{
	const BallProgress progress = BallProgress::Of(inId);
	ioCard.SetItemsInCard(inId, inCount, progress.mLevel, progress.Part(), inId, true, progress.Text(), "");
}

std::vector<Ref<UICard>> UIInventory::BagCards() const				{ return _BagTable->AllBelow<UICard>(true); }

void UIInventory::PopulateMyBagItems()
{
	if (std::exchange(mIsBagItemsPopulated, true))
		return;
	mloadout = UserData::mPlayer().loadout;
	for (size_t i = 0; i < mloadout.size(); ++i)
		InstantiateCard(*_BagTable, CardName::BALLLOADOUT, mloadout[i], true).pObject().pName(std::to_string(i));
	ShowWorn();
	RepositionBagGrid(false);
}

/// Of the loadout he plays with one ball.
void UIInventory::ShowWorn()
{
	for (const Ref<UICard>& card : BagCards())
		card->ShowWorn(card->pCardId() == SwazzleManager::Instance().userData.EquippedBall);
}

void UIInventory::OnWearClicked(UICard& inCard)
{
	SwazzleWardrobe::Wear(inCard.pCardId());
	ShowWorn();
}

void UIInventory::PopulateMyCollectionItems()
{
	if (std::exchange(mIsCollectionItemsPopulated, true))
		return;
	const LocalPlayerData& player = UserData::mPlayer();
	std::vector<const GameItem*> balls = BallSystemManager::pBalls();
	std::ranges::stable_sort(balls, std::ranges::greater(), &GameItem::rarity);
	for (const GameItem* ball : balls)
		if (!Holds(player.loadout, ball->_id) && player.inventory.contains(ball->_id))
			InstantiateCard(*_CollectionTable, CardName::BALLCOLLECTION, ball->_id, true);
	ShowPart(_CollectionTable->pObject().pParent(), !_CollectionTable->pObject().pChildren().empty());
	_CollectionTable->LayOutLater();
	_ParentTable->LayOutLater();
	OnStartReposition();
}

void UIInventory::PopulateLockedItems()
{
	if (std::exchange(mIsLockedItemsPopulated, true))
		return;
	const LocalPlayerData& player = UserData::mPlayer();
	std::vector<const GameItem*> balls = BallSystemManager::pBalls();
	std::ranges::stable_sort(balls, std::ranges::less(), &GameItem::stadiumTierUnlock);
	bool hasCards = false;
	for (const GameItem* ball : balls)
		if (!Holds(player.loadout, ball->_id) && !player.inventory.contains(ball->_id) && !UICard::_IsLoadoutMode())
		{
			InstantiateCard(*_LockedGrid, CardName::BALLCOLLECTION, ball->_id, false);
			hasCards = true;
		}
	ShowPart(_LockedGrid->pObject().pParent(), hasCards);
	_LockedGrid->LayOutLater();
	_ParentTable->LayOutLater();
	OnStartReposition();
}

void UIInventory::OnUpGradeClicked(UICard& inCard)
{
	inCard.Init(inCard.pCurrentCardData()._Name);
	FillCard(inCard, inCard.pCardId(), 1);
	ShowWorn();
}

/// While there is a choice to make, the cards stand closer and leave room for the ball that is to come in.
void UIInventory::RepositionBagGrid(bool inIsLoadOut)
{
	_BagTable->pCellWidth(inIsLoadOut ? bagGridLoadoutWidth : initialBagGridWidth);
	_BagTable->LayOutNow();
	_BagTable->pEnabled(false);
	_ParentTable->LayOutLater();
}

void UIInventory::OnStartReposition()
{
	if (!_BagTransform || !_Scrollview)
		return;
	for (const Ref<Layout>& part : _ParentTable->AllBelow<Layout>(true))
		part->LayOutLater();
	_ParentTable->LayOutNow();										// else the scroll view measures cards that lie on a heap
	ScrollTo(*_Scrollview, pObject(), *_BagTransform, mInventoryLastPos, 15.0f);
}

// A ball changes places ----------------------------------------------------------------------------------------------

void UIInventory::OnClickUse(UICard& inCard)
{
	_Scrollview->pEnabled(false);
	OnStartReposition();
	mSelectedCollectionCard = inCard;
	ShowPart(_CardSelectPanel, true);
	if (_Animator)
		_Animator->Trigger("BallBase_In");
	inCard.pObject().SetParent(_CardPosition, Placement::KeepLocal);
	inCard.pTransform().pLocalPosition({});
	inCard.Animate("Click_Use");
	inCard.Animate("BallS_Load");
	inCard.SetCardStats();
	for (const Ref<UICard>& card : BagCards())
	{
		card->Animate("Swap_TagIdle");
		card->SetLoadoutStats();
	}
	RepositionBagGrid(true);
}

void UIInventory::OnLoadoutItemSelected(UICard& inCard)
{
	if (isLoadOutAnimating || !mSelectedCollectionCard || mSelectedCollectionCard->pCardId().empty())
		return;
	mLoadoutReplaceCard = inCard;
	StartRoutine(OnRotatingAnimStart(0.5f));
}

/// The chosen ball flies to the place of the other one, and turns twice on its way.
Routine UIInventory::OnRotatingAnimStart(float inAnimTime)
{
	isLoadOutAnimating = true;
	const Ref<UICard> chosen = mSelectedCollectionCard, replaced = mLoadoutReplaceCard;
	const Ref<SceneObject> chosenParent = chosen->pObject().pParent(), replacedParent = replaced->pObject().pParent();
	replaceCardIndex = replaced->pObject().pSiblingIndex();
	const Ref<SceneObject> above = _CardSelectPanel ? _CardSelectPanel : Ref(pObject());		// drawn over the list
	chosen->pObject().SetParent(above);
	replaced->pObject().SetParent(above);
	const Vec3 start = chosen->pTransform().pLocalPosition(), end = replaced->pTransform().pLocalPosition();
	for (float time = 0.0f; time <= inAnimTime && chosen && replaced;)
	{
		time += Time::pStep();
		const float part = Clamp01(time / inAnimTime);
		chosen->pTransform().pLocalPosition(Blend(start, end, part));
		chosen->pTransform().pLocalEuler({0.0f, 720.0f * part, 0.0f});
		co_await NextFrame{};
	}
	isLoadOutAnimating = false;
	if (!chosen || !replaced)
		co_return OnBallSwapRevert(false);							// a card has gone: all is made anew
	chosen->pTransform().pLocalEuler({});
	chosen->pObject().SetParent(chosenParent);
	replaced->pObject().SetParent(replacedParent);
	OnAnimDone();
}

/// The chosen ball is worn from now on, and keeps the place of the other one.
void UIInventory::ChangeLoadout()
{
	const std::string& chosen = mSelectedCollectionCard->pCardId();
	std::ranges::replace(mloadout, mLoadoutReplaceCard->pCardId(), chosen);
	UserData::mPlayer().SetLoadout(mloadout);
	SwazzleWardrobe::Wear(chosen);
}

void UIInventory::OnAnimDone()
{
	UICard &chosen = *mSelectedCollectionCard, &replaced = *mLoadoutReplaceCard;
	UICard::_IsLoadoutMode() = false;
	replaced.Animate("Swap_TagIdleOff");
	ShowPart(replaced._StasWidget, false);
	ChangeLoadout();

	chosen.pObject().pActive(false);
	replaced.pObject().SetParent(_CollectionTable->pObject(), Placement::KeepLocal);
	chosen.pObject().SetParent(_BagTable->pObject(), Placement::KeepLocal);
	chosen.pObject().pSiblingIndex(replaceCardIndex);
	const auto become = [this](UICard& ioCard, CardName inKind) {
		ioCard.Init(inKind);
		Listen(ioCard, inKind);
	};
	become(chosen, CardName::BALLLOADOUT);
	become(replaced, CardName::BALLCOLLECTION);
	replaced.ShowWorn(false);
	ShowWorn();
	ShowPart(_CardSelectPanel, false);
	DestroyChildren(*_CardPosition);
	if (!std::exchange(isSavingLoadout, true))
		GSEquipment::SaveLoadout(mloadout, CallbackTo<&UIInventory::OnLoadoutSaved>(*this));
}

void UIInventory::OnLoadoutSaved(const std::vector<std::string>& inLoadout)
{
	isSavingLoadout = false;
	if (inLoadout.empty())
		return;
	UserData::mPlayer().SetLoadout(inLoadout);
	for (const Ref<UICard>& card : BagCards())
		card->pObject().pActive(true);
	if (mSelectedCollectionCard)
		mSelectedCollectionCard->Animate("Swap_Transition");
	_Scrollview->pEnabled(true);
	if (!UICard::_IsLoadoutMode())
		ResetAnimation();
	for (const Ref<UICard>& card : _CollectionTable->AllBelow<UICard>())
		card->SetLoadoutStats();
	_CollectionTable->LayOutLater();
	_ParentTable->LayOutLater();
	if (mloadout != inLoadout && !UICard::_IsLoadoutMode() && !std::exchange(isSavingLoadout, true))		// changed again meanwhile
		GSEquipment::SaveLoadout(mloadout, CallbackTo<&UIInventory::OnLoadoutSaved>(*this));
}

// Back again ---------------------------------------------------------------------------------------------------------

void UIInventory::ClearMenu()
{
	const auto clear = [](const Ref<Grid>& inGrid, bool& outIsPopulated) {
		DestroyChildren(inGrid->pObject());
		outIsPopulated = false;
	};
	clear(_CollectionTable, mIsCollectionItemsPopulated);
	if (UICard::_IsLoadoutMode())
		return;
	clear(_BagTable, mIsBagItemsPopulated);
	clear(_LockedGrid, mIsLockedItemsPopulated);
}

void UIInventory::OnBallSwapRevert(bool inIsLeaving)
{
	if (!UICard::_IsLoadoutMode() || isLoadOutAnimating)
		return;
	ClearMenu();
	mSelectedCollectionCard = nullptr;
	_Scrollview->pEnabled(true);
	ShowPart(_CardSelectPanel, false);
	if (!inIsLeaving)
		return OnRevertChanges();
	UICard::_IsLoadoutMode() = false;
	ResetAnimation();
}

void UIInventory::OnRevertChanges()
{
	UICard::_IsLoadoutMode() = false;
	Initialize();
	DestroyChildren(*_CardPosition);
	ResetAnimation();
}

void UIInventory::ResetAnimation()
{
	for (const Ref<UICard>& card : BagCards())
	{
		card->Animate("Swap_TagIdleOff");
		ShowPart(card->_StasWidget, false);
		card->SetLoadoutStats();
	}
	RepositionBagGrid(false);
}

void UIInventory::OnLeaveInventory()
{
	if (std::exchange(isLoadOutAnimating, false))					// the two balls are on their way
	{
		StopRoutines();
		ChangeLoadout();
		for (const Ref<UICard>& card : {mSelectedCollectionCard, mLoadoutReplaceCard})
			card->pObject().DestroyNow();
	}
	OnBallSwapRevert(true);
	ClearLeaving();
}

void UIInventory::ClearLeaving()
{
	ClearMenu();
	DestroyChildren(*_CardPosition);
	mSelectedCollectionCard = nullptr;
	mloadout.clear();
	_Scrollview->pEnabled(true);
	ShowPart(_CardSelectPanel, false);
}
