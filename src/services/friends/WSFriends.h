#pragma once

#include "services/web/WebRequest.h"

// What the web service does between friends. It only finds them yet: all else sends nothing, and its handlers are never called.

class WSBuddySystem
{
public:
	static void GetUserData(const std::string& inUuid, WebServiceEventHandler inHandler);		// of another player
};

class WSChallengeSystem
{
public:
	static void SendChallenge(const std::string& inJsonData, const WebServiceEventHandler& = {})			{ }
	static void GetChallenges(const WebServiceEventHandler& = {})											{ }
	static void DeleteChallenges(const std::string& inJsonData, const WebServiceEventHandler& = {})			{ }
	static void DeleteChallenge(const std::string& inChallengeID, const WebServiceEventHandler& = {})		{ }
};

class WSGiftingSystem
{
public:
	static void SendGiftRequest(const std::string& inGiftsData, const WebServiceEventHandler& = {})			{ }
	static void GetGiftRequests(const WebServiceEventHandler& = {})											{ }
	static void DeleteGiftRequests(const std::string& inGiftIDs, const WebServiceEventHandler& = {})		{ }
};
