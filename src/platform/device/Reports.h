#pragma once

#include "platform/core/OrderedMap.h"
#include "platform/core/Value.h"
#include "platform/device/OutsideService.h"

#include <vector>

/// A service to which the game only talks. Absent: nothing leaves the device.
template <class T>
class ReportService : public OutsideService<T>
{
public:
	virtual void Start(const std::string& inKey)					{ }		// a key of the settings file; never logged
	virtual void pUserId(const std::string& inId)					{ }
	virtual void Send(const std::string& inEvent, const OrderedMap<std::string, Value>& inParameters = {}) { }
};

class Analytics : public ReportService<Analytics> { };				// what players do
class Attribution : public ReportService<Attribution> { };			// where they came from
class CrashReports : public ReportService<CrashReports> { };

/// For tests: `Analytics::Use<ScriptedReports<Analytics>>()` keeps what was sent.
template <class Service>
class ScriptedReports : public Service
{
public:
	void Send(const std::string& inEvent, const OrderedMap<std::string, Value>& inParameters) override { mSent.push_back({inEvent, inParameters}); }

	std::vector<std::pair<std::string, OrderedMap<std::string, Value>>> mSent;
};
