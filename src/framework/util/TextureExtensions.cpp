#include "framework/util/TextureExtensions.h"

#include "framework/assets/ResourceManager.h"
#include "platform/core/Text.h"
#include "platform/data/Files.h"
#include "platform/device/RemoteSettings.h"

#include <stdexcept>

AssetOf<Texture> TextureExtensions::CreateTexture2D(const Bytes& inPicture)
{
	Log::Info("Dynamically-loaded-bytes");
	return Texture::FromBytes("Dynamically-loaded-bytes", inPicture);
}

AssetOf<Texture> TextureExtensions::CreateTextureFromAssetPath(const std::string& inPath)
{
	const ByteView bytes = ResourceManager::GetBytes(inPath, false);
	return bytes.empty() ? AssetOf<Texture>() : CreateTexture2D({bytes.begin(), bytes.end()});
}

AssetOf<Texture> TextureExtensions::CreateTextureFromFilePath(const std::string& inPath)
{
	return CreateTexture2D(Files::Read(FilePath::Of(inPath)));
}

AssetOf<Texture> TextureExtensions::CreateTextureFromFilePath(const std::string& inPath, int inWidth, int inHeight)
{
	return ResizeTexture(*CreateTextureFromFilePath(inPath).Get(), inWidth, inHeight);
}

AssetOf<Texture> TextureExtensions::CreateTextureFromFilePath(const std::string& inPath, float inWidthPart, float inHeightPart)
{
	for (const auto& [part, name] : {std::pair{inWidthPart, "width"}, {inHeightPart, "height"}})
		if (!(part >= 0.0f && part <= 1.0f))
			throw std::invalid_argument(std::string(name) + "Percentage must be between 0 & 1");
	return ResizeTexture(*CreateTextureFromFilePath(inPath).Get(), inWidthPart, inHeightPart);
}

AssetOf<Texture> TextureExtensions::ResizeTexture(const Texture& inSource, float inWidthPart, float inHeightPart)
{
	const Vec2 size = inSource.pSize() * Vec2{inWidthPart, inHeightPart};
	Log::Info(Format("Source: W: {0}, H: {1}, Target: W:{2}, H:{3}", inSource.pWidth(), inSource.pHeight(), size.x, size.y));
	return ResizeTexture(inSource, static_cast<int>(size.x), static_cast<int>(size.y));
}

AssetOf<Texture> TextureExtensions::ResizeTexture(const Texture& inSource, int inWidth, int inHeight)
{
	const bool isTurned = RemoteSettings::Get("flip-image", 1) == 1;
	const AssetOf<Texture> resized = Texture::Create("Dynamically-loaded-resized", inWidth, inHeight, inSource.pFormat(), true);
	for (int y = 0; y < inHeight; ++y)
		for (int x = 0; x < inWidth; ++x)
		{
			const int fromX = isTurned ? inWidth - 1 - x : x, fromY = isTurned ? inHeight - 1 - y : y;
			resized->Set(x, y, inSource.Sample({static_cast<float>(fromX) / static_cast<float>(inWidth), static_cast<float>(fromY) / static_cast<float>(inHeight)}));
		}
	return resized;
}

AssetOf<Texture> TextureExtensions::Rotate(const Texture& inSource, bool inClockwise)
{
	const int width = inSource.pWidth(), height = inSource.pHeight();
	const AssetOf<Texture> turned = Texture::Create(inSource.pName(), height, width);
	for (int row = 0; row < height; ++row)
		for (int column = 0; column < width; ++column)
			turned->Set(height - 1 - row, column, inClockwise ? inSource.At(width - 1 - column, height - 1 - row) : inSource.At(column, row));
	return turned;
}
