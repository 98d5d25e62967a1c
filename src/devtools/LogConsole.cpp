#include "devtools/LogConsole.h"

#include "devtools/UiConsole.h"
#include "framework/assets/PlatformUtilities.h"
#include "framework/assets/ProductSettings.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"

#include <cxxabi.h>
#include <exception>

REGISTER(LogConsole)

namespace
{
	constexpr const char* cEngineVersion = "1.0";
	constexpr const char* cSessionCount = "usr-SessionCount";

	struct Console
	{
		Ref<LogConsole> mInstance;
		int mNumExceptions = 0;
	};

	/// What comes from the network or from missing files is nobody's mistake.
	bool IsCounted(const std::string& inText, LogKind inType)
	{
		const auto has = [&](const char* inPart) { return inText.find(inPart) != std::string::npos; };
		return (inType == LogKind::Exception || has("Exception")) && !has("SocketException") && !has("FileNotFoundException") && !has("HostException");
	}

	std::terminate_handler sHandlerBefore;							// when nobody catches an error
}

Ref<LogConsole> LogConsole::pInstance()		{ return State<Console>().mInstance; }
int LogConsole::pNumExceptions()			{ return State<Console>().mNumExceptions; }

void LogConsole::Created()
{
	if (Preferences::Has("LogPriority"))
		TDDebug::pPriority(static_cast<TDDebug::Priority>(Preferences::Whole("LogPriority")));
	if (Preferences::Has("DebugMask"))
		TDDebug::AddMask(Preferences::Text("DebugMask"));
	if (!_EnableLog)
		return pObject().Destroy();

	pObject().pPersistent(true);
	if (!sHandlerBefore)
		sHandlerBefore = std::set_terminate(&OnUnresolvedExceptionHandler);
	mListener = Log::AddListener([this](const std::string& inText, LogKind inKind) { OnDebugLogCallbackHandler(inText, inKind); });
	State<Console>().mInstance = *this;
	mSessionCount = static_cast<int>(Preferences::Whole(cSessionCount, 1));
	Preferences::SetWhole(cSessionCount, mSessionCount + 1);
}

void LogConsole::Started()
{
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	const std::string tag = "Vantor3D_" + (product ? product->_AppName : std::string()) + "_" + EnumName(PlatformUtilities::GetEnvironment());
	_LogglyURL += tag;												// it holds a token, which no log should show
	Log::Info("Loggly tag : " + tag);
}

void LogConsole::Destroyed()
{
	Log::RemoveListener(mListener);
	mWriter = nullptr;
}

// Messages ------------------------------------------------------------------------------------------------------------

bool LogConsole::IsWritten(LogKind inType) const
{
	if (TDDebug::pPriority() == TDDebug::Priority::Always || TDDebug::pMask() != TDDebug::Mask::None)
		return true;
	return inType == LogKind::Info ? _ShowLog : inType == LogKind::Warning ? _ShowWarning : _ShowError;
}

void LogConsole::OnDebugLogCallbackHandler(const std::string& inLogString, LogKind inType)
{
	UiConsole::LogHandler(inLogString);
	if (!_EnableLog || !IsWritten(inType))
		return;
	if (IsCounted(inLogString, inType))
		++State<Console>().mNumExceptions;
	if (!mWriter)
		return;
	mWriter->Line(inLogString);
	if (_ShowStackTrace)
		mWriter->Line("\n" + Log::CallStack());
	mWriter->Line(std::string(124, '-'));
}

void LogConsole::OnUnresolvedExceptionHandler()
{
	++State<Console>().mNumExceptions;
	if (const Ref<LogConsole> console = pInstance(); console && console->mWriter)
	{
		const std::type_info* type = abi::__cxa_current_exception_type();
		std::string what = "unknown error";
		try
		{
			if (const std::exception_ptr error = std::current_exception())
				std::rethrow_exception(error);
		}
		catch (const std::exception& error)
		{
			what = error.what();
		}
		catch (...)
		{
		}
		int status = 0;
		char* name = type ? abi::__cxa_demangle(type->name(), nullptr, nullptr, &status) : nullptr;
		for (const std::string& line : {std::string("UnhandledException"), std::string(name ? name : ""), what, Log::CallStack()})
			console->mWriter->Line(line);
	}
	sHandlerBefore();
}

// The file ------------------------------------------------------------------------------------------------------------

std::string LogConsole::CreateLogFile()
{
	_ShowLog = _ShowWarning = _ShowError = false;
	mWriter = nullptr;
	const FilePath path = PathOf(".txt"), previous = PathOf("_Prev.txt");
	Files::Delete(previous);
	if (Files::Exists(path))
		Files::Rename(path, previous);
	Log::Info("Logging to file : " + path.pFull());
	mWriter = std::make_unique<TextWriter>(path);
	WriteHeader();
	return _FileName;
}

bool LogConsole::ClearLog()
{
	const FilePath path = PathOf(".txt");
	if (!Files::Exists(path))
		return false;
	mWriter = nullptr;
	Files::Delete(path);
	CreateLogFile();
	return true;
}

void LogConsole::WriteHeader()
{
	const DeviceFacts device = Device::Get().pFacts();
	mWriter->Line(std::string("Vantor Version : ") + cEngineVersion);
	mWriter->Line("Platform : " + EnumName(PlatformUtilities::GetCurrentPlatform()));
	mWriter->Line("OS Version : " + PlatformUtilities::GetOSVersion());
	mWriter->Line("Product Version : " + ProductSettings::GetProductVersion());
	mWriter->Line("Device Name : " + device.mModel);
	mWriter->Line("Device Model : " + device.mModel);
	mWriter->Line(Format("System Memory : {0} MB", device.mMemory));
	mWriter->Line(Format("Graphics Memory : {0} MB", device.mGraphicsMemory));
	mWriter->Line("Server Type : " + EnumName(PlatformUtilities::GetEnvironment()));
	mWriter->Line(std::string("Build Type : ") + (PlatformUtilities::IsLocalBuild() ? "Local" : "CDN"));
	mWriter->Line(std::string(51, '-') + "\n");
}
