#include "platform/core/Log.h"

#include "platform/core/Service.h"

#include <cstdio>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <map>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace
{
	struct Line
	{
		std::string mText;
		LogKind mKind;
	};

	struct LogState
	{
		std::map<int, Log::Listener> mListeners;
		int mLastId = 0;
		int mErrors = 0;
		int mRunning = 0;											// the listener that is being called
	};

	struct Waiting													// shared between threads
	{
		std::mutex mLock;
		std::vector<Line> mLines;
	};

	Waiting& FromThreads()
	{
		static Waiting waiting;
		return waiting;
	}

	const std::thread::id& MainThread()
	{
		static const std::thread::id id = std::this_thread::get_id();
		return id;
	}

	const char* Prefix(LogKind inKind)
	{
		switch (inKind)
		{
			case LogKind::Info:			return "";
			case LogKind::Warning:		return "WARNING: ";
			case LogKind::Error:		return "ERROR: ";
			case LogKind::Assert:		return "ASSERT: ";
			case LogKind::Exception:	return "EXCEPTION: ";
			default:					return "FAILURE: ";
		}
	}

	void Deliver(const Line& inLine)
	{
		LogState& state = State<LogState>();
		if (inLine.mKind >= LogKind::Error)
			++state.mErrors;
		const auto listeners = state.mListeners;
		for (const auto& [id, listener] : listeners)
		{
			if (id == state.mRunning || !state.mListeners.contains(id))
				continue;
			const int before = std::exchange(state.mRunning, id);
			try
			{
				listener(inLine.mText, inLine.mKind);
			}
			catch (...)
			{
				std::fputs("EXCEPTION: in a listener of the log\n", stderr);
			}
			state.mRunning = before;
		}
	}
}

/// Looking one up takes a while, and errors come from the same places again and again.
static const std::string& NameOf(void* inPlace)
{
	thread_local std::map<void*, std::string> sNames;
	const auto [found, isNew] = sNames.try_emplace(inPlace);
	if (!isNew)
		return found->second;
	Dl_info place{};
	if (dladdr(inPlace, &place) && place.dli_sname)
	{
		int status = 0;
		char* name = abi::__cxa_demangle(place.dli_sname, nullptr, nullptr, &status);
		found->second = name ? name : place.dli_sname;
		free(name);
	}
	else if (char** names = backtrace_symbols(&inPlace, 1))
	{
		found->second = names[0];
		free(names);
	}
	return found->second;
}

std::string Log::CallStack()
{
	void* frames[32];
	const int count = backtrace(frames, 32);
	std::string text;
	for (int i = 3; i < count; ++i)
		(text += NameOf(frames[i])) += '\n';
	return text;
}

void Log::Write(LogKind inKind, std::string_view inText)
{
	std::fprintf(stderr, "%s%.*s\n", Prefix(inKind), static_cast<int>(inText.size()), inText.data());

	Line line{std::string(inText), inKind};
	if (std::this_thread::get_id() == MainThread())
		return Deliver(line);

	Waiting& waiting = FromThreads();
	const std::lock_guard lock(waiting.mLock);
	waiting.mLines.push_back(std::move(line));
}

void Log::Info(std::string_view inText)		{ Write(LogKind::Info, inText); }
void Log::Warning(std::string_view inText)	{ Write(LogKind::Warning, inText); }
void Log::Error(std::string_view inText)	{ Write(LogKind::Error, inText); }

void Log::Exception(std::string_view inWhere, std::exception_ptr inError)
{
	std::string what = "unknown error";
	try
	{
		if (inError)
			std::rethrow_exception(inError);
	}
	catch (const std::exception& error)
	{
		what = error.what();
	}
	catch (...)
	{
	}
	Write(LogKind::Exception, std::string(inWhere) + ": " + what);
}

int Log::AddListener(Listener inListener)
{
	LogState& state = State<LogState>();
	state.mListeners[++state.mLastId] = std::move(inListener);
	return state.mLastId;
}

void Log::RemoveListener(int inId)
{
	State<LogState>().mListeners.erase(inId);
}

void Log::DeliverFromThreads()
{
	MainThread();													// whoever runs the frames is the main thread
	std::vector<Line> lines;
	{
		Waiting& waiting = FromThreads();
		const std::lock_guard lock(waiting.mLock);
		lines.swap(waiting.mLines);
	}
	for (const Line& line : lines)
		Deliver(line);
}

int Log::pErrors()
{
	return State<LogState>().mErrors;
}
