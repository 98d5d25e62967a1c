#pragma once

#include "platform/data/Files.h"
#include "platform/scene/Component.h"

enum class LogKind;

/// Listens to the log for the whole run: counts exceptions, shows its lines on the developer console and can write them to a
/// file on the device, which begins with what the device is.
class LogConsole : public Component
{
public:
	static Ref<LogConsole> pInstance();								// or none
	static int		pNumExceptions();								// since the start

	/// Begins a new file; the last one gets "_Prev" behind its name. From then on only messages with a mask or with all
	/// priorities are written, until the switches below are set again.
	std::string		CreateLogFile();								// gives `_FileName`
	bool			ClearLog();										// begins it anew if there is one
	int				pSessionCount() const							{ return mSessionCount; }		// of this device, from 1

	std::string _FileName = "DeviceLog";
	bool _EnableLog = true;
	bool _ShowLog = false, _ShowWarning = true, _ShowError = true, _ShowStackTrace = true;		// what is written

	// Of the service that could collect the logs of all devices. Nothing is sent to it.
	std::string _LogglyURL = "https://logs.example.com/inputs/TOKEN/tag/";
	bool _LogglyShowLog = false, _LogglyShowWarning = false, _LogglyShowError = false, _LogglyShowException = true, _LogglyShowStackTrace = true;

	DESCRIBE(LogConsole, _FileName, _EnableLog, _ShowLog, _ShowWarning, _ShowError, _ShowStackTrace, _LogglyURL, _LogglyShowLog, _LogglyShowWarning,
		_LogglyShowError, _LogglyShowException, _LogglyShowStackTrace)

protected:
	void			Created() override;
	void			Started() override;
	void			Destroyed() override;

private:
	void			OnDebugLogCallbackHandler(const std::string& inLogString, LogKind inType);
	static void		OnUnresolvedExceptionHandler();					// nobody has caught it: the program ends, the file keeps why
	bool			IsWritten(LogKind inType) const;
	void			WriteHeader();
	FilePath		PathOf(const char* inEnding) const				{ return {Place::Persistent, _FileName + inEnding}; }

	std::unique_ptr<TextWriter> mWriter;							// none while no file is written
	int mListener = 0;
	int mSessionCount = 1;
};
