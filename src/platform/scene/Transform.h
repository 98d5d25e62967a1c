#pragma once

#include "platform/core/Maths.h"

class SceneObject;

enum class Space { Own, World };

/// Where a scene object is, relative to its parent and in the world.
class Transform
{
public:
	explicit Transform(SceneObject& inObject) : mObject(inObject)	{ }
	Transform(const Transform&) = delete;

	SceneObject& pObject() const									{ return mObject; }

	Vec3	pLocalPosition() const									{ return mLocalPosition; }
	void	pLocalPosition(Vec3 inPosition);
	Quat	pLocalRotation() const									{ return mLocalRotation; }
	void	pLocalRotation(Quat inRotation);
	Vec3	pLocalEuler() const										{ return mLocalRotation.Euler(); }			// degrees: z first, then x, then y
	void	pLocalEuler(Vec3 inDegrees)								{ pLocalRotation(Quat::FromEuler(inDegrees)); }
	Vec3	pLocalScale() const										{ return mLocalScale; }
	void	pLocalScale(Vec3 inScale);

	Vec3	pPosition() const;
	void	pPosition(Vec3 inPosition);
	Quat	pRotation() const										{ Update(); return mRotation; }
	void	pRotation(Quat inRotation);
	Vec3	pEuler() const											{ return pRotation().Euler(); }
	void	pEuler(Vec3 inDegrees)									{ pRotation(Quat::FromEuler(inDegrees)); }
	Vec3	pScale() const;											// of the world matrix' axes; exact when nothing above is turned and stretched
	Pose	pPose() const											{ return {pPosition(), pRotation()}; }
	void	pPose(const Pose& inPose);
	const Matrix& pMatrix() const									{ Update(); return mMatrix; }				// from here to the world

	Vec3	pForward() const										{ return pRotation() * Vec3::Forward(); }
	Vec3	pRight() const											{ return pRotation() * Vec3::Right(); }
	Vec3	pUp() const												{ return pRotation() * Vec3::Up(); }

	Vec3	ToWorld(Vec3 inPoint) const								{ return pMatrix().Point(inPoint); }
	Vec3	ToLocal(Vec3 inPoint) const								{ return pMatrix().Inverse().Point(inPoint); }

	void	LookAt(Vec3 inPoint, Vec3 inUp = Vec3::Up());
	void	Turn(Vec3 inAxis, float inDegrees, Space inSpace = Space::Own);
	void	Orbit(Vec3 inPoint, Vec3 inAxis, float inDegrees);		// about a point of the world; turns along

	/// Rises with each change of the world placement, also by a parent.
	uint32_t pVersion() const										{ return mVersion; }

	/// A moving body is drawn between its last two physics steps, with all below it. Rules go on reading the real placement.
	void	ShowAt(const Pose& inPose);
	void	ShowAsIs();
	Matrix	pShownMatrix() const;

private:
	friend class SceneObject;

	const Transform* Parent() const;
	void Update() const;
	void Changed();

	SceneObject& mObject;
	Vec3 mLocalPosition;
	Quat mLocalRotation;
	Vec3 mLocalScale = Vec3::One();
	bool mIsShownElsewhere = false;
	Pose mShownPose;

	mutable bool mIsCurrent = false;								// the members below fit the ones above and the parent's
	mutable Quat mRotation;
	mutable Matrix mMatrix;
	uint32_t mVersion = 1;
};
