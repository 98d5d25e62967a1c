#pragma once

#include "framework/util/Utilities.h"
#include "platform/render/Material.h"

/// What textures take up in memory, as the memory report counts it.
namespace AssetUtilities
{
	int		CalculateTextureSizeBytes(const Texture* inTexture);	// with its smaller sizes
	int		GetBitsPerPixel(TextureFormat inFormat);				// 0 for an unknown one

	using Utilities::GetTextureMemoryInt;
	using Utilities::GetTextureMemory;
	using Utilities::GetBpp;
}

/// Where materials from bundles could be mended for a platform.
class AssetBundleShaderFix
{
public:
	static const AssetOf<Material>& FixShader(const AssetOf<Material>& inMaterial)	{ return inMaterial; }
};
