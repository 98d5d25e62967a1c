#pragma once

#include "avatar/articles/AbstractArticle.h"
#include "framework/core/Singleton.h"

class OutfitData;

/// Looks articles up in the live catalogue, in the form that fits a gender, and draws random ones.
///
/// Genders are the texts "Male" and "Female"; an empty one counts as male. Ids of articles for women begin with "Female_".
class CatalogueManager : public Singleton<CatalogueManager>
{
public:
	/// What the player has equipped. At most one top, one head gear and one pair of trousers.
	using EquippedItems = OrderedMap<GameItem::ItemType, std::string>;

	/// Over all types, with an error line when there is none.
	static Ref<AbstractArticle> GetArticleByID(const std::string& inId);
	/// An empty id gives the type's default.
	static Ref<AbstractArticle> GetArticleByID(ArticleType inType, const std::string& inArticleID);
	static Ref<AbstractArticle> GetDefaultArticleByType(ArticleType inType);		// none for costumes
	static std::vector<Ref<AbstractArticle>> GetArticleList(ArticleType inType);

	/// The id of the article's form for that gender.
	static std::string GetFormattedKey(const std::string& inID, const std::string& inGender);
	/// The article's form for that gender, or the type's default when there is none.
	static Ref<AbstractArticle> GetResolveArticle(ArticleType inType, const std::string& inId, const std::string& inGender);
	static Ref<AbstractArticle> GetResolvedArticle(ArticleType inType, const std::string& inId, const std::string& inGender)	{ return GetResolveArticle(inType, inId, inGender); }
	/// Puts hair, clothes and face of the outfit into the form of its gender. Returns the same outfit.
	static OutfitData* GetResolveOutfit(OutfitData* inOutfit);

	/// Shirt, shorts, socks, shoes and skin, at random. A type without a candidate is left out.
	static std::vector<Ref<AbstractArticle>> GetRandomAvatarSet(bool inIsMale, const std::vector<std::string>& inExcludeSets);
	/// Shirt, shorts, socks, shoes, hair and skin of what the player owns in the level mode, at random.
	static std::vector<Ref<AbstractArticle>> GetRandomInventorySet(bool inIsMale);

	/// The player's new articles, by group: "Hoodie", or "Shirt" for shirts of no special kind. Groups without one are there with 0.
	static OrderedMap<std::string, int> GetNewItemCountForArticleType();

	/// Path of an article's icon: "shirticons/red", or "lockerroomflags/Spain" for "WC_Spain_1".
	static std::string GetBundleNameByType(ArticleType inType, const std::string& inAssetName);

	/// Enters a worn article in place of the one of its group. True when that changed the table. Balls are taken out.
	bool FilterEquippedItems(EquippedItems& ioEquipped, const AbstractArticle& inArticle);
	void AddRemoveEquipped(EquippedItems& ioEquipped, GameItem::ItemType inType, const AbstractArticle& inArticle);		// takes out that type

	DESCRIBE(CatalogueManager, BASE(BaseBehaviour))

protected:
	void Created() override;
};
