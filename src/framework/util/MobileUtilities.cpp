#include "framework/util/MobileUtilities.h"

#include "framework/assets/ProductSettings.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/core/Text.h"
#include "platform/device/Device.h"
#include "platform/device/NativeBridge.h"

#include <malloc.h>

void MobileUtilities::InitAndroid()
{
	NativeBridge::Get();
	Log::Info("Initialized Android Utility.");
}

int64_t MobileUtilities::GetDeviceTotalMemory()		{ return NativeBridge::Get().pTotalMemory(); }
int64_t MobileUtilities::GetDeviceMemoryInUse()		{ return NativeBridge::Get().pMemoryInUse(); }
int64_t MobileUtilities::GetDeviceFreeMemory()		{ return NativeBridge::Get().pFreeMemory(); }
int64_t MobileUtilities::GetGCMemory()				{ return static_cast<int64_t>(mallinfo2().uordblks); }
int64_t MobileUtilities::GetSystemMemory()			{ return Device::Get().pFacts().mMemory; }

int64_t MobileUtilities::GetTotalMemory()
{
	const DeviceFacts facts = Device::Get().pFacts();
	return int64_t{facts.mMemory} + facts.mGraphicsMemory;
}

std::string MobileUtilities::GetDeviceLocale()		{ return Replace(NativeBridge::Get().pLanguage(), "_", "-"); }
std::string MobileUtilities::GetDeviceOSVersion()	{ return Device::Get().pFacts().mSystem; }

bool MobileUtilities::IsValidCustomURL(const std::string& inId)	{ return NativeBridge::Get().IsAppInstalled(inId); }
void MobileUtilities::LaunchCustomURL(const std::string& inId)		{ NativeBridge::Get().LaunchApp(inId); }

bool MobileUtilities::IsAppInstalled(const std::string& inId)
{
	const bool installed = IsValidCustomURL(inId);
	Log::Info(Format("IsAppInstalled: {0} : {1}", inId, installed));
	return installed;
}

void MobileUtilities::LaunchApp(const std::string& inId)
{
	Log::Info("LaunchApp: " + inId);
	if (IsAppInstalled(inId))
		LaunchCustomURL(inId);
}

int MobileUtilities::ShareOn(const std::string& inMessage, const std::string& inSubject, const std::string& inApp, const std::string& inImage)
{
	NativeBridge::Shared shared{.mSubject = inSubject, .mMessage = inMessage, .mApp = inApp};
	if (!inImage.empty())
		shared.mFiles.push_back(inImage);
	return NativeBridge::Get().Share(shared);
}

void MobileUtilities::ShowRateUs()
{
	const Ref<ProductSettings> settings = ProductSettings::pInstance();
	Device::Get().OpenAddress(settings && !settings->_StorePage.empty() ? settings->_StorePage : "market://details?id=" + Device::Get().pFacts().mAppId);
}

bool MobileUtilities::IsIPhoneX()
{
	const Vec2 size = Screen::pSize();
	return static_cast<int>(size.y) / 2 >= static_cast<int>(size.x);
}
