#pragma once

#include "platform/core/Callback.h"
#include "player/configuration/records/Rewards.h"

/// What the backend answers to a review.
struct RateUsData
{
	std::string _SaveUserReview;
	Rewards _Reward;
	DESCRIBE(RateUsData, _SaveUserReview, _Reward)
};

/// Hands reviews to the backend. There is none yet: nothing is sent, and nobody answers.
class GSSaveUserReviews
{
public:
	static void SaveUserReviews(int inRatingCount, const std::string& inReviewMessage, const Callback<const RateUsData&>& inCallback)	{ }
};

/// The player's mobile network; unknown.
struct CarrierInfo
{
	static std::string GetCarrierName()								{ return {}; }
	static std::string GetIsoCountryCode()							{ return {}; }
};
