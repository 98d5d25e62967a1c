#include "gameplay/goalkeeper/GoalieController.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/ChallengerMannequin.h"
#include "avatar/figure/PrototypeChallenger.h"
#include "platform/core/Log.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "player/configuration/GSConfiguration.h"

static constexpr const char* cShirts = "goalieshirt/", *cShorts = "goalielegs/";

namespace
{
	struct KeeperLooks
	{
		RandomGenerator mChance;									// of its own: looks don't change how a match goes
	};

	size_t AnyIndex(size_t inCount)
	{
		return static_cast<size_t>(State<KeeperLooks>().mChance.Whole(0, static_cast<int>(inCount)));
	}

	bool IsWornByChallenger(const std::string& inShirt)
	{
		if (!ChallengerMannequin::HasInstance())
			return false;
		return std::ranges::any_of(ChallengerMannequin::Instance().GetAllChallenger(), [&](const Ref<PrototypeChallenger>& inChallenger) {
			return inChallenger->_OutfitData.shirt && inChallenger->_OutfitData.shirt->ID == inShirt;
		});
	}
}

const GoalieController::GoalieOutfits::OutfitData* GoalieController::GoalieOutfits::Find(ArticleType inType) const
{
	const auto found = std::ranges::find(_Outfit, inType, &OutfitData::_Type);
	return found == _Outfit.end() ? nullptr : &*found;
}

std::unique_ptr<AbstractArticle> GoalieController::CreateNewArticle(const GoalieOutfits::OutfitData& inEntry) const
{
	std::unique_ptr<AbstractArticle> article;
	if (inEntry._Type == ArticleType::Shirt)
		article = std::make_unique<Shirt>();
	else if (inEntry._Type == ArticleType::Shorts)
		article = std::make_unique<Shorts>();
	else
	{
		Log::Error("Not a valid article for goalie outfit");
		return article;
	}
	article->maleAssetPath = article->femaleAssetPath = (inEntry._Type == ArticleType::Shirt ? cShirts : cShorts) + inEntry._ID;
	article->subCategory = inEntry.subcategory;
	article->itemType = inEntry.itemType;
	return article;
}

Ref<AbstractArticle> GoalieController::ArticleOf(const GoalieOutfits& inKit, ArticleType inType)
{
	const GoalieOutfits::OutfitData* entry = inKit.Find(inType);
	if (!entry)
		return {};
	const std::vector<Ref<AbstractArticle>> known = CatalogueManager::GetArticleList(inType);
	if (const auto found = std::ranges::find_if(known, [&](const Ref<AbstractArticle>& inArticle) { return inArticle->ID == entry->_ID; }); found != known.end())
		return *found;
	if (inType != ArticleType::Shirt && inType != ArticleType::Shorts)
		return {};
	mOwnArticles.push_back(CreateNewArticle(*entry));
	return mOwnArticles.back().get();
}

const OutfitData& GoalieController::GetOutfitData()
{
	if (!mGoalieOutfitData)
		mGoalieOutfitData = std::make_shared<::OutfitData>();
	if (std::exchange(mIsOutfitDecided, true))
		return *mGoalieOutfitData;

	std::vector<const GoalieOutfits*> candidates;
	for (const GoalieOutfits& kit : _StrikoraGoalieOutfits)
		if (const auto* shirt = kit.Find(ArticleType::Shirt); !shirt || !IsWornByChallenger(shirt->_ID))
			candidates.push_back(&kit);
	if (candidates.empty() || !ArticleCatalogue::pIsReady())
		return *mGoalieOutfitData;

	const GoalieOutfits& kit = *candidates[AnyIndex(candidates.size())];
	::OutfitData& outfit = *mGoalieOutfitData;
	mOwnArticles.clear();
	for (const ArticleType type : {ArticleType::Shirt, ArticleType::Shorts, ArticleType::Socks, ArticleType::Hair, ArticleType::Shoes})
		outfit.Set(type, ArticleOf(kit, type));
	if (!faceIds.empty())
		outfit.Set(ArticleType::Face, CatalogueManager::GetArticleByID(ArticleType::Face, faceIds[AnyIndex(std::max<size_t>(faceIds.size() - 1, 1))]));	// never the last of several
	if (outfit.Face)
		outfit.Set(ArticleType::Skin, CatalogueManager::GetArticleByID(ArticleType::Skin, outfit.Face->defaultSkinId));
	outfit.gloveId = kit.gloveId;
	return outfit;
}

void GoalieController::UpdateOutfit()
{
	if (std::exchange(mIsFreshMatch, false) && goalieBody)
		goalieBody->UpdateOutfit(GetOutfitData());
}
