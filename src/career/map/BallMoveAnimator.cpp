#include "career/map/BallMoveAnimator.h"

#include "platform/animation/AnimationController.h"
#include "platform/core/Time.h"

REGISTER(BallMoveAnimator)

void BallMoveAnimator::StartMoving(Ref<SceneObject> inFrom, Ref<SceneObject> inTo, const Callback<>& inCallback)
{
	pObject().pActive(true);
	pEnabled(false);
	mElapsedTime = 0.0f;
	pObject().SetParent(inFrom);
	mFrom = inFrom->pTransform().pPosition();
	mTo = inTo->pTransform().pPosition();
	pTransform().pPosition(mFrom);									// it waits where it starts
	if (inCallback)
		OnMoveComplete.Add(inCallback);
	CallLater(_Delay, &BallMoveAnimator::DelayStart, this);
	if (_Animator)
		_Animator->Trigger("jump");
}

void BallMoveAnimator::Frame()
{
	mElapsedTime += Time::pStep();
	if (mElapsedTime < _Time)
		return pTransform().pPosition(Blend(mFrom, mTo, mElapsedTime / _Time));
	mElapsedTime = 0.0f;
	OnMoveComplete.RaiseAndClear();
	pObject().pActive(false);
}
