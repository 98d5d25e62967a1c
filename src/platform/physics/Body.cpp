#include "platform/physics/Body.h"

#include "platform/core/Time.h"
#include "platform/physics/PhysicsWorld.h"

REGISTER(Body)

void Body::Created()
{
	PhysicsWorld::Get().mSurroundings.Add(*this);
}

void Body::Destroyed()
{
	PhysicsWorld::Get().mSurroundings.Remove(*this);
}

/// What is not a number would spread to everything that the body meets.
static bool IsSound(const Body& inBody, Vec3 inValue, const char* inWhat)
{
	if (std::isfinite(inValue.x) && std::isfinite(inValue.y) && std::isfinite(inValue.z))
		return true;
	Log::Error("The " + std::string(inWhat) + " for \"" + inBody.pObject().pPath() + "\" is not a number; it stays as it was");
	return false;
}

void Body::pKinematic(bool inKinematic)
{
	if (_Kinematic == inKinematic)
		return;
	_Kinematic = inKinematic;
	if (inKinematic)
		mVelocity = mAngularVelocity = {};
	Wake();
}

void Body::pGravity(bool inGravity)
{
	_Gravity = inGravity;
	Wake();
}

void Body::pSwept(bool inSwept)
{
	_Swept = inSwept;
}

void Body::pMass(float inMass)
{
	_Mass = std::max(inMass, 1e-4f);
}

void Body::pPosition(Vec3 inPosition)
{
	if (!IsSound(*this, inPosition, "position"))
		return;
	pTransform().pPosition(inPosition);
	mTarget.reset();
}

void Body::pRotation(Quat inRotation)
{
	pTransform().pRotation(inRotation);
	mTarget.reset();
}

void Body::pVelocity(Vec3 inVelocity)
{
	if (!IsSound(*this, inVelocity, "velocity"))
		return;
	mVelocity = inVelocity;
	Wake();
}

void Body::pAngularVelocity(Vec3 inVelocity)
{
	if (!IsSound(*this, inVelocity, "angular velocity"))
		return;
	mAngularVelocity = inVelocity;
	Wake();
}

void Body::AddForce(Vec3 inForce, ForceMode inMode)
{
	if (_Kinematic)
		return;
	const bool isLasting = inMode == ForceMode::Force || inMode == ForceMode::Acceleration;
	const bool heedsMass = inMode == ForceMode::Force || inMode == ForceMode::Impulse;
	pVelocity(mVelocity + inForce * ((isLasting ? Time::cPhysicsStep : 1.0f) / (heedsMass ? _Mass : 1.0f)));
}

void Body::MoveTo(Vec3 inPosition, Quat inRotation)
{
	if (IsSound(*this, inPosition, "position"))
		mTarget = Pose{inPosition, inRotation};
}

void Body::Sleep()
{
	mVelocity = mAngularVelocity = {};
	mSleeping = true;
	mPose = pTransform().pPose();
	mVersion = pTransform().pVersion();
}

Vec3 Body::pShownPosition() const
{
	if (mVersion != pTransform().pVersion())
		return pPosition();
	return Blend(mPoseBefore.mPosition, mPose.mPosition, Time::pStepFraction());
}

void Body::BeginStep()
{
	if (mVersion != pTransform().pVersion())
	{
		mPose = pTransform().pPose();
		mVersion = pTransform().pVersion();
		Wake();
	}
	mPoseBefore = mPose;
	if (mTarget)
	{
		Place(*mTarget, {mVelocity, mAngularVelocity * cDegToRad});
		mTarget.reset();
	}
}

void Body::Place(const Pose& inPose, const BallMotion& inMotion)
{
	mVelocity = inMotion.mVelocity;
	mAngularVelocity = inMotion.mSpin * cRadToDeg;
	if (inPose == mPose && mVersion == pTransform().pVersion())
		return;
	mPose = inPose;
	pTransform().pPose(inPose);
	mVersion = pTransform().pVersion();
}

Vec3 Body::VelocityAt(Vec3 inPoint) const
{
	return mVelocity + (mAngularVelocity * cDegToRad).Cross(inPoint - mPose * mMassCentre);
}

void Body::Show()
{
	if (mVersion != pTransform().pVersion() || mPoseBefore == mPose)
		return pTransform().ShowAsIs();
	const float fraction = Time::pStepFraction();
	pTransform().ShowAt({Blend(mPoseBefore.mPosition, mPose.mPosition, fraction), BlendNormalised(mPoseBefore.mRotation, mPose.mRotation, fraction)});
}
