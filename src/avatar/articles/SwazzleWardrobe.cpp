#include "avatar/articles/SwazzleWardrobe.h"

#include "avatar/articles/CatalogueManager.h"
#include "avatar/figure/Mannequin.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/PlayerRecord.h"
#include "player/profile/PreviousPlayerData.h"
#include "player/profile/UserData.h"

#include <algorithm>

static constexpr const char* cLookKey = "OwnLook";					// ids by the names of their types

static AssetOf<SwazzleCostumeData>& Costumes()
{
	struct Sold { AssetOf<SwazzleCostumeData> mCostumes; };
	return State<Sold>().mCostumes;
}

void SwazzleWardrobe::SetCostumes(AssetOf<SwazzleCostumeData> inCostumes)	{ Costumes() = std::move(inCostumes); }

// What is worn -------------------------------------------------------------------------------------------------------

void SwazzleWardrobe::Wear(const std::string& inBall)
{
	PlayerIOManager::UserData().SavePlayerCustomizationByType(ArticleType::Ball, inBall);
	Mannequin::Instance().ApplyCategory(ArticleType::Ball, CatalogueManager::GetArticleByID(ArticleType::Ball, inBall));
}

void SwazzleWardrobe::Wear(const StrikoraCostumeData& inCostume)
{
	LocalPlayerData::EquippedItems& worn = UserData::mPlayer().equippedItems;
	for (const std::string* piece : {&inCostume._ShoesGameItemId, &inCostume._TopGameItemId, &inCostume._SocksGameItemId, &inCostume._HeadGearGameItemId,
			 &inCostume._BottomGameItemId})
		if (const Ref<AbstractArticle> article = piece->empty() ? Ref<AbstractArticle>() : CatalogueManager::GetArticleByID(*piece))
		{
			CatalogueManager::Instance().FilterEquippedItems(worn, *article);
			PlayerIOManager::UserData().SavePlayerCustomizationByType(article->slot(), article->ID);
			Mannequin::Instance().ApplyCategory(article->slot(), article);
		}
	KeepLook(worn);
	Mannequin::Instance().PlayCostumeEquipEffect();
}

void SwazzleWardrobe::KeepLook(const LocalPlayerData::EquippedItems& inPieces)
{
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	Value::Map look;
	for (const auto& [type, id] : inPieces)
		look[EnumName(type)] = id;
	profile.SetMiscUserData(cLookKey, std::move(look));

	const auto isWorn = [&](const std::string& inId) {
		return inId.empty() || std::ranges::any_of(inPieces, [&](const auto& inPiece) { return inPiece.second == inId; });
	};
	profile.EquippedCostume.clear();
	if (Costumes())
		for (const StrikoraCostumeData& costume : Costumes()->_Costumes)
			if (std::ranges::all_of(costume.GameItemIds(), isWorn))
				profile.EquippedCostume = costume._CostumeName;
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

/// New players get the default one.
LocalPlayerData::EquippedItems SwazzleWardrobe::EquippedLook(const SwazzleCostumeData& inCostumes)
{
	if (const auto own = OwnLook())
		return *own;
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	const StrikoraCostumeData* costume = inCostumes.Find(profile.EquippedCostume);
	if (!costume)
	{
		costume = inCostumes.Find(inCostumes._DefaultCostumeName);
		if (!costume)
		{
			TDDebug::LogException("Default name provided in costume data does not match with any item");
			return {};
		}
		profile.EquippedCostume = costume->_CostumeName;
		profile.PurchasedGameItems.push_back(costume->_CostumeName);
	}

	LocalPlayerData::EquippedItems equipped;
	const auto& items = GSConfiguration::mCatalog().gameItems;
	for (const std::string& id : costume->GameItemIds())
		if (const auto item = items.find(id); item != items.end())
			equipped[item->second.type] = id;
	if (!inCostumes._Skins.empty())
		equipped[GameItem::ItemType::SkinType] = inCostumes._Skins.front();
	if (std::ranges::find(inCostumes._Skins, inCostumes._DefaultFaceId) != inCostumes._Skins.end())
		equipped[GameItem::ItemType::Face] = inCostumes._DefaultFaceId;
	return equipped;
}

// What is his --------------------------------------------------------------------------------------------------------

std::vector<Ref<AbstractArticle>> SwazzleWardrobe::PiecesOf(const std::string& inCostume)
{
	std::vector<Ref<AbstractArticle>> pieces;
	if (const StrikoraCostumeData* costume = Costumes() ? Costumes()->Find(inCostume) : nullptr)
		for (const std::string& id : costume->GameItemIds())
			if (const Ref<AbstractArticle> article = id.empty() ? Ref<AbstractArticle>() : CatalogueManager::GetArticleByID(id))
				pieces.push_back(article);
	return pieces;
}

const StrikoraCostumeData* SwazzleWardrobe::CheapestMissing()
{
	const StrikoraCostumeData* cheapest = nullptr;
	if (Costumes())
		for (const StrikoraCostumeData& costume : Costumes()->_Costumes)
			if (!UserData::IsItemOwned(costume._CostumeName) && (!cheapest || costume._Price < cheapest->_Price))
				cheapest = &costume;
	return cheapest;
}

std::string SwazzleWardrobe::TriedOn(const std::string& inPiece)
{
	const auto applied = Mannequin::Instance().GetAppliedData();
	const auto isTried = [&](const std::string& inId) {
		return !UserData::IsItemOwned(inId) && std::ranges::any_of(applied, [&](const auto& inWorn) { return inWorn && inWorn->ID == inId; });
	};
	std::string found;
	std::pair<bool, std::ptrdiff_t> most;							// has the piece, and so many in all
	if (Costumes())
		for (const StrikoraCostumeData& costume : Costumes()->_Costumes)
		{
			const auto pieces = costume.GameItemIds();
			const std::pair hits{isTried(inPiece) && std::ranges::find(pieces, inPiece) != pieces.end(), std::ranges::count_if(pieces, isTried)};
			if (hits > most)
			{
				most = hits;
				found = costume._CostumeName;
			}
		}
	return found;
}

LocalPlayerData::Inventory SwazzleWardrobe::OwnPieces()
{
	const auto& bought = SwazzleManager::Instance().userData.PurchasedGameItems;
	OrderedMap<std::string, bool> isHis;							// all pieces that are for sale
	if (Costumes())
		for (const StrikoraCostumeData& costume : Costumes()->_Costumes)
			for (const std::string& piece : costume.GameItemIds())
				isHis[piece] |= std::ranges::find(bought, costume._CostumeName) != bought.end();

	LocalPlayerData::Inventory pieces;
	for (const auto& [id, item] : GSConfiguration::mCatalog().gameItems)
		if (const auto sold = isHis.find(id); item.type != GameItem::ItemType::Ball && (sold == isHis.end() || sold->second))
			pieces[id] = {id, 1, 1, EnumName(item.type)};
	return pieces;
}

void SwazzleWardrobe::Own(const std::string& inItem)
{
	auto& bought = SwazzleManager::Instance().userData.PurchasedGameItems;
	if (std::ranges::find(bought, inItem) == bought.end())
		bought.push_back(inItem);

	LocalPlayerData::Inventory& inventory = UserData::mPlayer().inventory;
	std::vector<std::string> packs;
	for (const auto& [id, piece] : OwnPieces())
		if (!inventory.contains(id))
		{
			inventory[id] = piece;
			packs.push_back(GSConfiguration::mCatalog().gameItems.at(id).packId);
		}
	PlayerRecord::ShareBalls();
	PlayerIOManager::UserData().UpdatePreviousPlayerData();
	for (const std::string& pack : packs)
		if (UserData::IsPackOwned(pack))
			UserData::pPreviousPlayerData()->AddItem(pack, 1);
}
