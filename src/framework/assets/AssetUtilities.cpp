#include "framework/assets/AssetUtilities.h"

int AssetUtilities::CalculateTextureSizeBytes(const Texture* inTexture)
{
	int bytes = 0;
	if (inTexture)
		for (int width = inTexture->pWidth(), height = inTexture->pHeight(); width > 0 || height > 0; width /= 2, height /= 2)
		{
			bytes += GetBitsPerPixel(inTexture->pFormat()) * height * width / 8;
			if (!inTexture->pMipMaps())
				break;
		}
	return bytes;
}

int AssetUtilities::GetBitsPerPixel(TextureFormat inFormat)
{
	switch (inFormat)
	{
	case TextureFormat::Alpha8:
	case TextureFormat::ETC2_RGBA8:		return 8;
	case TextureFormat::ARGB4444:
	case TextureFormat::RGB565:			return 16;
	case TextureFormat::RGB24:			return 24;
	case TextureFormat::RGBA32:
	case TextureFormat::ARGB32:			return 32;
	case TextureFormat::DXT1:
	case TextureFormat::PVRTC_RGB4:
	case TextureFormat::PVRTC_RGBA4:
	case TextureFormat::ETC_RGB4:		return 4;
	case TextureFormat::PVRTC_RGB2:
	case TextureFormat::PVRTC_RGBA2:	return 2;
	default:							return 0;
	}
}
