#include "framework/device/MemoryManager.h"

#include "framework/assets/ResourceManager.h"
#include "framework/device/GameDataConfig.h"
#include "platform/core/Time.h"

REGISTER(MemoryManager)

void MemoryManager::Created()
{
	pObject().pName("MemoryManager");
	pObject().pPersistent(true);
	pEnabled(false);
}

void MemoryManager::ReceivedMemoryWarning(const std::string&)
{
	Log::Warning(std::string("MemoryManager RECEIVED LOW MEMORY WARNING!") + (mUnloadWaitTime > 0.0f ? "Cant unload, we recently unloaded" : "Unloading assets"));
	mUnloadWaitTime = GameDataConfig::GetFloat("MemoryUnloadWaitTime", 10.0f);
	ResourceManager::UnloadUnusedAssets();
	pEnabled(true);
}

void MemoryManager::Frame()
{
	if (mUnloadWaitTime > 0.0f)
		mUnloadWaitTime -= Time::pStep();
	else
		pEnabled(false);
}
