#pragma once

#include "framework/ContentFolder.h"
#include "platform/core/Log.h"
#include "platform/data/Preferences.h"
#include "platform/device/OutsideServices.h"
#include "player/reports/TDAnalyticsManager.h"
#include "player/reports/TDAnalyticsProviders.h"

#include <gtest/gtest.h>

/// An engine without a device, with a product that has an ad unit of each kind.
struct ServicesWorld : testing::Test
{
	ServicesWorld()
	{
		mContent.WriteBuiltin({{"ProductSettings", AssetKind::Data, ContentFolder::Text(R"({"class": "ProductSettings", "_ScramblerKey": "3k9!x", "_Publisher": {
			"bannerAdUnits": ["b"], "interstitialAdUnits": ["i"], "rewardedVideoAdUnits": ["r"], "_WebAddress": "https://web"}, "Products": [{"Platform": "Android", "Version": "1.12"}]})")}});
		InstallOutsideServices();
	}

	static void Wait(float inSeconds)								{ Engine::Advance(static_cast<int>(inSeconds * 60.0f) + 3); }

	ContentFolder mContent;
};

/// Writes down what it is told: "event a=1 b=two|".
struct NotingAnalytics : IAnalytics, IFunnelEvents, IMonetizingAnalytics
{
	static NotingAnalytics& Use()
	{
		auto made = std::make_shared<NotingAnalytics>();
		TDAnalyticsManager::AddProvider(made);
		return *made;
	}

	void	Init(const std::vector<std::string>&) override			{ }
	void	RecordIAP(const StoreProduct&, const std::string&, int) override	{ }
	void	RecordVirtualItemPurchase(double, const std::string&, const std::string&, double, int) override	{ }
	bool	RequiresUserProperty() const override					{ return false; }
	void	SendCustomEvent(const std::string& inKey, const AnalyticsValues& inValues) override
	{
		mHeard += inKey;
		for (const auto& [name, value] : inValues)
			mHeard += " " + name + "=" + value.AsText();
		mHeard += "|";
	}
	void	SendFunnelEvent(const std::string& inFunnel, const std::string& inEvent, int inStep) override	{ mHeard += inFunnel + " " + inEvent + " " + std::to_string(inStep) + "|"; }
	std::string pName() const override								{ return "Noting"; }
	bool	IsAnyOfferActive() const override						{ return true; }
	std::optional<TDSpecialOffer> GetSpecialOffer(const std::string& inId) override
	{
		mHeard += "offer " + inId + "|";
		return {};
	}

	std::string mHeard;
};
