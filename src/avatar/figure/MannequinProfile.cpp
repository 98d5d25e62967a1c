#include "avatar/figure/Mannequin.h"

#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/JerseyManager.h"
#include "player/backend/GSEquipment.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

// What the profile says that the player's figure wears, and what goes back into it.

/// Under which kinds of item the profile keeps what is worn in a place; the first that it has counts.
static std::vector<GameItem::ItemType> KindsOf(ArticleType inType)
{
	using enum GameItem::ItemType;
	switch (inType)
	{
		case ArticleType::Skin:			return {SkinType};
		case ArticleType::Hair:			return {GameItem::ItemType::Hair, Helmet};
		case ArticleType::Shirt:		return {HalfSleeve, FullSleeve, Hoodie, TankTop};
		case ArticleType::Shorts:		return {GameItem::ItemType::Shorts, Pants};
		case ArticleType::Socks:		return {GameItem::ItemType::Socks};
		case ArticleType::Shoes:		return {GameItem::ItemType::Shoes};
		case ArticleType::Face:			return {GameItem::ItemType::Face};
		case ArticleType::Eyewear:		return {GameItem::ItemType::Eyewear};
		case ArticleType::FacialHair:	return {GameItem::ItemType::FacialHair};
		default:						return {};
	}
}

static std::string StoredId(const char* inKey)
{
	return PlayerIOManager::UserData().GetCustomizationName(inKey).AsText();
}

std::string Mannequin::GetResolvedCustomizationID(ArticleType inType) const
{
	std::string id;
	if (inType == ArticleType::Ball)
		id = StoredId(UserData::BALL_KEY);
	const auto& equipped = UserData::mPlayer().equippedItems;
	for (const GameItem::ItemType kind : KindsOf(inType))
		if (const auto found = equipped.find(kind); id.empty() && found != equipped.end())
			id = found->second;

	const Ref<AbstractArticle> standard = CatalogueManager::GetDefaultArticleByType(inType);
	if (!standard)
		return id;
	const Catalog& catalog = GSConfiguration::mCatalog();
	const bool isKnown = inType == ArticleType::Face ? catalog.faceItems.contains(id) : catalog.gameItems.contains(id);
	return isKnown ? id : standard->ID;
}

OutfitData Mannequin::GetOutfitData() const
{
	OutfitData outfit;
	for (const ArticleType type : {ArticleType::Hair, ArticleType::Skin, ArticleType::Shirt, ArticleType::Shorts, ArticleType::Socks, ArticleType::Shoes,
								   ArticleType::Ball, ArticleType::Face, ArticleType::FacialHair, ArticleType::Eyewear})
		outfit.Set(type, CatalogueManager::GetArticleByID(type, GetResolvedCustomizationID(type)));
	outfit._Gender = AvatarManager::GetCurrentGender();

	const LocalPlayerData& player = UserData::mPlayer();
	if (!player.publicData.contains(LocalPlayerData::FIRST_EQUIP_KEY))
	{
		GSUserData::SavePlayerData({{LocalPlayerData::FIRST_EQUIP_KEY, "True"}}, {}, true);
		GSEquipment::SaveEquipped(player.equippedItems, {});
	}
	return outfit;
}

void Mannequin::LoadOutfitDataFromDatabase()
{
	outfitLoadedOnce = true;
	const OutfitData outfit = GetOutfitData();
	outfit.WearOutfit(*this);
	for (const ArticleType type : {ArticleType::FacialHair, ArticleType::Eyewear})
		ApplyCategory(type, outfit[type]);
	if (const PlayerIODatabase* stored = JerseyManager::HasInstance() ? PlayerIOManager::Database() : nullptr)
		JerseyManager::SetJerseyTextureWithData(shirt(), stored->GetJersyName(), stored->GetJersyNumber(), stored->GetJersyColor(), 0.0f);
	SavePlayerCustomization();
	OnLoadingPlayerOutfitFromDatabase();
}

void Mannequin::SavePlayerCustomization()
{
	for (const ArticleType type : articleTypes())
		if (type != ArticleType::Ball)
			PlayerIOManager::UserData().SavePlayerCustomizationByType(type, GetResolvedCustomizationID(type));
}

void Mannequin::RestoreOldParts()
{
	struct Mark
	{
		bool Mannequin::* mDirty;
		ArticleType mType;
		const char* mKey;
	};
	static constexpr Mark cMarks[] = {
		{&Mannequin::pHairDirty, ArticleType::Hair, UserData::HAIR_KEY}, {&Mannequin::pSkinDirty, ArticleType::Skin, UserData::SKIN_KEY},
		{&Mannequin::pShirtDirty, ArticleType::Shirt, UserData::SHIRT_KEY}, {&Mannequin::pShortsDirty, ArticleType::Shorts, UserData::SHORTS_KEY},
		{&Mannequin::pSocksDirty, ArticleType::Socks, UserData::SOCKS_KEY}, {&Mannequin::pShoesDirty, ArticleType::Shoes, UserData::SHOES_KEY},
		{&Mannequin::pEyewearDirty, ArticleType::Eyewear, UserData::EYEWEAR_KEY}, {&Mannequin::pFaceDirty, ArticleType::Face, UserData::FACESTYLE_KEY},
		{&Mannequin::pFacialHairDirty, ArticleType::FacialHair, UserData::FACIAL_HAIR_KEY}, {&Mannequin::pBallDirty, ArticleType::Ball, UserData::BALL_KEY}};
	outfitLoadedOnce = true;
	OutfitData outfit;
	for (const Mark& mark : cMarks)
		if (std::exchange(this->*mark.mDirty, false))
			outfit.Set(mark.mType, CatalogueManager::GetArticleByID(mark.mType, StoredId(mark.mKey)));
	if (PlayerIOManager::Database())
		outfit.WearOutfit(*this);
}

