#pragma once

#include "services/accounts/AccountManagerImpl.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Button;

/// Where the player chooses how to sign in, or to play as a guest.
class UiUserLogin : public GuiPanel
{
public:
	static constexpr SignInState cProviders[]{SignInState::FACEBOOK, SignInState::APPLE};		// that the page offers

	void			OnFacebookLoginSelected();
	void			OnAppleLoginSelected();
	virtual void	OnGuestLoginClicked();
	void			OnPrivacyPolicyClicked();

	DESCRIBE(UiUserLogin, BASE(GuiPanel), FacebookButton, AppleButton, GuestButton, TAG(InjectSignal, mSigShowGenericPopup), TAG(InjectSignal, mSigOnLoginMerge),
		TAG(InjectSignal, mSigShowGuestLoginPopup), TAG(InjectSignal, mSigOnGuestLoginHidden), METHOD(OnFacebookLoginSelected), METHOD(OnAppleLoginSelected),
		METHOD(OnGuestLoginClicked), METHOD(OnPrivacyPolicyClicked))

protected:
	void			Started() override;
	virtual void	OnFbLogin(bool inSuccess);
	void			OnAppleLoginResult(bool inSuccess);

	Ref<SigOnGuestLoginHidden> mSigOnGuestLoginHidden;

private:
	void			OnGuestLoginHidden();
	void			Merge();

	Ref<Button> FacebookButton, AppleButton, GuestButton;
	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	Ref<SigOnLoginMerge> mSigOnLoginMerge;
	Ref<SigShowGuestLoginPopup> mSigShowGuestLoginPopup;
};

/// Asks whether the player really wants to go on as a guest.
class UiGuestLogin : public UiUserLogin
{
public:
	void			OnGuestLoginClicked() override;

	DESCRIBE(UiGuestLogin, BASE(UiUserLogin))

protected:
	void			OnFbLogin(bool inSuccess) override;
};
