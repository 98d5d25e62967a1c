#pragma once

#include "platform/data/Bytes.h"

#include <atomic>
#include <future>
#include <memory>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

/// One exchange with a server, or the reading of one file, as the thread sees it.
struct WebTransfer
{
	// The question; doesn't change once it is sent.
	std::string mAddress;											// or the full path of a file
	bool mIsPost = false;
	std::string mForm;												// URL-encoded
	std::vector<std::string> mHeaders;								// "Name: value"
	float mTimeOut = 0.0f;											// seconds; 0: none
	int64_t mMostBytes = INT64_MAX;

	// For both threads
	std::atomic<int64_t> mReceived = 0, mExpected = 0;				// bytes
	std::atomic<bool> mCancelled = false;
	std::atomic<bool> mEnded = false;								// the answer is complete; only the main thread touches it now

	// The answer
	int mStatus = 0;												// 0: none
	std::string mError;
	Bytes mContent;
	Bytes mDigest;													// MD5 of a file's bytes

	std::future<void> mReading;										// of a file; the last: all else is there as long as it runs
};

/// Works on all transfers at once, away from the main thread.
class WebThread
{
public:
	WebThread();
	~WebThread();													// drops what is under way

	void Send(std::shared_ptr<WebTransfer> inTransfer);
	/// On a thread of its own: a scene needs many at once.
	static void ReadFile(WebTransfer& outTransfer);
	void Wake();													// something was cancelled

private:
	struct Exchange;
	void Run();
	void Begin(std::shared_ptr<WebTransfer> inTransfer);
	void EndFinished();
	void DropCancelled();

	void* mMulti;													// libcurl's list of exchanges
	std::vector<std::unique_ptr<Exchange>> mExchanges;
	std::mutex mLock;												// of the next one
	std::vector<std::shared_ptr<WebTransfer>> mNew;
	std::atomic<bool> mStopping = false;
	std::thread mThread;											// the last: all else is in place when it starts
};
