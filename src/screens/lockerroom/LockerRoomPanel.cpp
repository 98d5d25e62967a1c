#include "screens/lockerroom/LockerRoomPanel.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/CostumeBundle.h"
#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "avatar/figure/PrototypePlayer.h"
#include "economy/bags/TDItemsHistoryManager.h"
#include "economy/energy/LivesRefillPanel.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/sound/AudioController.h"
#include "modes/wardrobe/UISwazzleInventory.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiListener.h"
#include "platform/ui/UiPanel.h"
#include "player/profile/Data.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "screens/lockerroom/ItemSlot.h"
#include "screens/lockerroom/LockerRoomLogic.h"
#include "screens/lockerroom/LockerRoomNotification.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(LockerRoomPanel)

using Subcategory = GameItem::Subcategory;

const LockerRoomPanel::Tab LockerRoomPanel::cTabs[] = {
	{&LockerRoomPanel::toggleTShirt,		ArticleType::Shirt,			Subcategory::JerseySS},
	{&LockerRoomPanel::toggleJersey,		ArticleType::Shirt,			Subcategory::JerseyLS},
	{&LockerRoomPanel::toggleHoodie,		ArticleType::Shirt,			Subcategory::Hoodie},
	{&LockerRoomPanel::toggleShorts,		ArticleType::Shorts,		Subcategory::Shorts},
	{&LockerRoomPanel::togglePants,			ArticleType::Shorts,		Subcategory::Pants},
	{&LockerRoomPanel::toggleEyewear,		ArticleType::Eyewear,		Subcategory::Eyewear},
	{&LockerRoomPanel::toggleShoes,			ArticleType::Shoes,			Subcategory::None},
	{&LockerRoomPanel::toggleSocks,			ArticleType::Socks,			Subcategory::None},
	{&LockerRoomPanel::toggleHeadgear,		ArticleType::Hair,			Subcategory::Hair},
	{&LockerRoomPanel::toggleSkinTone,		ArticleType::Skin,			Subcategory::SkinType},
	{&LockerRoomPanel::toggleFace,			ArticleType::Face,			Subcategory::None},
	{&LockerRoomPanel::toggleFacialHair,	ArticleType::FacialHair,	Subcategory::FacialHair},
	{&LockerRoomPanel::toggleCostumeBundle,	ArticleType::CostumeBundle,	Subcategory::None},
};

std::optional<ArticleType>& LockerRoomPanel::mCurrentlySelectedArticle()
{
	struct Selected { std::optional<ArticleType> mType; };
	return State<Selected>().mType;
}

// Life ---------------------------------------------------------------------------------------------------------------

void LockerRoomPanel::Created()
{
	GuiSingleton::Created();
	CostumeBundle::OnLockStatus().Add(*this, [this](ArticleType inType, bool inIsLocked) {
		if (pObject().pActiveInTree())
			UpdateLockStatus(inType, inIsLocked);
	});
	ShowPart(_BottomPanel, false);
}

void LockerRoomPanel::Started()
{
	GuiSingleton::Started();
	const auto remember = [](const auto& inButton, Vec3& outPosition) {
		if (inButton)
			outPosition = inButton->pTransform().pLocalPosition();
	};
	remember(btnSelectHair, btnHairPos);
	remember(btnSelectShirt, btnShirtPos);
	remember(btnSelectShorts, btnShortsPos);
	remember(btnSelectSocks, btnSocksPos);
	remember(btnSelectSkin, btnSkinPos);

	const auto objectOf = [](const Ref<TDWidget>& inWidget) { return inWidget ? Ref<SceneObject>(inWidget->pObject()) : nullptr; };
	AddGroup(btnSelectFace, toggleHeadgear);
	AddGroup(btnSelectShirt, toggleTShirt);
	AddGroup(objectOf(btnSelectShorts), toggleShorts);
	AddGroup(objectOf(btnSelectShoes), toggleShoes);
	AddGroup(btnSelectAvatar, toggleFace);
	AddGroup(btnSelectCostume, toggleCostumeBundle);
	for (const Tab& tab : cTabs)
		if (const Ref<Toggle> toggle = this->*tab.mToggle)
			toggle->OnChange.Add(*this, [this](Toggle&) { OnItemTabValueChange(); });
	if (btnHome)
		UiListener::Of(*btnHome).OnClick.Add(*this, [this](SceneObject&) { HandleOnHomeClicked(); });
	if (btnSelectOutfits)
		UiListener::Of(*btnSelectOutfits).OnPressBegan.Add(*this, [this](SceneObject&) { HandleOnOutfitTabSelected(nullptr); });
	UiMainMenu::AddListener(CallbackTo<&LockerRoomPanel::OnMainMenuLoaded>(*this));
	OnDeselectingArticleTab.Add(*this, &LockerRoomPanel::OnDeselectingArticleTabCallback);
}

/// The button of a group opens the group's first tab.
void LockerRoomPanel::AddGroup(Ref<SceneObject> inButton, Ref<Toggle> inFirst)
{
	if (!inButton || !inFirst)
		return;
	mGroups.emplace_back(inButton, inFirst);
	UiListener::Of(*inButton).OnClick.Add(*this, [this, inFirst](SceneObject&) { TurnOn(*inFirst); });
}

/// Tabs of other groups are hidden, where they neither hear of each other nor tell.
void LockerRoomPanel::TurnOn(Toggle& inToggle)
{
	mIsSwitching = true;
	for (const Tab& tab : cTabs)
		if (const Ref<Toggle> toggle = this->*tab.mToggle)
			toggle->pValue(toggle == inToggle);
	mIsSwitching = false;
	OnItemTabValueChange();
}

void LockerRoomPanel::OnMainMenuLoaded()
{
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenLoaded.AddOnce(*this, &LockerRoomPanel::OnLockerRoomLoaded);
}

void LockerRoomPanel::OnLockerRoomLoaded(MainScreenType inType)
{
	ShowPart(cannotEquipGroup, false);
	ForgetTriedOn();
	if (inType == MainScreenType::LOCKERROOM)
		mCallDeselectCallback = true;
}

void LockerRoomPanel::ForgetTriedOn()
{
	ShowPart(lockMessageGroup, false);
	lockStatus.clear();
	for (const Ref<ItemSlot>& slot : mSlots)
		if (slot && slot->article())
			slot->SetItem(slot->article(), false);					// marked is what the figure wears now
}

void LockerRoomPanel::OnShown()
{
	GuiSingleton::OnShown();
	if (const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer())
		player->pObject().pActive(true);
	if (PlayerModelAligner::HasInstance())
		PlayerModelAligner::Instance().PlayIdleAnimation();
	SetDummyState(false);
	HidePanelContents(true);
	StartRoutine(HideTransition());
	LivesRefillPanel::HideEnergyPanel();
	SetGenderTabStatus();
	ShowMarks();
}

Routine LockerRoomPanel::HideTransition()
{
	while (!OnSelectingArticleTab.pHasListeners())
		co_await NextFrame{};
	if (toggleTShirt && _CurrentArticleType == ArticleType::Shirt && _CurrentArticleSubType == Subcategory::None)
		TurnOn(*toggleTShirt);										// the first visit: no tab was open yet
	else
		HandleOnArticleTabSelected(_CurrentArticleType, _CurrentArticleSubType);
}

Routine LockerRoomPanel::StartTutorial()							{ co_await Seconds{0.5f}; }

// Gender -------------------------------------------------------------------------------------------------------------

void LockerRoomPanel::SetGenderTabStatus()
{
	if (AvatarManager::HasInstance())
		RefreshGenderTabStatus();
}

void LockerRoomPanel::RefreshGenderTabStatus()
{
	const bool isMale = AvatarManager::GetCurrentGender() == Gender::_Male;
	if (_Male_Tab)
		_Male_Tab->pValue(isMale);
	if (_Female_Tab)
		_Female_Tab->pValue(!isMale);
}

void LockerRoomPanel::OnMaleTabClick()
{
	if (!UserData::pIsMale())
		OnGenderChange(true);
}

void LockerRoomPanel::OnFemaleTabClick()
{
	if (UserData::pIsMale())
		OnGenderChange(false);
}

// Tabs ---------------------------------------------------------------------------------------------------------------

void LockerRoomPanel::OnItemTabValueChange()
{
	for (const Tab& tab : cTabs)
		if (const Ref<Toggle> toggle = this->*tab.mToggle; !mIsSwitching && toggle && toggle->pValue())
		{
			const bool isOpen = tab.mType == _CurrentArticleType && tab.mSubCategory == _CurrentArticleSubType;
			return isOpen ? void() : HandleOnArticleTabSelected(tab.mType, tab.mSubCategory);		// two toggles tell of each change
		}
}

void LockerRoomPanel::HandleOnArticleTabSelected(ArticleType inType, Subcategory inSubCategory)
{
	ShowPart(cannotEquipGroup, false);
	if (!AudioController::IsPlayingSound("Click_Small"))
		AudioController::PlaySFX("Click_Small");
	if (mCallDeselectCallback)
		OnDeselectingArticleTab(_CurrentArticleType, _CurrentArticleSubType);
	_CurrentArticleType = inType;
	_CurrentArticleSubType = inSubCategory;
	ShowTabs();
	OnSelectingArticleTab(inType, inSubCategory);
}

void LockerRoomPanel::HandleOnOutfitTabSelected(const OutfitData* inOutfit)	{ OnSelectingOutfitsTab(inOutfit); }

/// The tabs of a group stand in a row of their own.
void LockerRoomPanel::ShowTabs()
{
	Ref<SceneObject> openRow;
	for (const Tab& tab : cTabs)
		if (const Ref<Toggle> toggle = this->*tab.mToggle)
		{
			toggle->pObject().pActive(!ArticlesOf(tab.mType, tab.mSubCategory).empty());
			if (tab.mType == _CurrentArticleType && (!openRow || tab.mSubCategory == _CurrentArticleSubType))
				openRow = toggle->pObject().pParent();
		}
	for (const Tab& tab : cTabs)
		if (const Ref<Toggle> toggle = this->*tab.mToggle)
			if (const Ref<SceneObject> row = toggle->pObject().pParent())
			{
				row->pActive(row == openRow);
				if (const Ref<Layout> layout = row->Get<Layout>())
					layout->LayOutLater();
			}
	for (const auto& [button, first] : mGroups)
		ShowPart(button->Child("Chosen"), first->pObject().pParent() == openRow);
}

void LockerRoomPanel::OnDeselectingArticleTabCallback(ArticleType inType, Subcategory)
{
	const auto index = static_cast<size_t>(inType);
	if (index < _NotificationSprites.size() && _NotificationSprites[index])
		_NotificationSprites[index]->pObject().pActive(false);
}

void LockerRoomPanel::ResetArticleSelectButtons()
{
	const auto putBack = [](const auto& inButton, Vec3 inPosition) {
		if (inButton)
			inButton->pTransform().pLocalPosition(inPosition);
	};
	putBack(btnSelectHair, btnHairPos);
	putBack(btnSelectShirt, btnShirtPos);
	putBack(btnSelectShorts, btnShortsPos);
	putBack(btnSelectSocks, btnSocksPos);
	putBack(btnSelectSkin, btnSkinPos);
}

// Clothes ------------------------------------------------------------------------------------------------------------

/// Hats are headgear as hair is, and tank tops leave the arms bare as short sleeves do: they have no tabs of their own.
static bool StandsUnder(const AbstractArticle& inArticle, Subcategory inSubCategory)
{
	switch (inArticle.subCategory)
	{
		case Subcategory::Hat:
		case Subcategory::Headband:	return inSubCategory == Subcategory::Hair;
		case Subcategory::TShirt:
		case Subcategory::None:		return inSubCategory == Subcategory::JerseySS;
		default:					return inSubCategory == inArticle.subCategory;
	}
}

std::vector<Ref<AbstractArticle>> LockerRoomPanel::ArticlesOf(ArticleType inType, Subcategory inSubCategory)
{
	if (inType == ArticleType::Ball || !ArticleCatalogue::pIsReady())
		return {};
	auto articles = CatalogueManager::GetArticleList(inType);
	if (inSubCategory != Subcategory::None)
		std::erase_if(articles, [&](const auto& inArticle) { return !StandsUnder(*inArticle, inSubCategory); });
	return articles;
}

void LockerRoomPanel::SetOptionMode(ArticleType inType, Subcategory inSubCategory)
{
	SetDummyState(inType != ArticleType::Ball);
	FillSlots(ArticlesOf(inType, inSubCategory));
	SetDummyState(false);
	const bool isFirst = !mCurrentlySelectedArticle();
	mCurrentlySelectedArticle() = inType;
	RefreshArticlesCount(!isFirst);
}

/// What the player owns comes first.
void LockerRoomPanel::FillSlots(const std::vector<Ref<AbstractArticle>>& inArticles)
{
	mCurrentSelectedSlot = nullptr;
	for (const Ref<ItemSlot>& slot : std::exchange(mSlots, {}))
		if (slot)
		{
			slot->pObject().pActive(false);							// it takes no room any more
			slot->pObject().Destroy();
		}
	if (!_Slot || !_ButtonGrid)
		return;
	_Slot->pObject().pActive(false);
	for (const bool owned : {true, false})
		for (const Ref<AbstractArticle>& article : inArticles)
			if (UserData::IsItemOwned(article->ID) == owned)
			{
				const Ref<ItemSlot> slot = Utilities::Instantiate<ItemSlot>(_Slot->pObject(), article->ID, _ButtonGrid->pObject());
				slot->pObject().pActive(true);
				slot->SetItem(article, false);
				mSlots.push_back(slot);
			}
	_ButtonGrid->LayOutNow();
	if (itemDragPanel)
		itemDragPanel->ResetPosition();
}

void LockerRoomPanel::HandleOnItemClicked(ItemSlot& inSlot)
{
	mCurrentSelectedSlot = inSlot;
	const AbstractArticle& article = *inSlot.article();
	if (article.slot() == ArticleType::Face)
		Face::canApplyDefaultSkin() = true;
	if (article.slot() != ArticleType::CostumeBundle)
		UpdateLockStatus(article.slot(), inSlot.Locked());
	for (const Ref<ItemSlot>& slot : mSlots)
		if (slot && slot != inSlot && slot->IsEquipped())
			slot->OnDeSelected(false);
	inSlot.OnSelected();
	OnArticleSelect(inSlot);
	ShowMarks();
}

void LockerRoomPanel::HandleOnOutfitClicked(ItemSlot& inSlot)
{
	mCurrentSelectedSlot = inSlot;
	OnOutfitSelect(inSlot);
}

void LockerRoomPanel::UpdateLockStatus(ArticleType inType, bool inIsLocked)
{
	lockStatus[inType] = inIsLocked;
	ShowPart(lockMessageGroup, CanShowLockMessage());
}

bool LockerRoomPanel::CanShowLockMessage() const
{
	return lockStatus.empty() || std::any_of(lockStatus.begin(), lockStatus.end(), [](const auto& inEntry) { return inEntry.second; });
}

void LockerRoomPanel::HidePanelContents(bool inStatus)
{
	ShowPart(_AvatarItemsParent, inStatus);
	ShowPart(_CustomJersey, !inStatus);
}

void LockerRoomPanel::OnClickCustomJersey()
{
	HidePanelContents(false);
	if (_LockerLogic)
		_LockerLogic->HandleOnCustomJerseyToggle(true);
}

void LockerRoomPanel::SetDummyState(bool inState)
{
	ShowPart(_ArticleDummyMask, inState);
	ShowPart(_ItemPanelDummyMask, inState);
}

// What is new --------------------------------------------------------------------------------------------------------

void LockerRoomPanel::RefreshArticlesCount(bool inRemoveFromHistory)
{
	const auto history = TDItemsHistoryManager::GetAllItemsForType(TDItemsHistoryManager::_AvatarItemsID);
	if (history.empty())
		return;
	auto& counts = _ArticlesCount._SubCategoryCount;
	for (auto& count : counts)
		count.Reset();
	for (const auto& entry : history)
	{
		const Ref<AbstractArticle> article = CatalogueManager::GetArticleByID(entry._Id);
		const auto count = std::find_if(counts.begin(), counts.end(), [&](const auto& inCount) { return article && inCount._Type == article->slot(); });
		if (count == counts.end())
			continue;
		if (inRemoveFromHistory && count->_Type == mCurrentlySelectedArticle())
		{
			TDItemsHistoryManager::RemoveItem(entry._Id);
			count->Reset();
			continue;
		}
		count->_Count += entry._Quantity;
		count->SetActiveAndText();
	}
}

void LockerRoomPanel::ShowMarks()
{
	const auto counts = CatalogueManager::GetNewItemCountForArticleType();
	for (const NotificationContainers& container : notificationContainers)
		if (container.notification)
		{
			LockerRoomNotification::newArticleDic() = counts;		// each empties it
			container.notification->OnNewItemSave();
		}
}

void LockerRoomPanel::DisableArticleNotification(ArticleType inType)
{
	std::erase_if(Data::Persistent()._Articles, [&](const Articles& inArticle) { return inArticle._ArticleType == EnumName(inType); });
}

// Ways out -----------------------------------------------------------------------------------------------------------

void LockerRoomPanel::HandleOnCashClick()							{ UiLoadingCursor::Show(false); }
void LockerRoomPanel::HandleOnCrownClick()							{ UiLoadingCursor::Show(false); }

void LockerRoomPanel::OnMoveFromLockerRoom()
{
	mCallDeselectCallback = false;
	OnDeselectingArticleTab(_CurrentArticleType, _CurrentArticleSubType);
}

void LockerRoomPanel::OnClickGetMore()
{
	TDAnalyticsManager::SendCustomEvent("LockerRoom", {{"LockerRoomEvent", "GetMoreBagFromLockerRoom"}});
	OnDeselectingArticleTab(_CurrentArticleType, _CurrentArticleSubType);
	const Ref<UISwazzleInventory> wardrobe = Scenes::First<UISwazzleInventory>(true);
	if (!wardrobe)
		return;
	wardrobe->OnDidHide.AddOnce(*this, &LockerRoomPanel::HandleOnWardrobeClosed);
	wardrobe->Show(true);
	wardrobe->ShowCostume(SwazzleWardrobe::TriedOn(mCurrentSelectedSlot && mCurrentSelectedSlot->article() ? mCurrentSelectedSlot->article()->ID : ""));
}

void LockerRoomPanel::HandleOnWardrobeClosed(GuiPanel& inWardrobe)
{
	inWardrobe.OnDidHide.Remove(*this, &LockerRoomPanel::HandleOnWardrobeClosed);
	if (!_LockerLogic || !isShown)
		return;
	_LockerLogic->HandleWardrobeClosed();
	ShowMarks();
	for (auto& [type, isLocked] : lockStatus)
		if (const Ref<AbstractArticle> worn = Mannequin::Instance()[type])
			isLocked = !UserData::IsItemOwned(worn->ID);
	ShowPart(lockMessageGroup, CanShowLockMessage());
}
