#pragma once

#include "framework/core/BaseBehaviour.h"

class AnimationController;
class CollisionAnnouncer;
class DefenderMarker;
class GoalieHandControler;

/// The figure through which the goalkeeper acts. It faces the kicker: its own right is the goal's left.
class GoalieBody : public BaseBehaviour
{
public:
	Ref<AnimationController>	pAnimator();						// on this object unless the scene names another

	void						SetBlobShadow();					// hides it
	void						SetMarkerState(bool inState);		// whether it shows as picked

	Ref<SceneObject> head;
	Ref<SceneObject> CenterMass;									// about a metre above its feet; no bone, so that reaching doesn't move it
	Ref<SceneObject> SpineCenter;
	Ref<GoalieHandControler> handController;
	std::vector<Ref<CollisionAnnouncer>> colliders;					// triggers on the bones

protected:
	void AfterFrame() override;

private:
	Ref<AnimationController> animator;
	Ref<SceneObject> _BlobShadow;
	Vec3 _BlobShadowOffset;
	Ref<DefenderMarker> _DefenderMarker;

	DESCRIBE(GoalieBody, BASE(BaseBehaviour), head, CenterMass, SpineCenter, handController, colliders, animator, _BlobShadow, _BlobShadowOffset, _DefenderMarker)
};
