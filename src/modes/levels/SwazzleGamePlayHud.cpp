#include "modes/levels/SwazzleGamePlayHud.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "framework/util/Utilities.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/NextLevel.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelMessages.h"
#include "modes/levels/SwazzleLevelFail.h"
#include "platform/core/Service.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"
#include "player/reports/TDAnalyticsManager.h"
#include "services/adverts/AdLogic.h"
#include "ui/panels/GuiManager.h"

REGISTER(SwazzleGamePlayHud)
REGISTER(SwazzleGamePlayGoalElement)

namespace
{
	constexpr const char* cPath = "swazzlegameplay/PanelMatchGamePlay";

	struct Hud
	{
		Ref<SwazzleGamePlayHud> gameHud;
		Event<> mOnObjectiveCompleted;
	};

	Objective::ObjectiveType CurrentObjective()
	{
		const auto& objectives = CurrentRound::Data()._Objectives;
		return objectives.empty() ? Objective::ObjectiveType::Goals : objectives.front()._Objective;
	}
}

// The elements -------------------------------------------------------------------------------------------------------

void SwazzleGamePlayGoalElement::Init(Objective::ObjectiveType inObjective, CollectibleType inCollectible)
{
	mIsGoal = inObjective == Objective::ObjectiveType::Goals;
	goalIcon->pActive(mIsGoal);
	targetIcon->pActive(!mIsGoal && inCollectible != CollectibleType::CollectableRing && inCollectible != CollectibleType::CollectableColor);
	ringIcon->pActive(!mIsGoal && inCollectible == CollectibleType::CollectableRing);
	ColorIcon->pActive(!mIsGoal && inCollectible == CollectibleType::CollectableColor);
	completedContainer->pActive(false);
	pObject().pActive(true);
}

void SwazzleGamePlayGoalElement::SetColor(Color inColor)
{
	if (const Ref<Widget> icon = ColorIcon->Get<Widget>())
		icon->pColor(inColor);
}

void SwazzleGamePlayGoalElement::onCompleted()
{
	if (!mIsGoal)
		AudioController::PlaySFX("GoldenballAsplode");
	completedContainer->pActive(true);
}

// The HUD ------------------------------------------------------------------------------------------------------------

Event<>& SwazzleGamePlayHud::OnObjectiveCompleted()					{ return State<Hud>().mOnObjectiveCompleted; }

void SwazzleGamePlayHud::Initialize(int inCurrentLevel)
{
	if (const Ref<SwazzleGamePlayHud> hud = State<Hud>().gameHud)
		hud->SetUp(inCurrentLevel);
	else
		ResourceManager::Load(cPath, ResourceCallback::Free([inCurrentLevel](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
			OnLoaded(inEvent, inPanel, inCurrentLevel);
		}));
}

void SwazzleGamePlayHud::OnLoaded(ResourceEvent inEvent, const Asset& inPanel, int inCurrentLevel)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const Ref<SwazzleGamePlayHud> hud = inPanel ? Utilities::Instantiate<SwazzleGamePlayHud>(inPanel, "GamePlayHud", GuiManager::Instance()._Root) : Ref<SwazzleGamePlayHud>();
	if (!hud)
		return TDDebug::LogError(std::string("Not loaded ") + cPath, TDDebug::Mask::None, TDDebug::Priority::High);
	State<Hud>().gameHud = hud;
	SwazzleLevelFail::OnLevelRestart().Add(*hud, &SwazzleGamePlayHud::OnLevelFailed);
	SwazzleLevelFail::OnLevelRevive().Add(*hud, &SwazzleGamePlayHud::OnLevelFailed);
	CareerModeMatch::OnLevelRevive().Add(*hud, &SwazzleGamePlayHud::OnLevelFailed);
	ScenarioLogic::OnKick().Add(*hud, &SwazzleGamePlayHud::OnKick);
	if (const Ref<TarrowFSM> states = TarrowFSM::pInstance())
		states->OnStateChange.Add(*hud, &SwazzleGamePlayHud::HandleOnStateChange);
	hud->SetUp(inCurrentLevel);
}

void SwazzleGamePlayHud::HandleOnStateChange()
{
	if (TarrowFSM::pCurrentStateName() != States::CareerMode)
		GuiPanel::Hide(false);
}

void SwazzleGamePlayHud::SetUp(int inCurrentLevel)
{
	if (std::exchange(mLevel, LevelRoad::Played()) != LevelRoad::Played())	// failures of the same level add up
	{
		mNumberOfTimeLevelFailed = 0;
		mSkipContainer->pActive(false);
	}
	mlbCurrentLevel->pText(std::to_string(inCurrentLevel));
	mlbNextLevel->pText(std::to_string(LevelRoad::NumberAfter()));
	CreateGoals(CurrentRound::Data()._MaxNumberOfShotsAllowed);
	Show(false);
}

void SwazzleGamePlayHud::CreateGoals(int inCount)
{
	mCount = static_cast<size_t>(std::max(inCount, 0));
	index = 0;
	while (goals.size() < mCount)
		goals.push_back(Utilities::Instantiate<SwazzleGamePlayGoalElement>(goalSpriteObject, std::to_string(goals.size()), gridContainer->pObject()));
	const CollectibleType type = CurrentRound::Data()._CollectibleType;
	for (size_t i = 0; i < goals.size(); ++i)
	{
		if (i >= mCount)
		{
			goals[i]->pObject().pActive(false);
			continue;
		}
		goals[i]->Init(CurrentObjective(), type);
		if (type == CollectibleType::CollectableColor)
			goals[i]->SetColor(GetObjectiveColor(static_cast<int>(i)));
	}
	gridContainer->LayOutLater();
}

Color SwazzleGamePlayHud::GetObjectiveColor(int inIndex)
{
	switch (CurrentRound::ColorAfter(inIndex))
	{
		case CollectibleSubType::Blue:		return Color::FromHex(0x2F80ED);
		case CollectibleSubType::Red:		return Color::FromHex(0xE5342C);
		case CollectibleSubType::Yellow:	return Color::FromHex(0xFACC1A);
		default:							return {};
	}
}

void SwazzleGamePlayHud::Hide()
{
	if (const Ref<SwazzleGamePlayHud> hud = State<Hud>().gameHud)
		hud->GuiPanel::Hide(false);
}

void SwazzleGamePlayHud::OnGoal()
{
	OnObjectiveCompleted()();
	const Ref<SwazzleGamePlayHud> hud = State<Hud>().gameHud;
	if (hud && hud->index < hud->mCount)
		hud->goals[hud->index++]->onCompleted();
}

// Past the level -----------------------------------------------------------------------------------------------------

void SwazzleGamePlayHud::OnKick()
{
	if (isShown)													// not in another mode
		mSkipContainer->pActive(false);
}

void SwazzleGamePlayHud::OnLevelFailed()
{
	if (++mNumberOfTimeLevelFailed >= CommonData::GetInt("SkipBtnShowNumber", 2) && LevelRoad::IsNew())
		mSkipContainer->pActive(true);
	if (_SigOnFTUEMsg)
		_SigOnFTUEMsg->Dispatch(1);
}

void SwazzleGamePlayHud::OnBtnSkipLevelClicked()
{
	mSigSendCustomEventPlumvane->Dispatch("SwazzleGamePlayHud::OnBtnSkipLevelClicked");
	if (!LevelMessages::CheckNetwork())
		return;
	TDAnalyticsManager::SendCustomEvent("LevelSkip", {{"SkipLV" + std::to_string(LevelRoad::Played().mNumber), true}});
	AdLogic::ShowRewardAds(VideoRewardTypes::Strikora_LevelCompleteReward, CallbackTo<&SwazzleGamePlayHud::OnClaimSkipLevel>(*this));
}

void SwazzleGamePlayHud::OnClaimSkipLevel(AdState inState)
{
	if (inState == AdState::AdFailedToLoad || inState == AdState::AdFailedToDisplay)
		return LevelMessages::ShowNoAds();
	if (inState != AdState::AdRewardValid)
		return;
	LevelRoad::Skip();
	if (isShown)													// who has left while the video was on its way comes back to the next one
		NextLevel::Get().mGoOn();
}
