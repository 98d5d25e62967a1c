#pragma once

#include "platform/render/Particles.h"
#include "platform/scene/Component.h"
#include "player/configuration/records/MatchTypes.h"

/// Gives the particles of its object the colours of the ground that they are torn from.
class GroundColors : public Component
{
public:
	struct Ground
	{
		Stage _Stage{};
		std::vector<Color> _Colors;

		DESCRIBE(Ground, AS_NAME(_Stage), _Colors)
	};

protected:
	void Enabled() override;

private:
	std::optional<ParticleLook> mOwn;								// before any ground coloured them
	std::vector<Ground> _Grounds;									// in other stadiums the particles keep their own

	DESCRIBE(GroundColors, _Grounds)
};
