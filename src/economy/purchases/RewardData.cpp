#include "economy/purchases/RewardData.h"

#include "framework/log/KDebug.h"

int RewardData::Reward::GetRewardCount() const
{
	if (currencyData)
		return currencyData->value;
	if (!lives && !energy && !unlimitedEnergy && !good && !noAds)	// those have no number to show
		KDebug::LogError("One of the reward items must have a value");
	return lives.value_or(0);
}
