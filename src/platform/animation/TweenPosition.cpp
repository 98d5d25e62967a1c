#include "platform/animation/TweenPosition.h"

REGISTER(TweenPosition)

Vec3 TweenPosition::pValue() const
{
	return _World ? pTransform().pPosition() : pTransform().pLocalPosition();
}

void TweenPosition::pValue(const Vec3& inPosition)
{
	_World ? pTransform().pPosition(inPosition) : pTransform().pLocalPosition(inPosition);
}
