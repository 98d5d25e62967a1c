#include "modes/levels/SwazzleWardrobe.h"

#include "app/configuration/GSConfiguration.h"
#include "app/profile/UserData.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/figure/Mannequin.h"
#include "modes/levels/SwazzleManager.h"
#include "platform/core/Service.h"

#include <algorithm>

static constexpr const char* cLookKey = "OwnLook";					// ids by the names of their types

void SwazzleWardrobe::Wear(const std::string& inBall)
{
	SwazzleManager::Instance().userData.EquippedBall = inBall;
	SwazzleManager::Save();
	Mannequin::Instance().ApplyCategory(ArticleType::Ball, CatalogueManager::GetArticleByID(ArticleType::Ball, inBall));
}

void SwazzleWardrobe::Wear(const StrikoraCostumeData& inCostume)
{
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	profile.EquippedCostume = inCostume._CostumeName;
	profile.MiscUserData.erase(cLookKey);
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

// Single pieces ------------------------------------------------------------------------------------------------------

static AssetOf<SwazzleCostumeData>& Costumes()
{
	struct Sold { AssetOf<SwazzleCostumeData> mCostumes; };
	return State<Sold>().mCostumes;
}

void SwazzleWardrobe::SetCostumes(AssetOf<SwazzleCostumeData> inCostumes)	{ Costumes() = std::move(inCostumes); }

bool SwazzleWardrobe::OwnsPiece(const std::string& inId)
{
	if (!Costumes())
		return UserData::IsItemOwned(inId);
	const auto& bought = SwazzleManager::Instance().userData.PurchasedGameItems;
	bool isSold = false;
	for (const StrikoraCostumeData& costume : Costumes()->_Costumes)
		if (const auto pieces = costume.GameItemIds(); std::ranges::find(pieces, inId) != pieces.end())
		{
			if (std::ranges::find(bought, costume._CostumeName) != bought.end())
				return true;
			isSold = true;
		}
	return !isSold;
}

void SwazzleWardrobe::KeepLook(const LocalPlayerData::EquippedItems& inPieces)
{
	Value::Map look;
	for (const auto& [type, id] : inPieces)
		look[EnumName(type)] = id;
	SwazzleManager::Instance().userData.SetMiscUserData(cLookKey, std::move(look));
	SwazzleManager::Save();
}

std::optional<LocalPlayerData::EquippedItems> SwazzleWardrobe::OwnLook()
{
	const auto& values = SwazzleManager::Instance().userData.MiscUserData;
	const auto stored = values.find(cLookKey);
	if (stored == values.end() || stored->second.pKind() != ValueKind::Map)
		return {};
	LocalPlayerData::EquippedItems look;
	for (const auto& [name, id] : stored->second.GetMap())
		if (const auto type = EnumValue<GameItem::ItemType>(name); type && GSConfiguration::mCatalog().gameItems.contains(id.AsText()))
			look[*type] = id.AsText();
	return look;
}
