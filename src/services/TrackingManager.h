#pragma once

#include <string>

/// Sends events to the publisher's tracking; there is no address for them yet.
class TrackingManager
{
public:
	static void SendEvent(const std::string& inName, const std::string& inValue) { }
};
