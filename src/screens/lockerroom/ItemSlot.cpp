#include "screens/lockerroom/ItemSlot.h"

#include "avatar/articles/ArticleAsset.h"
#include "avatar/articles/CostumeBundle.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/PreviousPlayerData.h"
#include "player/profile/UserData.h"
#include "screens/lockerroom/LockerRoomPanel.h"
#include "ui/panels/ScreenParts.h"

REGISTER(ItemSlot)

Event<>& ItemSlot::OnCustomization()
{
	struct Customizations { Event<> mOnCustomization; };
	return State<Customizations>().mOnCustomization;
}

// What it shows ------------------------------------------------------------------------------------------------------

void ItemSlot::SetItem(Ref<AbstractArticle> inArticleData, bool inIsPurchaseble)
{
	_isOutfit = false;
	_article = inArticleData;
	_isPurchaseble = inIsPurchaseble;
	_locked = !UserData::IsItemOwned(_article->ID);
	_name = _article->name;
	keyID = _article->ID;
	stadiumTierUnlock = _article->stadiumTierUnlock;
	const bool isCostume = _article->slot() == ArticleType::CostumeBundle;
	if (exclusiveCostumeLabel)
	{
		exclusiveCostumeLabel->pObject().pActive(isCostume);
		if (isCostume)
			exclusiveCostumeLabel->pText(Localization::Text("costume_" + keyID));
	}
	const auto* costume = dynamic_cast<const CostumeBundle*>(_article.Get());
	_isEquipped = Mannequin::HasInstance() && (costume ? costume->pIsWorn() : Mannequin::IsEquippedItem(*_article));
	UpdateUI();
	const auto newItems = PreviousPlayerData::GetNewItems();
	SetNewItemSprite(false);
	SetBaseRarity();
	if (std::find(newItems.begin(), newItems.end(), keyID) != newItems.end())
		SetNewItemSprite(true);
}

void ItemSlot::SetOutfit(const OutfitData& inOutfitData, bool inIsPurchaseble)
{
	_isOutfit = true;
	_article = nullptr;
	_outfit = inOutfitData;
	_isPurchaseble = inIsPurchaseble;
	_cost = inOutfitData._Cost;
	_name = inOutfitData.name;
	keyID = inOutfitData.ID;
	_isSale = inOutfitData.isSale;
	mCurrencyType = inOutfitData.pCurrencyType;
	_locked = !inOutfitData.isOwned();
	_isEquipped = inOutfitData.IsWearingOutfit(Mannequin::Instance()) && !_locked;
	UpdateUI();
}

void ItemSlot::UpdateUI()
{
	_isOutfit ? SetOutfitUI() : SetArticleUI();
	ShowPart(_EquipedGroup, _isEquipped);
	ShowPart(_LockedState, _locked && !Preferences::Has("items_unlocked"));
	if (!_locked)
		return;
	const bool isCostume = _article && _article->slot() == ArticleType::CostumeBundle;
	ShowPart(_ArenaLockGroup, !isCostume);
	ShowPart(_CostumeLockGroup, isCostume);
}

void ItemSlot::SetNewItemSprite(bool inEnable)
{
	_isNew = inEnable;
	ShowPart(_NewItemSprite, inEnable);
}

void ItemSlot::OnLocalize()
{
	if (arenaUnlockTier)
		arenaUnlockTier->pText(Localization::Text("arena") + " " + std::to_string(stadiumTierUnlock));
}

// The picture --------------------------------------------------------------------------------------------------------

void ItemSlot::SetArticleUI()
{
	OnLocalize();
	LoadArticleTexture();
}

void ItemSlot::SetOutfitUI()
{
	LoadIcon("lockerroomflags/" + keyID);
}

void ItemSlot::LoadArticleTexture()
{
	if (!_article || !iconTexture)
		return;
	if (!_article->previewImgId.empty())
		return LoadIcon(PictureForPlayer(_article->previewImgId));
	if (const Ref<LockerRoomPanel> panel = LockerRoomPanel::Instance(); panel && panel->defaultTexture)
	{
		iconTexture->pTexture(panel->defaultTexture);
		iconTexture->FitPicture();
	}
	iconTexture->pEnabled(true);
	ShowPart(loadingCursor, false);
}

void ItemSlot::LoadIcon(const std::string& inPath)
{
	if (std::exchange(mPicture, inPath) == inPath && _TextureLoaded)
		return;
	_TextureLoaded = false;
	if (iconTexture)
		iconTexture->pEnabled(false);
	ShowPart(loadingCursor, true);
	ResourceManager::Load(inPath, CallbackTo<&ItemSlot::OnIconLoadEvent>(*this));
}

void ItemSlot::OnIconLoadEvent(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	ShowPart(loadingCursor, false);
	if (inEvent == ResourceEvent::ERROR)
		return TDDebug::LogError("Failed to load the icon texture for " + inPath, TDDebug::Mask::None, TDDebug::Priority::Low);
	if (inPath != mPicture || !iconTexture)							// the slot shows something else by now
		return;
	iconTexture->pTexture(inObject && inObject.As<Texture>() ? AssetOf<Texture>(inObject) : AssetOf<Texture>());
	_TextureLoaded = pObject().pActiveInTree();
	const auto size = std::find_if(_SizeInfo.begin(), _SizeInfo.end(), [&](const ArticleSizeInfo& info) { return _article && info._Type == _article->slot(); });
	if (size != _SizeInfo.end())
	{
		iconTexture->pWidth(static_cast<int>(size->_IconSize.x));
		iconTexture->pHeight(static_cast<int>(size->_IconSize.y));
	}
	iconTexture->pEnabled(true);
}

Vec3 ItemSlot::GetNewSize(Vec2 inSize, Vec2 inTargetSize)
{
	if (inSize.x <= inTargetSize.x && inSize.y <= inTargetSize.y)
		return {inSize.x, inSize.y, 0.0f};
	if (inSize.x > inSize.y)
		return {inTargetSize.x, inTargetSize.x / (inSize.x / inSize.y), 1.0f};
	if (inSize.x < inSize.y)
		return {inTargetSize.y / (inSize.y / inSize.x), inTargetSize.y, 1.0f};
	return inSize.x > inTargetSize.x ? Vec3{inTargetSize.y, inTargetSize.y, 1.0f} : Vec3{inSize.x, inSize.y, 0.0f};
}

// How rare it is -----------------------------------------------------------------------------------------------------

void ItemSlot::SetBaseRarity()
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto item = items.find(keyID);
	if (item == items.end() && _article->slot() != ArticleType::CostumeBundle)
		return ShowPart(rarityData.mainContainer, false);
	const std::string rarity = item != items.end() ? EnumName(item->second.rarity) : _article->rarity;
	Color color{0.0f, 0.0f, 0.0f, 0.0f};
	for (const RarityData::ColorData& data : rarityData.colorData)
		if (EnumName(data.rarity) == rarity)
		{
			color = data.baseColor;
			break;
		}
	SetRarityData(color, rarity);
}

void ItemSlot::SetRarityData(Color inRarityColor, const std::string& inRarity)
{
	if (rarityData.label)
		rarityData.label->pText(Localization::Text(inRarity));
	for (const Ref<Sprite>& base : {rarityData.cardBase, rarityData.mainBase})
		if (base)
			base->pColor(inRarityColor);
	ShowPart(rarityData.mainContainer, _article->slot() != ArticleType::Skin && _article->slot() != ArticleType::Face);
}

// Taps ---------------------------------------------------------------------------------------------------------------

void ItemSlot::OnClick()
{
	if (const Ref<LockerRoomPanel> panel = LockerRoomPanel::Instance())
		_isOutfit ? panel->HandleOnOutfitClicked(*this) : panel->HandleOnItemClicked(*this);
}

void ItemSlot::OnSelected()
{
	_isEquipped = true;
	OnCustomization()();
	UpdateUI();
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (player && player->pAnimator)
		player->pAnimator->PlayState(Random::Value() < 0.5f ? PrototypePlayer::LockerRoomFace1 : PrototypePlayer::LockerRoomFace2);
}

void ItemSlot::OnDeSelected(bool inEquippedState)
{
	SetNewItemSprite(false);
	PreviousPlayerData::RemoveItemFromFromPref(keyID);				// he has worn it
	_isEquipped = inEquippedState;
	UpdateUI();
}

void ItemSlot::UpdateSortName()
{
	pObject().pName(_locked ? _name : _isNew ? " " + _name : keyID);
}

std::string ItemSlot::ToString() const
{
	return Format("Name: {0}, keyID: {1}, isEquipted: {2}, isNew: {3}, IsOutfit: {4}, isLocked: {5}, isPurchaseble: {6}", pObject().pName(), keyID, _isEquipped, _isNew,
				  _isOutfit, _locked, _isPurchaseble);
}
