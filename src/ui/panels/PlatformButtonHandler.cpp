#include "ui/panels/PlatformButtonHandler.h"

REGISTER(PlatformButtonHandler)

void PlatformButtonHandler::TakeAction()
{
	const bool isShown = std::ranges::find(_DisableOnPlatforms, PlatformUtilities::GetCurrentPlatform()) == _DisableOnPlatforms.end();
	pObject().pActive(isShown);
	for (const Ref<SceneObject>& object : _Dependencies)
		if (object)
			object->pActive(isShown);
}
