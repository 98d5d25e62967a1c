#include "screens/profile/NotificationsTogglePanel.h"

#include "platform/data/Preferences.h"
#include "platform/device/Reminders.h"
#include "platform/device/SocialNetwork.h"
#include "platform/ui/Toggle.h"
#include "player/profile/UserData.h"
#include "ui/panels/ScreenParts.h"

REGISTER(EnableNotificationsDescriptionPanel)
REGISTER(NotificationsTogglePanel)

static constexpr const char* cSystemAllows = "PNPCK";				// 0: the system's own switch is off

bool NotificationsTogglePanel::HasChoices()							{ return Reminders::Get().pAvailable() || SocialNetwork::Get().pAvailable(); }

void NotificationsTogglePanel::Show()
{
	for (const Ref<Toggle>& ofFriends : {_FriendOnlineCheckbox, _ChallengeCheckbox, _SentGiftCheckbox})
		ShowPart(ofFriends, SocialNetwork::Get().pAvailable());
	ShowPart(_OtherAlertsCheckbox, Reminders::Get().pAvailable());
	const UserData& profile = *UserData::pInstance();
	_FriendOnlineCheckbox->pValue(profile.NotifyFriendOnline);
	_ChallengeCheckbox->pValue(profile.NotifyChallengeReceived);
	_SentGiftCheckbox->pValue(profile.NotifyGiftSent);
	_OtherAlertsCheckbox->pValue(UserData::LocalNotificationsEnabled());
	pObject().pActive(true);
}

void NotificationsTogglePanel::OnFriendsOnlineCheckboxStatusChange()	{ Keep(&UserData::NotifyFriendOnline, *_FriendOnlineCheckbox); }
void NotificationsTogglePanel::OnNotifyChallengeCheckboxStatusChange()	{ Keep(&UserData::NotifyChallengeReceived, *_ChallengeCheckbox); }
void NotificationsTogglePanel::OnNotifySendGiftsCheckboxStatusChange()	{ Keep(&UserData::NotifyGiftSent, *_SentGiftCheckbox); }

void NotificationsTogglePanel::OnOtherAlertsStatusCheckboxStatusChange()
{
	UserData::LocalNotificationsEnabled(_OtherAlertsCheckbox->pValue());
	OnEitherStatusToggle(_OtherAlertsCheckbox->pValue());
}

void NotificationsTogglePanel::Keep(bool UserData::* inChoice, const Toggle& inBox)
{
	UserData::pInstance()->*inChoice = inBox.pValue();
	OnEitherStatusToggle(inBox.pValue());
}

void NotificationsTogglePanel::OnEitherStatusToggle(bool inIsChecked)
{
	if (inIsChecked && Preferences::Has(cSystemAllows) && Preferences::Whole(cSystemAllows) == 0 && _EnableNotificationsPanel)
		_EnableNotificationsPanel->Show(true);
}
