#pragma once

#include "framework/device/WebServiceEvent.h"
#include "platform/core/Callback.h"
#include "platform/core/OrderedMap.h"
#include "platform/core/Routine.h"

#include <memory>
#include <vector>

class WebCall;

enum class WebRequestType { POST, GET };

/// What became of a request: COMPLETE with the JSON text of the answer's data, or ERROR with an error text. What the handler
/// needs besides travels in its lambda.
using WebServiceEventHandler = Callback<WebServiceEvent, const std::string&>;

/// One call to the game's own web service.
///
///     const auto request = WebRequest::Make(ProductConfig::GetUserData(), CallbackTo<&Friends::HandleOnFound>(*this));
///     request->AddUUID(Utilities::GetUUID());
///     request->Execute(WebRequestType::POST);
///
/// It lives until it is answered. A failed exchange is repeated twice, then the error is told. One object serves one call.
class WebRequest : public std::enable_shared_from_this<WebRequest>
{
public:
	static std::shared_ptr<WebRequest> Make(std::string inURL, WebServiceEventHandler inEvent);

	void			AddHandler(WebServiceEventHandler inEvent)		{ mEvent.push_back(std::move(inEvent)); }
	void			AddUUID(const std::string& inUuid);				// whose call it is. Requests with an id are signed; an empty one is left out
	void			AddParam(const std::string& inKey, const std::string& inValue)	{ mHeaders[inKey] = inValue; }		// a header
	void			AddData(const std::string& inData);				// the body, "{}" without it
	void			Execute(WebRequestType inType);

	/// Drops address, data and handlers; nobody is told any more. False when it can't be killed.
	bool			Kill();
	void			Dispose();
	bool			pCanBeKilled() const							{ return mCanBeKilled; }
	void			pCanBeKilled(bool inCanBeKilled)				{ mCanBeKilled = inCanBeKilled; }

	static const std::string& mCurrentPlatform();
	static constexpr int pMaxRetries = 2;

private:
	static constexpr const char* mUUIDKey = "Tand-UUID";
	static constexpr const char* mContentTypeKey = "Content-Type";
	static constexpr const char* mDataKey = "data";
	static constexpr const char* mTimerKey = "Tand-Timer";
	static constexpr const char* mGameIDKey = "Tand-GameID";
	static constexpr const char* mPlatformKey = "Tand-Platform";
	static constexpr const char* mSecureKey = "Tand-Secure";
	static constexpr const char* mAppVersionKey = "Tand-AppVer";

	WebRequest() = default;
	static Routine	Run(std::shared_ptr<WebRequest> inRequest);
	std::shared_ptr<WebCall> Send() const;
	void			OnRequestComplete(const WebCall& inCall);
	void			HandleAnswer(const std::string& inText);
	void			SendEvent(WebServiceEvent inEvent, const std::string& inData);

	std::string mURL;
	std::string mData = "{}";
	std::vector<WebServiceEventHandler> mEvent;
	WebRequestType mRequestType = WebRequestType::GET;
	OrderedMap<std::string, std::string> mHeaders;
	int mRetryCount = 0;
	bool mCanBeKilled = true;
};
