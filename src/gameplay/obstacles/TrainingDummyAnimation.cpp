#include "gameplay/obstacles/TrainingDummyAnimation.h"

#include "gameplay/powers/FreezeBall.h"
#include "platform/animation/AnimationController.h"

REGISTER(TrainingDummyAnimation)

void TrainingDummyAnimation::Initialize(float inDelay, int inDifficulty)
{
	dummyAnimator = Get<AnimationController>();
	dummyDelay = inDelay;
	obstacleDifficulty = inDifficulty;
	StopRoutines();
	Thaw();															// a free kick that was left may have kept it frozen
	StartAnimation();
	if (dummyDelay > 0.0f)
		StartRoutine(MoveAndRest());
	FreezeBall::OnFreezeActivated().AddOnce(*this, &TrainingDummyAnimation::Freeze);
	FreezeBall::OnFreezeDeactivated().AddOnce(*this, &TrainingDummyAnimation::Thaw);
}

void TrainingDummyAnimation::Disabled()
{
	if (dummyAnimator)
		dummyAnimator->Trigger("Reset");
	StopRoutines();
	FreezeBall::OnFreezeActivated().Remove(*this, &TrainingDummyAnimation::Freeze);
	FreezeBall::OnFreezeDeactivated().Remove(*this, &TrainingDummyAnimation::Thaw);
}

void TrainingDummyAnimation::Play(int inMotion)
{
	if (!dummyAnimator)
		return;
	dummyAnimator->Trigger("Reset");
	dummyAnimator->Set("AnimState", inMotion);
}

void TrainingDummyAnimation::StartAnimation()						{ Play(obstacleDifficulty); }
void TrainingDummyAnimation::StopAnimation()						{ Play(0); }

Routine TrainingDummyAnimation::MoveAndRest()
{
	if (dummyAnimator)
		co_await Seconds{dummyAnimator->State().mLength};
	while (true)
	{
		StopAnimation();
		co_await Seconds{dummyDelay};
		StartAnimation();
		co_await Seconds{dummyDelay};
	}
}

void TrainingDummyAnimation::Freeze()
{
	if (dummyAnimator)
		dummyAnimator->pSpeed(0.0f);
}

void TrainingDummyAnimation::Thaw()
{
	if (dummyAnimator)
		dummyAnimator->pSpeed(1.0f);
}
