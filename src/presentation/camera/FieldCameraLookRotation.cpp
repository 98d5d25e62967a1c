#include "presentation/camera/FieldCameraLookRotation.h"

#include "gameplay/kick/AimControlManager.h"
#include "platform/core/Time.h"

REGISTER(FieldCameraLookRotation)

void FieldCameraLookRotation::Started()
{
	AimControlManager::OnAimControlUpdate().Add(*this, &FieldCameraLookRotation::OnAimUpdate);
	AimControlManager::OnBallAimDone().Add(*this, &FieldCameraLookRotation::OnAimingDone);
}

void FieldCameraLookRotation::StartRotation(Vec3 inPoint)
{
	mRotateAroundPoint = inPoint;
	mInitialLookAtElapsedDuration = 0.0f;
	mInitialRotation = pTransform().pRotation();
	mAimedPoint = {};
	pEnabled(true);
}

void FieldCameraLookRotation::StopRotation()
{
	pRotateAround = false;
	pEnabled(false);
}

void FieldCameraLookRotation::OnAimUpdate(Vec3, Vec3 inPredictedPoint)
{
	const float sideways = inPredictedPoint.x - mAimedPoint.x;
	if (std::abs(sideways) < mMinDistanceToLook)
		return;
	mCurrentDirection = sideways < 0.0f ? -1.0f : 1.0f;
	mAimedPoint = inPredictedPoint;
	mInitialLookAtElapsedDuration = 0.0f;
	mCurrentSpeed.reset();
	mInitialRotation = pTransform().pRotation();
	pRotateAround = true;
}

void FieldCameraLookRotation::AfterFrame()
{
	if (!pRotateAround)
		return;
	const Vec3 toAim = mAimedPoint - pTransform().pPosition();
	const Vec3 aligned = (mRotateAroundPoint - mAimedPoint).Normalised() * toAim.Length();
	const float error = std::abs(aligned.x + toAim.x), speed = error * mRotateAroundSpeed;
	if (error <= mAlignmentDistanceError || (mCurrentSpeed && speed > *mCurrentSpeed))
	{
		pRotateAround = false;
		return;
	}

	const Vec3 kept = pTransform().pEuler();
	mCurrentSpeed = speed;
	pTransform().Orbit(mRotateAroundPoint, Vec3::Up(), speed * mCurrentDirection * Time::pStep());
	if (mInitialLookAtElapsedDuration < mInitialLookAtCoverDuration)
		mInitialLookAtElapsedDuration += mLookAtRampSpeed * Time::pStep();
	const Quat look = Quat::Look(mAimedPoint - pTransform().pPosition());
	const Quat heading = BlendNormalised(mInitialRotation, look, mInitialLookAtElapsedDuration / mInitialLookAtCoverDuration);
	pTransform().pEuler({kept.x, heading.Euler().y, kept.z});
}
