#pragma once

#include "platform/core/OrderedMap.h"
#include "platform/data/Bytes.h"

#include <chrono>
#include <functional>
#include <memory>
#include <string>

struct WebTransfer;

struct WebOptions
{
	OrderedMap<std::string, std::string> mHeaders;					// sent in this order; names and values with control characters are refused
	float mTimeOut = 0.0f;											// seconds for the whole call; 0 is none but the connection's own
	bool mIsOutside = false;										// the address comes from outside data: http and https only, limited in size
};

/// A request to a web address or for a file in the game's own folders.
///
/// Sent at once. Its answer comes in the input phase of a later frame, never in the frame of sending. It lives while
/// somebody holds it: a routine that waits for it does, `co_await WebCall::Get(address)`, and when that routine is
/// stopped, or the last holder lets go, the request is cancelled.
class WebCall
{
public:
	/// http, https, "file://" and plain absolute paths.
	static std::shared_ptr<WebCall> Get(std::string inAddress, WebOptions inOptions = {});

	/// Fields are URL-encoded and keep their order.
	static std::shared_ptr<WebCall> PostForm(std::string inAddress, OrderedMap<std::string, std::string> inFields, WebOptions inOptions = {});

	/// Takes that version from the download cache, or downloads it and keeps it there. Files are read where they are.
	static std::shared_ptr<WebCall> GetBundle(std::string inAddress, std::string inVersion);

	~WebCall();

	bool				pDone() const								{ return mDone; }
	float				pProgress() const;							// 0 to 1
	int64_t				pBytes() const;								// received so far
	const std::string&	pAddress() const							{ return mAddress; }

	// Once it is done.
	bool				pFailed() const								{ return mNetworkError || pHttpError(); }
	bool				pNetworkError() const						{ return mNetworkError; }		// no answer at all; a time-out too
	bool				pHttpError() const							{ return mStatus >= 400; }
	int					pStatus() const								{ return mStatus; }				// 0 without an answer
	const std::string&	pError() const								{ return mError; }				// empty when all went well
	const Bytes&		pContent() const							{ return mContent; }
	Bytes				TakeContent()								{ return std::move(mContent); }
	const Bytes&		pDigest() const								{ return mDigest; }				// of a file: MD5, which took another thread's time
	std::string			pText() const								{ return {mContent.begin(), mContent.end()}; }

	/// Done at once as a network error; no answer comes.
	void				Cancel();

private:
	friend struct WebCalls;
	WebCall() = default;

	std::string mAddress;
	std::shared_ptr<WebTransfer> mTransfer;							// shared with the thread that works on it
	std::string mKeepAs;											// version in the download cache
	int64_t mSentIn = 0;											// frame
	bool mDone = false;
	bool mNetworkError = false;
	int mStatus = 0;
	std::string mError;
	Bytes mContent, mDigest;
};

/// What stands around all requests: their delivery, and answers without a network.
namespace Web
{
	struct Answer
	{
		int mStatus = 200;											// 0: no connection
		std::string mContent;
		float mDelay = 0.0f;										// real seconds
		std::string mError;											// text of a network error
	};

	/// What was sent, for scripted answers.
	struct Sent
	{
		std::string mAddress;
		OrderedMap<std::string, std::string> mFields;				// of a form
		OrderedMap<std::string, std::string> mHeaders;
		bool mIsPost = false;
	};

	/// From now on no network is used: each http and https request gets its answer from here. Files are still read.
	void	Script(std::function<Answer(const Sent&)> inAnswer);

	/// Waits for the file that was asked for first. False: there is none, or it isn't there in time.
	bool	AwaitFile(std::chrono::steady_clock::time_point inUntil);

	/// Registers the delivery of answers with the frame. Call once after `Engine::Reset()`.
	void	Install();
}
