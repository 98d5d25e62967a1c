#include "platform/net/WebThread.h"

#include "platform/core/Time.h"
#include "platform/data/Hashes.h"

#include <curl/curl.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <stdexcept>

/// What libcurl needs for one transfer.
struct WebThread::Exchange
{
	std::shared_ptr<WebTransfer> mTransfer;
	CURL* mEasy = curl_easy_init();
	std::pair<const WebTransfer*, CURL*> mAsking;					// for the look before each request
	curl_slist* mHeaders = nullptr;
	char mError[CURL_ERROR_SIZE] = {};

	~Exchange()
	{
		curl_easy_cleanup(mEasy);
		curl_slist_free_all(mHeaders);
	}
};

namespace
{
	size_t Receive(char* inBytes, size_t, size_t inCount, void* inTransfer)
	{
		WebTransfer& transfer = *static_cast<WebTransfer*>(inTransfer);
		if (transfer.mCancelled || static_cast<int64_t>(transfer.mContent.size() + inCount) > transfer.mMostBytes)
			return 0;												// ends it with an error
		transfer.mContent.insert(transfer.mContent.end(), inBytes, inBytes + inCount);
		transfer.mReceived = static_cast<int64_t>(transfer.mContent.size());
		return inCount;
	}

	int Progress(void* inTransfer, curl_off_t inExpected, curl_off_t, curl_off_t, curl_off_t)
	{
		WebTransfer& transfer = *static_cast<WebTransfer*>(inTransfer);
		transfer.mExpected = inExpected;
		return transfer.mCancelled;
	}

	std::string_view HostOf(std::string_view inAddress)
	{
		const size_t start = inAddress.find("://") + 3;
		return inAddress.substr(start, inAddress.find_first_of("/?#", start) - start);
	}

	/// What says who the player is stays with the server that it was meant for, wherever that one redirects to.
	int BeforeAsking(void* inExchange, char*, char*, int, int)
	{
		const auto& [transfer, easy] = *static_cast<const std::pair<const WebTransfer*, CURL*>*>(inExchange);
		const char* address = nullptr;
		curl_easy_getinfo(easy, CURLINFO_EFFECTIVE_URL, &address);
		const bool tellsOfPlayer = transfer->mIsPost || !transfer->mHeaders.empty();
		return tellsOfPlayer && address && HostOf(address) != HostOf(transfer->mAddress) ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
	}
}

void WebThread::ReadFile(WebTransfer& outTransfer)
{
	const auto read = [&outTransfer] {
		try
		{
			const auto size = std::filesystem::file_size(outTransfer.mAddress);
			Bytes content(size);
			std::ifstream file(outTransfer.mAddress, std::ios::binary);
			if (!file.read(reinterpret_cast<char*>(content.data()), static_cast<std::streamsize>(size)))
				throw std::runtime_error("Can't read " + outTransfer.mAddress);
			outTransfer.mDigest = Hashes::Md5(content);
			outTransfer.mContent = std::move(content);
			outTransfer.mReceived = outTransfer.mExpected = static_cast<int64_t>(size);
			outTransfer.mStatus = 200;
		}
		catch (const std::exception& error)
		{
			outTransfer.mError = error.what();
		}
		outTransfer.mEnded = true;
	};
	if (Clock::pIsVirtual())
		read();														// virtual frames would run ahead of the disk
	else
		outTransfer.mReading = std::async(std::launch::async, read);
}

WebThread::WebThread()
{
	curl_global_init(CURL_GLOBAL_DEFAULT);
	mMulti = curl_multi_init();
	mThread = std::thread([this] { Run(); });
}

WebThread::~WebThread()
{
	mStopping = true;
	Wake();
	mThread.join();
	curl_multi_cleanup(mMulti);
}

void WebThread::Send(std::shared_ptr<WebTransfer> inTransfer)
{
	{
		const std::lock_guard lock(mLock);
		mNew.push_back(std::move(inTransfer));
	}
	Wake();
}

void WebThread::Wake()
{
	curl_multi_wakeup(mMulti);
}

void WebThread::Run()
{
	while (!mStopping)
	{
		std::vector<std::shared_ptr<WebTransfer>> fresh;
		{
			const std::lock_guard lock(mLock);
			fresh.swap(mNew);
		}
		for (auto& transfer : fresh)
			Begin(std::move(transfer));

		int running = 0;
		curl_multi_perform(mMulti, &running);
		EndFinished();
		DropCancelled();
		constexpr int cLongestSleep = 1000;							// milliseconds; new and cancelled ones wake it
		curl_multi_poll(mMulti, nullptr, 0, cLongestSleep, nullptr);
	}
	for (const auto& exchange : mExchanges)
		curl_multi_remove_handle(mMulti, exchange->mEasy);
	mExchanges.clear();
}

void WebThread::Begin(std::shared_ptr<WebTransfer> inTransfer)
{
	auto exchange = std::make_unique<Exchange>();
	exchange->mTransfer = std::move(inTransfer);
	WebTransfer& transfer = *exchange->mTransfer;
	CURL* easy = exchange->mEasy;

	curl_easy_setopt(easy, CURLOPT_URL, transfer.mAddress.c_str());
	curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
	curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, transfer.mAddress.starts_with("https") ? "https" : "http,https");
	curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
	curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
	curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");			// all that it can unpack
	curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
	curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, 20L);
	curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 100L);			// bytes a second,
	curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, 60L);			// for so long
	curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(transfer.mTimeOut * 1000.0f));
	curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, exchange->mError);
	curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Receive);
	curl_easy_setopt(easy, CURLOPT_WRITEDATA, &transfer);
	curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
	curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, &Progress);
	curl_easy_setopt(easy, CURLOPT_XFERINFODATA, &transfer);
	exchange->mAsking = {&transfer, easy};
	curl_easy_setopt(easy, CURLOPT_PREREQFUNCTION, &BeforeAsking);
	curl_easy_setopt(easy, CURLOPT_PREREQDATA, &exchange->mAsking);
	if (transfer.mIsPost)
	{
		curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(transfer.mForm.size()));
		curl_easy_setopt(easy, CURLOPT_POSTFIELDS, transfer.mForm.c_str());
	}
	exchange->mHeaders = curl_slist_append(nullptr, "Expect:");		// large forms go out at once, without asking first
	for (const std::string& header : transfer.mHeaders)
		exchange->mHeaders = curl_slist_append(exchange->mHeaders, header.c_str());
	curl_easy_setopt(easy, CURLOPT_HTTPHEADER, exchange->mHeaders);

	curl_multi_add_handle(mMulti, easy);
	mExchanges.push_back(std::move(exchange));
}

void WebThread::EndFinished()
{
	int left = 0;
	while (const CURLMsg* message = curl_multi_info_read(mMulti, &left))
	{
		if (message->msg != CURLMSG_DONE)
			continue;
		const CURLcode result = message->data.result;
		const auto found = std::find_if(mExchanges.begin(), mExchanges.end(), [&](const auto& e) { return e->mEasy == message->easy_handle; });
		Exchange& exchange = **found;
		WebTransfer& transfer = *exchange.mTransfer;
		if (result == CURLE_OK)
		{
			long status = 0;
			curl_easy_getinfo(exchange.mEasy, CURLINFO_RESPONSE_CODE, &status);
			transfer.mStatus = static_cast<int>(status);
		}
		else if (result == CURLE_WRITE_ERROR)
			transfer.mError = "The answer is larger than " + std::to_string(transfer.mMostBytes) + " bytes";
		else
			transfer.mError = exchange.mError[0] ? exchange.mError : curl_easy_strerror(result);
		curl_multi_remove_handle(mMulti, exchange.mEasy);
		transfer.mEnded = true;
		mExchanges.erase(found);
	}
}

void WebThread::DropCancelled()
{
	std::erase_if(mExchanges, [this](const auto& e) {
		if (e->mTransfer->mCancelled)
			curl_multi_remove_handle(mMulti, e->mEasy);
		return e->mTransfer->mCancelled.load();
	});
}
