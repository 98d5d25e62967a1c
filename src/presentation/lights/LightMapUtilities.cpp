#include "presentation/lights/LightMapUtilities.h"

#include "platform/render/Light.h"
#include "platform/render/Renderer.h"

REGISTER(LightmapParams)

void LightMapUtilities::RestoreAll(const std::vector<Ref<SceneObject>>& inObjects)
{
	std::vector<AssetOf<Texture>> maps;
	for (const Ref<SceneObject>& object : inObjects)
		for (const Ref<LightmapParams>& params : object->AllBelow<LightmapParams>())
		{
			const Ref<Renderer> renderer = params->Get<Renderer>();
			if (!renderer)
				continue;
			renderer->pLightMap(params->lightmapIndex);
			renderer->pLightMapPlace(params->lightmapScaleOffset);
			if (params->lightmapIndex < 0)							// it has none
				continue;
			const auto index = static_cast<size_t>(params->lightmapIndex);
			maps.resize(std::max(maps.size(), index + 1));
			maps[index] = params->lightmapFar;
		}
	Lighting::pMaps(std::move(maps));
}
