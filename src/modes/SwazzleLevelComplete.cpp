#include "modes/SwazzleLevelComplete.h"

#include "app/CommonData.h"
#include "app/NoPlayFlowManager.h"
#include "app/UiLoadingCursor.h"
#include "career/CareerModeMatch.h"
#include "career/CareerModeUtility.h"
#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "modes/LevelMessages.h"
#include "modes/SwazzleGamePlayHud.h"
#include "modes/SwazzleManager.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "screens/UISwazzleTopBar.h"
#include "services/TrackingManager.h"
#include "ui/GuiManager.h"

REGISTER(SwazzleLevelComplete)

namespace
{
	constexpr const char* cPath = "swazzlegamefail/Panel LevelCompleted";
	constexpr const char* cRewards = "strikoradata/RewardData";
	constexpr float cCountTime = 0.8f;								// seconds

	struct CompleteScreen
	{
		Ref<SwazzleLevelComplete> popup;
		int mCurrentLevel = 0;
	};

	std::string Number(int inNumber)								{ return ToText(inNumber, "N0"); }
}

int SwazzleLevelComplete::CurrentLevel()							{ return State<CompleteScreen>().mCurrentLevel; }

void SwazzleLevelComplete::Initialize()
{
	State<CompleteScreen>().mCurrentLevel = SwazzleManager::CurrentLevelNo();
	SwazzleManager::OnLevelCompleted(CareerModeMatch::mCurrentLevel());
	SwazzleManager::Save();											// the level counts, whatever happens to the screen
	TrackingManager::SendEvent(Format("{0}_{1}", "completed_level", CurrentLevel()), "Strikora_" + std::to_string(CurrentLevel()));
	UiLoadingCursor::Show(true);
	UISwazzleTopBar::Show("levelComplete");
	SwazzleGamePlayHud::Hide();
	if (!SwazzleManager::Instance().userData.IsAdsRemoved)
		AdLogic::ShowInterstitials(AdsPlacementType::LevelCompleted);
	ResourceManager::Load(cRewards, ResourceCallback::Free([](ResourceEvent inEvent, const std::string&, const Asset& inRewards) {
		if (inEvent != ResourceEvent::PROGRESS)
			Create(inRewards);
	}));
}

void SwazzleLevelComplete::Create(const AssetOf<SwazzleRewardData>& inRewards)
{
	const auto show = [inRewards] {
		const Ref<SwazzleLevelComplete> screen = State<CompleteScreen>().popup;
		UiLoadingCursor::Show(false);
		if (!screen)
			return;
		screen->mReward = inRewards.Get() ? inRewards->CurrencyOf(CareerModeMatch::mCurrentLevel()) : 0;
		screen->RefreshData();
		screen->ShowFact();
	};
	if (State<CompleteScreen>().popup)
		return show();
	ResourceManager::Load(cPath, ResourceCallback::Free([show](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		State<CompleteScreen>().popup = Utilities::Instantiate<SwazzleLevelComplete>(inPanel, "LevelCompleted", GuiManager::Instance()._Root);
		show();
	}));
}

void SwazzleLevelComplete::RefreshData()
{
	mlbLevelNo->pText(Localization::Text("level") + " " + std::to_string(CurrentLevel()));
	mlbAddedScore->pText("+" + Number(CareerModeUtility::_LastLevelScore()));
	mlbRewardMultiplier->pText("X" + std::to_string(SwazzleManager::RewardMultiplier()));
	mlbRewardAmount->pText("+" + Number(mReward));
	mRewardMultiplier->pEnabled(true);
	mRewardClaimed->pActive(false);
	Show(true);
	StartRoutine(CountScore());
	SwazzleManager::GiveRewardCurrency(mReward);
}

Routine SwazzleLevelComplete::CountScore()
{
	const int total = SwazzleManager::TotalScore(), before = std::max(total - CareerModeUtility::_LastLevelScore(), 0);
	for (float part = 0.0f; part < 1.0f; part += Time::pRealStep() / cCountTime)
	{
		mlbTotalScore->pText(Number(before + static_cast<int>(part * static_cast<float>(total - before))));
		co_await NextFrame{};
	}
	mlbTotalScore->pText(Number(total));
}

void SwazzleLevelComplete::ShowFact()
{
	const int count = CommonData::GetInt("GameFactCount", 0);
	mLblGameFact->pText(count > 0 ? Localization::Text("GameFact" + std::to_string(Random::Whole(1, count + 1))) : "");
}

void SwazzleLevelComplete::OnRewardMultipled()
{
	if (!LevelMessages::CheckNetwork())
		return;
	if (AdLogic::CanShowRewardedAds())
		AdLogic::ShowRewardAds(VideoRewardTypes::Strikora_LevelCompleteReward, CallbackTo<&SwazzleLevelComplete::OnClaimReward>(*this));
	else
		LevelMessages::ShowNoAds();
}

void SwazzleLevelComplete::OnClaimReward(AdState inState)
{
	if (inState == AdState::AdFailedToLoad || inState == AdState::AdFailedToDisplay)
		return LevelMessages::ShowNoAds();
	if (inState != AdState::AdRewardValid)
		return;
	const int all = mReward * SwazzleManager::RewardMultiplier();
	SwazzleManager::GiveRewardCurrency(all - mReward);				// the rest has been paid
	mlbRewardAmount->pText("+" + Number(all));
	mRewardMultiplier->pEnabled(false);
	mRewardClaimed->pActive(true);
}

void SwazzleLevelComplete::OnNextClick()
{
	SwazzleManager::pNoPlayFlowManager()->OnHomeClick();
	Hide(true);
}
