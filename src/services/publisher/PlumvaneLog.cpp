#include "services/publisher/PlumvaneLog.h"

#include "platform/core/Log.h"
#include "platform/core/Service.h"

static bool& IsEnabled()
{
	struct Switch { bool mIsOn = false; };
	return State<Switch>().mIsOn;
}

void PlumvaneLog::pEnabled(bool inEnabled)							{ IsEnabled() = inEnabled; }
void PlumvaneLog::Error(const std::string& inText, const std::string& inTag)	{ Log::Error(inTag + " " + inText); }

void PlumvaneLog::Info(const std::string& inText, const std::string& inTag)
{
	if (IsEnabled())
		Log::Info(inTag + " " + inText);
}
