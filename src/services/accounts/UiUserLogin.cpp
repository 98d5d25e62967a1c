#include "services/accounts/UiUserLogin.h"

#include "framework/assets/ProductSettings.h"
#include "platform/device/Device.h"
#include "platform/ui/Button.h"
#include "services/accounts/AccountManager.h"

REGISTER(UiUserLogin)
REGISTER(UiGuestLogin)

void UiUserLogin::Started()
{
	for (const auto& [button, provider] : {std::pair(FacebookButton, SignInState::FACEBOOK), {AppleButton, SignInState::APPLE}})
		if (button)
			button->pObject().pActive(AccountManager::CanLogin(provider));
	mSigOnGuestLoginHidden->AddListener(*this, &UiUserLogin::OnGuestLoginHidden);
}

void UiUserLogin::OnGuestLoginHidden()
{
	mSigOnGuestLoginHidden->RemoveListener(*this, &UiUserLogin::OnGuestLoginHidden);
	Hide(true);
}

void UiUserLogin::Merge()
{
	mSigOnLoginMerge->Dispatch();
	Hide(true);														// signed in; the question decides only about the saved game
}

void UiUserLogin::OnFacebookLoginSelected()
{
	FacebookButton->pEnabled(false);
	AccountManager::Login(SignInState::FACEBOOK, false, {*this, [this] { OnFbLogin(true); }}, {*this, [this] { OnFbLogin(false); }}, {*this, [this] {
		Log::Info("[UiUserLogin] merge error");
		Merge();
	}});
}

void UiUserLogin::OnFbLogin(bool inSuccess)
{
	Log::Info(std::string("[UiUserLogin] facebook login") + (inSuccess ? "True" : "False"));
	if (inSuccess)
		Hide(true);
	else
		FacebookButton->pEnabled(true);
	mSigShowGenericPopup->Dispatch({.mMessage = inSuccess ? "fb_connect_success" : "fb_connect_fail"});
}

void UiUserLogin::OnAppleLoginSelected()
{
	AppleButton->pEnabled(false);
	AccountManager::Login(SignInState::APPLE, false, {*this, [this] { OnAppleLoginResult(true); }}, {*this, [this] { OnAppleLoginResult(false); }},
		CallbackTo<&UiUserLogin::Merge>(*this));
}

void UiUserLogin::OnAppleLoginResult(bool inSuccess)
{
	AppleButton->pEnabled(true);
	if (inSuccess)
		Hide(true);
	mSigShowGenericPopup->Dispatch({.mMessage = inSuccess ? "apple_login_success" : "apple_login_fail"});
}

void UiUserLogin::OnGuestLoginClicked()
{
	mSigShowGuestLoginPopup->Dispatch();
}

void UiUserLogin::OnPrivacyPolicyClicked()
{
	if (const Ref<ProductSettings> product = ProductSettings::pInstance())
		Device::Get().OpenAddress(product->_Publisher._WebAddress + "/privacy");
}

// The guest's question -----------------------------------------------------------------------------------------------

void UiGuestLogin::OnGuestLoginClicked()
{
	mSigOnGuestLoginHidden->Dispatch();								// hides this one as well
	AccountManager::LoginGuest();
}

void UiGuestLogin::OnFbLogin(bool inSuccess)
{
	if (inSuccess)
		mSigOnGuestLoginHidden->Dispatch();
	UiUserLogin::OnFbLogin(inSuccess);
}
