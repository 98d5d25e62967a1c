#include "ui/panels/PauseManager.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"

REGISTER(PauseManager)

namespace
{
	struct Writer { const void* mLast = nullptr; };					// of the time's scale
}

void PauseManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void PauseManager::Destroyed()
{
	if (pauseCallCount > 0)
		Time::pScale(mScale);
}

float PauseManager::pTimeScale()									{ return PauseCallCount() > 0 ? Instance().mScale : Time::pScale(); }

bool PauseManager::IsTimeScaleBy(const void* inBy)					{ return State<Writer>().mLast == inBy; }

void PauseManager::pTimeScale(float inScale, const void* inBy)
{
	State<Writer>().mLast = inBy;
	if (PauseCallCount() > 0)
		Instance().mScale = inScale;
	else
		Time::pScale(inScale);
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
	const bool wasPaused = manager.pauseCallCount > 0;
	manager.pauseCallCount = std::max(inCount, 0);
	if (wasPaused && manager.pauseCallCount == 0)
		Time::pScale(manager.mScale);
}

void PauseManager::Pause()
{
	PauseManager& manager = Instance();
	if (manager.pauseCallCount == 0)
		manager.mScale = Time::pScale();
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
