#include "services/accounts/AccountCommands.h"

#include "services/accounts/AccountManager.h"
#include "services/accounts/UiUserLogin.h"
#include "ui/panels/GuiManager.h"

#include <algorithm>

// The start ----------------------------------------------------------------------------------------------------------

void CmdInitializeAccountManager::Execute()
{
	AccountManager::Instance().StartRoutine(SetUp());
}

Routine CmdInitializeAccountManager::SetUp()
{
	AccountManager& manager = AccountManager::Instance();
	co_await manager.Init(std::make_unique<AccountManagerAndroidImpl>(), std::make_unique<FirebaseUserDatabase<PVUserData>>());
	co_await Seconds{1.0f};
	const SignInState state = AccountManager::pSignInState();
	if (state > SignInState::GUEST)
		AccountManager::Login(state, true, {}, {});
	else if (state == SignInState::UNKNOWN)
	{
		if (std::ranges::any_of(UiUserLogin::cProviders, &AccountManager::CanLogin))
			mSigShowLoginPage->Dispatch();
		else
			AccountManager::LoginGuest();							// nobody is asked where there is no choice
	}
	Release();
}

// Pages --------------------------------------------------------------------------------------------------------------

void CmdShowLoginPage::Execute()
{
	mSigLoadAssetFromBundle->Dispatch("strikoraui/Panel - UserLoginPage", GuiManager::Instance()._OverlayPanels, false, {*this, [this](Ref<SceneObject> inPage) {
		if (const Ref<UiUserLogin> page = inPage ? inPage->Get<UiUserLogin>() : Ref<UiUserLogin>())
			page->Show(true);
		Release();
	}});
}

void CmdShowGuestLoginPopup::Execute()
{
	mSigLoadAssetFromBundle->Dispatch("strikoraui/Panel - GuestLogin", GuiManager::Instance()._Root, false, {*this, [this](Ref<SceneObject> inPopup) {
		if (const Ref<UiUserLogin> popup = inPopup ? inPopup->Get<UiUserLogin>() : Ref<UiUserLogin>())
			popup->Show(true);
		Release();
	}});
}

// Two saved games ----------------------------------------------------------------------------------------------------

void CmdOnLoginMerge::Execute()
{
	mSigShowGenericPopup->Dispatch({.mMessage = "conflict_message", .mOnOkay = {*this, [this] { Settle(false); }}, .mShowCancel = true,
		.mOnCancel = {*this, [this] { Settle(true); }}, .mCancelText = "cancel", .mTitle = "account_alert"});
	Release();
}

void CmdOnLoginMerge::Settle(bool inLocal)
{
	AccountManager& manager = AccountManager::Instance();
	manager.SetMergeResult(inLocal);
	if (const PVUserData* chosen = manager.GetUserData<PVUserData>())		// holds the one that counts by now
		mPVUserDataModel->_PVUserData = *chosen;
	manager.MarkUserDataChanged();
}

void CmdLogCustomEvent::Execute()
{
	Log::Info("Sending event: " + mEvent);
	Release();
}
