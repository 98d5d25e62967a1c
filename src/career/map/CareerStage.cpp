#include "career/map/CareerStage.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "career/map/CareerMap.h"
#include "career/map/CareerMapLogic.h"
#include "career/map/CareerMapPanel.h"
#include "career/map/CareerProgress.h"
#include "career/map/LevelRequirements.h"
#include "career/map/MapSlot.h"
#include "career/map/MapTileBagItem.h"
#include "career/map/PreLevelPanel.h"
#include "economy/stores/UIRewardItemPanel.h"
#include "match/StageManager.h"
#include "match/hud/EffectsPanel.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "ui/panels/OpenScreen.h"

REGISTER(CareerStage)

namespace
{
	struct PreLevel
	{
		bool mLoadingPrelevelPanel = false;							// or it is on show
	};

	bool& mLoadingPrelevelPanel()									{ return State<PreLevel>().mLoadingPrelevelPanel; }
}

// The section --------------------------------------------------------------------------------------------------------

void CareerStage::Created()
{
	BaseBehaviour::Created();
	PlaceTiles();
	FindUnlockedStage();
}

void CareerStage::PlaceTiles()
{
	if (_MarkerParent)
		mMatchSlots.assign(_MarkerParent->pChildren().begin(), _MarkerParent->pChildren().end());
	std::ranges::sort(mMatchSlots, {}, [](const Ref<SceneObject>& m) { return m->pName(); });
	mNumLevels = std::min(_StartIndex + static_cast<int>(std::ssize(mMatchSlots)), CareerProgress::TotalLevels());
	for (int level = _StartIndex; level < mNumLevels; ++level)
	{
		const auto place = static_cast<size_t>(level - _StartIndex);
		const Ref<SceneObject> marker = mMatchSlots[place];
		const bool isLast = level + 1 == mNumLevels;
		const Ref<MapSlot> slot = Utilities::Instantiate<MapSlot>(_MatchSlotPrefab, Format("MapSlot-{0:000}", level + 1), marker);
		if (!slot)
			return;
		slot->OnMatchSlotPressed.Add(*this, &CareerStage::OnMatchButtonPressed);
		slot->Init(level, isLast ? nullptr : mMatchSlots[place + 1]);
		CareerMap::MapSlots().push_back(slot);
		if (isLast && _CrownObject)
			Utilities::AddChild(marker, _CrownObject);
	}
}

void CareerStage::FindUnlockedStage() const
{
	Stage stage = StageManager::GetStageByIndex(CareerProgress::PlayedLevels());
	if (!CareerProgress::IsGateOpen(stage))
		stage = StageManager::GetPreviousStage(stage);
	StageManager::pCurrentUnlockedStage() = stage;
}

float CareerStage::pHalfDepth() const								{ return _GroundMeshRenderer ? _GroundMeshRenderer->pBounds().HalfSize().z : 0.0f; }

// The gate -----------------------------------------------------------------------------------------------------------

void CareerStage::Enabled()
{
	mLoadingPrelevelPanel() = false;
	PutUpGate();
}

void CareerStage::Disabled()
{
	mLoadingPrelevelPanel() = false;
	if (const Ref<LevelRequirements> sign = std::exchange(mLevelRequirementPanel, {}))
		sign->pObject().Destroy();
}

void CareerStage::PutUpGate()
{
	const StageDatabase* database = StageManager::Database();
	const StageData* data = database ? database->GetStageDataFromID(EnumName(_Stage)) : nullptr;
	const auto& slots = CareerMap::MapSlots();
	if (!_LevelRequirementPrefab || CareerProgress::IsGateOpen(_Stage) || !data || _StartIndex >= std::ssize(slots) || !slots[static_cast<size_t>(_StartIndex)])
		return;
	const Ref<SceneObject> sign = Utilities::AddChild(slots[static_cast<size_t>(_StartIndex)]->pObject(), _LevelRequirementPrefab);
	mLevelRequirementPanel = sign ? sign->Below<LevelRequirements>() : nullptr;
	if (!mLevelRequirementPanel)
		return;
	mLevelRequirementPanel->OnSkip.Add(*this, &CareerStage::HandleOnSkipClicked);
	mLevelRequirementPanel->OnUnlockGate.Add(*this, &CareerStage::HandleOnGameUnlocked);
	mLevelRequirementPanel->SetStageData(_Stage, *data);
}

void CareerStage::HandleOnSkipClicked(bool inStatus)
{
	if (inStatus)
		HandleOnGameUnlocked();
}

void CareerStage::HandleOnGameUnlocked()
{
	CareerProgress::OpenGate(_Stage);
	if (const Ref<LevelRequirements> sign = std::exchange(mLevelRequirementPanel, {}))
		sign->pObject().Destroy();
	EffectsPanel::Celebrate(&EffectsPanel::ShowUnlockGateEffects);
	OnMatchButtonPressed(_StartIndex);
}

// A level ------------------------------------------------------------------------------------------------------------

void CareerStage::OnMatchButtonPressed(int inId)
{
	if (const Ref<MapTileBagItem> bag = BagAt(inId); bag && !bag->pIsLocked())
		return bag->Open();											// before the level is played again
	if (!CareerProgress::IsGateOpen(_Stage))
	{
		if (mLevelRequirementPanel)
			mLevelRequirementPanel->ShowLevelRequirementsPanel();
		return;
	}
	if (std::exchange(mLoadingPrelevelPanel(), true))
		return;
	StageManager::currentMatch(inId);
	StageManager::CurrentMatchType(MatchType::Career);
	StageManager::shouldIntroduceStage(true);
	if (!CareerMapPanel::pShowPreLevelUI())
		return;
	OpenScreen<PreLevelPanel>("prelevelpanel/Panel - PreLevelUI", GuiManager::Instance()._StatePanels, Callback<PreLevelPanel&>(*this, [this](PreLevelPanel& inPanel) {
		inPanel._DestroyOnHide = true;								// each tap makes a new one
		inPanel.OnPlayPressed.Add(*this, &CareerStage::HandleOnPlayPressed);
		inPanel.OnTweenOutComplete.Add(*this, [] { mLoadingPrelevelPanel() = false; });
		inPanel.Show(true);
	}), {*this, [] { mLoadingPrelevelPanel() = false; }});			// another tap tries again
}

void CareerStage::HandleOnPlayPressed()
{
	if (const Ref<CareerMapLogic> logic = Scenes::First<CareerMapLogic>())
		logic->HandleOnPlayPressed();
}

// Bags ---------------------------------------------------------------------------------------------------------------

Ref<MapTileBagItem> CareerStage::BagAt(int inLevel) const
{
	const auto found = std::ranges::find_if(mBagItems, [&](const Ref<MapTileBagItem>& b) { return b && b->_LevelIdx == inLevel; });
	return found == mBagItems.end() ? nullptr : *found;
}

void CareerStage::PutUpBags(const BagDrop::Saga& inDrops)
{
	for (int level = _StartIndex; level < mNumLevels && _BagItemPrefab; ++level)
	{
		const std::string* id = inDrops.GetBagFor(level + 1);		// which the player reads
		const Ref<MapTileBagItem> old = BagAt(level);
		if (!id || CareerProgress::IsBagAwarded(level) || !GSConfiguration::pVirtualGoods().contains(*id))
		{
			if (old)												// he left the map while it was opened
				old->pObject().Destroy();
			continue;
		}
		const Ref<MapTileBagItem> bag = old ? old : Utilities::Instantiate<MapTileBagItem>(_BagItemPrefab, "Bag", mMatchSlots[static_cast<size_t>(level - _StartIndex)]);
		if (!bag)
			return;
		if (!old)
		{
			bag->_LevelIdx = level;
			bag->OnClickAnimDone.Add(*this, &CareerStage::HandleOnBagSlotClick);
			mBagItems.push_back(bag);
		}
		bag->UpdateBag(*id);
	}
}

bool CareerStage::CheckForBagReward(int inLevel)
{
	const Ref<MapTileBagItem> bag = BagAt(inLevel);
	if (!bag || bag->pIsLocked())
		return false;
	bag->Open();
	return true;
}

void CareerStage::HandleOnBagSlotClick(MapTileBagItem& inBag)
{
	const VirtualGood& bag = GSConfiguration::pVirtualGoods().at(inBag.pId());
	UserData& profile = PlayerIOManager::UserData();
	profile.UpdatePreviousPlayerData();								// against which the cards show what has come
	profile.AddRewards(bag.rewards, true);
	CareerProgress::SetBagAwarded(inBag._LevelIdx);
	std::vector<Rewards::Item> won = bag.rewards.items.value_or(std::vector<Rewards::Item>());
	if (const StrikoraCostumeData* kit = SwazzleWardrobe::CheapestMissing())
	{
		SwazzleManager::Instance().userData.NewRewardedItems.push_back(kit->_CostumeName);
		SwazzleWardrobe::Own(kit->_CostumeName);
		won.push_back({kit->_TopGameItemId, 1});
	}
	UIRewardItemPanel::Init(won, bag.imgAssetId);
	StartRoutine(TakeAway(inBag));
}

Routine CareerStage::TakeAway(Ref<MapTileBagItem> inBag)
{
	co_await Until{[] { return !GuiManager::pProcessing() && !TDUI::pCurrentExclusiveUI(); }};
	if (inBag)
		inBag->HandleOnRewardsBagScreenClosed();
}

void CareerStage::ClearGiftBoxes()
{
	for (const Ref<MapClickableItem>& item : std::exchange(mMapItems, {}))
		if (item)
			item->pObject().Destroy();
}
