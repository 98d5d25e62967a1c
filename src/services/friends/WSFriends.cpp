#include "services/friends/WSFriends.h"

#include "framework/util/Utilities.h"
#include "player/configuration/ProductConfig.h"

void WSBuddySystem::GetUserData(const std::string& inUuid, WebServiceEventHandler inHandler)
{
	const auto request = WebRequest::Make(ProductConfig::GetUserData(), std::move(inHandler));
	request->AddUUID(Utilities::GetUUID());
	request->AddData(inUuid);
	request->Execute(WebRequestType::POST);
}
