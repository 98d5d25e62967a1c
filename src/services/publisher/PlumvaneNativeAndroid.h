#pragma once

#include "platform/device/AndroidRuntime.h"
#include "services/publisher/PlumvaneNativeBase.h"

#include <mutex>

/// Reaches the phone through its own classes. Away from a phone it answers as its base does.
class PlumvaneNativeAndroid : public PlumvaneNativeBase
{
public:
	using Handle = AndroidRuntime::Handle;

	// Asked for once, then kept.
	static Handle	GetVantorActivity();
	static Handle	GetVantorContext();
	static Handle	GetNative();									// the publisher's own class over there

	void ShareMultiple(const std::string& inBody, const std::vector<std::string>& inFilePaths, const std::string& inUrl, const std::string& inSubject,
		const std::string& inMimeType, bool inChooser, const std::string& inChooserText) override;
	/// Without `inFilePaths` the link goes along, with a list of files it doesn't.
	void ShareAndroid(const std::string& inBody, const std::string& inSubject, const std::string& inUrl, const std::vector<std::string>* inFilePaths,
		const std::string& inMimeType, bool inChooser, const std::string& inChooserText);

	bool			IsAppInstalled(const std::string& inBundleID) override;
	std::string		GetCountryCode() override;
	void			ShowToast(const std::string& inMessage) override	{ ShowToastOnUiThread(inMessage); }
	void			ShowToastOnUiThread(const std::string& inText);

private:
	/// Shared with the phone's thread, which may show it when the game is gone.
	struct Toast
	{
		void Show(const Handle& inContext);

		std::mutex mLock;
		std::string toastMessage;
		Handle toast;												// made once
	};
	std::shared_ptr<Toast> mToast = std::make_shared<Toast>();
};
