#pragma once

#include "platform/scene/Component.h"

/// Turns the kick camera about the ball, so that it looks past it at the aimed point.
class FieldCameraLookRotation : public Component
{
public:
	void StartRotation(Vec3 inPoint);
	void StopRotation();
	void StartRotateAround()										{ pRotateAround = true; }
	void StopRotateAround()											{ pRotateAround = false; }

protected:
	void Started() override;
	void AfterFrame() override;

private:
	void OnAimUpdate(Vec3 inAim, Vec3 inPredictedPoint);
	void OnAimingDone()												{ }

	float mMinDistanceToLook = 0.3f;								// metres sideways that start a new turn
	float mRotateAroundSpeed = 0.5f;								// degrees per second for each metre of error
	float mAlignmentDistanceError = 0.1f;							// metres at which the turn ends
	float mInitialLookAtCoverDuration = 0.3f, mLookAtRampSpeed = 0.7f;

	bool pRotateAround = false;
	Vec3 mRotateAroundPoint, mAimedPoint;
	float mCurrentDirection = 1.0f;
	float mInitialLookAtElapsedDuration = 0.0f;
	Quat mInitialRotation;
	std::optional<float> mCurrentSpeed;								// of the last step: a turn never grows faster

	DESCRIBE(FieldCameraLookRotation, mMinDistanceToLook, mRotateAroundSpeed, mAlignmentDistanceError, mInitialLookAtCoverDuration, mLookAtRampSpeed)
};
