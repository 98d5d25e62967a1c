#include "career/map/CareerMapHUD.h"

#include "avatar/articles/CatalogueManager.h"
#include "career/map/CareerProgress.h"
#include "economy/energy/LivesRefillPanel.h"
#include "economy/purchases/PurchaseManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "framework/util/TextExtensions.h"
#include "match/OfflineVraskServer.h"
#include "match/StageManager.h"
#include "modes/bonus/FreeKickManager.h"
#include "platform/core/Dates.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/UiListener.h"
#include "platform/ui/Widget.h"
#include "player/configuration/ServerTime.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "services/friends/FacebookConnectPanel.h"
#include "services/friends/FacebookManager.h"
#include "services/updates/ProductVersionController.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(CareerMapHUD)

namespace
{
	constexpr const char* cMultiplayerTaken = "VersusTakenAt";		// in the profile: levels that were won by then

	std::string Countdown(double inSeconds, bool inWithHours)
	{
		const TimeSpan span = TimeSpan::FromSeconds(std::max(inSeconds, 0.0));
		return inWithHours ? Format("{0:00}:{1:00}:{2:00}", span.WholeSeconds() / 3600, span.Minutes(), span.Seconds()) : Format("{0:00}:{1:00}", span.Minutes(), span.Seconds());
	}
}

void CareerMapHUD::Created()
{
	GuiPanel::Created();
	ShowPart(_FreeKickTimer, false);
}

void CareerMapHUD::Started()
{
	if (const auto energy = EnergyManager::GetInstance())
	{
		OnEnergyUpdate(energy->_RemainingEnergy(), energy->MaxEnergy());
		energy->OnEnergyUpdate.AddOnce(*this, &CareerMapHUD::OnEnergyUpdate);
		energy->EnergyRefill.AddOnce(*this, &CareerMapHUD::HandleEnergyRefillCountdown);
		energy->CheckEnergyStatus();
	}
	const auto bind = [this](const auto& inButton, void (CareerMapHUD::*inHandler)()) {
		if (inButton)
			UiListener::Of(*inButton).OnPressBegan.Add(*this, [this, inHandler](SceneObject&) { (this->*inHandler)(); });
	};
	bind(_CrownsBtn, &CareerMapHUD::OnClickCrowns);
	bind(_CashBtn, &CareerMapHUD::OnClickCash);
	bind(_LivesBtn, &CareerMapHUD::OnClickLives);
	bind(_ClashBtn, &CareerMapHUD::LoadTournament);
	bind(_MultiplayerBtn, &CareerMapHUD::OnClickMultiplayer);
	bind(_LockerBtn, &CareerMapHUD::OnClickLocker);
	bind(_FreekKickBtn, &CareerMapHUD::OnClickHandleFreeKick);
	bind(_ChallengeFriends, &CareerMapHUD::OnChallengeClicked);
	bind(_GiftsBtn, &CareerMapHUD::OnClickHandleGift);

	PlayerIOManager::UserData().OnCurrencyUpdate.AddOnce(*this, &CareerMapHUD::HandleCurrencyUpdate);
	HandleCurrencyUpdate();
	if (const auto kicks = FreeKickManager::pInstance())
	{
		kicks->onFreeKickTimerUpdate.AddOnce(*this, &CareerMapHUD::HandleonFreeKickTimerUpdate);
		kicks->OnActivateFreeKick.AddOnce(*this, &CareerMapHUD::HandleOnActivateFreeKick);
		kicks->RecoverTimer();										// it may have to wait
	}
	ProductVersionController::Init({}, true);
}

void CareerMapHUD::Show(bool inAnimate)
{
	GuiPanel::Show(inAnimate);
	if (_CrownsText)
		_CrownsText->pText(Korvath::ToUSNumber(UserData::GetSoftcurrency()));
	if (_BallsText)
		_BallsText->pText(std::to_string(StageManager::GetBallsEarned()));
	PlayerIOManager::UserData().RefreshData();
	mCurrentLevel = CareerProgress::PlayedLevels();
	if (mCurrentLevel >= _InitialRepeatLevel)
		_InitialRepeatLevel = _RepeaterLevel;
	CheckCurrentUserLevel();
	CheckForNotifications();
	if (_FreeKickTimer && _FreeKickTimer->_Sprite)
		_FreeKickTimer->SetSpriteVisibility(!_FreeKickTimer->pObject().pActive());
	CheckForTournamentHighlight();
}

void CareerMapHUD::OnShown()
{
	GuiPanel::OnShown();
	mIsFreeRewardOpened = false;
	ShowPart(_UpArrow, false);
	ShowPart(_DownArrow, true);
	if (_FreeRewardAnim)
		_FreeRewardAnim->ShowEnd("OnClick_Out");
	if (UserData::IsPayingUser() && _FreeRewardWidget)
	{
		_FreeRewardWidget->pObject().pActive(false);
		if (const Ref<Widget> neighbour = _MultiplayerBtn ? _MultiplayerBtn->Get<Widget>() : Ref<Widget>())
			neighbour->pAnchors().mRight = _FreeRewardWidget->pAnchors().mRight;		// takes its place
	}
	if (_PromoGrid)
		_PromoGrid->LayOutLater();
}

void CareerMapHUD::Frame()
{
	GuiPanel::Frame();
	const EnergyManager& energy = *EnergyManager::GetInstance();
	if (const bool isUnlimited = energy.pIsUnlimitedEnergyOn(); std::exchange(mIsEnergyUnlimited, isUnlimited) != isUnlimited)
		HandleUnlimitedEnergyUpdate(isUnlimited);
	if (mIsEnergyUnlimited)
		HandleUnlimitedEnergyCountdown(static_cast<double>(energy.UnlimitedSecondsLeft()));
	mTournamentTimer += Time::pStep();
	if (mTournamentTimer >= 1.0f && _TournamentTimerText)
	{
		mTournamentTimer = 0.0f;
		const double seconds = OfflineVraskServer::SecondsToFreeRun();
		ShowPart(_TournamentTimerText, seconds > 0.0);
		_TournamentTimerText->pText(Countdown(seconds, true));
	}
	if (!mPlayingTournamentHighlight)
		CheckForTournamentHighlight();
	if (!mIsFreeRewardOpened)
		return;
	CheckFreeEnergyButtonStatus();									// a new day brings all three again
	SetWatchAdButtonStatus(VideoRewardTypes::Coins);
	SetWatchAdButtonStatus(VideoRewardTypes::Cash);
	if (IsDrawerLeft())
		OnFreeButtonClick();
}

void CareerMapHUD::CheckForTournamentHighlight()
{
	if (!_TournamentHighlight)
		return;
	mPlayingTournamentHighlight = UserData::HasKey(OfflineVraskServer::cNextPlayTime) && OfflineVraskServer::SecondsToFreeRun() == 0.0;
	_TournamentHighlight->pActive(mPlayingTournamentHighlight);
}

void CareerMapHUD::CheckForNotifications()
{
	if (!_LockerRoomNotifications)
		return;
	int count = 0;
	for (const auto& [type, news] : CatalogueManager::GetNewItemCountForArticleType())
		if (type != EnumName(ArticleType::Ball))					// which aren't there
			count += news;
	_LockerRoomNotifications->SetText(std::to_string(count));
	_LockerRoomNotifications->pObject().pActive(count > 0);
}

void CareerMapHUD::OnGetUserRank(WebServiceEvent inEvent, const std::string& inText)
{
	if (inEvent != WebServiceEvent::COMPLETE || !_TournamentRankText)
		return;
	if (const auto rank = ParseWhole(inText))
		_TournamentRankText->pText("# " + Korvath::ToUSNumber(*rank));
	else
		TDDebug::LogError("Failed to parse player rank.", TDDebug::Mask::None, TDDebug::Priority::High);
}

// Balances and energy ------------------------------------------------------------------------------------------------

void CareerMapHUD::HandleCurrencyUpdate()
{
	if (_CrownsBtn)
		_CrownsBtn->SetText(Korvath::ToUSNumber(UserData::GetSoftcurrency()));
	if (_CashBtn)
		_CashBtn->SetText(Korvath::ToUSNumber(UserData::GetHardcurrency()));
}

/// Alone the number stands in the middle.
void CareerMapHUD::ShowRefillTime(bool inShow)
{
	constexpr float cAboveTime = 8.0f;								// units
	_LivesRefillTimerTxt->pEnabled(inShow);
	if (!_LivesText)
		return;
	Vec3 place = _LivesText->pTransform().pLocalPosition();
	place.y = inShow ? cAboveTime : 0.0f;
	_LivesText->pTransform().pLocalPosition(place);
}

void CareerMapHUD::OnEnergyUpdate(int inCurrent, int inMax)
{
	if (_LivesText)
		_LivesText->pText(Format("{0}/{1}", inCurrent, inMax));
	if (_LivesRefillTimerTxt)
		ShowRefillTime(inCurrent < inMax);
}

void CareerMapHUD::HandleUnlimitedEnergyUpdate(bool inOn)
{
	ShowPart(_LivesText, !inOn);
	ShowPart(_LivesRefillTimerTxt, !inOn);
	ShowPart(_UnlimitedBoosterTxt, inOn);
	ShowPart(_UnlimitedTimer, inOn);
	ShowPart(_UnlimitedSprite, inOn);
	if (const auto energy = inOn ? nullptr : EnergyManager::GetInstance())
		OnEnergyUpdate(energy->_RemainingEnergy(), energy->MaxEnergy());
}

void CareerMapHUD::HandleEnergyRefillCountdown(double inSeconds)
{
	if (_LivesRefillTimerTxt)
		_LivesRefillTimerTxt->pText(Countdown(inSeconds, false));
}

void CareerMapHUD::HandleUnlimitedEnergyCountdown(double inSeconds)
{
	if (_UnlimitedTimer)
		_UnlimitedTimer->pText(Countdown(inSeconds, true));
}

// What glows ---------------------------------------------------------------------------------------------------------

bool CareerMapHUD::IsMultiplayerLevel() const
{
	const int played = CareerProgress::PlayedLevels();
	return _InitialRepeatLevel > 0 ? played % _InitialRepeatLevel == 0 : played == 0;
}

void CareerMapHUD::CheckCurrentUserLevel()
{
	mPlayMultiplayerHighlight = mCurrentLevel > 0 && IsMultiplayerLevel();
	PlayMultiplayerHighlightsOnReady();
}

void CareerMapHUD::PlayMultiplayerHighlightsOnReady()				{ ShowPart(_MultiplayerHighlight, mPlayMultiplayerHighlight && UserData::GetInt(cMultiplayerTaken, 0) != mCurrentLevel); }
void CareerMapHUD::PlayFreeKickHighlightsOnReady(bool inOn)			{ ShowPart(_FreeKickHighlight, inOn); }

void CareerMapHUD::HandleOnActivateFreeKick(bool inStatus)
{
	if (_FreekKickBtn)
		_FreekKickBtn->SetDisabled(inStatus, true);
	ShowPart(_FreeKickTimer, inStatus);
	PlayFreeKickHighlightsOnReady(!inStatus);
}

void CareerMapHUD::HandleonFreeKickTimerUpdate(double inSeconds)
{
	if (!_FreeKickTimer)
		return;
	const bool isReady = inSeconds <= 0.0;
	if (!isReady && !std::exchange(mSetKickState, true))
		HandleOnActivateFreeKick(true);
	else if (isReady)
		ShowPart(_FreeKickTimer, false);
	if (_FreeKickTimer->_Sprite)
		_FreeKickTimer->_Sprite->pObject().pActive(isReady);
	_FreeKickTimer->SetText(Countdown(inSeconds, true));
}

// Ways to other places -----------------------------------------------------------------------------------------------

void CareerMapHUD::GoTo(const std::string& inState)
{
	if (!GuiManager::HasInstance())
		return TransitTo(inState);
	if (GuiManager::IsTransitionPanelActive())						// on the way already
		return;
	GuiManager::ShowTransitionPanel("loading");
	GuiManager& screens = GuiManager::Instance();					// which stay when the bar goes
	screens.CallLater(screens._TransitionDeay, {screens, [inState] {
		GuiManager::HideTransitionPanel();
		TransitTo(inState);
	}});
}

void CareerMapHUD::TransitTo(const std::string& inState)
{
	if (inState != States::FreeKick)
		TarrowFSM::pInstance()->ChangeState(inState);
	else if (const auto kicks = FreeKickManager::pInstance())
		kicks->Enter(false, true);									// changes the state itself, once it knows what is played
}

void CareerMapHUD::OnClickMultiplayer()
{
	if (!CheckNetwork())
		return;
	UserData::AddData(cMultiplayerTaken, mCurrentLevel);
	PlayMultiplayerHighlightsOnReady();
	MenuStrip::Instance()->OnVersusClicked();
}

void CareerMapHUD::OnClickLocker()									{ GoTo(States::LockerRoom); }
void CareerMapHUD::OnRealTimeTournamentClick()						{ TransitTo(States::KOTournament); }

void CareerMapHUD::OnClickHandleFreeKick()
{
	if (!CheckNetwork())
		return;
	PlayFreeKickHighlightsOnReady(false);
	GoTo(States::FreeKick);
}

void CareerMapHUD::LoadTournament()
{
	if (!CheckNetwork())
		return;
	Preferences::SetNumber("LeagueEnteredTime", ServerTime::realtimeSinceStartup());
	GoTo(States::VraskPreMatch);
}

void CareerMapHUD::OnClickCrowns()									{ PurchaseManager::ShowPurchaseUI(CurrencyType::SoftCurrency, {}); }
void CareerMapHUD::OnClickCash()									{ PurchaseManager::ShowPurchaseUI(CurrencyType::HardCurrency, {}); }

void CareerMapHUD::OnClickLives()									{ LivesRefillPanel::ShowEnergyPanel(); }
void CareerMapHUD::OnClickBegin()									{ UiLoadingCursor::Show(true); }

void CareerMapHUD::OnChallengeClicked()
{
	if (!GuiManager::HasInstance() || !GuiManager::Instance().popupPanel)
		return;
	PopupData message;
	message.title = ToUpper(Localization::Text("city_coming_soon")) + " !";
	message.message = Localization::Text("challenge_frnds_coming_soon");
	message.showOk = true;
	GuiManager::Instance().popupPanel->ShowPanel(message, false);
}

void CareerMapHUD::HandleOnHiddenGatePanel()
{
	if (!isShown)
		Show(true);
}

// Gifts of friends ---------------------------------------------------------------------------------------------------

void CareerMapHUD::OnClickGifts()									{ OnClickHandleGift(); }

void CareerMapHUD::OnClickHandleGift()
{
	if (!CheckNetwork())
		return;
	if (FacebookManager::pIsLoggedIn())
		return GuiManager::ShowConnectedToFBMessage();
	FacebookManager::Instance().OnGetFriends.AddOnce(*this, &CareerMapHUD::OnGetFriendsEvent);
	FacebookConnectPanel::Show(CallbackTo<&CareerMapHUD::OnClickConnectToFB>(*this), CallbackTo<&CareerMapHUD::OnCancelConnectToFB>(*this));
}

void CareerMapHUD::OnClickConnectToFB()
{
	mCallBackReeived = true;
	GuiManager::ShowConnectedToFBMessage();
}

void CareerMapHUD::OnCancelConnectToFB()							{ FacebookManager::Instance().OnGetFriends.Remove(*this, &CareerMapHUD::OnGetFriendsEvent); }

void CareerMapHUD::OnGetFriendsEvent(bool)
{
	OnCancelConnectToFB();
	GiftWhenReady();
}

void CareerMapHUD::OnReadRequestEvent(bool)
{
	mRequestListLoaded = true;
	GiftWhenReady();
}

void CareerMapHUD::GiftWhenReady()
{
	if (mCallBackReeived && mRequestListLoaded && mReadGiftsState)
		GuiManager::ShowConnectedToFBMessage();
}
