#pragma once

#include "platform/scene/Component.h"

/// Turns its object towards another one, or towards a place.
class ObLookAt : public Component
{
public:
	void BeginLookAt();												// at the object that the scene names, if there is one
	void SetTarget(Ref<SceneObject> inTarget)						{ mLookAtObject = inTarget; }
	void SetTarget(Vec3 inPosition);
	void DeInit();													// looks at nothing

	Vec3 _OffsetAngle;												// degrees that it turns past the target
	bool _LockXY = false;											// looks along z only

protected:
	void Enabled() override											{ BeginLookAt(); }
	void Frame() override;

private:
	std::string _LookAtObjectName;
	Ref<SceneObject> mLookAtObject;
	Vec3 mLookAtPosition;
	bool canLookAtPos = false;

	DESCRIBE(ObLookAt, _LookAtObjectName, _OffsetAngle, _LockXY)
};
