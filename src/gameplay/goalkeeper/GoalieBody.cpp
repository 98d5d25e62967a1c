#include "gameplay/goalkeeper/GoalieBody.h"

#include "gameplay/defenders/DefenderMarker.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/goalkeeper/GoalieHandControler.h"
#include "platform/animation/AnimationController.h"

REGISTER(GoalieBody)

Ref<AnimationController> GoalieBody::pAnimator()
{
	if (!animator)
		animator = Get<AnimationController>();
	return animator;
}

void GoalieBody::SetBlobShadow()
{
	if (_BlobShadow)
		_BlobShadow->pActive(false);
}

void GoalieBody::SetMarkerState(bool inState)
{
	if (_DefenderMarker)
		inState ? _DefenderMarker->ActivateOnSelectMarker() : _DefenderMarker->DisableMarkers();
}

void GoalieBody::AfterFrame()
{
	if (_BlobShadow && SpineCenter && _BlobShadow->pActiveInTree())
		_BlobShadow->pTransform().pPosition(SpineCenter->pTransform().pPosition().Flat() + _BlobShadowOffset);
}
