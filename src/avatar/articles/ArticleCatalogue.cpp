#include "avatar/articles/ArticleCatalogue.h"

#include "avatar/articles/BallData.h"
#include "avatar/articles/CostumeBundle.h"
#include "avatar/articles/Eyewear.h"
#include "avatar/articles/Face.h"
#include "avatar/articles/FacialHair.h"
#include "avatar/articles/Hair.h"
#include "avatar/articles/Shirt.h"
#include "avatar/articles/Shoes.h"
#include "avatar/articles/Shorts.h"
#include "avatar/articles/Skin.h"
#include "avatar/articles/Socks.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "player/configuration/GSConfiguration.h"

#include <algorithm>
#include <array>

REGISTER(ArticleCatalogue)

static constexpr const char* cAssetName = "ArticleCatalogue";

AssetOf<ArticleCatalogue>& ArticleCatalogue::Instance()				{ return State<AssetOf<ArticleCatalogue>>(); }
bool ArticleCatalogue::pIsReady()									{ return static_cast<bool>(Instance()); }

// Filling -------------------------------------------------------------------------------------------------------------

void ArticleCatalogue::LoadCatalogues(const std::string& inAssetName)
{
	ResourceManager::Load(inAssetName, ResourceCallback::Free(&ArticleCatalogue::OnCatalogueLoaded), ResourceType::AssetBundle);
}

void ArticleCatalogue::OnCatalogueLoaded(ResourceEvent inEvent, const std::string& inUrl, const Asset& inBundle)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const Bundle* bundle = inEvent == ResourceEvent::COMPLETE ? inBundle.As<Bundle>() : nullptr;
	const AssetOf<ArticleCatalogue> asset = bundle ? bundle->Find(cAssetName) : Asset();
	ArticleCatalogue* catalogue = asset.Get();
	if (!catalogue)
		return TDDebug::LogError("Failed to load : " + inUrl);

	TDDebug::Log(Format("On Article Catalog loaded : {0}", Clock::pSinceStart()));
	Instance() = asset;
	UpdateCatalogWithConfig();
}

void ArticleCatalogue::InjectOfflineArticleCatalogue()
{
	Instance() = Asset(cAssetName, AssetKind::Data, std::make_shared<ArticleCatalogue>());
	UpdateCatalogWithConfig();
}

void ArticleCatalogue::UpdateCatalogWithConfig()
{
	ArticleCatalogue* catalogue = Instance().Get();
	if (catalogue)
		catalogue->Fill(GSConfiguration::mCatalog());
}

void ArticleCatalogue::Fill(const Catalog& inServer)
{
	Clear();
	defenderHair.clear();
	for (const GameItem& item : _Eyewears)
		Add(eyewears, item);

	for (const auto& [id, item] : inServer.gameItems)
	{
		switch (item.slot)
		{
			using enum GameItem::Slot;
			case Eyewear:		Add(eyewears, item); break;
			case Headgear:		Add(hair, item); break;
			case FacialHair:	Add(facialHairs, item); break;
			case Skin:			Add(skins, item); break;
			case Torso:			Add(shirts, item); break;
			case Legs:			Add(shorts, item); break;
			case Socks:			Add(socks, item); break;
			case Shoes:			Add(shoes, item); break;
			default:			break;
		}
		if (item.type == GameItem::ItemType::Ball)
			Add(balls, item);
	}
	for (const auto& [id, item] : inServer.faceItems)
		Add(facialStyles, item);
	CreateCostumeList();
}

void ArticleCatalogue::CreateCostumeList()
{
	auto& costumes = Instance()->costumeBundles;
	for (const Ref<CostumeBundle>& costume : costumes)
		costume->packArticles.clear();								// of an earlier fill
	for (const auto& [id, item] : GSConfiguration::mCatalog().gameItems)
	{
		if (item.packId.empty())
			continue;
		auto costume = std::ranges::find(costumes, item.packId, [](const Ref<CostumeBundle>& c) { return c->ID; });
		if (costume == costumes.end())
		{
			Instance()->Add(costumes, item);
			costume = costumes.end() - 1;
		}
		(*costume)->AddCostumeItem(item);
	}
	std::ranges::stable_sort(costumes, std::greater(), [](const Ref<CostumeBundle>& c) { return c->itemRarity; });
}

void ArticleCatalogue::Clear()
{
	shirts.clear();
	shorts.clear();
	socks.clear();
	shoes.clear();
	hair.clear();
	balls.clear();
	eyewears.clear();
	skins.clear();
	facialStyles.clear();
	facialHairs.clear();
}

// Looking up ----------------------------------------------------------------------------------------------------------

template <class... Lists>
static std::vector<Ref<AbstractArticle>> Together(const Lists&... inLists)
{
	std::vector<Ref<AbstractArticle>> all;
	(all.insert(all.end(), inLists.begin(), inLists.end()), ...);
	return all;
}

std::vector<Ref<AbstractArticle>> ArticleCatalogue::operator[](ArticleType inType) const
{
	switch (inType)
	{
		case ArticleType::Skin:				return Together(skins);
		case ArticleType::Hair:				return Together(hair);
		case ArticleType::Shirt:			return Together(shirts);
		case ArticleType::Shorts:			return Together(shorts);
		case ArticleType::Socks:			return Together(socks);
		case ArticleType::Shoes:			return Together(shoes);
		case ArticleType::Ball:				return Together(balls);
		case ArticleType::Face:				return Together(facialStyles);
		case ArticleType::Eyewear:			return Together(eyewears);
		case ArticleType::FacialHair:		return Together(facialHairs);
		case ArticleType::CostumeBundle:	return Together(costumeBundles);
	}
	throw std::out_of_range("you dun goofed.");
}

std::vector<Ref<AbstractArticle>> ArticleCatalogue::GetAllItemsInCatalogue() const
{
	return Together(balls, shirts, hair, shoes, shorts, socks, eyewears, skins, facialStyles, costumeBundles);
}

int ArticleCatalogue::GetDefaultItem(ArticleType inType) const
{
	const auto articles = (*this)[inType];
	if (articles.empty())
		TDDebug::LogWarning("Article type" + EnumName(inType) + " is empty.", TDDebug::Mask::None, TDDebug::Priority::Mid);
	const auto marked = std::ranges::find_if(articles, [](const Ref<AbstractArticle>& a) { return a->defaultItem; });
	return marked == articles.end() ? 0 : static_cast<int>(marked - articles.begin());
}

Ref<AbstractArticle> ArticleCatalogue::GetArticle(ArticleType inType, const std::string& inArticleID) const
{
	const auto articles = (*this)[inType];
	if (articles.empty())
		TDDebug::LogException("Article type" + EnumName(inType) + " is empty.");
	for (const Ref<AbstractArticle>& article : articles)
		if (article->ID == inArticleID)
			return article;
	return {};
}

bool ArticleCatalogue::IsGenericArticle(const std::string& inId, ArticleType inType)
{
	if (!pIsReady() || inType > ArticleType::Shoes)
		return false;
	const Ref<AbstractArticle> article = Instance()->GetArticle(inType, inId);
	return article && article->gender == AbstractArticle::Gender::Generic;
}

std::string ArticleCatalogue::GetBundleNameByArticleType(ArticleType inType, const std::string&)
{
	static constexpr std::array cFolders{"skin/", "hair/", "shirt/", "shorts/", "socks/", "shoes/", "balls/", "AreWeUsingIt"};
	const auto index = static_cast<size_t>(inType);
	if (index < cFolders.size())
		return cFolders[index];
	Log::Error("No mapping available for ArticleType : " + EnumName(inType));
	return {};
}

std::string ArticleCatalogue::ToString() const
{
	std::string text = "[Article Catalogue] \n";
	const char* newLine = "";
	for (const auto& [title, type] : {std::pair{"Shirts", ArticleType::Shirt}, {"Shorts", ArticleType::Shorts}, {"Eyewears", ArticleType::Eyewear},
			{"Socks", ArticleType::Socks}, {"Shoes", ArticleType::Shoes}, {"Hair", ArticleType::Hair}, {"Balls", ArticleType::Ball}, {"Skins", ArticleType::Skin}})
	{
		const auto articles = (*this)[type];
		text += Format("{0}[{1}: {2} ] \n", std::exchange(newLine, "\n"), title, articles.size());
		for (const Ref<AbstractArticle>& article : articles)
			text += article->name + " : " + article->ID + "\n";
	}
	return text;
}
