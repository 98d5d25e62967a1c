#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Describe.h"
#include "platform/core/Service.h"

/// What the backend pays for watched videos. There is none yet: nothing is sent, and nobody answers.
class GSAds
{
public:
	enum class AdRewardType { hardCurrency, energy, gachaSpeedUp };

	struct AdsData
	{
		int numberOfVideoHCPlayed = 0, hardCurrencyBalance = 0;		// videos for hard currency, and what the player then has
		int numberOfVideoSCPlayed = 0, softCurrencyBalance = 0;
		DESCRIBE(AdsData, numberOfVideoHCPlayed, hardCurrencyBalance, numberOfVideoSCPlayed, softCurrencyBalance)
	};

	static std::string& mAdRequestId()								{ return State<Running>().mAdRequestId; }

	static void Request(AdRewardType, const Callback<bool>&)		{ }
	static void Redeem(const Callback<bool>&)						{ }
	static void GetVideoRewards(bool inIsRewardHardCurrency, const Callback<const AdsData&, bool, bool>&)	{ }

private:
	struct Running { std::string mAdRequestId; };					// the request under way
};
