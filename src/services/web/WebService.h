#pragma once

#include "platform/core/Describe.h"
#include "platform/scene/Component.h"
#include "services/web/WebRequest.h"

/// What all requests to the game's own web service share.
class WebService
{
public:
	static int64_t		pTicks();									// a greater one at each call, so that no two requests are signed alike
	static std::string	pSecret();									// with which they are signed

	static void			RequestAwardStatus(WebServiceEventHandler inHandler);
};

/// Carries the running requests, through all changes of scene.
class WebRequestProcessor : public Component
{
public:
	static Ref<WebRequestProcessor> Init();							// made once

	DESCRIBE(WebRequestProcessor)
};

/// What each answer of the service says of itself.
struct TDWebResponse
{
	int code = -1;
	std::string message;

	std::string ToString() const									{ return "Code : " + std::to_string(code) + ", Message : " + message; }
	static std::string GetErorMessage(int inErrorCode);

	DESCRIBE(TDWebResponse, code, message)
};
