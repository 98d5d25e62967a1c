#include "services/web/WebRequest.h"

#include "framework/assets/PlatformUtilities.h"
#include "framework/assets/ProductSettings.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/data/Hashes.h"
#include "platform/data/Json.h"
#include "platform/net/WebCall.h"
#include "services/web/WebService.h"

static constexpr float cTimeOut = 60.0f;							// seconds
static constexpr int cSuccess = 200, cSilentError = 508;			// codes of the answer

std::shared_ptr<WebRequest> WebRequest::Make(std::string inURL, WebServiceEventHandler inEvent)
{
	const std::shared_ptr<WebRequest> request(new WebRequest);
	request->mURL = std::move(inURL);
	if (inEvent)
		request->AddHandler(std::move(inEvent));
	return request;
}

const std::string& WebRequest::mCurrentPlatform()
{
	static const std::string platform = EnumName(PlatformUtilities::GetCurrentPlatform());
	return platform;
}

void WebRequest::AddUUID(const std::string& inUuid)
{
	if (!inUuid.empty())
		AddParam(mUUIDKey, inUuid);
}

void WebRequest::AddData(const std::string& inData)
{
	if (inData.empty())
		TDDebug::LogWarning("Trying to post null/empty data.", TDDebug::Mask::WebService);
	else
		mData = inData;
}

void WebRequest::Execute(WebRequestType inType)
{
	mRequestType = inType;
	WebRequestProcessor::Init()->StartRoutine(Run(shared_from_this()));
}

bool WebRequest::Kill()
{
	if (mCanBeKilled)
		Dispose();
	return mCanBeKilled;
}

void WebRequest::Dispose()
{
	mURL.clear();
	mData.clear();
	mEvent.clear();
	mHeaders.clear();
}

Routine WebRequest::Run(std::shared_ptr<WebRequest> inRequest)
{
	TDDebug::Log("WebService calling : " + inRequest->mURL, TDDebug::Mask::WebService);
	const std::shared_ptr<WebCall> call = inRequest->Send();
	co_await Until{[call] { return call->pDone(); }};
	inRequest->OnRequestComplete(*call);
}

std::shared_ptr<WebCall> WebRequest::Send() const
{
	WebOptions options;
	options.mTimeOut = cTimeOut;
	const std::string timer = std::to_string(WebService::pTicks());
	options.mHeaders[mTimerKey] = timer;
	const auto uuid = mHeaders.find(mUUIDKey);
	if (uuid != mHeaders.end())
		options.mHeaders[mSecureKey] = Hashes::Hex(Hashes::Md5(uuid->second + WebService::pSecret() + timer));
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	options.mHeaders[mGameIDKey] = product ? product->_AppName : "";
	options.mHeaders[mPlatformKey] = mCurrentPlatform();
	options.mHeaders[mAppVersionKey] = ProductSettings::GetProductVersion();
	for (const auto& [name, value] : mHeaders)
		options.mHeaders[name] = value;

	if (mRequestType == WebRequestType::GET)
		return WebCall::Get(mURL, std::move(options));
	return WebCall::PostForm(mURL, {{mContentTypeKey, "application/x-www-form-urlencoded"}, {mDataKey, mData}}, std::move(options));
}

void WebRequest::OnRequestComplete(const WebCall& inCall)
{
	if (!inCall.pFailed())
		HandleAnswer(inCall.pText());
	else if (mRetryCount < pMaxRetries && !mURL.empty())			// empty: killed meanwhile, or nowhere to go
	{
		++mRetryCount;
		if (TDDebug::CanLog(TDDebug::Mask::WebService))
			Log::Warning(Format("Warning! WebService Failed URL {0}, Error {1}, Retry Count {2}", mURL, inCall.pError(), mRetryCount));
		return Execute(mRequestType);
	}
	else
	{
		TDDebug::LogError("Error! WebService Failed : " + mURL + " Error : " + inCall.pError(), TDDebug::Mask::WebService);
		SendEvent(WebServiceEvent::ERROR, inCall.pError());
	}
	Dispose();
}

void WebRequest::HandleAnswer(const std::string& inText)
{
	if (TDDebug::CanLog(TDDebug::Mask::WebService))
		TDDebug::Log("WebService Complete : " + mURL + " Data : " + inText, TDDebug::Mask::WebService);

	const Value answer = Json::Read<Value>(inText, {.mOnError = [](const ReadError&) { }}).value_or(Value());
	if (answer.pKind() != ValueKind::Map)
	{
		TDDebug::LogError("WebService Error!! " + mURL + " :->");
		return SendEvent(WebServiceEvent::ERROR, "Empty response");
	}
	TDWebResponse response;
	ReadMembers(answer, TDWebResponse::StaticClass(), &response, {});
	if (response.code == cSuccess)
		return SendEvent(WebServiceEvent::COMPLETE, Json::Write(answer["data"]));
	if (response.code != cSilentError)
		TDDebug::LogError("WebService Error!! " + mURL + " :->" + response.ToString());
	SendEvent(WebServiceEvent::ERROR, response.message);
}

void WebRequest::SendEvent(WebServiceEvent inEvent, const std::string& inData)
{
	for (const WebServiceEventHandler& handler : std::vector(mEvent))	// one may kill the request
	{
		if (handler.pExpired())
			TDDebug::LogWarning("Target object is null for : " + handler.pName(), TDDebug::Mask::WebService);
		else
			Guarded("a handler of the web service", [&] { handler(inEvent, inData); });
	}
}
