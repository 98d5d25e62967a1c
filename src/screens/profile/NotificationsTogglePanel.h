#pragma once

#include "ui/panels/GuiPanel.h"

class Toggle;

/// Tells how to allow notifications in the phone's settings.
class EnableNotificationsDescriptionPanel : public GuiPanel
{
public:
	void	Close()													{ Hide(true); }

	DESCRIBE(EnableNotificationsDescriptionPanel, BASE(GuiPanel), METHOD(Close))
};

/// Of what the player wants to be told while he is away.
class NotificationsTogglePanel : public BaseBehaviour
{
public:
	static bool	HasChoices();										// the device shows notices, or there are friends
	void	Show();

	// By the boxes: each keeps its own choice.
	void	OnFriendsOnlineCheckboxStatusChange();
	void	OnNotifyChallengeCheckboxStatusChange();
	void	OnNotifySendGiftsCheckboxStatusChange();
	void	OnOtherAlertsStatusCheckboxStatusChange();
	void	OnEitherStatusToggle(bool inIsChecked);

	DESCRIBE(NotificationsTogglePanel, BASE(BaseBehaviour), _FriendOnlineCheckbox, _ChallengeCheckbox, _SentGiftCheckbox, _OtherAlertsCheckbox, _EnableNotificationsPanel,
		METHOD(Show), METHOD(OnFriendsOnlineCheckboxStatusChange), METHOD(OnNotifyChallengeCheckboxStatusChange), METHOD(OnNotifySendGiftsCheckboxStatusChange),
		METHOD(OnOtherAlertsStatusCheckboxStatusChange), METHOD(OnEitherStatusToggle))

private:
	Ref<Toggle> _FriendOnlineCheckbox, _ChallengeCheckbox, _SentGiftCheckbox, _OtherAlertsCheckbox;
	Ref<EnableNotificationsDescriptionPanel> _EnableNotificationsPanel;
};
