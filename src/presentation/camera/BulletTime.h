#pragma once

#include "platform/scene/Component.h"

/// Slows the whole game down and brings it back, in real time. One lies in the scene; without it nothing happens.
class BulletTime : public Component
{
public:
	enum class ScaleType { Up, Down, Linear };

	static Ref<BulletTime> Instance();
	static Event<ScaleType>& OnScaleComplete();						// not when another change takes over

	static void	LinearScaleTime(float inScale, float inDuration /* real seconds */);
	static void	ScaleTime(float inScale, float inSpeed);			// gets closer by this share of the way a second

	bool		enabled();											// always: asking switches it on
	void		enabled(bool inEnabled);							// also when told not to, with a warning

	float timeSpentScaling = 0.0f;									// real seconds since the linear change began

	DESCRIBE(BulletTime)

protected:
	void Created() override;
	void Started() override;

private:
	Routine ScaleLinearly(float inScale, float inDuration);
	Routine ScaleSmoothly(float inScale, float inSpeed);
};
