#pragma once

#include "services/web/WebRequest.h"

/// Finds other players at the web service.
class WSBuddySystem
{
public:
	static void GetUserData(const std::string& inUuid, WebServiceEventHandler inHandler);
};
