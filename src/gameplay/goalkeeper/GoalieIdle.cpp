#include "gameplay/goalkeeper/GoalieController.h"

#include "platform/animation/AnimationController.h"
#include "platform/core/Random.h"

static constexpr int cLastStandingIdle = 1;
static constexpr float cRoomAtLimit = 1.0f;							// metres
static constexpr float cPauseAfterVerdict = 0.1f;					// seconds

void GoalieController::PlayGoalieIdle()
{
	const Ref<AnimationController> body = animator();
	if (!body)
		return;
	mCurrentIdleVariation = Random::Whole(0, _NumberOfIdleVariations);
	if (WayFromLimit() != 0)
		mCurrentIdleVariation = Random::Value() > 0.5f ? 1 : 0;
	else if (mCurrentIdleVariation > cLastStandingIdle)
		return PlaySideStepAnimations();

	if (body->Get<int>("SideStep") != 0)
		body->Set("SideStep", -2);
	body->Set("IdleVariation", mCurrentIdleVariation);
}

void GoalieController::PlaySideStepAnimations()
{
	const int direction = Random::Value() < 0.5f ? 1 : -1;
	animator()->Set("IdleVariation", -1);
	animator()->Set("SideStep", direction);
	mDoSideStep = true;
	StartRoutine(SideStep(direction));
}

int GoalieController::WayFromLimit() const
{
	const float x = goalieBody ? goalieBody->pTransform().pPosition().x : 0.0f;
	if (_GoalieRightThreshold && _GoalieRightThreshold->pTransform().pPosition().x - x > -cRoomAtLimit)
		return -1;
	return _GoalieLeftThreshold && _GoalieLeftThreshold->pTransform().pPosition().x - x < cRoomAtLimit ? 1 : 0;
}

/// From one foot to the other. Near a limit it takes two steps back towards the middle.
Routine GoalieController::SideStep(int inDirection)
{
	int next = -inDirection, forced = 0;
	while (true)
	{
		while (mDoSideStep && animator() && animator()->State().mNormalisedTime < 1.0f)
			co_await NextFrame{};
		if (!mDoSideStep || !animator())
			co_return;

		if (const int way = WayFromLimit())
		{
			next = way;
			forced = 2;
		}
		animator()->Set("SideStep", next);
		if (forced == 0)
			next = -next;
		else
		{
			animator()->PlayState(next > 0 ? "Idle_SideStep_R" : "Idle_SideStep_L");
			--forced;
		}
		co_await NextFrame{};
		co_await NextFrame{};
	}
}

void GoalieController::PlayerKicked()
{
	if (const Ref<AnimationController> body = animator())
	{
		body->Set("SideStep", 0);
		const std::string state = body->State().mName;
		if (state == "Idle_SideStep_L" || state == "Idle_SideStep_R")
			body->Trigger("Reset");
		else if (body->Get<bool>("Bored"))
		{
			body->Set("Bored", false);
			body->Set("IdleVariation", mCurrentIdleVariation);
		}
	}
	mDoSideStep = false;
	_ballMoved = true;
}

void GoalieController::ResetStrafingAnimation()
{
	StartRoutine(ResetStrafing());
}

/// After the verdict it stops running; who dived stays down.
Routine GoalieController::ResetStrafing()
{
	co_await Seconds{cPauseAfterVerdict};
	if (_goalieState == GoalieState::Diving)
		co_return;
	co_await PhysicsStep{};
	if (animator())
		animator()->Set("StrafeDirection", 0);
	co_await PhysicsStep{};
	if (animator())
		animator()->Set("IdleVariation", mCurrentIdleVariation);
}
