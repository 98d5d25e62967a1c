#include "screens/menu/UiMainMenu.h"

#include "career/chapters/UIStageSelect.h"
#include "career/map/CareerProgress.h"
#include "career/map/ModeUnlockPopUp.h"
#include "economy/balls/UICard.h"
#include "economy/stores/VIPPurchase.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "match/ChapterStageMap.h"
#include "match/NextLevel.h"
#include "match/OfflineVraskServer.h"
#include "match/StageManager.h"
#include "modes/levels/LevelRoad.h"
#include "platform/core/Engine.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "platform/device/Store.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallProgress.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "screens/arenas/UIArenas.h"
#include "screens/menu/UiModeSelection.h"
#include "screens/profile/UIPlayerProfile.h"
#include "services/adverts/AdLogic.h"
#include "services/adverts/TDAdManager.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

// Modes --------------------------------------------------------------------------------------------------------------

void UiMainMenu::OnVersusClicked()									{ UIArenas::Open(); }

void UiMainMenu::OnModeSelect(const std::string& inState)
{
	if (inState == States::StageSelect)
		return UIStageSelect::Initialize();							// over the menu
	if (inState == States::CareerMap)
	{
		UiLoadingCursor::Show(true);
		StageManager::LoadStage({*this, [this](bool inLoaded) {
			UiLoadingCursor::Show(false);
			if (!inLoaded || !TarrowFSM::pInstance())
				return TellOfMissingFile({*this, [this] { OnModeSelect(States::CareerMap); }}, true);
			TarrowFSM::pInstance()->ChangeState(States::CareerMap);	// hides the menu
			StageManager::SetMode(StageManager::Mode::Saga);
		}});
		return;
	}
	Hide(true);
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(inState);
	if (inState == States::OneVsOne)
		StageManager::SetMode(StageManager::Mode::PvP);
	else if (inState == States::KOTournament)
	{
		StageManager::SetMode(StageManager::Mode::Tournament);
		UiModeSelection::HideModeSelection();
	}
}

void UiMainMenu::OnModePlayclick(const std::string& inMode)
{
	mModePopupDisplayed = inMode;
	if (_ModeUnlockPopUp)
		_ModeUnlockPopUp->Hide(true);
}

void UiMainMenu::OnHideAnimationDone()
{
	if (mModePopupDisplayed.empty())
		return;
	if (_ModeUnlockPopUp)
		_ModeUnlockPopUp->pObject().pActive(false);
	OnModeSelect(std::exchange(mModePopupDisplayed, {}));
}

void UiMainMenu::OnBackToPitch()
{
	Hide(true);
	NextLevel::Get().mReturn();
}

void UiMainMenu::OnLoadingCompleted()
{
	EnterState(States::PointCollectingMode);
}

void UiMainMenu::GoToChallenge()
{
	Hide(true);
	GuiManager::HideTransitionPanel();
}

void UiMainMenu::ToggleStages(const std::string& inName)				{ PlayerCard::StageName(inName); }
void UiMainMenu::BotNamesReceived(const std::vector<std::string>& inBotNames)	{ GSConfiguration::mCatalog().SetBotNames(inBotNames); }
void UiMainMenu::OnProfileClicked()									{ UIPlayerProfile::ShowProfile(); }
void UiMainMenu::OnClickVIP()										{ VIPPurchase::ShowUi(); }

void UiMainMenu::OnBack()
{
	PopupData question;
	question.title = "exit_tournament_title";
	question.message = "leave_game";
	question.okayText = "yes";
	question.showOk = question.showCancel = question.isLeaving = true;
	question.onOkayClicked = Callback<>::Free(&Engine::Quit);
	if (const Ref<PopupPanel> popup = GuiManager::Instance().popupPanel)
		popup->ShowPanel(question, true);
}

void UiMainMenu::ShowProgress()
{
	const LevelRoad::Level next = LevelRoad::Next();
	if (_PlayText)
		_PlayText->pText(next.mChapter == 1 ? Format(Localization::Text("play_level"), next.mNumber)
			: Format(Localization::Text("play_city_level"), ChapterStageMap::CityName(next.mChapter), next.mNumber));
	const int total = StageManager::pTotalMatches(), won = std::min(CareerProgress::PlayedLevels(), total);
	if (_CareerProgress)
		_CareerProgress->pText(std::to_string(won) + "/" + std::to_string(total));
	if (_SagaBar)
		_SagaBar->pValue(total > 0 ? static_cast<float>(won) / static_cast<float>(total) : 0.0f);
}

/// What waits for the player again. The small games' own buttons do the same.
void UiMainMenu::ShowNews()
{
	mNewsAge = 0.0f;
	ShowPart(_RushStar, UserData::HasKey(OfflineVraskServer::cNextPlayTime) && OfflineVraskServer::SecondsToFreeRun() == 0.0);
	ShowPart(_BallsStar, std::ranges::any_of(UserData::mPlayer().inventory, [](const auto& inEntry) {
		const BallProgress ball = BallProgress::Of(inEntry.first);
		return ball.CanUpgrade() && ball.mPrice <= UserData::GetSoftcurrency();
	}));
	ShowPart(_Vip, !Store::Get().pProducts().empty());				// its points come with purchases
	CheckBagStatus();
	OnNews();
}

// Coins for videos and offers ----------------------------------------------------------------------------------------

void UiMainMenu::OnFreeCashClicked()
{
	GuiManager::ShowTransitionPanel("loading");
	AdLogic::ShowRewardAds(VideoRewardTypes::Coins, CallbackTo<&UiMainMenu::VideoAdStateHandler>(*this), "MainMenu");
}

void UiMainMenu::VideoAdStateHandler(AdState inState)
{
	GuiManager::HideTransitionPanel();
	if (VideoAdRewardPopup::PayForVideo(VideoRewardTypes::Coins, inState))
		CheckBagStatus();
}

void UiMainMenu::OnOfferwallRewards(const std::string& inCurrencyId, int inRewardAmount)
{
	const bool isGold = inCurrencyId == "gold";
	PlayerIOManager::UserData().AddCurrency(isGold ? CurrencyType::HardCurrency : CurrencyType::SoftCurrency, inRewardAmount);
	VideoAdRewardPopup::ShowRewardPopup(isGold ? VideoRewardTypes::Cash : VideoRewardTypes::Coins, inRewardAmount, Localization::Text(TDAdManager::pVideoRewardsText()), {});
}

// Badges -------------------------------------------------------------------------------------------------------------

static void ShowCount(const Ref<TDWidget>& ioBadge, int inCount)
{
	if (!ioBadge)
		return;
	ioBadge->pObject().pActive(inCount > 0);
	ioBadge->SetText(std::to_string(inCount));
}

static void Play(const Ref<Anim3D>& ioAnim, const std::string& inName)
{
	if (ioAnim)
		ioAnim->Play(inName);
}

void UiMainMenu::UpdateSplOffersCount()
{
	ShowCount(_SpecialOffersCount, (Preferences::Whole("SOPurchased") == 0) + (Preferences::Whole("SOBPurchased") == 0));
}

void UiMainMenu::UpdateCount()										{ ShowCount(_MiniGameNotification, _IsFreeSpinAvailable + mFreeKickAvailable); }
void UiMainMenu::HandelOnChallengesCountUpdated(int inCount)			{ ShowCount(_OpenChallengesWidget, inCount); }

void UiMainMenu::HandleOnMiniGameActivated(bool inCooldown)
{
	mIsInCooldown = inCooldown;
	PlayMiniGameAnim();
	mFreeKickAvailable = !inCooldown;
	UpdateCount();
}

void UiMainMenu::CheckForMiniGameActivated()
{
	mIsPlayedIn = true;
	PlayMiniGameAnim();
}

void UiMainMenu::PlayMiniGameAnim()
{
	if (!mIsInCooldown && mIsPlayedIn && _MiniGameActiveAnim)
		_MiniGameActiveAnim->PlayDefaultAnim();
}

void UiMainMenu::OnFriendStatusChange()
{
	if (_FriendsDefaultSubText)
		_FriendsDefaultSubText->pObject().pActive(true);
	if (mIsPlayedIn)
		Play(_ChallengeFriendsActiveAnim, "Idle");
}

void UiMainMenu::HighlightvsFriendsButton()
{
	CallLater(1.7f, {*this, [this] { Play(_vsFrindsBtnAnim, "Show"); }});
}

/// Who can pay for a bag is reminded of them; the others are offered cash for a video, in the same place.
void UiMainMenu::CheckBagStatus()
{
	mShowBagForCurrentVisit = std::ranges::any_of(GSConfiguration::pVirtualGoods(), [](const auto& inGood) {
		const auto price = inGood.second.currencyCosts.find(Currencies::softCurrency);
		return UICard::IsBagOfUse(inGood.second) && price != inGood.second.currencyCosts.end() && price->second <= UserData::GetSoftcurrency();
	});
	const int few = GSConfiguration::mCatalog().GetIntProperty("BelowCashToShowFreeCashButton", 3000);
	ShowPart(_FreeCashVideoAdBtn, !mShowBagForCurrentVisit && UserData::GetSoftcurrency() <= few && VideoAdRewardPopup::Pays(VideoRewardTypes::Coins));
	if (!_BagAnim3D)
		return;
	_BagAnim3D->pObject().pActive(mShowBagForCurrentVisit);			// the menu's entrance would enlarge it again
	const std::string clip = mShowBagForCurrentVisit ? "Appear" : "Disappear";
	if (std::exchange(mLastAnimPlayedOnBagIcon, clip) != clip)
		_BagAnim3D->Play(clip);
}

// The profile, and popups that wait ----------------------------------------------------------------------------------

void UiMainMenu::EvaluateWinStreaks()
{
	UserData& profile = PlayerIOManager::UserData();
	for (const auto& [key, streak] : {std::pair{"TotalStreakKey", &UserData::TotalStreak}, {"KOTournament_Streak", &UserData::TournamentWinStreak},
			{"ChallengeFriends_Streak", &UserData::PWFWinStreak}, {"OneVsOne_Streak", &UserData::VsGlobalWinStreak}})
		if (Preferences::Whole(key) == 1)
			profile.*streak = 0;
}

void UiMainMenu::OnClickingLB()
{
	if (!Preferences::Has(UserData::PLAYERS_FIRST_WIN))
		return;
	Preferences::SetWhole(UserData::PLAYERS_FIRST_WIN, 0);
}

void UiMainMenu::OnServerGiftReceived(const Rewards* inRewards)
{
	if (inRewards)
		UserNotifyManager::AddUserNotifyActionList(CallbackTo<&UiMainMenu::OnServerRewardPopupNotified>(*this), UserNotifyManager::PriorityOf("Gift"));
}

void UiMainMenu::OnPopUpPanelLoaded()
{
	if (mEndScreenType == MainScreenType::MAINMENU)
		return;
	UserNotifyManager::DisableShowiningPopup();
	UserNotifyManager::AddUserNotifyActionList(CallbackTo<&UiMainMenu::LoadRateMePopUp>(*this), UserNotifyManager::PriorityOf("Rate_Us"));
	TDDebug::LogError("UIRateMe Popup appearing in different screen");
}

void UiMainMenu::StartGearGachaTutorial()
{
	if (!std::exchange(mIsGearGachaApiCalled, true))
		UiLoadingCursor::Show(true);
}

void UiMainMenu::OnGearGachaRewarded(const Rewards* inReward)
{
	UiLoadingCursor::Show(!inReward);
	if (inReward)
		PlayerIOManager::UserData().AddRewards(*inReward, true);
}

void UiMainMenu::OnGetGacha(const std::string&, const Rewards&)			{ UiLoadingCursor::Show(false); }
