#include "avatar/figure/ChangeMaterial.h"

#include "framework/assets/ResourceManager.h"
#include "platform/core/Text.h"
#include "platform/render/Renderer.h"

REGISTER(ChangeMaterial)

void ChangeMaterial::Started()
{
	for (const Group& group : _Groups)
	{
		const std::vector<std::string> parts = Split(group._MaterialName, "/");
		const Asset material = ResourceManager::LoadFromResources(parts.size() > 1 ? parts[1] : parts[0]);
		for (const Ref<Renderer>& renderer : group._Objects)
			if (material && renderer)
				renderer->SetMaterial(material);
	}
}
