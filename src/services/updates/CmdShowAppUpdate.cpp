#include "services/updates/CmdShowAppUpdate.h"

#include "framework/assets/RemoteKeys.h"
#include "framework/log/KDebug.h"
#include "framework/util/JsonExtensions.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/device/RemoteSettings.h"

static constexpr const char* cDeclined = "ShowedAppKeys";			// the version for which the player said no

std::pair<UpdateType, std::string> CmdShowAppUpdate::Check()
{
	const std::string key = RemoteKeys::AppUpdateInfoKey();
	if (!RemoteSettings::Has(key))
		return {};
	const std::optional<AppUpdateInfo> info = FromJson<AppUpdateInfo>(RemoteSettings::Get(key));
	if (!info)
	{
		KDebug::LogException("Can't read " + key);
		return {};
	}
	const auto found = info->data.find(ProductSettings::GetProductVersion());
	if (found == info->data.end())
		return {};
	Log::Info(EnumName(found->second));
	return {found->second, info->storeUrl};
}

void CmdShowAppUpdate::Execute()
{
	const auto [type, page] = Check();
	mUrl = page;
	if (type == UpdateType::Forced)
		return mSigShowGenericPopup->Dispatch({.mMessage = "game_update_force_msg", .mOnOkay = CallbackTo<&CmdShowAppUpdate::HandleOkayForceUpdateClicked>(*this),
			.mTitle = "game_update_title"});
	if (type != UpdateType::Optional || !CanShow())
		return Release();
	mSigShowGenericPopup->Dispatch({.mMessage = "game_update_msg", .mOnOkay = CallbackTo<&CmdShowAppUpdate::HandleOkayUpdateClicked>(*this), .mShowCancel = true,
		.mOnCancel = CallbackTo<&CmdShowAppUpdate::HandleCancelUpdateClicked>(*this), .mCancelText = "cancel", .mTitle = "game_update_title"});
}

bool CmdShowAppUpdate::CanShow()									{ return Preferences::Text(cDeclined) != ProductSettings::GetProductVersion(); }

static void OpenStore(const std::string& inUrl)
{
	Log::Info("Store url: " + inUrl);
	Device::Get().OpenAddress(inUrl);
}

/// The question stays: perhaps no store has opened.
void CmdShowAppUpdate::HandleOkayForceUpdateClicked()
{
	OpenStore(mUrl);
	Execute();
}

void CmdShowAppUpdate::HandleOkayUpdateClicked()
{
	OpenStore(mUrl);
	Release();
}

void CmdShowAppUpdate::HandleCancelUpdateClicked()
{
	Preferences::SetText(cDeclined, ProductSettings::GetProductVersion());
	Release();
}
