#pragma once

#include "platform/core/Service.h"

#include <string>

/// What events and their values are called at the providers of analytics.
struct TDAnalyticEventsData
{
	static TDAnalyticEventsData& pInstance()						{ return State<TDAnalyticEventsData>(); }

	std::string DisplayName = "user_name", PlayerId = "user_id";
	std::string InstallDate = "install_date", InstallCountry = "install_country";
	std::string FirstLaunch = "first_launch", SecondLaunch = "second_launch", ThirdLaunch = "third_launch", FourthLaunch = "fourth_launch";
	std::string FifthLaunch = "fifth_launch", TenthLaunch = "tenth_launch", TwentiethLaunch = "twentieth_launch";
};
