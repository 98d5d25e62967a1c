#include "presentation/effects/GroundColors.h"

#include "match/StageManager.h"
#include "platform/render/Particles.h"

REGISTER(GroundColors)

void GroundColors::Enabled()
{
	const Ref<Particles> particles = Get<Particles>();
	const auto ground = std::ranges::find(_Grounds, StageManager::currentStage(), &Ground::_Stage);
	if (!particles || ground == _Grounds.end())
		return;
	ParticleLook look = particles->pLook();
	look.mColors = ground->_Colors;
	particles->pLook(std::move(look));
}
