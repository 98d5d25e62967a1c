#include "services/reports/TDFacebook.h"

#include "framework/log/TDDebug.h"
#include "ui/panels/PauseManager.h"

REGISTER(TDFacebook)

// Analytics ----------------------------------------------------------------------------------------------------------

void TDFacebookAnalytics::Init(const std::vector<std::string>&)
{
	if (!SocialNetwork::Get().pReady())
		SocialNetwork::Get().SetUp({*this, [] { TDDebug::Log("Facebook analytics ready"); }});
}

void TDFacebookAnalytics::RecordIAP(const StoreProduct& inProduct, const std::string&, int)
{
	try
	{
		SocialNetwork::Get().Tell("purchase", {{"amount", inProduct.mPrice}, {"currency", inProduct.mCurrency}, {"productid", inProduct.mId}});
	}
	catch (const std::exception&)
	{
		TDDebug::LogError("Failed to Log Purchase event to Facebook" + inProduct.mId);
	}
}

void TDFacebookAnalytics::SendCustomEvent(const std::string& inKey, const AnalyticsValues& inValues)
{
	AnalyticsValues values;
	for (const auto& [name, value] : inValues)
		if (!value.IsNone())
			values[name] = value;
	if (!values.empty() && SocialNetwork::Get().pReady())
		SocialNetwork::Get().Tell(inKey, values);
}

// The component ------------------------------------------------------------------------------------------------------

void TDFacebook::Created()
{
	if (SocialNetwork::Get().pReady())
		SocialNetwork::Get().Tell("activate", {});
	else
		SocialNetwork::Get().SetUp(CallbackTo<&TDFacebook::OnInitComplete>(*this));
}

void TDFacebook::OnInitComplete()
{
	if (SocialNetwork::Get().pReady())
		SocialNetwork::Get().Tell("activate", {});
	else
		Log::Info("Failed to Initialize the Facebook SDK");
}

void TDFacebook::AppFocused(bool inShown)
{
	PauseManager::pTimeScale(inShown ? 1.0f : 0.0f);				// a paused match stays so
}

void TDFacebook::Login()
{
	if (SocialNetwork::Get().pReady())
		SocialNetwork::Get().LogIn({"public_profile", "email"}, CallbackTo<&TDFacebook::OnLoginResult>(*this));
}

void TDFacebook::OnLoginResult(const SocialReply& inReply)
{
	if (!SocialNetwork::Get().pLoggedIn())
		return Log::Info("User cancelled login");
	OnLoginStatus(inReply.mError, !inReply.pGood());
	for (const std::string& permission : SocialNetwork::Get().pPermissions())
		Log::Info(permission);
}

void TDFacebook::OnLoginStatus(const std::string& inError, bool inFailed)
{
	Log::Info(!inError.empty() ? "Error: " + inError : inFailed ? "Failure: Access Token could not be retrieved" : "Success: " + SocialNetwork::Get().pUserId());
}
