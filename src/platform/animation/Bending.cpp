#include "platform/animation/Bending.h"

#include "platform/scene/SceneObject.h"

void BendHead(Transform& ioHead, Vec3 inPoint, float inWeight)
{
	constexpr float cMostTurn = 80.0f;								// degrees away from where the neck looks
	const Ref<SceneObject> neck = ioHead.pObject().pParent();
	const Vec3 ahead = neck ? neck->pTransform().pForward() : ioHead.pForward();
	const Quat whole = Quat::Between(ahead, inPoint - ioHead.pPosition());
	const Vec3 direction = RotateTowards(Quat{}, whole, cMostTurn) * ahead;
	ioHead.pRotation(Slerp(ioHead.pRotation(), Quat::Between(ioHead.pForward(), direction) * ioHead.pRotation(), inWeight));
}

void BendArm(Transform& inHand, Vec3 inPoint, float inWeight)
{
	const Ref<SceneObject> lowerBone = inHand.pObject().pParent(), upperBone = lowerBone ? lowerBone->pParent() : nullptr;
	if (!upperBone)
		return;
	Transform& lower = lowerBone->pTransform();
	Transform& upper = upperBone->pTransform();
	const Quat lowerBefore = lower.pLocalRotation(), upperBefore = upper.pLocalRotation();

	const Vec3 shoulder = upper.pPosition(), elbow = lower.pPosition();
	const Vec3 upperArm = elbow - shoulder, forearm = inHand.pPosition() - elbow;
	const float a = upperArm.Length(), b = forearm.Length();
	if (a < 1e-4f || b < 1e-4f)
		return;

	// The elbow makes the arm as long as the way to the point, in the plane in which it is bent already. A straight arm bends forwards.
	const float reach = Distance(inPoint, shoulder);
	const float bend = std::acos(std::clamp((reach * reach - a * a - b * b) / (2.0f * a * b), -1.0f, 1.0f)) * cRadToDeg;
	const float bentBefore = AngleBetween(upperArm, forearm);
	const Vec3 axis = bentBefore > 1.0f ? upperArm.Cross(forearm) / (a * b) : -lower.pRight();
	lower.pRotation(Quat::AboutAxis(axis, bend - bentBefore) * lower.pRotation());
	upper.pRotation(Quat::Between(inHand.pPosition() - shoulder, inPoint - shoulder) * upper.pRotation());

	lower.pLocalRotation(Slerp(lowerBefore, lower.pLocalRotation(), inWeight));
	upper.pLocalRotation(Slerp(upperBefore, upper.pLocalRotation(), inWeight));
}
