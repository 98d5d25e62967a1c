#pragma once

#include "platform/scene/Component.h"

/// A camera that watches a shot from its own place. Places and rotations are corrected by its offsets.
class SpectatorCameraBase : public Component
{
public:
	virtual bool pControl() const									{ return pEnabled(); }
	virtual void pControl(bool inControl)							{ pEnabled(inControl); }

	// Otherwise relative to the parent.
	virtual void SetPosition(Vec3 inPosition, bool inWorldPos);		// the height is always the offset's
	virtual void SetRotation(Vec3 inEulerAngles, bool inWorldCoord);
	virtual void SetRotation(Quat inRotation, bool inWorldCoord)	{ SetRotation(inRotation.Euler(), inWorldCoord); }
	virtual void LookRotation(Quat inRotation, bool inWorldCoord);	// a part of the way with each call

	DESCRIBE(SpectatorCameraBase, _PositionOffset, _MovementSpeed, _LookAtSpeed, _RotationOffset)

protected:
	Vec3 _PositionOffset;											// metres
	float _MovementSpeed = 1.0f;									// kept for authors
	float _LookAtSpeed = 0.1f;										// part of the way, 0 to 1
	Vec3 _RotationOffset;											// degrees

private:
	void Turn(Quat inRotation, bool inWorldCoord);
};
