#include "screens/profile/UIPlayerProfile.h"

#include "economy/balls/UIBallDetailPopup.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "framework/util/TextExtensions.h"
#include "match/versus/UITierDetail.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/device/SocialNetwork.h"
#include "platform/ui/Button.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Names.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "screens/arenas/UIGameInfo.h"
#include "screens/profile/PlayerMedalsUpdater.h"
#include "screens/profile/UIPlayerLevel.h"
#include "screens/profile/UiChosePicture.h"
#include "screens/profile/UiPlayerNamePopup.h"
#include "services/friends/GSProfileImageInterface.h"
#include "services/friends/UIProfilePictureBase.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/PauseManager.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIPlayerProfile)

namespace
{
	constexpr int cAboveMenu = 200, cAboveResults = 342;			// depths

	struct Profile
	{
		Ref<UIPlayerProfile> mInstance;
		std::optional<PlayerData> mOtherPlayerData;					// is shown again when details are closed
		AssetOf<Texture> mOtherPlayerPic;
	};
	Profile& Card()													{ return State<Profile>(); }

	bool IsLocal(const PlayerData& inPlayer)						{ return &inPlayer == &UserData::mPlayer(); }
	void Fail(const std::string& inText)							{ TDDebug::LogError(inText, TDDebug::Mask::None, TDDebug::Priority::High); }

	void ShowStat(const Ref<Label>& ioLabel, const Ref<ProgressBar>& ioBar, int inValue /* of 10 */)
	{
		WriteText(ioLabel, std::to_string(inValue) + "/10");
		if (ioBar)
			ioBar->pValue(static_cast<float>(inValue) / 10.0f);
	}
}

// Opening and closing ------------------------------------------------------------------------------------------------

Ref<UIPlayerProfile> UIPlayerProfile::pInstance()
{
	if (!Card().mInstance)
		Card().mInstance = Scenes::First<UIPlayerProfile>(true);	// it wakes up when it is first shown
	if (!Card().mInstance)
		Fail("UIPlayerProfile not initialized yet, instance is null");
	return Card().mInstance;
}

void UIPlayerProfile::Created()
{
	GuiPanel::Created();
	FacebookManager::Instance().OnLogin.Add(*this, &UIPlayerProfile::LoginResult);
	UserData::OnFacebookLinkedWithBackend().Add(*this, &UIPlayerProfile::OnFacebookLinkedWithGamesparks);
	UserData::OnPlayerPicIsUpdated().Add(*this, [this](const AssetOf<Texture>& inPicture) {
		if (mStats.mPlayerData && IsLocal(*mStats.mPlayerData))
			SetProfilePic(inPicture);
	});
}

void UIPlayerProfile::ShowProfile()
{
	const Ref<UIPlayerProfile> card = pInstance();
	if (!card)
		return;
	PlayerCard::FillRecord();
	card->Show(true);
	card->ShowProfile(UserData::mPlayer(), false);
}

void UIPlayerProfile::ShowProfile(const PlayerData& inPlayer, const AssetOf<Texture>& inPlayerPic)
{
	const PlayerData player = inPlayer;								// it may be the one that is kept
	const AssetOf<Texture> picture = inPlayerPic;
	Card().mOtherPlayerData = player;
	Card().mOtherPlayerPic = picture;
	const Ref<UIPlayerProfile> card = pInstance();
	if (!card)
		return;
	card->Show(true);
	if (!std::exchange(card->mIsPausing, true))
		PauseManager::Pause();
	card->SetProfilePic(picture);
	card->ShowProfile(*Card().mOtherPlayerData, false);
}

void UIPlayerProfile::OnHidden()
{
	if (std::exchange(mIsPausing, false))
		PauseManager::Unpause();
	if (mStats.mPlayerData && !IsLocal(*mStats.mPlayerData))
		mStats.mPlayerData = nullptr;								// it is forgotten
	UserNotifyManager::DisableShowiningPopup();
	Card().mOtherPlayerData.reset();
	Card().mOtherPlayerPic = {};
}

// What the card shows ------------------------------------------------------------------------------------------------

std::string UIPlayerProfile::TierName(int inArenaTier)				{ return EnumName(static_cast<Stage>(inArenaTier - 1)); }

std::string UIPlayerProfile::AccuracyText(int inGoals, int inShots)
{
	return ToText(inShots > 0 ? static_cast<float>(inGoals) / static_cast<float>(inShots) * 100.0f : 0.0f, "0.0") + "%";
}

void UIPlayerProfile::ShowProfile(PlayerData& ioPlayer, bool inDownloadPic)
{
	const bool isLocal = IsLocal(ioPlayer);
	if (uipanel)
		uipanel->pDepth(isLocal ? cAboveMenu : cAboveResults);
	mBasicInfo.ShowInfo(ioPlayer, inDownloadPic);
	mStats.ShowStatus(ioPlayer);
	if (mMedalsUpdater)
		mMedalsUpdater->UpdateMedals(ioPlayer.medals);
	if (mPlayerLevelUpdater)
	{
		mPlayerLevelUpdater->SetProgressStatus(isLocal);
		if (isLocal)
			mPlayerLevelUpdater->UpdateProgress(false);
		else
			mPlayerLevelUpdater->SetCurrentLevel(ioPlayer.level);
	}
	if (mFlagTexture)
		ResourceManager::Load("flagicons", {*this, [this, country = ioPlayer.countryCode](ResourceEvent inEvent, const std::string& inPath, const Asset&) {
			if (inEvent == ResourceEvent::PROGRESS)
				return;
			const Asset flag = Assets::Find("flagicons/" + country);	// not each country has one
			ShowPart(mFlagTexture, static_cast<bool>(flag));
			mFlagTexture->pTexture(flag);
			ResourceManager::Unload(inPath, false, false);
		}}, ResourceType::AssetBundle);
	SetupLocalPlayerButtonStatus(isLocal);
}

void UIPlayerProfile::BasicInfo::ShowInfo(const PlayerData& inPlayer, bool inDownloadPic)
{
	SetDisplayName(inPlayer.displayName);
	const std::string tier = TierName(inPlayer.arenaTier);
	WriteText(mCurrentTier, Localization::Text(tier));
	if (mArena)
		ResourceManager::Load("stadiumtiericons/" + tier, {*mArena, [info = *this](ResourceEvent inEvent, const std::string& inPath, const Asset& inIcon) {
			info.OnArenaIconLoaded(inEvent, inPath, inIcon);
		}});
	if (!mProfilePic)
		return;
	if (IsLocal(inPlayer))
		mProfilePic->ShowLocalPlayer();
	else if (inDownloadPic)
		GSProfileImageInterface::Download(inPlayer.lastUploadId, {*mProfilePic, [info = *this](const AssetOf<Texture>& inPicture) {
			Card().mOtherPlayerPic = inPicture;
			info.SetPicture(inPicture);
		}});
}

void UIPlayerProfile::BasicInfo::OnArenaIconLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inIcon) const
{
	if (inEvent == ResourceEvent::ERROR)
		Fail("Failed to load arena icon at path " + inPath);
	else if (inIcon && inIcon.As<Texture>())
		mArena->pTexture(inIcon);
}

void UIPlayerProfile::BasicInfo::SetDisplayName(const std::string& inName) const	{ WriteText(_Name, Names::AsWritten(inName)); }

void UIPlayerProfile::BasicInfo::SetPicture(const AssetOf<Texture>& inPicture) const
{
	if (mProfilePic)
		mProfilePic->SetTexture(inPicture);
}

void UIPlayerProfile::Stats::ShowStatus(PlayerData& ioPlayer)
{
	mPlayerData = &ioPlayer;
	for (const auto& [label, value] : {std::pair{mMatchesPlayed, ioPlayer.totalMatches}, {mTrophiesEarned, ioPlayer.totalMedalsEarned}, {mTotalGoals, ioPlayer.totalGoals},
			{mSoccerBallsUnlocked, ioPlayer.totalBallsUnlocked}, {mMatchesWon, ioPlayer.totalMatchesWon},
			{mGoalsBlocked, ioPlayer.totalGoalsBlocked}, {mMaxStadiumTier, std::max(ioPlayer.arenaTier, ioPlayer.maxTierReached)}})
		WriteText(label, Korvath::ToUSNumber(value));
	WriteText(mShotAccuracy, AccuracyText(ioPlayer.totalGoals, ioPlayer.totalShots));

	const auto favourite = ioPlayer.publicData.find(LocalPlayerData::FAVORITE_BALL_KEY);
	mBallKey = favourite != ioPlayer.publicData.end() ? favourite->second.AsText() : ioPlayer.loadout.empty() ? std::string() : ioPlayer.loadout.front();
	const auto& items = GSConfiguration::mCatalog().gameItems;
	if (const auto ball = items.find(mBallKey); ball != items.end())
		ShowPicture(ball->second.previewImgId, mFavoriteBall);
	ShowPlayerStats(ioPlayer);
}

void UIPlayerProfile::Stats::ShowPlayerStats(const PlayerData& inPlayer) const
{
	ShowStat(mAccuracyLabel, mAccuracyProgress, inPlayer.stats.accuracy);
	ShowStat(mSpeedLabel, mSpeedProgress, inPlayer.stats.speed);
	ShowStat(mCurveLabel, mCurveProgress, inPlayer.stats.curve);
}

void UIPlayerProfile::SetupLocalPlayerButtonStatus(bool inIsLocal)
{
	const bool isGuest = inIsLocal && !FacebookManager::pIsLoggedIn();
	if (mAchivementParent)
		ShowPart(mAchivementParent->pParent(), inIsLocal);
	ShowPart(_PictureChange, inIsLocal);
	for (const Ref<HitBox>& picture : _OwnPictures)
		picture->pEnabled(inIsLocal);
	ShowConnect(isGuest);
	ShowPart(mEditButton, isGuest && UserData::mPlayer().canChangeDisplayName.value_or(false));
}

void UIPlayerProfile::RefreshAchievementNotificationCount()
{
	const int count = UserData::mPlayer().GetNumberOfAchievementsUnlocked();
	if (count != 0)
		WriteText(mAchievementCount, std::to_string(count));
	ShowPart(mAchivementParent, count != 0);
}

void UIPlayerProfile::OnAchievementProgressRecieved(bool inSuccess)
{
	UiLoadingCursor::Show(false);
	if (const Ref<UIPlayerProfile> card = inSuccess ? pInstance() : Ref<UIPlayerProfile>())
		card->RefreshAchievementNotificationCount();
}

// The player's account -----------------------------------------------------------------------------------------------

void UIPlayerProfile::UpdateFacebookButtonState()					{ ShowConnect(!FacebookManager::pIsLoggedIn()); }

/// Nobody is asked to log in where that leads nowhere.
void UIPlayerProfile::ShowConnect(bool inIsOn)
{
	if (!mFacebookConnectBtn)
		return;
	ShowPart(mFacebookConnectBtn, inIsOn && SocialNetwork::Get().pAvailable());
	if (const Ref<Layout> row = mFacebookConnectBtn->pObject().pParent()->Get<Layout>())
		row->LayOutLater();
}

void UIPlayerProfile::OnFBLoginClick()
{
	if (!CheckNetwork())
		return;
	UiLoadingCursor::Show(true);
	mFacebookClickNotifiedFromThisBehaviour = true;
	FacebookManager::Instance().OnLogin.AddOnce(*this, &UIPlayerProfile::LoginResult);		// a second try is heard as well
	FacebookManager::Instance().Login({*this, [this](bool inSuccess) {
		if (inSuccess)
			ShowConnect(false);
	}});
}

void UIPlayerProfile::LoginResult(bool)
{
	UiLoadingCursor::Show(false);
	FacebookManager::Instance().OnLogin.Remove(*this, &UIPlayerProfile::LoginResult);
	if (!FacebookManager::pIsLoggedIn())
		return ShowNotice("fb_conn_failed", "tournament_title_info");
	if (mFacebookClickNotifiedFromThisBehaviour)
	{
		GuiManager::ShowConnectedToFBMessage();
		UserData::mPlayer().useFBAvatar = true;
		FacebookManager::Instance().OnGetUserData.AddOnce(*this, &UIPlayerProfile::OnFBUserDataFetched);
	}
	UpdateFacebookButtonState();
}

void UIPlayerProfile::OnFBUserDataFetched(std::optional<FacebookManager::User>)
{
	FacebookManager::Instance().OnGetUserData.Remove(*this, &UIPlayerProfile::OnFBUserDataFetched);
	GSUserData::ChangeUserDetails({});
}

void UIPlayerProfile::OnFacebookLinkedWithGamesparks()
{
	UserData::OnFacebookLinkedWithBackend().Remove(*this, &UIPlayerProfile::OnFacebookLinkedWithGamesparks);
	UiLoadingCursor::Show(false);
	ShowProfile(UserData::mPlayer(), false);
}

void UIPlayerProfile::OnPictureClicked()							{ UiChosePicture::ShowUi(); }
void UIPlayerProfile::OnEditButtonClicked()							{ UiPlayerNamePopup::ShowUi(*this); }

void UIPlayerProfile::Set(const Value& inObject)
{
	if (inObject.pKind() == ValueKind::Text)
		OnNameChanged(inObject.AsText());
}

void UIPlayerProfile::OnNameChanged(const std::string& inDisplayName)
{
	SetupLocalPlayerButtonStatus(true);								// he may not be allowed to change it again
	mBasicInfo.SetDisplayName(inDisplayName);
}

// Details ------------------------------------------------------------------------------------------------------------

void UIPlayerProfile::OnFavouriteBallClicked()
{
	const PlayerData* player = mStats.mPlayerData;
	if (!player || mStats.mBallKey.empty())
		return;
	int level = 0;
	if (player->playerId == UserData::GetPlayerID())
	{
		const auto& inventory = UserData::mPlayer().inventory;
		if (const auto ball = inventory.find(mStats.mBallKey); ball != inventory.end())
			level = ball->second.level();
	}
	else if (const auto stored = player->publicData.find(LocalPlayerData::FAVORITE_BALL_LEVEL_KEY); stored != player->publicData.end())
		level = static_cast<int>(stored->second.AsWhole());
	const std::string ball = mStats.mBallKey;
	UIBallDetailPopup::_CardType() = UICard::CardName::LOCKEDBALLS;
	UIBallDetailPopup::OnClosePopUp().AddOnce(*this, &UIPlayerProfile::HandleBallDetailsClosed);
	Hide();
	UIBallDetailPopup::ShowUi(ball, level);
}

void UIPlayerProfile::OnArenaClicked()								{ UITierDetail::Open(); }

void UIPlayerProfile::OnGameInfoClicked()
{
	UIGameAbility::OnCloseClicked().AddOnce(*this, &UIPlayerProfile::HandleBallDetailsClosed);
	UIGameAbility::ShowUi(false);
	Hide();
}

/// The card comes back as it was.
void UIPlayerProfile::HandleBallDetailsClosed()
{
	UIBallDetailPopup::OnClosePopUp().Remove(*this, &UIPlayerProfile::HandleBallDetailsClosed);
	UIGameAbility::OnCloseClicked().Remove(*this, &UIPlayerProfile::HandleBallDetailsClosed);
	if (Card().mOtherPlayerData)
		ShowProfile(*Card().mOtherPlayerData, Card().mOtherPlayerPic);
	else
		ShowProfile();
	CheckValidGameState();
}

void UIPlayerProfile::CheckValidGameState()
{
	const std::string state = TarrowFSM::pCurrentStateName();
	if (state == States::TurnBased || state == States::PlayWithFriends)
		Hide(false);
}
