#pragma once

#include "platform/device/SocialNetwork.h"
#include "platform/scene/Component.h"
#include "player/reports/TDAnalyticsProviders.h"

/// Reports to the social network, as a provider of analytics.
class TDFacebookAnalytics : public IAnalytics, public Tracked
{
public:
	void	Init(const std::vector<std::string>& inArgs) override;
	void	RecordIAP(const StoreProduct& inProduct, const std::string& inVirtualCurrencyRecieved, int inQuantity) override;
	void	RecordVirtualItemPurchase(double, const std::string&, const std::string&, double, int) override	{ }
	void	SendCustomEvent(const std::string& inKey, const AnalyticsValues& inValues) override;		// without its empty values
	bool	RequiresUserProperty() const override						{ return true; }
};

/// Starts the social network for a scene of its own. The game stands still while the network covers it.
class TDFacebook : public Component
{
public:
	void	Login();

	DESCRIBE(TDFacebook, METHOD(Login))

protected:
	void	Created() override;
	void	AppFocused(bool inShown) override;

private:
	void	OnInitComplete();
	void	OnLoginResult(const SocialReply& inReply);
	void	OnLoginStatus(const std::string& inError, bool inFailed);
};
