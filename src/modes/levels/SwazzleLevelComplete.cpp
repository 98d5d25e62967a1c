#include "modes/levels/SwazzleLevelComplete.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/TextExtensions.h"
#include "framework/util/Utilities.h"
#include "match/NextLevel.h"
#include "match/WayOut.h"
#include "match/hud/CountDown.h"
#include "modes/league/UiLeaderboard.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelMessages.h"
#include "modes/levels/SwazzleGamePlayHud.h"
#include "modes/levels/UIRewardPopUp.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/data/Preferences.h"
#include "platform/device/Adverts.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/UiPanel.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/UserData.h"
#include "services/adverts/AdLogic.h"
#include "services/publisher/CrossPromo.h"
#include "services/reports/TrackingManager.h"
#include "ui/motion/ParticleFlow.h"
#include "ui/panels/GuiManager.h"

REGISTER(SwazzleLevelComplete)

namespace
{
	constexpr const char* cPath = "swazzlegamefail/Panel LevelCompleted";
	constexpr const char* cAssets[]{"strikoradata/BallData", "strikoradata/CostumeData"};
	constexpr const char* cRewards = "strikoradata/RewardData";
	constexpr const char* cLastReward = "lastGivenReward";
	constexpr const char* cGiftDue = "giftDue";						// until it has been offered
	constexpr float cSeenTime = 1.0f;								// until something covers score and coins
	constexpr float cFadeTime = 0.2f;								// as long as the dimmer of what covers the result
	constexpr int cOtherPicks = 6;									// at most, in place of the last reward
	constexpr struct { Color mColor; float mSize; } cFact{Color::FromHex(0x6B7799), 26.0f}, cWayOn{Color::FromHex(0x2154D1), 30.0f};

	struct CompleteScreen
	{
		Ref<SwazzleLevelComplete> popup;
		int mCurrentLevel = 0;
		bool mIsNew = false;										// it was won for the first time
		int mReward = 0;											// coins for it
		AssetOf<SwazzleBallData> mSwazzleBallData;
		AssetOf<SwazzleCostumeData> mSwazzleCostumeData;
	};
}

static int GiftEvery()												{ return std::max(CommonData::GetInt("rewardDivisionLevel", 2), 1); }

int SwazzleLevelComplete::CurrentLevel()							{ return State<CompleteScreen>().mCurrentLevel; }

void SwazzleLevelComplete::Count(int inTrophies)
{
	CompleteScreen& now = State<CompleteScreen>();
	now.mCurrentLevel = LevelRoad::Played().mNumber;
	now.mReward = 0;
	now.mIsNew = LevelRoad::Win(CareerModeUtility::_LastLevelScore());
	if (now.mIsNew)
		CareerModeUtility::_CanShowUnlockAnimation() = CareerModeUtility::_HasCashRewarded() = true;
	if (now.mIsNew && SwazzleManager::LevelCompleted() % GiftEvery() == 0)
		SwazzleManager::Instance().userData.SetMiscUserData(cGiftDue, true);
	Preferences::SetWhole(UiLeaderboard::NEW_TROPHIES, Preferences::Whole(UiLeaderboard::NEW_TROPHIES) + inTrophies);		// until the league shows
	ResourceManager::Load(cRewards, ResourceCallback::Free([place = LevelRoad::Place()](ResourceEvent inEvent, const std::string&, const Asset& inData) {
		if (const auto* rewards = inEvent == ResourceEvent::COMPLETE ? AssetOf<SwazzleRewardData>(inData).Get() : nullptr)
			SwazzleManager::GiveRewardCurrency(State<CompleteScreen>().mReward = rewards->CurrencyOf(place));
	}));
	TrackingManager::SendEvent(Format("{0}_{1}", "completed_level", CurrentLevel()), "Strikora_" + std::to_string(CurrentLevel()));
}

void SwazzleLevelComplete::Initialize()
{
	NextLevel::Get().mShowTopBar(true);
	SwazzleGamePlayHud::Hide();
	AdLogic::ShowInterstitials(AdsPlacementType::LevelCompleted);
	LoadNext(0);
}

void SwazzleLevelComplete::LoadNext(size_t inAsset)
{
	if (inAsset == std::size(cAssets))
		return Create();
	ResourceManager::Load(cAssets[inAsset], ResourceCallback::Free([inAsset](ResourceEvent inEvent, const std::string&, const Asset& inData) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		CompleteScreen& now = State<CompleteScreen>();
		if (inAsset == 0)
			now.mSwazzleBallData = inData;
		else
			now.mSwazzleCostumeData = inData;
		LoadNext(inAsset + 1);
	}));
}

void SwazzleLevelComplete::Create()
{
	const auto show = [] {
		const Ref<SwazzleLevelComplete> screen = State<CompleteScreen>().popup;
		if (!screen)
			return;
		screen->mReward = State<CompleteScreen>().mReward;
		screen->RefreshData();
		screen->ShowFact();
		screen->ShowRewardIfRequired();
	};
	if (State<CompleteScreen>().popup)
		return show();
	ResourceManager::Load(cPath, ResourceCallback::Free([show](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		if (!inPanel)
			return WayOut::TakeForMissingFile();
		State<CompleteScreen>().popup = Utilities::Instantiate<SwazzleLevelComplete>(inPanel, "LevelCompleted", GuiManager::Instance()._Root);
		show();
	}));
}

void SwazzleLevelComplete::Created()
{
	GuiPanel::Created();
	mSigShowPlumvaneMoreGames->AddListener(*this, &SwazzleLevelComplete::ShowMoreGames);
}

void SwazzleLevelComplete::OnShown()
{
	GuiPanel::OnShown();
	mCrossPromoCount = 1;
	mSigOnLeaderboardHidden->RemoveListener(*this, &SwazzleLevelComplete::OnLeaderBoardHidden);
	mSigOnLeaderboardHidden->AddListener(*this, &SwazzleLevelComplete::OnLeaderBoardHidden);
}

void SwazzleLevelComplete::OnHidden()
{
	CancelCalls();													// the league is asked for only here
	if (mSigOnLeaderboardHidden)
		mSigOnLeaderboardHidden->RemoveListener(*this, &SwazzleLevelComplete::OnLeaderBoardHidden);
}

void SwazzleLevelComplete::OnLocalize()
{
	mlbLevelNo->pText(Localization::Text("level") + " " + std::to_string(CurrentLevel()));
}

void SwazzleLevelComplete::RefreshData()
{
	OnLocalize();
	mlbAddedScore->pText("+" + Korvath::ToUSNumber(CareerModeUtility::_LastLevelScore()));
	mlbRewardMultiplier->pText("X" + std::to_string(SwazzleManager::RewardMultiplier()));
	mlbRewardAmount->pText("+" + Korvath::ToUSNumber(mReward));
	mRewardMultiplier->pObject().pActive(true);
	mRewardClaimed->pActive(false);
	mNextLevelContainer->pActive(false);
	mNextLevelContainer->Below<LocalizedLabel>(true)->pKey(pLeadsToMap() ? "mode_chapters" : "next_level");
	uipanel->pAlpha(1.0f);
	Show(true);
	const int total = SwazzleManager::TotalScore();
	CountLabelAnimator::Count(*mlbTotalScore, {total, std::max(total - CareerModeUtility::_LastLevelScore(), 0), "N0"});
	if (particleFlow)
		particleFlow->Play();
}

/// Or how the road goes on, for who would play old levels without end: he must not take it for another fact.
void SwazzleLevelComplete::ShowFact()
{
	const bool isWayOn = LevelRoad::NeedsMedals();
	mLblGameFact->pColor(isWayOn ? cWayOn.mColor : cFact.mColor);
	mLblGameFact->pFontSize(isWayOn ? cWayOn.mSize : cFact.mSize);
	if (isWayOn)
		mLblGameFact->GetOrAdd<LocalizedLabel>().pKey("next_city_needs_medals");
	else
		LevelMessages::ShowFact(*mLblGameFact, "GameFact", "GameFactCount");
}

// What follows --------------------------------------------------------------------------------------------------------

/// Every few new levels an item, whose popup asks for the league when it closes; else the league. Then the way on.
void SwazzleLevelComplete::ShowRewardIfRequired()
{
	const bool isFirst = SwazzleManager::LevelCompleted() < 2 * GiftEvery();		// it may come late
	std::string item = State<CompleteScreen>().mIsNew && SwazzleManager::Instance().userData.GetMiscUserData(cGiftDue).AsBool() ? PickReward() : "";
	if (item.empty())
	{
		if (Preferences::Whole(UiLeaderboard::NEW_TROPHIES) == 0)
			return mNextLevelContainer->pActive(true);
		CallLater(cSeenTime, CallbackTo<&SwazzleLevelComplete::ShowLeaderboard>(*this));
		return;
	}
	if (const std::string first = CommonData::GetString("FirstRewardItem", item); isFirst && !UserData::IsItemOwned(first))
		item = first;
	SwazzleManager::Instance().userData.SetMiscUserData(cLastReward, item);
	CallLater(cSeenTime, {*this, [this, item] { ShowReward(item); }});
}

std::string SwazzleLevelComplete::PickReward() const
{
	std::vector<std::string> items;
	const auto offer = [&](const std::string& inItem) {
		if (!UserData::IsItemOwned(inItem))
			items.push_back(inItem);
	};
	if (const SwazzleBallData* balls = State<CompleteScreen>().mSwazzleBallData.Get())
		for (const auto& ball : balls->_Balls)
			offer(ball._GameItemId);
	if (const SwazzleCostumeData* costumes = State<CompleteScreen>().mSwazzleCostumeData.Get())
		for (const StrikoraCostumeData& costume : costumes->_Costumes)
			offer(costume._CostumeName);
	if (items.empty())
		return {};
	const std::string last = SwazzleManager::Instance().userData.GetMiscUserData(cLastReward).AsText();
	std::string item = Random::AnyOf(items);
	for (int i = 0; i < cOtherPicks && item == last; ++i)
		item = Random::AnyOf(items);
	return item;
}

/// Under an advert nobody would see it, and a window that the player has opened belongs to him.
bool SwazzleLevelComplete::pIsCovered() const
{
	const Ref<TDUI> top = pCurrentExclusiveUI();
	return Adverts::Get().pOnScreen() || (top && top.Get() != this);
}

void SwazzleLevelComplete::ShowReward(const std::string& inItem)
{
	if (pIsCovered())
	{
		CallLater(cFadeTime, {*this, [this, inItem] { ShowReward(inItem); }});
		return;
	}
	if (mRewardPopup)
	{
		Fade(0.0f, cFadeTime);										// until the league has been shown
		SwazzleManager::Instance().userData.SetMiscUserData(cGiftDue, false);
		mRewardPopup->Init(inItem);
		return mRewardPopup->Show(true);
	}
	ResourceManager::Load("swazzlegamefail/Panel - Reward_Popup", {*this, [this, inItem](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		mRewardPopup = inPanel ? Utilities::Instantiate<UIRewardPopUp>(inPanel, "Reward", GuiManager::Instance()._Root) : Ref<UIRewardPopUp>();
		if (mRewardPopup)
			ShowReward(inItem);
		else
			ShowLeaderboard();
	}});
}

void SwazzleLevelComplete::ShowLeaderboard()
{
	if (pIsCovered())
	{
		CallLater(cFadeTime, CallbackTo<&SwazzleLevelComplete::ShowLeaderboard>(*this));
		return;
	}
	Fade(0.0f, cFadeTime);
	mSigShowLeaderboard->Dispatch(false);
}

void SwazzleLevelComplete::OnLeaderBoardHidden()
{
	mNextLevelContainer->pActive(true);
	Fade(1.0f, 0.0f);
	mCrossPromoCount = 1;
	ShowCrossPromo();
}

void SwazzleLevelComplete::ShowMoreGames(bool inShow)
{
	mCrossPromoCount += inShow ? 1 : -1;
	ShowCrossPromo();
}

void SwazzleLevelComplete::ShowCrossPromo()
{
	CrossPromo::ShowIn(mCrossPromoContainer, mCrossPromoCount > 0);
}

void SwazzleLevelComplete::OnRewardMultipled()
{
	mSigSendCustomEventPlumvane->Dispatch("SwazzleLevelComplete::OnRewardMultipled");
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
	mlbRewardAmount->pText("+" + Korvath::ToUSNumber(all));
	mRewardMultiplier->pObject().pActive(false);
	mRewardClaimed->pActive(true);
}

/// Whoever has won a level of the map once more chooses there again.
bool SwazzleLevelComplete::pLeadsToMap() const						{ return CareerModeMatch::pIsFromMap() && !State<CompleteScreen>().mIsNew; }

void SwazzleLevelComplete::OnNextClick()
{
	if (pLeadsToMap())
		CareerModeMatch::Leave();
	else
		NextLevel::Get().mGoOn();
	Hide(true);
	if (State<CompleteScreen>().mIsNew)
		mSigShowRateUsPopup->Dispatch(SwazzleManager::LevelCompleted());
}
