#include "services/updates/ProductVersionController.h"

#include "framework/assets/ProductSettings.h"
#include "platform/core/Dates.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "player/configuration/ProductConfig.h"
#include "player/configuration/ServerTime.h"
#include "services/updates/UiProductVersionController.h"
#include "ui/panels/OpenScreen.h"

namespace
{
	struct Notice
	{
		std::vector<VersionUpdateInfo> mPlatforms;
		Event<> mOnReady;
		VersionUpdateInfo UpdatedVersionInfo;						// found by the last check
	};

	/// What was put off is the same version, and not long ago.
	bool IsPutOff(const std::string& inVersion)
	{
		const std::string stored = Preferences::Text(ProductVersionController::NotificationKey);
		const size_t comma = stored.find(',');
		if (comma == std::string::npos || stored.substr(0, comma) != inVersion)
			return false;
		const Date since = Dates::StartOfDay(Dates::Parse(std::string_view(stored).substr(comma + 1)));
		return Dates::WholeDays(since, Dates::StartOfDay(ServerTime::pCurrentTimeLocal())) < ProductConfig::NotificationFrequency;
	}
}

std::vector<VersionUpdateInfo>& ProductVersionController::Platforms()	{ return State<Notice>().mPlatforms; }

void ProductVersionController::Init(const Callback<>& inOnReady, bool inShowUiOnReady)
{
	if (!ProductConfig::PlatformVersions())
		return;
	Platforms() = *ProductConfig::PlatformVersions();
	if (inOnReady)
		State<Notice>().mOnReady.Add(inOnReady);
	if (!inShowUiOnReady)
		return;
	if (const VersionUpdateInfo* news = IsNewVersionAvailable())
	{
		State<Notice>().UpdatedVersionInfo = *news;
		OpenScreen<UiProductVersionController>("productupdatepopup/NewVersionPopup", GuiManager::Instance()._OverlayPanels, [](UiProductVersionController& inPopup) {
			inPopup.OnSkipUpdate.Add(Callback<>::Free(&Snooze));
			inPopup.UpdateVersionStatus(State<Notice>().UpdatedVersionInfo);
		});
	}
	else
		State<Notice>().mOnReady.RaiseAndClear();
}

const VersionUpdateInfo* ProductVersionController::IsNewVersionAvailable(bool inCheckSkipDate)
{
	const auto& platforms = Platforms();
	if (platforms.empty())
	{
		TDDebug::Log("Not ready to verify version update yet");
		return nullptr;
	}
	TDDebug::Log("Checking whether new version is available or not");
	const auto settings = ProductSettings::pInstance();
	const ProductInfo* product = settings ? settings->GetCurrentProductInfo() : nullptr;
	const auto found = std::find_if(platforms.begin(), platforms.end(), [](const auto& inInfo) { return inInfo.PlatformName == PlatformUtilities::GetCurrentPlatform(); });
	if (!product || found == platforms.end())
	{
		const auto word = [](bool inValue) { return inValue ? "True" : "False"; };
		TDDebug::LogError(Format(" Failed to compare the product version \t Is product info NULL?{0}\t Is version info NULL?{1}", word(!product), word(found == platforms.end())),
			TDDebug::Mask::None, TDDebug::Priority::High);
		return nullptr;
	}
	TDDebug::Log("Current version is : " + product->Version + "\tVersion number in Productconfig xml :" + found->Version);
	if (!inCheckSkipDate && IsPutOff(found->Version))
		return nullptr;
	if (found->Type == VersionUpdateInfo::UpdateType::None)
	{
		TDDebug::Log("There wasn't any new update");
		return nullptr;
	}
	TDDebug::Log("New update available");
	return &*found;
}

void ProductVersionController::Snooze()
{
	Notice& notice = State<Notice>();
	Preferences::SetText(NotificationKey, notice.UpdatedVersionInfo.Version + "," + Dates::StoredText(ServerTime::pCurrentTimeLocal()));
	notice.mOnReady.RaiseAndClear();
}
