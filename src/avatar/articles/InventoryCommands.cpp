#include "avatar/articles/InventoryCommands.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/Hair.h"
#include "avatar/articles/SwazzleWardrobe.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/UserData.h"

void CmdCatlgInjectArticle::Execute()
{
	ArticleCatalogue::InjectOfflineArticleCatalogue();
	Release();
}

/// All that any costume and the skins consist of.
static LocalPlayerData::Inventory ItemsOf(const SwazzleCostumeData& inCostumes)
{
	LocalPlayerData::Inventory inventory;
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto add = [&](const std::vector<std::string>& inIds) {
		for (const std::string& id : inIds)
			if (const auto item = items.find(id); item != items.end())
				inventory[id] = {id, 1, 1, EnumName(item->second.type)};
	};
	for (const StrikoraCostumeData& costume : inCostumes._Costumes)
		add(costume.GameItemIds());
	add(inCostumes._Skins);
	return inventory;
}

/// All hair that isn't the players' own.
static void AddDefenderHair()
{
	const AssetOf<ArticleCatalogue>& catalogue = ArticleCatalogue::Instance();
	const std::vector<std::string>& excluded = SwazzleManager::DefendersExcludeItems();
	for (const Ref<Hair>& hair : catalogue->hair)
		if (std::ranges::find(excluded, hair->ID) == excluded.end())
			catalogue->defenderHair.push_back(hair);
}

/// The loaded record; none while it is on its way. When it can't be had, one error line.
/// The start-up waits for what is missing: without it the player would lose his looks.
template <class T>
static T* Loaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset, const Callback<>& inTryAgain)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return nullptr;
	T* data = AssetOf<T>(inAsset).Get();
	if (!data)
	{
		TDDebug::LogError("The level mode needs \"" + inPath + "\"");
		ResourceManager::OnFileMissing()(inTryAgain, false);
	}
	return data;
}

void CmdInventoryLoader::Execute()
{
	if (SwazzleManager::Instance().userData.EquippedBall.empty())
		ResourceManager::Load("strikoradata/BallData", CallbackTo<&CmdInventoryLoader::HandleOnBallData>(*this));
	else
		LoadCostumes();
}

void CmdInventoryLoader::HandleOnBallData(ResourceEvent inEvent, const std::string& inPath, const Asset& inBalls)
{
	const auto* balls = Loaded<SwazzleBallData>(inEvent, inPath, inBalls, CallbackTo<&CmdInventoryLoader::Execute>(*this));
	if (!balls)
		return;
	SwazzleManager::SetBall(*balls);
	LoadCostumes();
}

void CmdInventoryLoader::LoadCostumes()
{
	ResourceManager::Load("strikoradata/CostumeData", CallbackTo<&CmdInventoryLoader::HandleOnCostumeData>(*this));
}

void CmdInventoryLoader::HandleOnCostumeData(ResourceEvent inEvent, const std::string& inPath, const Asset& inCostumes)
{
	const auto* costumes = Loaded<SwazzleCostumeData>(inEvent, inPath, inCostumes, CallbackTo<&CmdInventoryLoader::LoadCostumes>(*this));
	if (!costumes)
		return;
	SwazzleWardrobe::SetCostumes(inCostumes);
	SwazzleManager::SetInventory(ItemsOf(*costumes));
	const auto equipped = SwazzleWardrobe::EquippedLook(*costumes);
	UserData::InjectSwazzleInventory({SwazzleWardrobe::OwnPieces(), equipped});
	SwazzleManager::AddDefendersExcludeItems(*costumes);
	AddDefenderHair();
	LoadLevels();
}

void CmdInventoryLoader::LoadLevels()
{
	ResourceManager::Load("strikoradata/LevelData", CallbackTo<&CmdInventoryLoader::HandleOnLevelData>(*this));
}

void CmdInventoryLoader::HandleOnLevelData(ResourceEvent inEvent, const std::string& inPath, const Asset& inLevels)
{
	if (!Loaded<SwazzleLevelData>(inEvent, inPath, inLevels, CallbackTo<&CmdInventoryLoader::LoadLevels>(*this)))
		return;
	SwazzleManager::SetLevelData(inLevels);
	Release();
}
