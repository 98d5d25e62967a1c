#pragma once

#include "ui/panels/GuiPanel.h"

class Toggle;
class UserData;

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

	DESCRIBE(NotificationsTogglePanel, BASE(BaseBehaviour), _FriendOnlineCheckbox, _ChallengeCheckbox, _SentGiftCheckbox, _OtherAlertsCheckbox, _EnableNotificationsPanel,
		METHOD(Show), METHOD(OnFriendsOnlineCheckboxStatusChange), METHOD(OnNotifyChallengeCheckboxStatusChange), METHOD(OnNotifySendGiftsCheckboxStatusChange),
		METHOD(OnOtherAlertsStatusCheckboxStatusChange))

private:
	void	Keep(bool UserData::* inChoice, const Toggle& inBox);
	void	OnEitherStatusToggle(bool inIsChecked);					// tells whom his device blocks them for

	Ref<Toggle> _FriendOnlineCheckbox, _ChallengeCheckbox, _SentGiftCheckbox, _OtherAlertsCheckbox;
	Ref<EnableNotificationsDescriptionPanel> _EnableNotificationsPanel;
};
