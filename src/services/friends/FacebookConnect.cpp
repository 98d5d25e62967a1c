#include "services/friends/FacebookConnect.h"

#include "platform/ui/Label.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/CommonData.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

REGISTER(FacebookConnectButtonHandler)

void FacebookConnectButtonHandler::Started()
{
	FacebookManager::Instance().OnLogin.Add(*this, &FacebookConnectButtonHandler::LoginResult);
}

void FacebookConnectButtonHandler::UpdateFacebookButtonState()
{
	mFacebookConnectBtn->pActive(!FacebookManager::pIsLoggedIn());
	mRewardLabel->pText(CommonData::GetString("fb_connect_reward", "25"));
}

void FacebookConnectButtonHandler::OnFBLoginClick()
{
	if (!CheckNetwork())
		return Log::Info("[Facebook button] no internet");
	UiLoadingCursor::Show(true);
	FacebookManager::Instance().OnLogin.AddOnce(*this, &FacebookConnectButtonHandler::LoginResult);		// after a failure it listens no more
	FacebookManager::Instance().Login();
}

void FacebookConnectButtonHandler::LoginResult(bool)
{
	FacebookManager& network = FacebookManager::Instance();
	network.OnLogin.Remove(*this, &FacebookConnectButtonHandler::LoginResult);
	if (!FacebookManager::pIsLoggedIn())
		return ShowNotice("fb_conn_failed", "tournament_title_info");
	PlayerIOManager::UserData().mPlayer().useFBAvatar = true;
	network.OnGetUserData.Add(*this, &FacebookConnectButtonHandler::OnFBUserDataFetched);
	UpdateFacebookButtonState();
}

void FacebookConnectButtonHandler::OnFBUserDataFetched(std::optional<FacebookManager::User>)
{
	FacebookManager::Instance().OnGetUserData.Remove(*this, &FacebookConnectButtonHandler::OnFBUserDataFetched);
	GSUserData::ChangeUserDetails(CallbackTo<&FacebookConnectButtonHandler::OnUserDataChanged>(*this));
}

void FacebookConnectButtonHandler::OnUserDataChanged(bool)
{
	GuiManager::ShowConnectedToFBMessage();
}
