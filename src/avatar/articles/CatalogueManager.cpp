#include "avatar/articles/CatalogueManager.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/OutfitData.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PreviousPlayerData.h"

#include <algorithm>

REGISTER(CatalogueManager)

namespace
{
	using ItemType = GameItem::ItemType;

	// What takes the same place on a figure.
	constexpr ItemType cTops[]{ItemType::FullSleeve, ItemType::HalfSleeve, ItemType::Hoodie, ItemType::TShirt, ItemType::TankTop};
	constexpr ItemType cHead[]{ItemType::Hair, ItemType::Helmet};
	constexpr ItemType cBottoms[]{ItemType::Shorts, ItemType::Pants};
	constexpr std::span<const ItemType> cGroups[]{cTops, cHead, cBottoms};

	std::span<const ItemType> GroupOf(ItemType inType)
	{
		for (const auto group : cGroups)
			if (std::ranges::find(group, inType) != group.end())
				return group;
		return {};
	}

	constexpr const char* cFemale = "Female_";

	const std::string& OrMale(const std::string& inGender)
	{
		static const std::string male = EnumName(AbstractArticle::Gender::Male);
		return inGender.empty() ? male : inGender;
	}

	/// The article that a figure of this gender can wear, under exactly this id.
	Ref<AbstractArticle> Find(ArticleType inType, const std::string& inId, const std::string& inGender)
	{
		for (const Ref<AbstractArticle>& article : CatalogueManager::GetArticleList(inType))
			if (article->ID == inId && (article->gender == AbstractArticle::Gender::Generic || EnumName(article->gender) == inGender))
				return article;
		return {};
	}

	template <class T>
	const T* AnyOf(const std::vector<T>& inList)
	{
		return inList.empty() ? nullptr : &Random::AnyOf(inList);
	}
}

void CatalogueManager::Created()
{
	BaseBehaviour::Created();
	if (HasInstance() && &Instance() != this)
		pObject().Destroy();
	else
		RegisterSingleton(*this);
}

// Looking up ----------------------------------------------------------------------------------------------------------

std::vector<Ref<AbstractArticle>> CatalogueManager::GetArticleList(ArticleType inType)
{
	const ArticleCatalogue* catalogue = ArticleCatalogue::Instance().Get();
	return catalogue ? catalogue->ReadOnlyCopy()[inType] : std::vector<Ref<AbstractArticle>>();
}

Ref<AbstractArticle> CatalogueManager::GetArticleByID(const std::string& inId)
{
	for (const auto& type : NamesOf<ArticleType>().Entries())
		for (const Ref<AbstractArticle>& article : GetArticleList(static_cast<ArticleType>(type.mValue)))
			if (article->ID == inId)
				return article;
	TDDebug::LogError("No item found in article catalog for id " + inId);
	return {};
}

Ref<AbstractArticle> CatalogueManager::GetArticleByID(ArticleType inType, const std::string& inArticleID)
{
	if (inArticleID.empty())
		return GetDefaultArticleByType(inType);
	return ArticleCatalogue::pIsReady() ? ArticleCatalogue::Instance()->ReadOnlyCopy().GetArticle(inType, inArticleID) : nullptr;
}

Ref<AbstractArticle> CatalogueManager::GetDefaultArticleByType(ArticleType inType)
{
	if (inType == ArticleType::CostumeBundle || !ArticleCatalogue::pIsReady())
		return {};
	const int index = ArticleCatalogue::Instance()->GetDefaultItem(inType);
	const auto articles = GetArticleList(inType);
	if (!articles.empty())
		return articles[static_cast<size_t>(index)];
	TDDebug::LogWarning(Format("No item found at index {0} of type {1}", index, EnumName(inType)));
	return {};
}

std::string CatalogueManager::GetFormattedKey(const std::string& inID, const std::string& inGender)
{
	const Ref<AbstractArticle> article = GetArticleByID(inID);
	if (article && article->gender == AbstractArticle::Gender::Generic)
		return inID;
	const bool isFemale = inID.starts_with(cFemale);
	if (inGender == "Male" && isFemale)
		return Replace(inID, cFemale, "");
	return inGender == "Female" && !isFemale ? cFemale + inID : inID;
}

Ref<AbstractArticle> CatalogueManager::GetResolveArticle(ArticleType inType, const std::string& inId, const std::string& inGender)
{
	const bool hasForms = inType == ArticleType::Face || (inType >= ArticleType::Hair && inType <= ArticleType::Shoes);
	const std::string& gender = OrMale(inGender);
	const Ref<AbstractArticle> article = hasForms ? Find(inType, GetFormattedKey(inId, gender), gender) : GetArticleByID(inId);
	return article ? article : GetDefaultArticleByType(inType);
}

OutfitData* CatalogueManager::GetResolveOutfit(OutfitData* inOutfit)
{
	if (!inOutfit)
		return nullptr;
	const std::string& gender = OrMale(inOutfit->_Gender);
	for (const ArticleType type : {ArticleType::Hair, ArticleType::Shirt, ArticleType::Shorts, ArticleType::Socks, ArticleType::Shoes, ArticleType::Face})
	{
		const Ref<AbstractArticle> worn = (*inOutfit)[type];
		if (!worn)
			continue;
		const Ref<AbstractArticle> fitting = Find(type, GetFormattedKey(worn->ID, gender), gender);
		if (!fitting)
			inOutfit->Set(type, GetDefaultArticleByType(type));
		else if (fitting->ID != worn->ID)
			inOutfit->Set(type, fitting);
	}
	return inOutfit;
}

std::string CatalogueManager::GetBundleNameByType(ArticleType inType, const std::string& inAssetName)
{
	if (inAssetName.starts_with("WC_"))								// flags by country: "WC_Spain_1"
		return "lockerroomflags/" + Split(inAssetName, "_")[1];
	static constexpr const char* cFolders[]{"skinicons/", "hairicons/", "shirticons/", "shortsicons/", "socksicons/", "shoesicons/", "ballicons/", "faceicons/"};
	const auto index = static_cast<size_t>(inType);
	return index < std::size(cFolders) ? cFolders[index] + inAssetName : inAssetName;
}

// At random -----------------------------------------------------------------------------------------------------------

std::vector<Ref<AbstractArticle>> CatalogueManager::GetRandomAvatarSet(bool, const std::vector<std::string>& inExcludeSets)
{
	std::vector<Ref<AbstractArticle>> set;
	for (const ArticleType type : {ArticleType::Shirt, ArticleType::Shorts, ArticleType::Socks, ArticleType::Shoes, ArticleType::Skin})
	{
		auto articles = GetArticleList(type);
		std::erase_if(articles, [&](const Ref<AbstractArticle>& article) { return std::ranges::find(inExcludeSets, article->ID) != inExcludeSets.end(); });
		if (const auto* article = AnyOf(articles))
			set.push_back(*article);
	}
	return set;
}

std::vector<Ref<AbstractArticle>> CatalogueManager::GetRandomInventorySet(bool)
{
	struct Place { ArticleType mType; std::vector<std::string> mNames; };
	static const Place places[]{
		{ArticleType::Shirt, {"HalfSleeve", "FullSleeve", "Hoodie", "TShirt", "TankTop"}}, {ArticleType::Shorts, {"Shorts", "Pants"}}, {ArticleType::Socks, {"Socks"}},
		{ArticleType::Shoes, {"Shoes"}}, {ArticleType::Hair, {"Hair"}}, {ArticleType::Skin, {"SkinType"}}};

	std::vector<Ref<AbstractArticle>> set;
	for (const auto& [type, names] : places)
	{
		std::vector<std::string> ids;
		for (const auto& [id, entry] : SwazzleManager::AllGameItems())
			if (std::ranges::any_of(names, [&](const std::string& name) { return EqualsIgnoringCase(name, entry.itemType); }))
				ids.push_back(id);
		if (const std::string* id = AnyOf(ids))
			if (const Ref<AbstractArticle> article = GetArticleByID(type, *id))
				set.push_back(article);
	}
	return set;
}

// Equipped items ------------------------------------------------------------------------------------------------------

bool CatalogueManager::FilterEquippedItems(EquippedItems& ioEquipped, const AbstractArticle& inArticle)
{
	ioEquipped.erase(ItemType::Ball);

	const auto group = GroupOf(inArticle.itemType);
	if (group.empty())
	{
		std::string& worn = ioEquipped[inArticle.itemType];
		return std::exchange(worn, inArticle.ID) != inArticle.ID;
	}
	bool changed = false;
	for (const ItemType type : group)
	{
		const auto worn = ioEquipped.find(type);
		if (worn == ioEquipped.end() || worn->second == inArticle.ID)
			continue;
		AddRemoveEquipped(ioEquipped, type, inArticle);
		changed = true;
	}
	return changed;
}

void CatalogueManager::AddRemoveEquipped(EquippedItems& ioEquipped, ItemType inType, const AbstractArticle& inArticle)
{
	ioEquipped.erase(inType);
	ioEquipped[inArticle.itemType] = inArticle.ID;
}

OrderedMap<std::string, int> CatalogueManager::GetNewItemCountForArticleType()
{
	const std::vector<std::string> marked = PreviousPlayerData::GetNewItems();
	OrderedMap<std::string, int> counts;
	const ArticleCatalogue* catalogue = ArticleCatalogue::Instance().Get();
	if (!catalogue)
		return counts;
	for (const EnumNames::Entry& type : NamesOf<ArticleType>().Entries())
		for (const Ref<AbstractArticle>& article : (*catalogue)[static_cast<ArticleType>(type.mValue)])
		{
			const bool isOwnKind = article->subCategory != GameItem::Subcategory::None;
			int& count = counts[isOwnKind ? EnumName(article->subCategory) : type.mName];
			count += std::find(marked.begin(), marked.end(), article->ID) != marked.end();
		}
	return counts;
}
