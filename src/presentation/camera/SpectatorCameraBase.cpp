#include "presentation/camera/SpectatorCameraBase.h"

REGISTER(SpectatorCameraBase)

void SpectatorCameraBase::SetPosition(Vec3 inPosition, bool inWorldPos)
{
	const Vec3 place = inPosition.Flat() + _PositionOffset;
	if (inWorldPos)
		pTransform().pPosition(place);
	else
		pTransform().pLocalPosition(place);
}

void SpectatorCameraBase::Turn(Quat inRotation, bool inWorldCoord)
{
	if (inWorldCoord)
		pTransform().pRotation(inRotation);
	else
		pTransform().pLocalRotation(inRotation);
}

void SpectatorCameraBase::SetRotation(Vec3 inEulerAngles, bool inWorldCoord)
{
	Turn(Quat::FromEuler(inEulerAngles + _RotationOffset), inWorldCoord);
}

void SpectatorCameraBase::LookRotation(Quat inRotation, bool inWorldCoord)
{
	const Quat now = inWorldCoord ? pTransform().pRotation() : pTransform().pLocalRotation();
	Turn(BlendNormalised(now, Quat::FromEuler(inRotation.Euler() + _RotationOffset), _LookAtSpeed), inWorldCoord);
}
