#include "platform/render/Light.h"

#include "platform/render/AllOf.h"

REGISTER(Light)

Light::Light()			{ AllOf<Light>::Add(this); }
Light::~Light()			{ AllOf<Light>::Remove(this); }

namespace
{
	struct LightingState
	{
		Color mAmbient{0.5f, 0.5f, 0.5f, 1.0f};
		std::vector<AssetOf<Texture>> mMaps;
	};
}

Color	Lighting::pAmbient()							{ return State<LightingState>().mAmbient; }
void	Lighting::pAmbient(Color inColor)				{ State<LightingState>().mAmbient = inColor; }
const std::vector<AssetOf<Texture>>& Lighting::pMaps()	{ return State<LightingState>().mMaps; }
void	Lighting::pMaps(std::vector<AssetOf<Texture>> inMaps) { State<LightingState>().mMaps = std::move(inMaps); }
