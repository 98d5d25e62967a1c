#include "services/friends/Shareit.h"

#include "platform/device/NativeBridge.h"

REGISTER(Shareit)

void Shareit::ShareToApps(const std::string& inTitle, const std::string& inMsg)
{
	const int answer = NativeBridge::Get().Share({.mSubject = inTitle, .mMessage = inMsg});
	OnShareResultCallback(answer >= 0 ? ShareResult::Shared : ShareResult::NotShared, {});
}

void Shareit::OnShareResultCallback(ShareResult inResult, const std::string& inShareTarget)
{
	Log::Info("OnShareResultCallback = " + EnumName(inResult) + ",shareTarget = " + inShareTarget);
}
