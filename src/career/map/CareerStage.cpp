#include "career/map/CareerStage.h"

#include "career/map/CareerMap.h"
#include "career/map/CareerMapLogic.h"
#include "career/map/CareerMapPanel.h"
#include "career/map/CareerProgress.h"
#include "career/map/LevelRequirements.h"
#include "career/map/MapSlot.h"
#include "career/map/MapTileBagItem.h"
#include "career/map/PreLevelPanel.h"
#include "match/StageManager.h"
#include "match/hud/EffectsPanel.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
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
		slot->Init(level, isLast ? nullptr : mMatchSlots[place + 1], false);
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

bool CareerStage::IsBagItemLocked(int inLvl)						{ return inLvl >= CareerProgress::PlayedLevels(); }

void CareerStage::SetCurrentStandingLevelForBag()
{
	for (const Ref<MapTileBagItem>& bag : mBagItems)
		if (bag && !IsBagItemLocked(bag->_LevelIdx))
			bag->SetCurrentStandingLevel();
}

bool CareerStage::CheckForBagReward()
{
	const auto found = std::ranges::find_if(mBagItems, [](const Ref<MapTileBagItem>& b) { return b && b->_LevelIdx + 1 == CareerProgress::PlayedLevels(); });
	if (CareerProgress::PlayedLevels() == 0 || found == mBagItems.end() || IsBagItemLocked((*found)->_LevelIdx))
		return false;
	HandleOnBagSlotClick(**found);
	(*found)->RegisterForBagScreenCloseEvent();
	return true;
}

void CareerStage::HandleOnBagSlotClick(MapClickableItem& inItem)
{
	auto* bag = dynamic_cast<MapTileBagItem*>(&inItem);
	if (!bag || IsBagItemLocked(bag->_LevelIdx))
		return;
	CareerProgress::SetBagAwarded(bag->_LevelIdx);
	bag->OnClickAnimDone.Remove(*this, &CareerStage::HandleOnBagSlotClick);
}

void CareerStage::HandleOnBagAnimOut(MapTileBagItem& inItem)
{
	inItem.OnBagAnimOut.Remove(*this, &CareerStage::HandleOnBagAnimOut);
	const auto& slots = CareerMap::MapSlots();
	if (inItem._LevelIdx >= 0 && inItem._LevelIdx < std::ssize(slots) && slots[static_cast<size_t>(inItem._LevelIdx)])
		slots[static_cast<size_t>(inItem._LevelIdx)]->ShowBall();
}

void CareerStage::ClearGiftBoxes()
{
	for (const Ref<MapClickableItem>& item : std::exchange(mMapItems, {}))
		if (item)
			item->pObject().Destroy();
}
