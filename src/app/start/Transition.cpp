#include "app/start/Transition.h"

#include "framework/assets/ResourceManager.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"

REGISTER(Transition)

void Transition::Started()											{ ResourceManager::UnloadUnusedAssets(); }

void Transition::Frame()
{
	mElapsedTime += Time::pStep();
	if (mElapsedTime < _WaitTime)
		return;
	Log::Info("Loading Main scene : " + ToText(Time::pReal()));
	pEnabled(false);
	ResourceManager::ProcessLoadLevel();
}
