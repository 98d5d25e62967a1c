#include "ui/panels/PauseManager.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"

REGISTER(PauseManager)

void PauseManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void PauseManager::Destroyed()
{
	if (pauseCallCount > 0)
		Time::pScale(previousTimeScale);
}

int PauseManager::PauseCallCount()
{
	return HasInstance() ? Instance().pauseCallCount : 0;
}

void PauseManager::PauseCallCount(int inCount)
{
	if (inCount < 0)
		TDDebug::LogWarning("Something tried to Unpause before it paused.");
	PauseManager& manager = Instance();
	manager.pauseCallCount = std::max(inCount, 0);
	if (manager.pauseCallCount == 0)
		Time::pScale(manager.previousTimeScale);
}

void PauseManager::Pause()
{
	PauseManager& manager = Instance();
	if (manager.pauseCallCount == 0)
		manager.previousTimeScale = Time::pScale();
	++manager.pauseCallCount;
	Time::pScale(0.0f);
	TDDebug::Log(Format("Pause - Count: {0}", manager.pauseCallCount));
}

void PauseManager::Unpause()
{
	PauseCallCount(PauseCallCount() - 1);
	TDDebug::Log(Format("Unpause - Count: {0}", PauseCallCount()));
}

void PauseManager::Resume()
{
	PauseCallCount(0);
}
