#include "gameplay/powers/FreezeBall.h"

#include "platform/core/Service.h"

namespace
{
	struct Freezing
	{
		Event<> mOnActivated, mOnDeactivated;
	};
}

Event<>& FreezeBall::OnFreezeActivated()							{ return State<Freezing>().mOnActivated; }
Event<>& FreezeBall::OnFreezeDeactivated()							{ return State<Freezing>().mOnDeactivated; }
