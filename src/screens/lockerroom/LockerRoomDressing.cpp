#include "screens/lockerroom/LockerRoomLogic.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/CostumeBundle.h"
#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "platform/core/Random.h"
#include "platform/ui/Layout.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/PreviousPlayerData.h"
#include "player/profile/UserData.h"
#include "screens/lockerroom/ItemSlot.h"
#include "screens/lockerroom/LockerRoomPanel.h"

#include <algorithm>

using enum ArticleType;

// Marks --------------------------------------------------------------------------------------------------------------

/// A marked place shows something that was only tried on.
void LockerRoomLogic::SetDirty(bool inStatus, std::optional<ArticleType> inType)
{
	if (!mannequin || !inType)
		return;
	switch (*inType)
	{
		case Shirt:		mannequin->pShirtDirty = inStatus; break;
		case Shoes:		mannequin->pShoesDirty = inStatus; break;
		case Socks:		mannequin->pSocksDirty = inStatus; break;
		case Hair:		mannequin->pHairDirty = inStatus; break;
		case Skin:		mannequin->pSkinDirty = inStatus; break;
		case Shorts:	mannequin->pShortsDirty = inStatus; break;
		case Ball:		mannequin->pBallDirty = inStatus; break;
		case Face:		mannequin->pFaceDirty = inStatus; break;
		default:		break;
	}
}

void LockerRoomLogic::SetDirtyFlag(bool inStatus)
{
	for (const ArticleType type : {Shirt, Shoes, Socks, Hair, Skin, Shorts, Ball, Face})
		SetDirty(inStatus, type);
}

// Sounds -------------------------------------------------------------------------------------------------------------

static void Praise()
{
	constexpr float cChance = 0.3f;
	if (Random::Value() <= cChance)
		AudioController::PlaySFX(Sounds::LookingGood, "SFX", {});
}

static void PlayClothChange()
{
	AudioController::PlaySFX(Sounds::ClothChange);
	Praise();
}

void LockerRoomLogic::PlayAudioOnClothingChange(std::optional<ArticleType> inType)
{
	if (inType == Shoes)
		AudioController::PlaySFX(Sounds::FootSound);
	else if (inType && inType != Ball && inType != CostumeBundle)
		AudioController::PlaySFX(Sounds::ClothChange);
	Praise();
}

// Tabs ---------------------------------------------------------------------------------------------------------------

void LockerRoomLogic::HandleOnArticleTabSelected(ArticleType inDefaultType, Subcategory inDefaultSubCategory)
{
	if (currentArticle != inDefaultType)
		SetDirty(true, currentArticle);
	currentArticle = inDefaultType;
	currentSubType = inDefaultSubCategory;
	ShowClosely(inDefaultType);
	RefreshItemPanel();
}

void LockerRoomLogic::RefreshItemPanel()
{
	if (!currentArticle)
		return;
	mCurrentSlot = nullptr;
	if (panel)
		panel->SetOptionMode(*currentArticle, currentSubType.value_or(Subcategory::None));
}

// Slots --------------------------------------------------------------------------------------------------------------

void LockerRoomLogic::HandlePanelOnSelectOption(ItemSlot& inSlot)
{
	if (inSlot.IsNew())
	{
		inSlot.SetNewItemSprite(false);
		RemoveFromNewItemsArray(inSlot);
	}
	if (panel && panel->_ButtonGrid)
		panel->_ButtonGrid->LayOutLater();
	if (mCurrentSlot == inSlot)
		return;
	if (inSlot.isOutfit() && inSlot.IsOwned())
		HandleItemAddAndEquip(true, inSlot);
	else
		UpdateMannequinItem(inSlot);
	if (!inSlot.Locked())
		mHasDressed |= HasChanged();								// his from now on, even if the game ends here
	if (PlayerModelAligner::HasInstance() && (currentArticle == CostumeBundle || currentArticle == Shirt))
		PlayerModelAligner::Instance().ShowAround();
	if (currentArticle == CostumeBundle)
		Mannequin::Instance().PlayCostumeEquipEffect();
	mCurrentSlot = inSlot;
}

void LockerRoomLogic::RemoveFromNewItemsArray(ItemSlot& inSlot)
{
	if (const Ref<AbstractArticle> article = inSlot.article())
		PreviousPlayerData::RemoveItemFromFromPref(article->ID);
}

static bool WearsHelmet(const Mannequin& inFigure)
{
	const auto hair = inFigure.hair();
	return hair && hair->itemType == GameItem::ItemType::Helmet;
}

/// Those that the player has put on himself, also while a helmet has taken them off.
static Ref<AbstractArticle> OwnGlasses()
{
	return CatalogueManager::GetArticleByID(Eyewear, PlayerIOManager::UserData().GetCustomizationName(UserData::EYEWEAR_KEY).AsText());
}

void LockerRoomLogic::UpdateMannequinItem(ItemSlot& inSlot)
{
	if (!mannequin)
		return;
	const bool hadHelmet = WearsHelmet(*mannequin);
	if (inSlot.isOutfit())
	{
		SetDirtyFlag(inSlot.Locked());
		if (inSlot.Locked())
			AudioController::PlaySFX(Sounds::LockedStage);
		inSlot.outfit()->WearOutfit(*mannequin, true);
		return PlayAudioOnClothingChange(currentArticle);
	}
	const ArticleType type = inSlot.article()->slot();
	if (type == Face)
		return OnSelectingFaceArticleType(inSlot);

	PlayClothChange();
	if (!inSlot.Locked())
		PlayerIOManager::UserData().SavePlayerCustomizationByType(type, inSlot.keyID);
	SetDirty(inSlot.Locked(), currentArticle);
	if (type == CostumeBundle)
	{
		for (const auto& costume : ArticleCatalogue::Instance()->costumeBundles)
			if (costume->ID == inSlot.keyID)
				costume->Apply();
	}
	else if (currentArticle)
		PutOn(*currentArticle, inSlot.keyID);
	if (hadHelmet && !WearsHelmet(*mannequin))
		mannequin->ApplyCategory(Eyewear, OwnGlasses());

	if (const auto face = mannequin->face())					// hats and glasses fit the head
	{
		if (currentArticle == Hair && mannequin->hair())
			face->UpdateHeadGearBlendShape(mannequin->hairRenderer, mannequin->hair()->ID);
		else if (currentArticle == Eyewear && mannequin->eyewear())
			face->UpdateEyewearBlendShape(mannequin->eyewearRenderer, mannequin->eyewear()->ID);
	}
	if (inSlot.IsOwned())
		PlayAudioOnClothingChange(currentArticle);
}

void LockerRoomLogic::OnSelectingFaceArticleType(ItemSlot& inSlot)
{
	PlayClothChange();
	SetDirty(false, currentArticle);
	PlayerIOManager::UserData().SavePlayerCustomizationByType(inSlot.article()->slot(), inSlot.keyID);
	if (currentArticle)
		PutOn(*currentArticle, inSlot.keyID);
}

void LockerRoomLogic::PutOn(ArticleType inType, const std::string& inId)
{
	if (mannequin && ArticleCatalogue::Instance())
		mannequin->ApplyCategory(inType, ArticleCatalogue::Instance()->ReadOnlyCopy().GetArticle(inType, inId));
}

void LockerRoomLogic::HandleItemAddAndEquip(bool inSuccess, ItemSlot& inSlot)
{
	if (!inSuccess)
		return TDDebug::LogWarning("Error while purchasing item: " + inSlot.keyID);
	inSlot.Locked(false);
	struct Part { ArticleType mType; bool mIsCounted; };			// among what the player owns
	static constexpr Part cParts[] = {{Shirt, false}, {Socks, true}, {Hair, true}, {Shoes, false}, {Skin, true}, {Shorts, false}, {Eyewear, true}, {Ball, true}, {Face, true}};
	UserData& profile = PlayerIOManager::UserData();
	for (const auto& [type, isCounted] : cParts)
		if (const Ref<AbstractArticle> article = inSlot.outfit() ? (*inSlot.outfit())[type] : nullptr; article && !article->ID.empty())
		{
			profile.SavePlayerCustomizationByType(type, article->ID);
			if (isCounted && !UserData::IsItemOwned(article->ID))
				profile.AddToOwnedItems(article->ID, 1);
		}
	inSlot.UpdateUI();
	UpdateMannequinItem(inSlot);
}

bool LockerRoomLogic::HasChanged()
{
	if (!mannequin)
		return false;
	bool changed = false;
	LocalPlayerData& player = UserData::mPlayer();
	const auto hair = mannequin->hair();
	const bool triesHair = hair && !UserData::IsItemOwned(hair->ID);		// a helmet that isn't his costs nobody his glasses
	for (const Ref<AbstractArticle>& worn : mannequin->GetAppliedData())
	{
		const Ref<AbstractArticle> article = triesHair && worn && worn->slot() == Eyewear ? OwnGlasses() : worn;
		if (article && article->slot() != Ball && UserData::IsItemOwned(article->ID))
			changed |= CatalogueManager::Instance().FilterEquippedItems(player.equippedItems, *article);
	}
	if (changed)
		SwazzleWardrobe::KeepLook(player.equippedItems);
	return changed;
}
