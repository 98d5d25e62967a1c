#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Describe.h"
#include "platform/core/Service.h"

/// What watched videos pay. There is no backend: `Request` and `Redeem` send nothing, and nobody answers them.
class GSAds
{
public:
	struct AdsData
	{
		int numberOfVideoHCPlayed = 0, hardCurrencyBalance = 0;		// videos for hard currency, and what the player then has
		int numberOfVideoSCPlayed = 0, softCurrencyBalance = 0;
		DESCRIBE(AdsData, numberOfVideoHCPlayed, hardCurrencyBalance, numberOfVideoSCPlayed, softCurrencyBalance)
	};

	static std::string& mAdRequestId()								{ return State<Running>().mAdRequestId; }

	/// Pays gems or coins into the player's record. Answers in a later frame: what he has now, whether it were gems, and whether it failed.
	static void GetVideoRewards(bool inIsRewardHardCurrency, const Callback<const AdsData&, bool, bool>& inCallback);

private:
	struct Running { std::string mAdRequestId; };					// the request under way
};
