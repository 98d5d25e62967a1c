#include "presentation/stadium/AnimatorRelays.h"

#include "platform/core/Service.h"

REGISTER(TDStateMachineBehaviour)
REGISTER(AnimatorEvents)

namespace
{
	struct Relays
	{
		TDStateMachineBehaviour::States mEnter, mExit, mUpdate, mMove;
		Event<AnimationController&> mMachineEnter, mMachineExit;
	};
}

TDStateMachineBehaviour::States&	TDStateMachineBehaviour::OnStateEnterEvent()		{ return State<Relays>().mEnter; }
TDStateMachineBehaviour::States&	TDStateMachineBehaviour::OnStateExitEvent()			{ return State<Relays>().mExit; }
TDStateMachineBehaviour::States&	TDStateMachineBehaviour::OnStateUpdateEvent()		{ return State<Relays>().mUpdate; }
TDStateMachineBehaviour::States&	TDStateMachineBehaviour::OnStateMoveEvent()			{ return State<Relays>().mMove; }
Event<AnimationController&>&		TDStateMachineBehaviour::OnStateMachineEnterEvent()	{ return State<Relays>().mMachineEnter; }
Event<AnimationController&>&		TDStateMachineBehaviour::OnStateMachineExitEvent()	{ return State<Relays>().mMachineExit; }

void TDStateMachineBehaviour::Created()
{
	const auto relay = [this](States& inEvent) {
		return [this, &inEvent](AnimationController& inController, const StateInfo& inState, int inLayer) {
			if (IsMine(inController))
				inEvent(inController, inState, inLayer);
		};
	};
	AnimationController::OnStateEntered.Add(*this, relay(OnStateEnterEvent()));
	AnimationController::OnStateLeft.Add(*this, relay(OnStateExitEvent()));
}

void TDStateMachineBehaviour::Enabled()
{
	if (const Ref<AnimationController> controller = Get<AnimationController>())
		OnStateMachineEnterEvent()(*controller);
}

void TDStateMachineBehaviour::Disabled()
{
	if (const Ref<AnimationController> controller = Get<AnimationController>())
		OnStateMachineExitEvent()(*controller);
}

void TDStateMachineBehaviour::Posed(AnimationController& inController)
{
	const StateInfo state = inController.State();
	OnStateUpdateEvent()(inController, state, 0);
	OnStateMoveEvent()(inController, state, 0);
}

void AnimatorEvents::Enabled()
{
	if (_isPlayOnAwake && _Animator)
		for (const std::string& trigger : _EnableTriggers)
			_Animator->Trigger(trigger);
}
