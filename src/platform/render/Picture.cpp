/*
 * Makes a surface that cameras draw into readable like any other texture. Pixels asks the card
 * afresh at each call, and when the card gives nothing it falls back on PlainPixels, the colour
 * that Clear has noted.
 */
#include "platform/render/Picture.h"

#include "platform/render/AirMesh.h"
#include "platform/render/card/Drawing.h"

#include <cstring>

AssetOf<Picture> Picture::Create(std::string inName, int inWidth, int inHeight, int inDepthBits, TextureFormat inFormat)
{
	return Asset(inName, AssetKind::Texture, std::make_shared<Picture>(inName, inWidth, inHeight, inDepthBits, inFormat));
}

// Alpha8 is replaced by RGBA32, since PlainPixels and the reading back count on four bytes a
// pixel.
Picture::Picture(std::string inName, int inWidth, int inHeight, int inDepthBits, TextureFormat inFormat) :
	Texture(std::move(inName), inWidth, inHeight, inFormat == TextureFormat::Alpha8 ? TextureFormat::RGBA32 : inFormat), mDepthBits(inDepthBits)
{
}

void Picture::Clear(Color inColor)
{
	mClearColor = inColor;
	Drawing::Clear(*this);
}

std::vector<uint8_t> Picture::PlainPixels() const
{
	const uint32_t color = AirMesh::Packed(mClearColor);
	std::vector<uint8_t> pixels(static_cast<size_t>(mWidth * mHeight * 4));
	for (size_t i = 0; i < pixels.size(); i += 4)
		std::memcpy(&pixels[i], &color, 4);
	return pixels;
}

const std::vector<uint8_t>& Picture::Pixels() const
{
	// The same buffer serves each call, so a later call overwrites what an earlier reference
	// shows.
	mPixels.resize(static_cast<size_t>(mWidth * mHeight * 4));
	if (!Drawing::Read(*this, mPixels))
		mPixels = PlainPixels();
	return mPixels;
}

void Picture::CopyTo(const AssetOf<Texture>& outTexture) const
{
	// Must come before SetPixels, which throws when the byte count doesn't fit the texture's size.
	if (outTexture->pWidth() != mWidth || outTexture->pHeight() != mHeight)
		outTexture->Resize(mWidth, mHeight);
	outTexture->SetPixels(Pixels());
}
