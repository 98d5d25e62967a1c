#pragma once

#include "platform/render/Texture.h"

/// Pictures from files and downloads, in other sizes, and turned. The source stays; who doesn't need it drops its handle.
namespace TextureExtensions
{
	AssetOf<Texture> CreateTexture2D(const Bytes& inPicture);
	AssetOf<Texture> CreateTextureFromAssetPath(const std::string& inPath);		// of a loaded asset; none when there is none
	AssetOf<Texture> CreateTextureFromFilePath(const std::string& inPath);		// a full one, in the game's own folders
	AssetOf<Texture> CreateTextureFromFilePath(const std::string& inPath, int inWidth, int inHeight);
	AssetOf<Texture> CreateTextureFromFilePath(const std::string& inPath, float inWidthPart, float inHeightPart);		// 0 to 1, others throw

	/// Turned by half a turn, unless the remote setting "flip-image" is 0.
	AssetOf<Texture> ResizeTexture(const Texture& inSource, int inWidth, int inHeight);
	AssetOf<Texture> ResizeTexture(const Texture& inSource, float inWidthPart, float inHeightPart);

	AssetOf<Texture> Rotate(const Texture& inSource, bool inClockwise);			// by a quarter turn
}
