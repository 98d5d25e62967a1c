#include "services/publisher/PlumvaneNativeAndroid.h"

#include "platform/core/Log.h"
#include "platform/core/Service.h"

using Runtime = AndroidRuntime;

namespace
{
	constexpr const char* cPlayerClass = "com.vantor.player.VantorPlayer";
	constexpr const char* cSdkClass = "co.plumvane.plumvanesdk.AndroidSDK";
	constexpr const char* cIntent = "android.content.Intent";
	constexpr const char* cUri = "android.net.Uri";
	constexpr const char* cToast = "android.widget.Toast";

	struct Kept { Runtime::Handle vantorContext, vantorActivity, sdkInstance; };

	Runtime::Thing Constant(const char* inName)						{ return Runtime::Get().Read(cIntent, inName); }
	Runtime::Thing Parsed(const std::string& inAddress)				{ return Runtime::Get().CallStatic(cUri, "parse", {inAddress}); }
}

Runtime::Handle PlumvaneNativeAndroid::GetVantorActivity()
{
	Handle& activity = State<Kept>().vantorActivity;
	if (!activity)
		activity = Runtime::HandleOf(Runtime::Get().Read(cPlayerClass, "currentActivity"));
	return activity;
}

Runtime::Handle PlumvaneNativeAndroid::GetVantorContext()
{
	Handle& context = State<Kept>().vantorContext;
	if (const Handle activity = context ? Handle() : GetVantorActivity())
		context = Runtime::HandleOf(Runtime::Get().Call(activity, "getApplicationContext"));
	return context;
}

Runtime::Handle PlumvaneNativeAndroid::GetNative()
{
	Handle& sdk = State<Kept>().sdkInstance;
	if (!sdk)
		sdk = Runtime::HandleOf(Runtime::Get().New(cSdkClass));
	return sdk;
}

// Sharing ------------------------------------------------------------------------------------------------------------

void PlumvaneNativeAndroid::ShareMultiple(const std::string& inBody, const std::vector<std::string>& inFilePaths, const std::string& inUrl,
	const std::string& inSubject, const std::string& inMimeType, bool inChooser, const std::string& inChooserText)
{
	ShareAndroid(inBody, inSubject, inUrl, &inFilePaths, inMimeType, inChooser, inChooserText);
}

void PlumvaneNativeAndroid::ShareAndroid(const std::string& inBody, const std::string& inSubject, const std::string& inUrl,
	const std::vector<std::string>* inFilePaths, const std::string& inMimeType, bool inChooser, const std::string& inChooserText)
{
	Runtime& runtime = Runtime::Get();
	const Handle activity = GetVantorActivity(), intent = Runtime::HandleOf(runtime.New(cIntent));
	if (!activity || !intent)
		return PlumvaneNativeBase::ShareMultiple(inBody, {}, inUrl, inSubject, inMimeType, inChooser, inChooserText);
	runtime.Call(intent, "setAction", {Constant("ACTION_SEND")});
	runtime.Call(intent, "setType", {inMimeType});
	runtime.Call(intent, "putExtra", {Constant("EXTRA_SUBJECT"), inSubject});
	runtime.Call(intent, "putExtra", {Constant("EXTRA_TEXT"), inBody});
	if (!inUrl.empty())
		runtime.Call(intent, "putExtra", {Constant("EXTRA_STREAM"), Parsed(inUrl)});
	if (inFilePaths)
	{
		const Handle list = Runtime::HandleOf(runtime.New("java.util.ArrayList"));
		for (const std::string& path : *inFilePaths)
			runtime.Call(list, "add", {Parsed("file://" + path)});
		runtime.Call(intent, "putParcelableArrayListExtra", {Constant("EXTRA_STREAM"), list});
	}
	runtime.Call(activity, "startActivity", {inChooser ? runtime.CallStatic(cIntent, "createChooser", {intent, inChooserText}) : Runtime::Thing(intent)});
}

// Questions ----------------------------------------------------------------------------------------------------------

bool PlumvaneNativeAndroid::IsAppInstalled(const std::string& inBundleID)
{
	const Handle activity = GetVantorActivity();
	if (!activity)
		return false;
	try
	{
		const Handle packages = Runtime::HandleOf(Runtime::Get().Call(activity, "getPackageManager"));
		return packages && Runtime::HandleOf(Runtime::Get().Call(packages, "getLaunchIntentForPackage", {inBundleID}));
	}
	catch (const std::exception& error)
	{
		Log::Info(std::string("exception") + error.what());
		return false;
	}
}

std::string PlumvaneNativeAndroid::GetCountryCode()
{
	const Handle sdk = GetNative();
	return sdk ? Runtime::TextOf(Runtime::Get().Call(sdk, "GetCountryCode", {GetVantorContext()})) : PlumvaneNativeBase::GetCountryCode();
}

// Toasts -------------------------------------------------------------------------------------------------------------

void PlumvaneNativeAndroid::ShowToastOnUiThread(const std::string& inText)
{
	{
		const std::lock_guard lock(mToast->mLock);
		mToast->toastMessage = inText;
	}
	if (const Handle activity = GetVantorActivity())
		Runtime::Get().RunOnUiThread(activity, [toast = mToast, context = GetVantorContext()] { toast->Show(context); });
}

void PlumvaneNativeAndroid::Toast::Show(const Handle& inContext)
{
	Log::Info("Running on UI thread");
	Runtime& runtime = Runtime::Get();
	const std::lock_guard lock(mLock);
	const Handle text = Runtime::HandleOf(runtime.New("java.lang.String", {toastMessage}));
	if (toast)
		runtime.Call(toast, "setText", {text});
	else
		toast = Runtime::HandleOf(runtime.CallStatic(cToast, "makeText", {inContext, text, runtime.Read(cToast, "LENGTH_SHORT")}));
	if (toast)
		runtime.Call(toast, "show");
}
