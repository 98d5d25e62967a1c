#include "platform/ui/GlyphCache.h"

#include "platform/core/Time.h"
#include "platform/render/Texture.h"

constexpr int cLargest = 4096;
constexpr double cLasts = 10.0;										// seconds: one that is full sooner is too small for what is on show

const AssetOf<Texture>& GlyphCache::pTexture()
{
	if (!mTexture)
	{
		mTexture = Texture::Create(mName, mSize, mSize, TextureFormat::Alpha8);
		mTexture->pFilter(TextureFilter::Smooth);
	}
	return mTexture;
}

/// Most of what fills it belongs to screens that are gone.
void GlyphCache::BeginAnew()
{
	const bool isTooSmall = Time::pReal() - std::exchange(mBegun, Time::pReal()) < cLasts;
	mPlaces.clear();
	mX = mY = mRowHeight = 0;
	++mEdition;
	if (!isTooSmall || mSize == cLargest)
		return;
	mSize *= 2;
	pTexture()->Resize(mSize, mSize);
}

bool GlyphCache::MakeRoom(int inWidth, int inHeight, int& outX, int& outY)
{
	if (mX + inWidth > mSize)
	{
		mX = 0;
		mY += mRowHeight;
		mRowHeight = 0;
	}
	if (inWidth > mSize || mY + inHeight > mSize)
		return false;
	outX = mX;
	outY = mY;
	mX += inWidth;
	mRowHeight = std::max(mRowHeight, inHeight);
	return true;
}

const GlyphCache::Place& GlyphCache::Find(const Typeface& inFace, uint32_t inGlyph, float inPixelSize, int inShift, float inOutline)
{
	const auto quarters = [](float inPixels) { return static_cast<uint64_t>(inPixels * 4.0f + 0.5f); };
	const uint64_t key = uint64_t{inGlyph & 0xFFFFF} | uint64_t{inFace.pNumber() & 0xFFF} << 20 | (quarters(inPixelSize) & 0x3FFF) << 32 |
						 uint64_t(inShift & 3) << 46 | (quarters(inOutline) & 0xFF) << 48;
	if (const auto found = mPlaces.find(key); found != mPlaces.end())
		return found->second;

	const Typeface::Image image = inFace.Draw(inGlyph, static_cast<float>(quarters(inPixelSize)) / 4.0f, static_cast<float>(inShift) / cShifts,
											  static_cast<float>(quarters(inOutline)) / 4.0f);
	if (image.mPixels.empty())
		return mPlaces[key] = {};

	constexpr int cEdge = 1, cAround = 2;							// see-through: smooth sampling reaches over the glyph's edge, and over that of its quad
	const int width = image.mWidth + 2 * cAround, height = image.mHeight + 2 * cAround;
	int x = 0, y = 0;
	if (!MakeRoom(width, height, x, y))
	{
		BeginAnew();
		if (!MakeRoom(width, height, x, y))
			return mPlaces[key] = {};								// larger than the whole texture
	}

	std::vector<uint8_t> pixels(static_cast<size_t>(width * height));	// textures count rows from the bottom
	for (int row = 0; row < image.mHeight; ++row)
		std::copy_n(image.mPixels.begin() + row * image.mWidth, image.mWidth, pixels.begin() + (image.mHeight - 1 - row + cAround) * width + cAround);
	pTexture()->SetPixels(x, y, width, height, pixels.data());

	const auto part = [&](int inPixels) { return static_cast<float>(inPixels) / static_cast<float>(mSize); };
	const int quadWidth = image.mWidth + 2 * cEdge, quadHeight = image.mHeight + 2 * cEdge, inside = cAround - cEdge;
	return mPlaces[key] = {static_cast<float>(image.mLeft - cEdge), static_cast<float>(image.mTop + cEdge), static_cast<float>(quadWidth),
						   static_cast<float>(quadHeight), {part(x + inside), part(y + inside), part(quadWidth), part(quadHeight)}};
}
