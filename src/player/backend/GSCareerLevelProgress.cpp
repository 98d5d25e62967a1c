#include "player/backend/GSCareerLevelProgress.h"

#include "platform/core/Service.h"

Event<const GSCareerLevelProgress::CareerLevelProgressResponse&>& GSCareerLevelProgress::OnProgressReceived()
{
	struct Backend { Event<const CareerLevelProgressResponse&> mReceived; };
	return State<Backend>().mReceived;
}
