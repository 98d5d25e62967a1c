#include "services/updates/UiProductVersionController.h"

#include "framework/assets/ProductSettings.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"

REGISTER(UiProductVersionController)

void UiProductVersionController::Enabled()
{
	Preferences::SetText(_OldVersionKey, ProductSettings::GetProductVersion());
}

void UiProductVersionController::UpdateVersionStatus(const VersionUpdateInfo& inVersionUpdateInfo)
{
	mVersionUpdateInfo = inVersionUpdateInfo;
	Show(true);
	_Title->pText(inVersionUpdateInfo.GetTitle());
	const std::vector<std::string> news = inVersionUpdateInfo.GetChangeLog();
	for (size_t i = 0; i < news.size(); ++i)
		if (const Ref<Label> line = Utilities::Instantiate<Label>(_Template->pObject(), std::to_string(i), _Table->pObject()))
		{
			line->pObject().pActive(true);
			line->pText(news[i]);
		}
	_Template->pObject().pActive(false);
	_Table->LayOutNow();
	_CloseBtn->pObject().pActive(inVersionUpdateInfo.Type == VersionUpdateInfo::UpdateType::Optional);
}

void UiProductVersionController::OnUpdate()							{ Device::Get().OpenAddress(mVersionUpdateInfo.UpdateURL); }

void UiProductVersionController::OnSkip()
{
	OnSkipUpdate();
	Hide(true);
}
