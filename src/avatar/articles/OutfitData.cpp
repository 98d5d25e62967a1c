#include "avatar/articles/OutfitData.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/figure/JerseyManager.h"
#include "avatar/figure/Mannequin.h"
#include "platform/core/Text.h"
#include "platform/ui/Localization.h"
#include "player/profile/UserData.h"

static constexpr ArticleType cWorn[] = {ArticleType::Shirt, ArticleType::Shorts, ArticleType::Socks, ArticleType::Shoes, ArticleType::Hair, ArticleType::Skin, ArticleType::Ball, ArticleType::Face};
static constexpr ArticleType cCompared[] = {ArticleType::Shorts, ArticleType::Socks, ArticleType::Shoes, ArticleType::Hair, ArticleType::Skin, ArticleType::Ball};
static constexpr ArticleType cSold[] = {ArticleType::Shirt, ArticleType::Shorts, ArticleType::Socks, ArticleType::Shoes, ArticleType::Hair, ArticleType::Skin, ArticleType::Ball};

OutfitData::OutfitData(const Kit& inKit)
{
	if (!ArticleCatalogue::pIsReady())
		return;
	Set(ArticleType::Shirt, CatalogueManager::GetArticleByID(ArticleType::Shirt, inKit._Shirt));
	Set(ArticleType::Shorts, CatalogueManager::GetArticleByID(ArticleType::Shorts, inKit._Shorts));
	Set(ArticleType::Socks, CatalogueManager::GetArticleByID(ArticleType::Socks, inKit._Socks));
	Set(ArticleType::Shoes, CatalogueManager::GetArticleByID(ArticleType::Shoes, inKit._Shoes));
}

Ref<AbstractArticle> OutfitData::operator[](ArticleType inType) const
{
	switch (inType)
	{
		case ArticleType::Skin:			return skin;
		case ArticleType::Hair:			return hair;
		case ArticleType::Shirt:		return shirt;
		case ArticleType::Shorts:		return shorts;
		case ArticleType::Socks:		return socks;
		case ArticleType::Shoes:		return shoes;
		case ArticleType::Ball:			return Ball;
		case ArticleType::Face:			return Face;
		case ArticleType::Eyewear:		return eyewear;
		case ArticleType::FacialHair:	return facialHair;
		default:						return {};
	}
}

void OutfitData::Set(ArticleType inType, Ref<AbstractArticle> inArticle)
{
	const auto take = [&](auto& outSlot) { outSlot = dynamic_cast<std::remove_reference_t<decltype(*outSlot)>*>(inArticle.Get()); };
	switch (inType)
	{
		case ArticleType::Skin:			return take(skin);
		case ArticleType::Hair:			return take(hair);
		case ArticleType::Shirt:		return take(shirt);
		case ArticleType::Shorts:		return take(shorts);
		case ArticleType::Socks:		return take(socks);
		case ArticleType::Shoes:		return take(shoes);
		case ArticleType::Ball:			return take(Ball);
		case ArticleType::Face:			return take(Face);
		case ArticleType::Eyewear:		return take(eyewear);
		case ArticleType::FacialHair:	return take(facialHair);
		default:						return;
	}
}

/// Calls for each place among the given ones that holds an article with an id.
template <class Types, class Call>
static void ForEachPresent(const OutfitData& inOutfit, const Types& inTypes, Call inCall)
{
	for (const ArticleType type : inTypes)
		if (const Ref<AbstractArticle> article = inOutfit[type]; article && !article->ID.empty())
			inCall(type, article);
}

void OutfitData::Initialise()
{
	_isOwned = true;
	ForEachPresent(*this, cSold, [this](ArticleType, Ref<AbstractArticle> inArticle) { _isOwned = _isOwned && UserData::IsItemOwned(inArticle->ID); });
	if (_isOwned)
		_Cost = 0;
}

void OutfitData::WearOutfit(Mannequin& ioMannequin, bool inUpdateJerseyText) const
{
	ForEachPresent(*this, cWorn, [&](ArticleType inType, Ref<AbstractArticle> inArticle) {
		ioMannequin.ApplyCategory(inType, inArticle);
		if (inType == ArticleType::Shirt && inUpdateJerseyText)
			JerseyManager::SetJerseyTexture(ioMannequin.shirt());
	});
}

void OutfitData::WearOutfit(Mannequin& ioMannequin, const std::string&, const std::string&, CustomJerseyColor) const
{
	WearOutfit(ioMannequin);
}

void OutfitData::ReCustomizeOutfit(Mannequin& ioMannequin, bool inUpdateJerseyText) const
{
	ForEachPresent(*this, cWorn, [&](ArticleType inType, Ref<AbstractArticle>) {
		if (const Ref<AbstractArticle> worn = ioMannequin[inType])
			worn->Apply();
		if (inType == ArticleType::Shirt && inUpdateJerseyText)
			JerseyManager::SetJerseyTexture(ioMannequin.shirt());
	});
}

bool OutfitData::IsWearingOutfit(const Mannequin& inMannequin) const
{
	bool wears = true;
	ForEachPresent(*this, cCompared, [&](ArticleType inType, Ref<AbstractArticle> inArticle) {
		const Ref<AbstractArticle> worn = inMannequin[inType];
		wears = wears && worn && worn->ID == inArticle->ID;
	});
	return wears;
}

std::vector<std::string> OutfitData::GetOutfitIds() const
{
	std::vector<std::string> ids;
	ForEachPresent(*this, cSold, [&](ArticleType, Ref<AbstractArticle> inArticle) { ids.push_back(inArticle->ID); });
	return ids;
}

void OutfitData::HandlePurchaseComplete(bool, const Callback<bool>& inOnComplete)
{
	inOnComplete(true);
}

std::string OutfitData::Info() const
{
	return shirt ? Localization::Text(shirt->description) : "";
}

std::string OutfitData::ToString() const
{
	return Format("ID: {0}, Name: {1}, IsLocked: {2}, IsActive {3}, IsSale: {4} IsOwned: {5}, Cost: {6}, Currency: {7}",
				  ID, name, locked, isActive, isSale, _isOwned, _Cost, pCurrencyType);
}
