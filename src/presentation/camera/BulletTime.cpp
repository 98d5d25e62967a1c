#include "presentation/camera/BulletTime.h"

#include "framework/log/TDDebug.h"
#include "framework/util/Timer.h"
#include "ui/panels/PauseManager.h"

#include <cmath>
#include <stdexcept>

REGISTER(BulletTime)

namespace
{
	constexpr float cNear = 0.01f;									// to the target: the rest is one step

	struct Instances
	{
		Ref<BulletTime> mInstance;
		Event<BulletTime::ScaleType> mOnScaleComplete;
	};
}

Ref<BulletTime>					BulletTime::Instance()				{ return State<Instances>().mInstance; }
Event<BulletTime::ScaleType>&	BulletTime::OnScaleComplete()		{ return State<Instances>().mOnScaleComplete; }

void BulletTime::Created()
{
	if (Instance())
		throw std::runtime_error("singleton error");
	State<Instances>().mInstance = *this;
}

void BulletTime::Started()
{
	if (!TimeController::Instance())
		throw std::runtime_error("No TimeController!");
}

bool BulletTime::enabled()
{
	pEnabled(true);
	return true;
}

void BulletTime::enabled(bool inEnabled)
{
	if (!inEnabled)
		TDDebug::LogWarning("You cannot set this to false.");
	pEnabled(true);
}

void BulletTime::LinearScaleTime(float inScale, float inDuration)
{
	if (const Ref<BulletTime> self = Instance())
	{
		self->StopRoutines();
		self->StartRoutine(self->ScaleLinearly(inScale, inDuration));
	}
}

void BulletTime::ScaleTime(float inScale, float inSpeed)
{
	const float target = std::max(inScale, 0.0f);					// time never runs backwards
	if (const Ref<BulletTime> self = Instance())
	{
		self->StopRoutines();
		if (target != PauseManager::pTimeScale())
			self->StartRoutine(self->ScaleSmoothly(target, inSpeed));
	}
}

Routine BulletTime::ScaleLinearly(float inScale, float inDuration)
{
	const float from = PauseManager::pTimeScale();
	for (timeSpentScaling = 0.0f; inDuration >= timeSpentScaling; timeSpentScaling += TimeController::deltaTime())
	{
		PauseManager::pTimeScale(Blend(from, inScale, inDuration > 0.0f ? timeSpentScaling / inDuration : 1.0f));
		co_await NextFrame{};
	}
	PauseManager::pTimeScale(inScale);
	OnScaleComplete()(ScaleType::Linear);
}

Routine BulletTime::ScaleSmoothly(float inScale, float inSpeed)
{
	const ScaleType type = inScale < PauseManager::pTimeScale() ? ScaleType::Down : ScaleType::Up;
	while (std::abs(PauseManager::pTimeScale() - inScale) > cNear)
	{
		PauseManager::pTimeScale(Blend(PauseManager::pTimeScale(), inScale, TimeController::deltaTime() * inSpeed));
		co_await NextFrame{};
	}
	PauseManager::pTimeScale(inScale);
	OnScaleComplete()(type);
}
