#include "services/friends/UIFacebookConnectPopUp.h"

#include "player/configuration/CommonData.h"
#include "services/friends/FacebookManager.h"
#include "ui/panels/OpenScreen.h"

#include <algorithm>

REGISTER(UIFacebookConnectPopUp)

static constexpr const char* cPopup = "strikoraui/Panel - FacebookLogin";

namespace
{
	struct Loaded
	{
		Ref<UIFacebookConnectPopUp> popUp;
		Callback<bool> fbCallBack;
	};
}

bool UIFacebookConnectPopUp::CanShow(int inLevel)
{
	return SocialNetwork::Get().pAvailable() && !SocialNetwork::Get().pLoggedIn() && std::ranges::count(CommonData::GetIntArray("FB_Show_Rules", {1, 3}), inLevel) > 0;
}

void UIFacebookConnectPopUp::Initialize(int inLevel)
{
	if (CanShow(inLevel))
		Open();
}

void UIFacebookConnectPopUp::ShowPopup(Callback<bool> inCallback)
{
	State<Loaded>().fbCallBack = std::move(inCallback);
	Open();
}

void UIFacebookConnectPopUp::Open()
{
	if (const Ref<UIFacebookConnectPopUp> popup = State<Loaded>().popUp)
		return popup->Show(false);
	OpenScreen<UIFacebookConnectPopUp>(cPopup, GuiManager::Instance()._Root, [](UIFacebookConnectPopUp& inPopup) {
		State<Loaded>().popUp = inPopup;
		inPopup.Show(false);
	});
}

void UIFacebookConnectPopUp::OnFacebookConnect()
{
	FacebookManager::Instance().Login(CallbackTo<&UIFacebookConnectPopUp::OnFBLogin>(*this));
}

void UIFacebookConnectPopUp::OnFBLogin(bool inSuccess)
{
	mSigShowGenericPopup->Dispatch({.mMessage = inSuccess ? "fb_connect_success" : "fb_connect_fail"});
	Hide(true);
	State<Loaded>().fbCallBack(inSuccess);
}
