#include "devtools/UiDebugInfo.h"

#include "devtools/LogConsole.h"
#include "framework/assets/PlatformUtilities.h"
#include "platform/core/Text.h"
#include "platform/render/Quality.h"
#include "presentation/effects/QualityManager.h"
#include "services/updates/UiPrefetchManager.h"

REGISTER(UiDebugInfo)

std::string UiDebugInfo::Compose() const
{
	std::string text = Format("FPS : {0}\nExcpt : {1}\nQLT : {2}\n", QualityManager::pFrameRate(), LogConsole::pNumExceptions(),
		Quality::pNames()[static_cast<size_t>(Quality::pLevel())]);
	if (!PlatformUtilities::IsLocalBuild())
		text += "BL : " + UiPrefetchManager::GetStatus() + "\n";
	return text;
}
