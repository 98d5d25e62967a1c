#include "presentation/effects/FxLoopTrailKiller.h"

#include "platform/render/Particles.h"
#include "platform/render/Trail.h"

REGISTER(FxLoopTrailKiller)

void FxLoopTrailKiller::Created()
{
	mTrailRenderers = AllBelow<Trail>();
}

void FxLoopTrailKiller::KillFx()
{
	for (const Ref<Particles>& particles : particleSystems)
		if (particles)
		{
			particles->Clear();
			particles->Rewind();
		}
	for (const Ref<Trail>& trail : mTrailRenderers)
		if (trail)
		{
			trail->Clear();
			trail->pTime(0.0f);										// the animation lets it grow again
		}
}
