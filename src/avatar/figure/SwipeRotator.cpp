#include "avatar/figure/SwipeRotator.h"

#include "platform/scene/Transform.h"
#include "ui/panels/UserInput.h"

REGISTER(SwipeRotator)

void SwipeRotator::Created()
{
	BaseBehaviour::Created();
	if (InitOnAwake)
		Init();
}

void SwipeRotator::Listen(bool inListens)
{
	const Listening each{*this, inListens};
	each(UserInput::OnDragEvent(), &SwipeRotator::HandleOnDrag);
	each(UserInput::OnReleaseEvent(), &SwipeRotator::HandleOnRelease);
}

void SwipeRotator::Init()
{
	pEnabled(true);
	Listen(true);
}

void SwipeRotator::DeInit()
{
	Listen(false);
	mRoutine.Stop();
	_currentState = SwipeState::None;
	pEnabled(false);
}

void SwipeRotator::HandleOnDrag(Vec2)								{ Enter(SwipeState::Tracking, Tracking()); }
void SwipeRotator::HandleOnRelease()								{ Enter(SwipeState::Throwing, Throwing()); }

void SwipeRotator::Enter(SwipeState inState, Routine inRoutine)
{
	if (_currentState == inState || !pObject().pActiveInTree())
		return;
	_currentState = inState;
	mRoutine.Stop();
	mRoutine = StartRoutine(std::move(inRoutine));
}

void SwipeRotator::Turn(float inPixels)
{
	pTransform().pRotation(Quat::FromEuler(0.0f, inPixels * dragMultiplier.x, 0.0f) * pTransform().pRotation());
}

Routine SwipeRotator::Tracking()
{
	while (pEnabled())
	{
		const Vec2 touch = UserInput::GetPosition(0);
		if (UserInput::IsDrag() && touch != previousTouchPosition)
		{
			Turn(-UserInput::DeltaPosition().x);
			velocity = Vec2{previousTouchPosition.y - touch.y, previousTouchPosition.x - touch.x} * velocityMultiplier;
			previousTouchPosition = touch;
		}
		co_await NextFrame{};
	}
}

Routine SwipeRotator::Throwing()
{
	constexpr float cStill = 0.00001f;
	while (pEnabled() && velocity.Length() >= cStill)
	{
		velocity = velocity * friction;
		Turn(velocity.y);
		co_await NextFrame{};
	}
	_currentState = SwipeState::None;
}
