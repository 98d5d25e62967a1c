#include "platform/net/WebCall.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/data/DownloadCache.h"
#include "platform/data/Files.h"
#include "platform/data/Hashes.h"
#include "platform/net/WebThread.h"

#include <algorithm>
#include <stdexcept>

namespace
{
	constexpr int64_t cMostBytes = 256 << 20, cMostOutsideBytes = 16 << 20;		// unpacked

	struct ScriptedAnswer
	{
		std::weak_ptr<WebTransfer> mTransfer;
		Web::Answer mAnswer;
		double mDue;												// real time
	};

	struct WebState
	{
		std::vector<WebCall*> mCalls;								// that wait for their answer; each takes itself out
		std::function<Web::Answer(const Web::Sent&)> mScript;
		std::vector<ScriptedAnswer> mScripted;
		std::unique_ptr<WebThread> mThread;
	};

	WebState& Now()		{ return State<WebState>(); }

	bool IsWebAddress(std::string_view inAddress)
	{
		return inAddress.starts_with("https://") || inAddress.starts_with("http://");
	}

	std::string HeaderLine(const std::string& inName, const std::string& inValue)
	{
		const auto isControl = [](unsigned char c) { return c < ' ' || c == 127; };
		if (inName.empty() || inName.find(':') != std::string::npos || std::any_of(inName.begin(), inName.end(), isControl) ||
			std::any_of(inValue.begin(), inValue.end(), isControl))
			throw std::runtime_error("A header named \"" + inName + "\" can't be sent: names and values are one line of text");
		return inValue.empty() ? inName + ";" : inName + ": " + inValue;		// libcurl's way to send an empty one
	}

	std::string EncodeForm(const OrderedMap<std::string, std::string>& inFields)
	{
		std::string form;
		for (const auto& [name, value] : inFields)
			form += (form.empty() ? "" : "&") + Hashes::EscapeUrl(name) + "=" + Hashes::EscapeUrl(value);
		return form;
	}

	void AnswerFromScript(const std::shared_ptr<WebTransfer>& inTransfer, const Web::Sent& inSent)
	{
		Web::Answer answer{.mStatus = 0, .mError = "The scripted answer failed"};
		const auto script = Now().mScript;							// it may replace itself
		Guarded("Scripted answer", [&] { answer = script(inSent); });
		if (inTransfer->mTimeOut > 0.0f && answer.mDelay > inTransfer->mTimeOut)
			answer = {.mStatus = 0, .mDelay = inTransfer->mTimeOut, .mError = "Timeout was reached"};
		if (answer.mStatus == 0 && answer.mError.empty())
			answer.mError = "Couldn't connect to server";
		const double due = Time::pReal() + answer.mDelay;
		Now().mScripted.push_back({inTransfer, std::move(answer), due});
	}

	void DeliverScripted()
	{
		constexpr double cRounding = 1e-6;
		std::erase_if(Now().mScripted, [](const ScriptedAnswer& s) {
			const auto transfer = s.mTransfer.lock();
			if (transfer && s.mDue > Time::pReal() + cRounding)
				return false;
			if (transfer)
			{
				transfer->mStatus = s.mAnswer.mStatus;
				transfer->mError = s.mAnswer.mError;
				transfer->mContent.assign(s.mAnswer.mContent.begin(), s.mAnswer.mContent.end());
				transfer->mReceived = static_cast<int64_t>(transfer->mContent.size());
				transfer->mEnded = true;
			}
			return true;
		});
	}
}

/// What calls do behind their public face.
struct WebCalls
{
	static std::shared_ptr<WebCall> Send(std::string inAddress, const OrderedMap<std::string, std::string>* inFields, const WebOptions& inOptions, std::string inKeepAs = {})
	{
		const std::shared_ptr<WebCall> call(new WebCall);
		call->mAddress = std::move(inAddress);
		call->mSentIn = Time::pFrame();
		call->mTransfer = std::make_shared<WebTransfer>();
		Now().mCalls.push_back(call.get());
		try
		{
			if (IsWebAddress(call->mAddress))
			{
				call->mKeepAs = std::move(inKeepAs);
				AskServer(*call, inFields, inOptions);
			}
			else if (inOptions.mIsOutside)
				throw std::runtime_error("Only http and https addresses are asked for here");
			else
			{
				call->mTransfer->mAddress = FilePath::Of(call->mAddress).pFull();
				WebThread::ReadFile(*call->mTransfer);
			}
		}
		catch (const std::exception& error)							// told like any other failure, in a later frame
		{
			call->mTransfer->mError = error.what();
			call->mTransfer->mEnded = true;
		}
		return call;
	}

	static void Deliver()
	{
		DeliverScripted();
		std::erase_if(Now().mCalls, [](WebCall* call) {
			if (call->mSentIn >= Time::pFrame())
				return false;
			if (call->mTransfer->mEnded)
				Finish(*call);
			return call->mDone;
		});
	}

	static void Leave(WebCall& ioCall)
	{
		if (ioCall.mDone)
			return;
		ioCall.mTransfer->mCancelled = true;
		std::erase(Now().mCalls, &ioCall);
		if (Now().mThread)
			Now().mThread->Wake();
	}

	static const std::future<void>* Reading(const WebCall& inCall)	{ return inCall.mTransfer->mReading.valid() ? &inCall.mTransfer->mReading : nullptr; }

private:
	static void AskServer(WebCall& ioCall, const OrderedMap<std::string, std::string>* inFields, const WebOptions& inOptions)
	{
		if (!ioCall.mKeepAs.empty())
			if (auto kept = DownloadCache::Get(ioCall.mAddress, ioCall.mKeepAs))
			{
				ioCall.mKeepAs.clear();
				ioCall.mTransfer->mContent = std::move(*kept);
				ioCall.mTransfer->mStatus = 200;
				ioCall.mTransfer->mEnded = true;
				return;
			}

		WebTransfer& transfer = *ioCall.mTransfer;
		transfer.mAddress = ioCall.mAddress;
		transfer.mIsPost = inFields != nullptr;
		transfer.mForm = inFields ? EncodeForm(*inFields) : std::string();
		transfer.mTimeOut = inOptions.mTimeOut;
		transfer.mMostBytes = inOptions.mIsOutside ? cMostOutsideBytes : cMostBytes;
		for (const auto& [name, value] : inOptions.mHeaders)
			transfer.mHeaders.push_back(HeaderLine(name, value));

		if (Now().mScript)
			AnswerFromScript(ioCall.mTransfer, {ioCall.mAddress, inFields ? *inFields : OrderedMap<std::string, std::string>(), inOptions.mHeaders, inFields != nullptr});
		else
			Start(ioCall.mTransfer);
	}

	static void Start(const std::shared_ptr<WebTransfer>& inTransfer)
	{
		if (!Now().mThread)
			Now().mThread = std::make_unique<WebThread>();
		Now().mThread->Send(inTransfer);
	}

	static void Finish(WebCall& ioCall)
	{
		WebTransfer& transfer = *ioCall.mTransfer;
		ioCall.mDone = true;
		ioCall.mStatus = transfer.mStatus;
		ioCall.mNetworkError = transfer.mStatus == 0;
		ioCall.mError = std::move(transfer.mError);
		ioCall.mContent = std::move(transfer.mContent);
		ioCall.mDigest = std::move(transfer.mDigest);
		if (ioCall.pHttpError())
			ioCall.mError = "The server answered with status " + std::to_string(ioCall.mStatus);
		else if (!ioCall.mNetworkError && !ioCall.mKeepAs.empty())
			Guarded("Download cache", [&] { DownloadCache::Put(ioCall.mAddress, ioCall.mKeepAs, ioCall.mContent); });
	}
};

std::shared_ptr<WebCall> WebCall::Get(std::string inAddress, WebOptions inOptions)
{
	return WebCalls::Send(std::move(inAddress), nullptr, inOptions);
}

std::shared_ptr<WebCall> WebCall::PostForm(std::string inAddress, OrderedMap<std::string, std::string> inFields, WebOptions inOptions)
{
	return WebCalls::Send(std::move(inAddress), &inFields, inOptions);
}

std::shared_ptr<WebCall> WebCall::GetBundle(std::string inAddress, std::string inVersion)
{
	return WebCalls::Send(std::move(inAddress), nullptr, {}, std::move(inVersion));
}

WebCall::~WebCall()
{
	WebCalls::Leave(*this);
}

void WebCall::Cancel()
{
	WebCalls::Leave(*this);
	if (std::exchange(mDone, true))
		return;
	mNetworkError = true;
	mError = "Cancelled";
}

float WebCall::pProgress() const
{
	if (mDone)
		return 1.0f;
	const int64_t expected = mTransfer->mExpected;
	return expected > 0 ? static_cast<float>(static_cast<double>(mTransfer->mReceived) / static_cast<double>(expected)) : 0.0f;
}

int64_t WebCall::pBytes() const
{
	return mTransfer->mReceived;
}

void Web::Script(std::function<Answer(const Sent&)> inAnswer)
{
	Now().mScript = std::move(inAnswer);
}

bool Web::AwaitFile(std::chrono::steady_clock::time_point inUntil)
{
	for (const WebCall* call : Now().mCalls)
		if (const std::future<void>* reading = WebCalls::Reading(*call))
			return reading->wait_until(inUntil) == std::future_status::ready;
	return false;
}

void Web::Install()
{
	Engine::Do(Phase::Input, &WebCalls::Deliver);
}
