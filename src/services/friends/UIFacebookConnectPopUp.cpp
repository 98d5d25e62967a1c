#include "services/friends/UIFacebookConnectPopUp.h"

#include "app/configuration/CommonData.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "services/friends/FacebookManager.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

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
		popup->Show(false);
	else
		ResourceManager::Load(cPopup, ResourceCallback::Free(&UIFacebookConnectPopUp::OnLoaded));
}

void UIFacebookConnectPopUp::OnLoaded(ResourceEvent inEvent, const std::string&, const Asset& inObject)
{
	if (inEvent != ResourceEvent::COMPLETE || !inObject)
		return;
	const auto popup = Utilities::Instantiate<UIFacebookConnectPopUp>(inObject, "Panel - FacebookLogin", GuiManager::Instance()._Root);
	State<Loaded>().popUp = popup;
	if (popup)
		popup->Show(false);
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
