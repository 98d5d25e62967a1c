#pragma once

#include "platform/render/card/Card.h"

#include <filament/RenderTarget.h>
#include <filament/Texture.h>
#include <filament/TextureSampler.h>

class Picture;
class Texture;

struct TextureOnCard
{
	/// Hands over pixels that have changed since. The texture stays the same one until its size changes.
	filament::Texture* Prepare(Texture& inTexture);
	filament::RenderTarget* PrepareTarget(Picture& inPicture);
	void Upload(std::vector<uint8_t> inPixels, bool inNarrow, int inFirstRow = 0);		// whole rows, one byte a pixel or four

	static filament::TextureSampler Sampler(const Texture& inTexture);

	Kept<filament::Texture> mTexture, mDepth;
	Kept<filament::RenderTarget> mTarget;							// of pictures
	uint32_t mVersion = 0;											// of the pixels
	int mWidth = 0, mHeight = 0;
};
