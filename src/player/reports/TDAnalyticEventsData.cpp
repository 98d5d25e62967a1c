#include "player/reports/TDAnalyticEventsData.h"

#include "platform/core/Service.h"
#include "platform/data/Builtin.h"
#include "player/reports/TDAnalyticsManager.h"

#include <algorithm>

REGISTER(TDAnalyticEventsData)

TDAnalyticEventsData& TDAnalyticEventsData::pInstance()
{
	struct Loaded
	{
		AssetOf<TDAnalyticEventsData> mAsset = Builtin::Find("TDAnalyticsEventsData");
		TDAnalyticEventsData mDefaults;
	};
	Loaded& loaded = State<Loaded>();
	TDAnalyticEventsData* names = loaded.mAsset.Get();
	return names ? *names : loaded.mDefaults;
}

int TDAnalyticEventsData::GetStepNumber(const std::string& inFunnelName, const std::string& inEventName) const
{
	const auto funnel = std::ranges::find(_Funnels, inFunnelName, &TDUpsightFunnel::_FunnelName);
	if (funnel == _Funnels.end())
		return 0;
	const auto event = std::ranges::find(funnel->_Events, inEventName);
	return event == funnel->_Events.end() ? 0 : static_cast<int>(event - funnel->_Events.begin()) + 1;
}

void TDAnalyticEventsData::RecordCurrencySpentEvent(CurrencyType inType, int inAmount, const std::string& inPlacement) const
{
	TDAnalyticsManager::SendCustomEvent("currencySpentData", {{"currency_type", EnumName(inType)}, {"currencySpent", inAmount}, {"currencySpentPlacement", inPlacement}});
}

void TDAnalyticEventsData::AddEventsWithState(AdState inCurrentState, AdType inCurrentAdType) const
{
	Value::Map values;
	if (inCurrentAdType == AdType::RewardVideo)
		values[VideoAdViews] = RewardAd;
	else if (inCurrentAdType == AdType::Interstitial)
		values[VideoAdViews] = InterstitialAd;
	values[TriggerLocation] = _TriggerLocation;
	const bool isCancelled = inCurrentState == AdState::AdFailedToLoad || inCurrentState == AdState::AdCloseAborted;
	const std::string& outcome = isCancelled ? VideoCancelled : inCurrentState == AdState::AdWillShow ? VideoStarted : VideoCompleted;
	values[outcome] = outcome;
	TDAnalyticsManager::SendCustomEvent(VideoAdViews, values);
}
