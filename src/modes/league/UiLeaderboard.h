#pragma once

#include "modes/league/UiLeaderboardPlayerTemplate.h"
#include "player/reports/AdState.h"
#include "ui/messages/GameSignals.h"
#include "ui/messages/PopupPanel.h"

class Button;
class Grid;
class Sprite;

/// The league: the player among its invented players, and among friends.
///
/// There are two of these screens. The popup after a level has fixed rows, lets the player climb, and celebrates the step into
/// the next league. The board of the main screen shows the best ten.
class UiLeaderboard : public GuiPanel
{
public:
	static constexpr const char* NEW_TROPHIES = "new_trophies";		// preference: won, and not counted yet

	// Buttons
	void OnCollectRewardClicked()									{ Hide(true); }
	void OnWatchAdClicked();
	void OnGlobalClick();
	void OnFriendsClick();
	void OnFacebookClick();
	void OnPlayerInviteClicked();
	void OnCloseClicked();											// not before a reward is taken

	void AutoHide()													{ Hide(true); }

	bool _IsMainMenu = false;

	DESCRIBE(UiLeaderboard, BASE(GuiPanel), _IsMainMenu, _LeaderboardTemplates, adButton, continueButton, autoHideDelay, rewardMultiplierLabel, adRewardMultiplier,
		flipAnimationDelay, timeToDisableTrophyAdded, timeToAutoHidePostAd, _PromotedEffects, _AdParticleCoin, _AdSpriteBg1, _AdSpriteBg2, _BotsCountToShow, _GridParent,
		_BotTemplateToUse, _PlayerTemplateToUse, _StaticPlayerTemplateToUse, _Tabs, _Global, _Friends, _FacebookContainer, _FacebookFriendsPlayerTemplate,
		_FbFakeProfilesToShow, _FbFakeFriendProfileTemplate, _FbFakeProfileParent, _BotsBgSpriteColor, _PlayerBgSpriteColor, _PlayerFlagCode, _LeagueName, _LeagueIcon, _TopLeague,
		rewardLabel, _LeaguePromotionLabel, _LeaguePromotionSprite, _PromotionNormalColor, _PromotedColor, _LeaguePromotionTrophiesLabel,
		TAG(InjectSignal, mSigShowGenericPopup), TAG(InjectSignal, mSigOnLeaderboardHidden), TAG(InjectSignal, mSigShowPlumvaneMoreGames),
		TAG(InjectSignal, mSigSendCustomEventPlumvane), TAG(InjectSignal, mSigOnLoginMerge), TAG(InjectModel, mAvailableDummyNames), TAG(InjectModel, mAvailableFlagsModel),
		TAG(InjectModel, mLeaderBoardDataModel), TAG(InjectModel, mPVLeaderboardUserModel), METHOD(OnCollectRewardClicked), METHOD(OnWatchAdClicked),
		METHOD(OnGlobalClick), METHOD(OnFriendsClick), METHOD(OnFacebookClick), METHOD(OnPlayerInviteClicked), METHOD(OnCloseClicked))

protected:
	void Created() override;
	void Frame() override;
	void OnShown() override;
	void OnHidden() override;

private:
	// The league: UiLeaderboard.cpp
	void TakeScoreOfAccount();
	void UpdateTrophyAddition(int inTrophies);
	Routine Climb(int inTrophies);
	void CheckForPromotion();
	int  CalculateNewPlayerRank(int inTrophies);
	void Promote();
	void OnClaimReward(AdState inState);
	void KeepSwipesOff(bool inAccepting);

	// What is seen of it: LeagueRows.cpp
	void Populate();
	void ShowName();
	void ShowLeague();
	void FillBoard();
	void FillPopup();
	void ShowPromotion();
	void SetUpPlayer(UiLeaderboardPlayerTemplate& ioRow) const;
	void ShowAdvertTaken(bool inTaken);

	// Friends: LeagueFriends.cpp
	void OnFBLogin(bool inIsGood);
	void LoadFriends();
	void ShowFriends(const AccountManager::Scores& inFriends);
	void ShowFakeProfiles();
	void ClearFriends();
	void Tell(const char* inMessage, const char* inTitle = "") const;

	const LeaderBoardPromotionData& pLeagues() const				{ return mLeaderBoardDataModel->_LeaderBoardPromotionData; }

	// The popup
	std::vector<Ref<UiLeaderboardPlayerTemplate>> _LeaderboardTemplates;		// its rows, from the top
	Ref<Button> adButton, continueButton;
	float autoHideDelay = 5.0f;										// seconds, as all below
	Ref<Label> rewardMultiplierLabel;
	int adRewardMultiplier = 2;
	float flipAnimationDelay = 1.0f, timeToDisableTrophyAdded = 1.0f, timeToAutoHidePostAd = 2.0f;
	Ref<SceneObject> _PromotedEffects, _AdParticleCoin;
	Ref<Sprite> _AdSpriteBg1, _AdSpriteBg2;
	std::vector<Vec3> mRowPlaces;

	// The board
	int _BotsCountToShow = 10;
	Ref<Grid> _GridParent;
	Ref<UiLeaderboardPlayerTemplate> _BotTemplateToUse, _PlayerTemplateToUse, _StaticPlayerTemplateToUse;

	// Friends
	Ref<SceneObject> _Tabs;											// off while there is no network of friends
	Ref<UILeaderBoardTabGroup> _Global, _Friends;
	Ref<SceneObject> _FacebookContainer;							// asks for the login
	Ref<UiLeaderboardPlayerTemplate> _FacebookFriendsPlayerTemplate, _FbFakeFriendProfileTemplate;
	int _FbFakeProfilesToShow = 10;
	Ref<Grid> _FbFakeProfileParent;

	Color _BotsBgSpriteColor, _PlayerBgSpriteColor{0.0f, 1.0f, 0.0f, 1.0f};
	std::string _PlayerFlagCode;									// none: a ball in its place
	Ref<Label> _LeagueName, rewardLabel, _LeaguePromotionLabel, _LeaguePromotionTrophiesLabel;
	Ref<SceneObject> _TopLeague;									// in place of the next one
	Ref<TextureWidget> _LeagueIcon;
	Ref<Widget> _LeaguePromotionSprite;
	Color _PromotionNormalColor, _PromotedColor{0.0f, 1.0f, 0.0f, 1.0f};

	Ref<UiLeaderboardPlayerTemplate> _PlayerTemplate;				// the row that shows the player now
	LeagueBots leagueBots;
	int64_t mDay = 0;												// whose trophies are shown
	int oldRank = LeagueBots::cPlaces;
	bool isPromoted = false;
	int rewardVal = 0;
	bool mCanMultiply = false;										// the reward, by a video
	Ref<Button> mCloseButton;										// of the back key, until there is a reward to take
	bool mAllowSwipe = true;
	std::vector<Ref<SceneObject>> mainMenuBots, friendProfiles;
	CallHandle mAutoHide;

	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	Ref<SigOnLeaderboardHidden> mSigOnLeaderboardHidden;
	Ref<SigShowPlumvaneMoreGames> mSigShowPlumvaneMoreGames;
	Ref<SigSendCustomEventPlumvane> mSigSendCustomEventPlumvane;
	Ref<SigOnLoginMerge> mSigOnLoginMerge;
	Ref<AvailableDummyNames> mAvailableDummyNames;
	Ref<AvailableFlagsModel> mAvailableFlagsModel;
	Ref<LeaderBoardDataModel> mLeaderBoardDataModel;
	Ref<PVLeaderboardUserModel> mPVLeaderboardUserModel;
};
