#include "presentation/effects/GroundColors.h"

#include "gameplay/scenario/Occasion.h"
#include "platform/render/Particles.h"

REGISTER(GroundColors)

void GroundColors::Enabled()
{
	const Ref<Particles> particles = Get<Particles>();
	const auto ground = std::ranges::find(_Grounds, Occasion::Now().mStage, &Ground::_Stage);
	if (!particles)
		return;
	if (!mOwn)
		mOwn = particles->pLook();
	ParticleLook look = *mOwn;
	if (ground != _Grounds.end())
		look.mColors = ground->_Colors;
	particles->pLook(std::move(look));
}
