#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

enum class LogKind { Info, Warning, Error, Assert, Exception, UncaughtFailure };

/// Takes ready text, from any thread.
namespace Log
{
	using Listener = std::function<void(const std::string& inText, LogKind inKind)>;

	void Info(std::string_view inText);
	void Warning(std::string_view inText);
	void Error(std::string_view inText);
	void Write(LogKind inKind, std::string_view inText);

	/// An error that was caught at a border of the engine: what was being done, and what went wrong.
	void Exception(std::string_view inWhere, std::exception_ptr inError = std::current_exception());

	/// Called on the main thread. Lines logged inside a listener are not handed to it again.
	int AddListener(Listener inListener);
	void RemoveListener(int inId);

	/// Hands over what other threads have logged. Part of the input phase.
	void DeliverFromThreads();

	/// Where the program stands now, one call a line. Dear: 0.02 ms.
	std::string CallStack();

	/// Lines of kind Error and above since the start or the last reset.
	int pErrors();
}

/// Runs a call at a border of the engine: an error is logged and ends only this call. Tells whether it went well.
template <class Call>
bool Guarded(std::string_view inWhere, Call&& inCall)
{
	try
	{
		inCall();
		return true;
	}
	catch (...)
	{
		Log::Exception(inWhere);
		return false;
	}
}
