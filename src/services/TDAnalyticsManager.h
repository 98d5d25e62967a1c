#pragma once

#include "platform/core/Value.h"

/// Hands events to the providers of analytics; there are none yet.
class TDAnalyticsManager
{
public:
	static void SendCustomEvent(const std::string& inEvent, const Value::Map& inValues) { }
};
