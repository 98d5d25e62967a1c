#pragma once

#include "modes/bonus/FreeKickManager.h"
#include "ui/panels/GuiPanel.h"

class Table;
class TDWidget;

/// The screen of the single free kick: ready, won with its prize, or missed.
class FreeKickPanel : public GuiPanel
{
public:
	Event<>	OnWatchAdClicked, OnReplayClicked, OnCloseClicked, OnPlayFreeKickClicked;

	void	SetDetailText(const std::string& inText);				// of the play button

	// By the buttons.
	void	OnWatchAd()												{ OnWatchAdClicked(); }
	void	OnReplay()												{ OnReplayClicked(); }
	void	OnClose()												{ OnCloseClicked(); }
	void	OnPlay()												{ OnPlayFreeKickClicked(); }

	DESCRIBE(FreeKickPanel, BASE(GuiPanel), _ReadyObject, _WinObject, _LoseObject, _CenterObject, _ReadyToPlayObject, _DetailObject, _NextFreeKickObject, _CloseBtn,
		_PlayBtn, _CashCollectWidget, _CoinCollectWidget, _NextKickTimer, _Table, _EquipmentSprite, _CashIconSprite, _CrownIconSprite, _LivesIconSprite, _NextKickTimerText,
		METHOD(OnWatchAd), METHOD(OnReplay), METHOD(OnClose), METHOD(OnPlay))

protected:
	void	Created() override;

private:
	void	HandleOnStateChange(FreeKickState inState);
	void	HandleonFreeKickTimerUpdate(double inSeconds);
	void	SetRewards();
	void	ShowReward(bool inIsCoin, const std::string& inSprite, const std::string& inAmount);
	Routine	ResetTable();

	Ref<SceneObject> _ReadyObject, _WinObject, _LoseObject, _CenterObject, _ReadyToPlayObject, _DetailObject, _NextFreeKickObject;
	Ref<TDWidget> _PlayBtn, _CloseBtn;
	Ref<TDWidget> _CashCollectWidget, _CoinCollectWidget;			// what was won
	Ref<TDWidget> _NextKickTimer;
	Ref<Table> _Table;
	std::string _EquipmentSprite = "lockerRoomIconOutfits", _CashIconSprite = "CashIcon", _CrownIconSprite = "CrownIcon", _LivesIconSprite = "LivesIcon";
	std::string _NextKickTimerText = "next_freekick_ready";
};
