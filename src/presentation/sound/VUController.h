#pragma once

#include "platform/scene/Component.h"

#include <span>

/// A level meter: plays on its own sound source what the meters of other sources hear, and measures the peak of it.
class VUController : public Component
{
public:
	/// From the device's thread. Kept until the controller's source plays its next block.
	static void AddAudioSourceData(std::span<const float> inBlock);

	float decibelLevelMeter = 0.0f;									// of the last 0.2 s; minus infinity is silence

	DESCRIBE(VUController)

protected:
	void Created() override;
	void Started() override;

private:
	Routine LevelUpdater();
};

/// Hands what the sound source of its object plays to the controller.
class VUMeter : public Component
{
protected:
	void Created() override;

private:
	DESCRIBE(VUMeter)
};
