#pragma once

#include "platform/physics/Bounce.h"
#include "platform/scene/Component.h"

#include <optional>
#include <vector>

enum class ForceMode { Force, Acceleration, Impulse, VelocityChange };

/// Moves its object, with all colliders on it and below: by the laws of motion, or by code while it is kinematic.
///
/// Velocity first, then position, in steps of 0.02 s; gravity, but neither damping nor a top speed. Rules that predict
/// a flight use the same two lines. What is written here reads back at once, wakes the body and acts in the next step.
class Body : public Component
{
public:
	bool			pKinematic() const								{ return _Kinematic; }		// only code moves it
	void			pKinematic(bool inKinematic);
	bool			pFree() const									{ return !_Kinematic && pRuns(); }
	bool			pGravity() const								{ return _Gravity; }
	void			pGravity(bool inGravity);
	/// Travels as a sphere from old to new position: jumps over nothing, meets triggers in order, each at its place.
	/// Bodies with a single sphere collider always do.
	bool			pSwept() const									{ return _Swept; }
	void			pSwept(bool inSwept);
	float			pMass() const									{ return _Mass; }			// kg
	void			pMass(float inMass);

	/// As of the last step. Setting a pose places the body there at once, without touching what lies between.
	Vec3			pPosition() const								{ return pTransform().pPosition(); }
	void			pPosition(Vec3 inPosition);
	Quat			pRotation() const								{ return pTransform().pRotation(); }
	void			pRotation(Quat inRotation);
	/// Between the last two steps, where the picture shows it: for cameras that follow.
	Vec3			pShownPosition() const;

	Vec3			pVelocity() const								{ return mVelocity; }		// metres per second
	void			pVelocity(Vec3 inVelocity);
	Vec3			pAngularVelocity() const						{ return mAngularVelocity; }	// degrees per second about each axis of the world
	void			pAngularVelocity(Vec3 inVelocity);

	void			AddForce(Vec3 inForce, ForceMode inMode = ForceMode::Force);
	/// Is there after the next step, and pushes what stands in the way.
	void			MoveTo(Vec3 inPosition, Quat inRotation);

	bool			pSleeping() const								{ return mSleeping; }
	/// Rests where it is until something touches or changes it.
	void			Sleep();

protected:
	void			Created() override;
	void			Disabled() override								{ pTransform().ShowAsIs(); }
	void			Destroyed() override;

private:
	friend class Balls;
	friend class LooseBodies;
	friend class PhysicsWorld;

	void			Wake()											{ mSleeping = false; mRestSteps = 0; }
	/// Takes over what code has done to the transform.
	void			BeginStep();
	void			Place(const Pose& inPose, const BallMotion& inMotion);
	Vec3			VelocityAt(Vec3 inPoint) const;
	void			Show();

	bool _Kinematic = false;
	bool _Gravity = true;
	bool _Swept = false;
	float _Mass = 1.0f;

	Vec3 mVelocity;
	Vec3 mAngularVelocity;
	std::optional<Pose> mTarget;									// of `MoveTo`
	bool mSleeping = false;
	int mRestSteps = 0;												// lying still

	Pose mPose;														// as of the last step, in full precision
	Pose mPoseBefore;
	uint32_t mVersion = 0;											// of the transform with that pose
	Vec3 mMassCentre;												// in the body's space
	std::vector<uint32_t> mTouching;								// numbers of the colliders that a ball touches

	DESCRIBE(Body, _Kinematic, _Gravity, _Swept, _Mass)
};
