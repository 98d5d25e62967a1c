#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/render/Texture.h"
#include "player/profile/PlayerData.h"
#include "services/friends/FacebookManager.h"
#include "ui/panels/GuiPanel.h"
#include "ui/panels/ISetter.h"

class Button;
class HitBox;
class Label;
class PlayerMedalsUpdater;
class ProgressBar;
class TextureWidget;
class UIPlayerLevel;
class UIProfilePictureBase;

/// Who a player is and what he has reached: the player himself, a friend or an opponent.
///
/// The player's own card also leads to his name and his account. Details of the ball and of the game take its place while they
/// are open.
class UIPlayerProfile : public GuiPanel, public ISetter
{
public:
	struct BasicInfo
	{
		void	ShowInfo(const PlayerData& inPlayer, bool inDownloadPic);
		void	SetDisplayName(const std::string& inName) const;
		void	SetPicture(const AssetOf<Texture>& inPicture) const;

		Ref<Label> _Name, mCurrentTier;
		Ref<UIProfilePictureBase> mProfilePic;
		Ref<TextureWidget> mArena;

		DESCRIBE(BasicInfo, _Name, mProfilePic, mCurrentTier, mArena)

	private:
		void	OnArenaIconLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inIcon) const;
	};

	struct Stats
	{
		void	ShowStatus(PlayerData& ioPlayer);
		void	ShowPlayerStats(const PlayerData& inPlayer) const;
		const std::string& pBallKey() const							{ return mBallKey; }
		const PlayerData* pPlayerData() const						{ return mPlayerData; }

		Ref<Label> mMatchesPlayed, mTrophiesEarned, mTotalGoals, mShotAccuracy, mSoccerBallsUnlocked, mMatchesWon, mMaxStadiumTier, mGoalsBlocked;
		Ref<TextureWidget> mFavoriteBall;
		Ref<ProgressBar> mAccuracyProgress, mSpeedProgress, mCurveProgress;
		Ref<Label> mAccuracyLabel, mSpeedLabel, mCurveLabel;
		std::string mBallKey;										// id of the favourite ball
		const PlayerData* mPlayerData = nullptr;					// shown last

		DESCRIBE(Stats, mMatchesPlayed, mTrophiesEarned, mTotalGoals, mShotAccuracy, mSoccerBallsUnlocked, mMatchesWon, mMaxStadiumTier, mGoalsBlocked,
			mFavoriteBall, mAccuracyProgress, mAccuracyLabel, mSpeedProgress, mSpeedLabel, mCurveProgress, mCurveLabel)
	};

	static Ref<UIPlayerProfile> pInstance();						// or none, with an error line
	static void		ShowProfile();									// the player's own
	static void		ShowProfile(const PlayerData& inPlayer, const AssetOf<Texture>& inPlayerPic);
	void			ShowProfile(PlayerData& ioPlayer, bool inDownloadPic);		// fills the card

	void			SetProfilePic(const AssetOf<Texture>& inPicture)	{ mBasicInfo.SetPicture(inPicture); }
	void			Set(const Value& inObject) override;			// the player's new name
	void			OnNameChanged(const std::string& inDisplayName);

	void			OnClickClose()									{ GuiPanel::Hide(true); }
	void			OnFBLoginClick();
	void			OnEditButtonClicked();
	void			OnPictureClicked();								// the player chooses another one
	void			OnFavouriteBallClicked();
	void			OnGameInfoClicked();
	void			OnArenaClicked();								// all arenas
	void			OnShowAchievement()								{ Hide(); }

	using GuiPanel::Hide;
	void			Hide()											{ pObject().pActive(false); }		// to come back

	void			RefreshAchievementNotificationCount();
	void			OnAchievementProgressRecieved(bool inSuccess);

	static std::string TierName(int inArenaTier);					// a name of `Stage`; tiers count from 1
	static std::string AccuracyText(int inGoals, int inShots);		// "77.8%"

	DESCRIBE(UIPlayerProfile, BASE(GuiPanel), mAchievementCount, mAchivementParent, mEditButton, mFlagTexture, mBasicInfo, mStats, mMedalsUpdater, mPlayerLevelUpdater,
		mFacebookConnectBtn, mSettingsButton, _PictureChange, _OwnPictures, METHOD(OnClickClose), METHOD(OnFBLoginClick), METHOD(OnEditButtonClicked), METHOD(OnPictureClicked), METHOD(OnFavouriteBallClicked),
		METHOD(OnGameInfoClicked), METHOD(OnArenaClicked), METHOD(OnShowAchievement))

protected:
	void			Created() override;
	void			Enabled() override								{ UpdateFacebookButtonState(); }
	void			OnHidden() override;

private:
	void			HandleBallDetailsClosed();
	void			CheckValidGameState();							// a match that has begun meanwhile needs the screen
	void			UpdateFacebookButtonState();
	void			ShowConnect(bool inIsOn);
	void			SetupLocalPlayerButtonStatus(bool inIsLocal);
	void			LoginResult(bool inResult);
	void			OnFBUserDataFetched(std::optional<FacebookManager::User> inUser);
	void			OnFacebookLinkedWithGamesparks();

	Ref<Label> mAchievementCount;
	Ref<SceneObject> mAchivementParent;								// the badge; its parent is the whole area
	Ref<Button> mEditButton, mFacebookConnectBtn;
	Ref<TextureWidget> mFlagTexture;
	BasicInfo mBasicInfo;
	Stats mStats;
	Ref<PlayerMedalsUpdater> mMedalsUpdater;
	Ref<UIPlayerLevel> mPlayerLevelUpdater;
	Ref<SceneObject> mSettingsButton;
	Ref<SceneObject> _PictureChange;								// says that it can be changed
	std::vector<Ref<HitBox>> _OwnPictures;							// lead on from the player's own card alone
	bool mIsPausing = false;										// while another player is shown: a match may be below
	bool mFacebookClickNotifiedFromThisBehaviour = false;			// the login began here
};
