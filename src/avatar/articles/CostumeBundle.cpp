#include "avatar/articles/CostumeBundle.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/Mannequin.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "player/profile/UserData.h"

Event<ArticleType, bool>& CostumeBundle::OnLockStatus()
{
	struct Pieces { Event<ArticleType, bool> mOnLockStatus; };
	return State<Pieces>().mOnLockStatus;
}

CostumeBundle::CostumeBundle(const GameItem& inItem) : AbstractArticle(inItem)
{
	ID = inItem.packId;
	previewImgId = inItem.packImageIcon;
	itemRarity = inItem.rarity;
	rarity = EnumName(itemRarity);
}

void CostumeBundle::AddCostumeItem(const GameItem& inItem)
{
	const auto addFrom = [&](const auto& inArticles) {
		for (const auto& article : inArticles)
			if (article->ID == inItem._id)
				return packArticles.push_back(article);
	};
	if (!ArticleCatalogue::Instance())
		return;
	const ArticleCatalogue& catalogue = *ArticleCatalogue::Instance().Get();
	switch (inItem.type)
	{
		using enum GameItem::ItemType;
		case SkinType:
			return addFrom(catalogue.skins);
		case Head: case Hair: case Helmet:
			return addFrom(catalogue.hair);
		case Hoodie: case FullSleeve: case TankTop: case HalfSleeve: case TShirt:
			return addFrom(catalogue.shirts);
		case Shorts: case Pants:
			return addFrom(catalogue.shorts);
		case Socks:
			return addFrom(catalogue.socks);
		case Shoes:
			return addFrom(catalogue.shoes);
		default:
			return;
	}
}

void CostumeBundle::Apply()
{
	const auto sold = SwazzleWardrobe::PiecesOf(ID);				// with those that belong to another pack, too
	for (const Ref<AbstractArticle>& article : sold.empty() ? packArticles : sold)
		if (article)
		{
			EquipGameItem(article->slot(), article);
			UpdateLockStatus(article->slot(), *article);
		}
}

bool CostumeBundle::pIsWorn() const
{
	return !packArticles.empty() && std::ranges::all_of(packArticles, [](const Ref<AbstractArticle>& a) { return !a || Mannequin::IsEquippedItem(*a); });
}

void CostumeBundle::EquipGameItem(ArticleType inType, Ref<AbstractArticle> inArticle)
{
	if (inType <= ArticleType::Shoes)								// skin, hair and clothes
		Mannequin::Instance().ApplyCategory(inType, inArticle);
	else
		Log::Error("No Article of type: " + EnumName(inType) + " in costume bundle");
}

void CostumeBundle::UpdateLockStatus(ArticleType inType, const AbstractArticle& inArticle)
{
	if (inArticle.itemType == GameItem::ItemType::SkinType)
		return;
	OnLockStatus()(inType, !UserData::IsItemOwned(inArticle.ID));
}

void CostumeBundle::Remove()										{ Log::Error("Calling CostumeBundles.Remove"); }
void CostumeBundle::Unload()										{ Log::Error("Calling CostumeBundles.Unload"); }
