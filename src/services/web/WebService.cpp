#include "services/web/WebService.h"

#include "framework/assets/ProductSettings.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/scene/SceneObject.h"
#include "player/configuration/ProductConfig.h"

REGISTER(WebRequestProcessor)

int64_t WebService::pTicks()
{
	struct Counter { int64_t mTicks = Clock::pUtc().mTicks; };
	return State<Counter>().mTicks++;
}

std::string WebService::pSecret()
{
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	return product ? product->_SecretKey : "";
}

void WebService::RequestAwardStatus(WebServiceEventHandler inHandler)
{
	const auto request = WebRequest::Make(ProductConfig::RequestAwardStatus(), std::move(inHandler));
	request->AddUUID(Utilities::GetUUID());
	request->Execute(WebRequestType::GET);
}

Ref<WebRequestProcessor> WebRequestProcessor::Init()
{
	auto& instance = State<Ref<WebRequestProcessor>>();
	if (!instance)
	{
		SceneObject& object = SceneObject::Create("WebRequestProcessor");
		object.pStatic(true);
		object.pPersistent(true);
		instance = object.Add<WebRequestProcessor>();
	}
	return instance;
}

std::string TDWebResponse::GetErorMessage(int inErrorCode)
{
	switch (inErrorCode)
	{
		case 200:	return "Success";
		case 300:	return "Warning - Suspicious operation";
		case 500:	return "Internal Error";
		case 501:	return "Hash Check Failed";
		case 502:	return "Guest Init Failed";
		case 503:	return "FB Connect Failed";
		case 504:	return "Sync: Guest Sync Failed";
		case 505:	return "Sync: FB Sync Failed";
		default:	return "Unknown Error";
	}
}
