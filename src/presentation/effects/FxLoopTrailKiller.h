#pragma once

#include "platform/scene/Component.h"

class Particles;
class Trail;

/// Wipes particles and trails away when an animation starts over, so that none reaches from its end to its beginning.
class FxLoopTrailKiller : public Component
{
public:
	void KillFx();

	std::vector<Ref<Particles>> particleSystems;

	DESCRIBE(FxLoopTrailKiller, particleSystems, METHOD(KillFx))

protected:
	void Created() override;

private:
	std::vector<Ref<Trail>> mTrailRenderers;						// all below
};
