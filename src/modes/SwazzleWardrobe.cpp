#include "modes/SwazzleWardrobe.h"

#include "avatar/Mannequin.h"
#include "economy/CatalogueManager.h"
#include "modes/SwazzleManager.h"

void SwazzleWardrobe::Wear(const std::string& inBall)
{
	SwazzleManager::Instance().userData.EquippedBall = inBall;
	SwazzleManager::Save();
	Mannequin::Instance().ApplyCategory(ArticleType::Ball, CatalogueManager::GetArticleByID(ArticleType::Ball, inBall));
}

void SwazzleWardrobe::Wear(const StrikoraCostumeData& inCostume)
{
	SwazzleManager::Instance().userData.EquippedCostume = inCostume._CostumeName;
	SwazzleManager::Save();
	for (const std::string* piece : {&inCostume._ShoesGameItemId, &inCostume._TopGameItemId, &inCostume._SocksGameItemId, &inCostume._HeadGearGameItemId,
			 &inCostume._BottomGameItemId})
		if (const Ref<AbstractArticle> article = piece->empty() ? Ref<AbstractArticle>() : CatalogueManager::GetArticleByID(*piece))
			Mannequin::Instance().ApplyCategory(article->slot(), article);
}

void SwazzleWardrobe::Own(const std::string& inItem)
{
	SwazzleManager::Instance().userData.PurchasedGameItems.push_back(inItem);
	SwazzleManager::Save();
}
