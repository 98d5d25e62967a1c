#include "framework/core/ObLookAt.h"

#include "platform/scene/Scenes.h"

REGISTER(ObLookAt)

void ObLookAt::BeginLookAt()
{
	if (const Ref<SceneObject> target = _LookAtObjectName.empty() ? nullptr : Scenes::Find(_LookAtObjectName))
		SetTarget(target);
}

void ObLookAt::SetTarget(Vec3 inPosition)
{
	mLookAtPosition = inPosition;
	canLookAtPos = true;
}

void ObLookAt::DeInit()
{
	mLookAtObject = nullptr;
	mLookAtPosition = {};
	canLookAtPos = false;
}

void ObLookAt::Frame()
{
	if (mLookAtObject)
		mLookAtPosition = mLookAtObject->pTransform().pPosition();
	else if (!canLookAtPos)
		return;
	Transform& self = pTransform();
	const Vec3 place = self.pPosition();
	self.LookAt(_LockXY ? Vec3{place.x, place.y, mLookAtPosition.z} : mLookAtPosition);
	self.pRotation(self.pRotation() * Quat::FromEuler(_OffsetAngle));
}
