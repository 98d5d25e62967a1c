#pragma once

#include "platform/render/Texture.h"
#include "platform/scene/Component.h"

/// Which part of which baked light map belongs to the renderer of its object.
class LightmapParams : public Component
{
public:
	AssetOf<Texture> lightmapFar;
	int lightmapIndex = 0;
	Vec4 lightmapScaleOffset{1.0f, 1.0f, 0.0f, 0.0f};				// scale x, y, offset x, y

	DESCRIBE(LightmapParams, lightmapFar, lightmapIndex, lightmapScaleOffset)
};

/// Gives objects that come from bundles their baked light back.
namespace LightMapUtilities
{
	/// The scene's light maps become those of these objects.
	void RestoreAll(const std::vector<Ref<SceneObject>>& inObjects);
	inline void RestoreAll(SceneObject& inObject)					{ RestoreAll(std::vector<Ref<SceneObject>>{inObject}); }
}
