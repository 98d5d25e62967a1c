#include "services/friends/FacebookConnectPanel.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/ui/Button.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "services/friends/FacebookManager.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

REGISTER(FacebookConnectPanel)

static bool& IsShown()
{
	struct Shown { bool mIsShown = false; };
	return State<Shown>().mIsShown;
}

bool FacebookConnectPanel::pIsShown()								{ return IsShown(); }

void FacebookConnectPanel::Show(const Callback<>& inYes, const Callback<>& inNo)
{
	if (IsShown() || FacebookManager::pIsLoggedIn())
		return;
	if (!SocialNetwork::Get().pAvailable())
		return inNo();
	const Asset screen = ResourceManager::LoadFromResources("Panel - FacebookConnect");
	const Ref<FacebookConnectPanel> panel = screen ? Utilities::Instantiate<FacebookConnectPanel>(screen, "Panel - FacebookConnect", GuiManager::Instance()._OverlayPanels)
		: Ref<FacebookConnectPanel>();
	if (!panel)
		return inNo();
	UserData& profile = PlayerIOManager::UserData();
	profile.SetCustomData("FBConnectTimeStamp", ServerTime::pCurrentTimeString());
	++profile.FBConnectShown;
	IsShown() = true;
	panel->OnConnectToFacebookYes.Add(inYes);
	panel->OnConnectToFacebookNo.Add(inNo);
	panel->Show(true);
}

void FacebookConnectPanel::Created()
{
	GuiPanel::Created();
	pTransform().pLocalPosition({});
	pTransform().pLocalScale({1.0f, 1.0f, 1.0f});
}

void FacebookConnectPanel::Started()
{
	if (const Ref<Button> button = FacebookButton ? FacebookButton->Get<Button>() : Ref<Button>())
		button->mClicks.Add(*this, &FacebookConnectPanel::OnFacebookPressed);
}

void FacebookConnectPanel::OnFacebookPressed()
{
	if (!CheckNetwork())
		return;
	UiLoadingCursor::Show(true);									// until the manager has the answer
	FacebookManager::Instance().Login(CallbackTo<&FacebookConnectPanel::OnFBLogin>(*this));
}

void FacebookConnectPanel::OnFBLogin(bool inSuccess)
{
	if (!inSuccess)
		return OnClose();
	OnConnectToFacebookYes.RaiseAndClear();
	GuiManager::ShowConnectedToFBMessage();
	Hide(true);
}

void FacebookConnectPanel::OnClose()
{
	OnConnectToFacebookNo();
	Hide(true);
}

void FacebookConnectPanel::OnAnimOutComplete()
{
	OnOutTweenDone();
}

void FacebookConnectPanel::OnOutTweenDone()
{
	IsShown() = false;
	pObject().Destroy();
}
