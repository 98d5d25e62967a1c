#pragma once

#include "platform/scene/Component.h"

class Line;
class Particles;
class SoundSource;

/// Pennants and flying leaves that tell where the wind blows, and how hard. In calm air there is nothing to see.
class WindSigns : public Component
{
protected:
	void Frame() override;

private:
	void Wave(Line& outPennant, Vec3 inWind, float inStrength) const;
	void Blow(Particles& outLeaves, Vec3 inWind, float inStrength) const;

	Ref<SceneObject> _Signs;										// all of them; active while it blows
	std::vector<Ref<Line>> _Pennants;								// fly from their objects
	Ref<Particles> _Leaves;											// drift past its parent
	Ref<SoundSource> _Sound;

	float mStrength = 0.0f;											// 0 to 1; a wind that lies down takes a second

	DESCRIBE(WindSigns, _Signs, _Pennants, _Leaves, _Sound)
};
