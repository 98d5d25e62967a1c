#pragma once

#include "avatar/articles/AbstractArticle.h"
#include "framework/assets/ResourceTypes.h"
#include "platform/data/DataAsset.h"

class BallData;
struct Catalog;
class CostumeBundle;
class Eyewear;
class Face;
class FacialHair;
class Hair;
class Shirt;
class Shoes;
class Shorts;
class Skin;
class Socks;

/// All articles by type, made at the start from the server's catalogue. The live one is `Instance()`.
///
/// An article lives as long as its catalogue, also when a later fill takes it off its list: a figure may still wear it.
class ArticleCatalogue : public DataAsset
{
public:
	static AssetOf<ArticleCatalogue>& Instance();					// the live one; none until the start has filled it
	static bool pIsReady();											// there is a live one
	static void LoadCatalogues(const std::string& inAssetName);		// makes the one in that bundle the live one and fills it
	static void InjectOfflineArticleCatalogue();					// makes a fresh one the live one and fills it
	static void UpdateCatalogWithConfig();							// fills the live one anew. Glasses and costumes stay
	static void CreateCostumeList();								// the live one's, the rarest first

	/// The list of a type; throws when there is no such type.
	std::vector<Ref<AbstractArticle>> operator[](ArticleType inType) const;
	std::vector<Ref<AbstractArticle>> GetAllItemsInCatalogue() const;	// without facial hair
	int						GetDefaultItem(ArticleType inType) const;		// its place in the list; 0 when none is marked
	Ref<AbstractArticle>	GetArticle(ArticleType inType, const std::string& inArticleID) const;
	static bool				IsGenericArticle(const std::string& inId, ArticleType inType);		// of skin, hair and clothes in the live one
	void					Clear();								// costumes and the defenders' hair stay
	std::string				ToString() const;						// a list for developers

	/// For lookups. The articles are the same ones.
	const ArticleCatalogue& ReadOnlyCopy() const					{ return *this; }

	/// Folder of the articles' assets: "shirt/". Empty, with an error line, for types without one.
	static std::string GetBundleNameByArticleType(ArticleType inType, const std::string& inId = {});

	/// Takes over an article that was made elsewhere. It stands in no list yet.
	template <class T>
	Ref<T> Keep(std::unique_ptr<T> inArticle)
	{
		T* article = inArticle.get();
		mArticles.push_back(std::move(inArticle));
		return article;
	}

	// For setting outfits up: a new article with that name, at the end of one of the lists; and out again.
	template <class T>
	Ref<T> AddTo(std::vector<Ref<T>>& outList, const std::string& inItemName)
	{
		outList.push_back(Keep(AbstractArticle::Create<T>(inItemName)));
		return outList.back();
	}
	template <class T>
	static void RemoveAtFrom(std::vector<Ref<T>>& outList, int inItemID)		{ outList.erase(outList.begin() + inItemID); }

	std::vector<Ref<Face>> facialStyles;
	std::vector<Ref<Shirt>> shirts;
	std::vector<Ref<Shorts>> shorts;
	std::vector<Ref<Socks>> socks;
	std::vector<Ref<Shoes>> shoes;
	std::vector<Ref<Eyewear>> eyewears;
	std::vector<Ref<FacialHair>> facialHairs;
	std::vector<Ref<Hair>> hair;
	std::vector<Ref<Skin>> skins;
	std::vector<Ref<BallData>> balls;
	std::vector<Ref<CostumeBundle>> costumeBundles;
	std::vector<Ref<Hair>> defenderHair;							// which defenders may wear; the level mode fills it

private:
	static void OnCatalogueLoaded(ResourceEvent inEvent, const std::string& inUrl, const Asset& inBundle);
	void Fill(const Catalog& inServer);
	template <class T, class Item>
	void Add(std::vector<Ref<T>>& outList, const Item& inItem)		{ outList.push_back(Keep(std::make_unique<T>(inItem))); }

	std::vector<GameItem> _Eyewears;								// of the asset
	std::vector<std::unique_ptr<AbstractArticle>> mArticles;

	DESCRIBE(ArticleCatalogue, _Eyewears)
};

/// What balls that are collected during a match are worth.
struct ArrayOfBallRewards
{
	struct CollectibleReward
	{
		std::string rewardType, reward;
		DESCRIBE(CollectibleReward, rewardType, reward)
	};
	std::vector<CollectibleReward> collectibleRewards;
	DESCRIBE(ArrayOfBallRewards, collectibleRewards)
};
