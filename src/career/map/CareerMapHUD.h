#pragma once

#include "framework/assets/ResourceTypes.h"
#include "services/adverts/AdLogic.h"
#include "ui/panels/GuiPanel.h"

class Anim3D;
class Button;
class Grid;
class Label;
class Sprite;
class TDWidget;
enum class WebServiceEvent;

/// The top bar of the career map: balances, energy, what there is to do besides, and a drawer of rewards for videos.
///
/// The way to other players glows every few levels, until it is taken.
class CareerMapHUD : public GuiPanel
{
public:
	void	Show(bool inAnimate) override;

	// The energy's clock, for whoever runs it. Seconds.
	void	HandleEnergyRefillCountdown(double inSeconds);
	void	HandleUnlimitedEnergyCountdown(double inSeconds);
	void	HandleUnlimitedEnergyUpdate(bool inOn);
	void	OnEnergyUpdate(int inCurrent, int inMax);

	// By buttons
	void	OnClickCrowns();
	void	OnClickCash();
	void	OnClickLives();
	void	LoadTournament();
	void	OnClickTournament()										{ LoadTournament(); }
	void	OnRealTimeTournamentClick();
	void	OnClickMultiplayer();
	void	OnClickLocker();
	void	OnClickHandleFreeKick();
	void	OnChallengeClicked();
	void	OnClickHandleGift();
	void	OnClickGifts();
	void	OnClickBegin();
	void	HandleOnHiddenGatePanel();

	// The drawer
	void	OnFreeButtonClick();									// opens and closes it
	void	OnFreeHeartClick()										{ WatchVideo(VideoRewardTypes::Energy); }
	void	OnFreeCoinsClick()										{ WatchVideo(VideoRewardTypes::Coins); }
	void	OnFreeCashClick()										{ WatchVideo(VideoRewardTypes::Cash); }

	void	OnGetUserRank(WebServiceEvent inEvent, const std::string& inText);
	void	OnReadRequestEvent(bool);

	DESCRIBE(CareerMapHUD, BASE(GuiPanel), _CrownsText, _BallsText, _LivesText, _LivesRefillTimerTxt, _UnlimitedTimer, _UnlimitedBoosterTxt, _TournamentTimerText,
		_TournamentRankText, _TournamentHighlight, _PromoGrid, _UnlimitedSprite, _CrownsBtn, _CashBtn, _LockerRoomNotifications, _FreekKickBtn, _FreeKickTimer,
		_SalePromoButton, _LivesBtn, _ChallengeFriends, _GiftsBtn, _ClashBtn, _MultiplayerBtn, _LockerBtn, _FreeKickHighlight, _MultiplayerHighlight,
		_FreeRewardWidget, _FreeRewardAnim, _FreeEnergyButton, _FreeCoinsButton, _FreeCashButton, _FreeEnergyButtonShiner, _FreeCoinsButtonShiner,
		_FreeCashButtonShiner, _DownArrow, _UpArrow, _InitialRepeatLevel, _RepeaterLevel,
		METHOD(OnClickTournament), METHOD(OnRealTimeTournamentClick), METHOD(OnFreeButtonClick), METHOD(OnFreeHeartClick),
		METHOD(OnFreeCoinsClick), METHOD(OnFreeCashClick), METHOD(OnClickBegin), METHOD(OnClickGifts), METHOD(HandleOnHiddenGatePanel))

protected:
	void	Created() override;
	void	Started() override;
	void	Frame() override;
	void	OnShown() override;
	bool	ProcessBackButton() override							{ return mIsFreeRewardOpened && GuiPanel::ProcessBackButton(); }		// it closes the drawer

private:
	void	ShowRefillTime(bool inShow);
	void	HandleCurrencyUpdate();
	void	CheckForNotifications();								// new articles for the locker room
	void	CheckForTournamentHighlight();

	// Other players
	bool	IsMultiplayerLevel() const;
	void	CheckCurrentUserLevel();
	void	PlayMultiplayerHighlightsOnReady();

	// The free kick
	void	HandleOnActivateFreeKick(bool inStatus);
	void	HandleonFreeKickTimerUpdate(double inSeconds);
	void	PlayFreeKickHighlightsOnReady(bool inOn);

	// Ways to other states
	void	GoTo(const std::string& inState);						// behind the transition panel
	static void	TransitTo(const std::string& inState);

	// Gifts of friends
	void	OnClickConnectToFB();
	void	OnCancelConnectToFB();
	void	OnGetFriendsEvent(bool);
	void	GiftWhenReady();

	// The drawer: CareerMapHUDRewards.cpp
	struct FreeReward;
	FreeReward RewardOf(VideoRewardTypes inType);
	void	CheckFreeEnergyButtonStatus()							{ SetWatchAdButtonStatus(VideoRewardTypes::Energy); }
	void	SetWatchAdButtonStatus(VideoRewardTypes inType);
	void	WatchVideo(VideoRewardTypes inType);
	void	VideoAdStateHandler(AdState inState);
	bool	IsDrawerLeft() const;									// by a press beside it

	Ref<Label> _CrownsText, _BallsText, _LivesText, _LivesRefillTimerTxt, _UnlimitedTimer, _UnlimitedBoosterTxt, _TournamentTimerText, _TournamentRankText;
	Ref<SceneObject> _TournamentHighlight;
	Ref<Grid> _PromoGrid;
	Ref<Sprite> _UnlimitedSprite;
	Ref<TDWidget> _CrownsBtn, _CashBtn, _LockerRoomNotifications, _FreekKickBtn, _FreeKickTimer;
	Ref<Button> _SalePromoButton, _LivesBtn, _ChallengeFriends, _GiftsBtn, _ClashBtn, _MultiplayerBtn, _LockerBtn;
	Ref<Anim3D> _FreeKickHighlight, _MultiplayerHighlight;
	Ref<Widget> _FreeRewardWidget;
	Ref<Anim3D> _FreeRewardAnim;
	Ref<Button> _FreeEnergyButton, _FreeCoinsButton, _FreeCashButton;
	Ref<SceneObject> _FreeEnergyButtonShiner, _FreeCoinsButtonShiner, _FreeCashButtonShiner, _DownArrow, _UpArrow;
	int _InitialRepeatLevel = 6, _RepeaterLevel = 3;				// the first glow, and how many levels lie between the others

	bool mSetKickState = false, mPlayMultiplayerHighlight = false, mPlayingTournamentHighlight = false;
	bool mIsEnergyUnlimited = false;								// as it shows
	int mCurrentLevel = 0;											// levels won
	float mTournamentTimer = 0.0f;
	bool mRequestListLoaded = false, mReadGiftsState = false, mCallBackReeived = false;
	VideoRewardTypes mLastRewardTypeClicked{};
	bool mIsFreeRewardOpened = false;
};
