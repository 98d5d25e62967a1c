#pragma once

#include "platform/animation/AnimationController.h"
#include "platform/scene/BoundEvent.h"

/// Tells everybody what the animation controller of its object does. Listeners look at the controller to know whose.
class TDStateMachineBehaviour : public Component
{
public:
	using States = Event<AnimationController&, const StateInfo&, int>;		// with the layer
	static States& OnStateEnterEvent();
	static States& OnStateExitEvent();
	static States& OnStateUpdateEvent();							// each frame, for the first layer
	static States& OnStateMoveEvent();								// right after it
	static Event<AnimationController&>& OnStateMachineEnterEvent();	// the controller is switched on
	static Event<AnimationController&>& OnStateMachineExitEvent();

	DESCRIBE(TDStateMachineBehaviour)

protected:
	void Created() override;
	void Enabled() override;
	void Disabled() override;
	void Posed(AnimationController& inController) override;

private:
	bool IsMine(const AnimationController& inController) const		{ return &inController.pObject() == &pObject(); }
};

/// Sets triggers of an animation controller when its object is switched on, and hands an animation's call on.
class AnimatorEvents : public Component
{
public:
	void TriggerEvents()											{ _Events(); }

	bool _isPlayOnAwake = false;
	Ref<AnimationController> _Animator;
	std::vector<std::string> _EnableTriggers;
	BoundEvent<> _Events;

	DESCRIBE(AnimatorEvents, _isPlayOnAwake, _Animator, _EnableTriggers, _Events, METHOD(TriggerEvents))

protected:
	void Enabled() override;
};
