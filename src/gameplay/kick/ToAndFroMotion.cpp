#include "gameplay/kick/ToAndFroMotion.h"

#include "platform/core/Time.h"

REGISTER(ToAndFroMotion)

void ToAndFroMotion::Created()
{
	mInitialRotation = CurrentEuler();
}

Vec3 ToAndFroMotion::CurrentEuler() const
{
	return _RelativeSpace == Space::Own ? pTransform().pLocalEuler() : pTransform().pEuler();
}

float ToAndFroMotion::Measured(Vec3 inAngles) const
{
	return _AngleAxis.x != 0.0f ? inAngles.x : _AngleAxis.y != 0.0f ? inAngles.y : _AngleAxis.z != 0.0f ? inAngles.z : 0.0f;
}

float ToAndFroMotion::GetClampedAngle0180(float inDegrees)
{
	const float angle = std::fmod(inDegrees, 360.0f);
	return angle >= 180.0f ? angle - 360.0f : angle;
}

void ToAndFroMotion::SetMotion(Vec3 inEulerAngles, Space inSpace)
{
	_RelativeSpace = inSpace;
	inSpace == Space::Own ? pTransform().pLocalEuler(inEulerAngles) : pTransform().pEuler(inEulerAngles);
	mInitialRotation = pTransform().pEuler();
}

void ToAndFroMotion::Frame()
{
	if (_AngleAxis == Vec3{} || !mStartMotion)
		return;
	pTransform().Turn(_AngleAxis, _AngularVelocity * Time::pStep(), _RelativeSpace);
	ClampWithInRange();
}

void ToAndFroMotion::ClampWithInRange()
{
	const float current = pCurrentAxis(), initial = pInitialAxis(), direction = GetSetAngle();
	if ((direction > 0.0f && current >= initial + _ToAndFroRange) || (direction < 0.0f && current < initial && current <= initial - _ToAndFroRange))
		_AngleAxis = -_AngleAxis;
}
