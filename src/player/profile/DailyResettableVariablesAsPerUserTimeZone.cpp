#include "player/profile/DailyResettableVariablesAsPerUserTimeZone.h"

#include "framework/device/ConnectivityMonitor.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Dates.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "player/backend/GSUserData.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

using Daily = DailyResettableVariablesAsPerUserTimeZone;

namespace
{
	struct DailyValues
	{
		Value::Map mResettableVariableDict;							// "7-3-2019-2": the 7th of March, and 2
	};

	std::string Today()
	{
		const CalendarDate today = CalendarDate::Of(Clock::pLocal());
		return Format("{0}-{1}-{2}-", today.mDay, today.mMonth, today.mYear);
	}
}

void Daily::Set(const std::string& inKey, const std::string& inValue)
{
	State<DailyValues>().mResettableVariableDict[inKey] = Today() + inValue;
}

std::string Daily::Get(const std::string& inKey, const std::string& inDefault)
{
	for (const Value::Map* values : {&State<DailyValues>().mResettableVariableDict, &UserData::mPlayer().publicData})
		if (const auto found = values->find(inKey); found != values->end())
		{
			const std::string dated = found->second.AsText(), today = Today();
			return dated.starts_with(today) ? dated.substr(today.size()) : inDefault;
		}
	return inDefault;
}

void Daily::Sync()
{
	const Value::Map& values = State<DailyValues>().mResettableVariableDict;
	for (const auto& [key, value] : values)
		UserData::mPlayer().publicData[key] = value;				// from where the next start reads them
	if (!values.empty())
		GSUserData::SavePlayerData(values, Callback<bool>::Free(&Daily::OnSyncCompleted), true);
}

void Daily::OnSyncCompleted(bool inIsSuccess)
{
	if (inIsSuccess)
		return State<DailyValues>().mResettableVariableDict.clear();
	ConnectivityMonitor::IsNetworkAvailable(Callback<bool>::Free([](bool inAvailable) {
		if (inAvailable)
			Sync();
		else
			TDDebug::LogException("GSUserData.SavePlayerData due to no internet has been failed");
	}));
}
