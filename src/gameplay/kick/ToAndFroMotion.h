#pragma once

#include "platform/scene/Component.h"

/// Swings its object about an axis, some degrees to each side of where it started.
class ToAndFroMotion : public Component
{
public:
	Vec3 _AngleAxis;												// its sign is the direction of the swing; zero: no motion
	float _AngularVelocity = 10.0f;									// degrees per second
	Space _RelativeSpace = Space::Own;
	float _ToAndFroRange = 20.0f;									// degrees each way

	bool pStartMotion() const										{ return mStartMotion; }
	void pStartMotion(bool inStart)									{ mStartMotion = inStart; }

	/// Swings about this rotation from now on.
	void SetMotion(Vec3 inEulerAngles, Space inSpace);

	// Angles about the axis, -180 to 180.
	float pInitialAxis() const										{ return GetClampedAngle0180(GetInitialRotationAngle()); }
	float pCurrentAxis() const										{ return GetClampedAngle0180(GetCurrentRotationAngle()); }
	float GetInitialRotationAngle() const							{ return std::abs(Measured(mInitialRotation)); }
	float GetCurrentRotationAngle() const							{ return std::abs(Measured(CurrentEuler())); }
	float GetSetAngle() const										{ return Measured(_AngleAxis); }
	static float GetClampedAngle0180(float inDegrees);

protected:
	void Created() override;
	void Frame() override;

private:
	void ClampWithInRange();
	float Measured(Vec3 inAngles) const;							// along the first axis that isn't zero
	Vec3 CurrentEuler() const;

	bool mStartMotion = true;
	Vec3 mInitialRotation;

	DESCRIBE(ToAndFroMotion, _AngleAxis, _AngularVelocity, AS_NAME(_RelativeSpace), _ToAndFroRange)
};
