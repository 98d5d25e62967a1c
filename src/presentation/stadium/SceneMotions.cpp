#include "presentation/stadium/SceneMotions.h"

#include "platform/core/Time.h"

#include <cmath>

REGISTER(ObFloat)
REGISTER(ObRotate)
REGISTER(FollowTransform)
REGISTER(StickToPosition)

void ObFloat::Enabled()
{
	mStartPosition = _Relative ? pTransform().pLocalPosition() : pTransform().pPosition();
}

void ObFloat::Frame()
{
	const float turn = Time::pScene() * 2.0f * cPi;
	const auto swing = [&](float inSpeed, float inDistance) { return inSpeed != 0.0f ? -std::cos(inSpeed * turn) * inDistance : 0.0f; };
	const Vec3 place = mStartPosition + Vec3{swing(_Speed.x, _Distance.x), swing(_Speed.y, _Distance.y), swing(_Speed.z, _Distance.z)};
	if (_Relative)
		pTransform().pLocalPosition(place);
	else
		pTransform().pPosition(place);
}

void ObRotate::Frame()
{
	if (mIsVisible)
		pTransform().pLocalRotation(pTransform().pLocalRotation() * Quat::FromEuler(_Speed * Time::pStep()));
}

void FollowTransform::Frame()
{
	if (!_Target)
		return;
	if (_StartDelay > 0.0f)
	{
		_StartDelay -= Time::pStep();
		return;
	}
	const Transform& target = _Target->pTransform();
	pTransform().pPosition(_Position.Choose(pTransform().pPosition(), target.pPosition()));
	pTransform().pEuler(_Rotation.Choose(pTransform().pEuler(), target.pEuler()));
}
