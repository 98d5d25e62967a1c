#include "services/accounts/AccountManagerImpl.h"

#include "framework/assets/ProductSettings.h"
#include "platform/data/Preferences.h"
#include "services/accounts/AccountManager.h"
#include "services/friends/FacebookManager.h"

static std::string NameKey(SignInState inState)						{ return "cached_name_" + EnumName(inState); }
static std::string PhotoKey(SignInState inState)					{ return "cached_photo_" + EnumName(inState); }

void AccountManagerImpl::Init(AccountManager&)
{
	if (!SocialNetwork::Get().pReady())
		SocialNetwork::Get().SetUp({});
}

void AccountManagerImpl::Logout(SignInState inState)
{
	if (inState == SignInState::FACEBOOK)
		FacebookManager::Instance().Logout();
}

Routine AccountManagerImpl::SignIn(SignInWith inProvider, bool inSilent)
{
	processResult = ProcessResult::UNKNOWN;
	PlayerAccounts::Get().SignIn(inProvider, inSilent, {*this, [this](SignInResult inResult) {
		processResult = inResult != SignInResult::Success ? ProcessResult::FAILURE
			: PlayerAccounts::Get().pOtherId().empty() ? ProcessResult::SUCCESS : ProcessResult::FAILURE_CONFLICT;
	}});
	co_await Until{[this] { return processResult != ProcessResult::UNKNOWN; }};
}

std::string AccountManagerImpl::GetCachedDisplayName(SignInState inState) const		{ return Preferences::Text(NameKey(inState)); }
std::string AccountManagerImpl::GetCachedPhotoUrl(SignInState inState) const		{ return Preferences::Text(PhotoKey(inState)); }
void AccountManagerImpl::SetCachedDisplayName(SignInState inState, const std::string& inName)	{ Preferences::SetText(NameKey(inState), inName); }
void AccountManagerImpl::SetCachedPhotoUrl(SignInState inState, const std::string& inUrl)		{ Preferences::SetText(PhotoKey(inState), inUrl); }

// Android ------------------------------------------------------------------------------------------------------------

void AccountManagerAndroidImpl::Init(AccountManager& inAccountManager)
{
	AccountManagerImpl::Init(inAccountManager);
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	googleSignInConfiguration.mWebClientId = !inAccountManager.googleWebClientID.empty() || !product ? inAccountManager.googleWebClientID : product->_Publisher.googleWebClientID;
	PlayerAccounts::Get().pWebClient(googleSignInConfiguration.mWebClientId);
}

void AccountManagerAndroidImpl::Logout(SignInState inState)
{
	AccountManagerImpl::Logout(inState);
	if (inState == SignInState::GOOGLE)
		PlayerAccounts::Get().SignOut();
}

Routine AccountManagerAndroidImpl::LoginGoogle(bool inSilent)
{
	if (inSilent)
	{
		co_await SignIn(SignInWith::Google, true);
		if (processResult != ProcessResult::FAILURE)
			co_return;
		Log::Info("GoogleSignInSilently encountered an error");
	}
	co_await SignIn(SignInWith::Google, false);
}
