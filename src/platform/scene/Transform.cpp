#include "platform/scene/Transform.h"

#include "platform/scene/SceneObject.h"

const Transform* Transform::Parent() const
{
	return mObject.mParent ? &mObject.mParent->mTransform : nullptr;
}

void Transform::Update() const
{
	if (mIsCurrent)
		return;
	const Matrix local = Matrix::From(mLocalPosition, mLocalRotation, mLocalScale);
	const Transform* parent = Parent();
	mMatrix = parent ? parent->pMatrix() * local : local;
	mRotation = parent ? parent->pRotation() * mLocalRotation : mLocalRotation;
	mIsCurrent = true;
}

void Transform::Changed()
{
	++mVersion;
	if (!mIsCurrent)												// then all below are out of date, too
		return;
	mIsCurrent = false;
	for (SceneObject* child : mObject.mChildren)
		child->mTransform.Changed();
}

void Transform::pLocalPosition(Vec3 inPosition)		{ mLocalPosition = inPosition; Changed(); }
void Transform::pLocalRotation(Quat inRotation)		{ mLocalRotation = inRotation; Changed(); }
void Transform::pLocalScale(Vec3 inScale)			{ mLocalScale = inScale; Changed(); }

Vec3 Transform::pPosition() const
{
	const auto& column = pMatrix().m[3];
	return {column[0], column[1], column[2]};
}

void Transform::pPosition(Vec3 inPosition)
{
	const Transform* parent = Parent();
	pLocalPosition(parent ? parent->ToLocal(inPosition) : inPosition);
}

void Transform::pRotation(Quat inRotation)
{
	const Transform* parent = Parent();
	pLocalRotation(parent ? (parent->pRotation().Inverse() * inRotation).Normalised() : inRotation);
}

Vec3 Transform::pScale() const
{
	const Matrix& matrix = pMatrix();
	return {matrix.Direction(Vec3::Right()).Length(), matrix.Direction(Vec3::Up()).Length(), matrix.Direction(Vec3::Forward()).Length()};
}

void Transform::pPose(const Pose& inPose)
{
	pPosition(inPose.mPosition);
	pRotation(inPose.mRotation);
}

void Transform::LookAt(Vec3 inPoint, Vec3 inUp)
{
	pRotation(Quat::Look(inPoint - pPosition(), inUp));
}

void Transform::Turn(Vec3 inAxis, float inDegrees, Space inSpace)
{
	const Quat turn = Quat::AboutAxis(inAxis, inDegrees);
	if (inSpace == Space::Own)
		pLocalRotation((mLocalRotation * turn).Normalised());
	else
		pRotation((turn * pRotation()).Normalised());
}

void Transform::Orbit(Vec3 inPoint, Vec3 inAxis, float inDegrees)
{
	pPosition(inPoint + Quat::AboutAxis(inAxis, inDegrees) * (pPosition() - inPoint));
	Turn(inAxis, inDegrees, Space::World);
}

void Transform::ShowAt(const Pose& inPose)
{
	mIsShownElsewhere = true;
	mShownPose = inPose;
}

void Transform::ShowAsIs()
{
	mIsShownElsewhere = false;
}

Matrix Transform::pShownMatrix() const
{
	for (const Transform* above = this; above; above = above->Parent())
		if (above->mIsShownElsewhere)
			return Matrix::From(above->mShownPose.mPosition, above->mShownPose.mRotation, above->pScale()) * above->pMatrix().Inverse() * pMatrix();
	return pMatrix();
}
