/*
 * Holds a picture as its packed file, as decoded pixels or as both, and notes which rows have
 * changed for the graphics card. Pixels decodes the file when first needed. Set, SetPixels and
 * Resize drop the file, as it would bring back the old picture. They also widen one range of
 * changed rows and raise mVersion; RowsToHandOver takes that range and starts a new one. A texture
 * that still has its file gives its pixels away there and decodes them again on demand.
 */
#include "platform/render/Texture.h"

#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/render/AllOf.h"
#include "platform/render/PictureFile.h"
#include "platform/render/card/Drawing.h"
#include "platform/render/card/TextureOnCard.h"

#include <cstring>

namespace
{
	constexpr int cLargest = 8192;									// pixels a side

	struct BuiltinTextures
	{
		AssetOf<Texture> mBlack, mWhite, mClear;
	};

	AssetOf<Texture> Plain(AssetOf<Texture>& ioKept, const char* inName, std::vector<uint8_t> inPixel)
	{
		// One texture is made and then shared by all who ask, so changing it would change it for
		// everybody.
		if (!ioKept)
		{
			ioKept = Texture::Create(inName, 1, 1);
			ioKept->SetPixels(std::move(inPixel));
		}
		return ioKept;
	}

	// Adding a half rounds to the nearest step: 0.5 gives 128, and 1 gives 255.
	uint8_t Byte(float inValue)		{ return static_cast<uint8_t>(Clamp01(inValue) * 255.0f + 0.5f); }
}

AssetOf<Texture> Texture::Create(std::string inName, int inWidth, int inHeight, TextureFormat inFormat, bool inMipMaps)
{
	return Asset(inName, AssetKind::Texture, std::make_shared<Texture>(inName, inWidth, inHeight, inFormat, inMipMaps));
}

AssetOf<Texture> Texture::FromBytes(std::string inName, Bytes inBytes)
{
	return Asset(inName, AssetKind::Texture, Read(inName, std::move(inBytes)));
}

AssetOf<Texture> Texture::Black()	{ return Plain(State<BuiltinTextures>().mBlack, "Black", {0, 0, 0, 255}); }
AssetOf<Texture> Texture::White()	{ return Plain(State<BuiltinTextures>().mWhite, "White", {255, 255, 255, 255}); }
AssetOf<Texture> Texture::Clear()	{ return Plain(State<BuiltinTextures>().mClear, "Clear", {0, 0, 0, 0}); }

// At least one pixel a side is kept, as At clamps to the last one and the placeholder divides by
// the size. The upper limit keeps the byte count within an int.
Texture::Texture(std::string inName, int inWidth, int inHeight, TextureFormat inFormat, bool inMipMaps) :
	mName(std::move(inName)), mWidth(std::clamp(inWidth, 1, cLargest)), mHeight(std::clamp(inHeight, 1, cLargest)), mFormat(inFormat), mMipMaps(inMipMaps)
{
	AllOf<Texture>::Add(this);
}

Texture::~Texture()
{
	AllOf<Texture>::Remove(this);
}

// Only the head of the file is read here, so damage further in shows up later, in Pixels. If the
// head fails, the caller still gets a texture, 8 by 8 with the placeholder.
std::shared_ptr<Texture> Texture::Read(const std::string& inName, Bytes inBytes)
{
	try
	{
		auto file = std::make_unique<PictureFile>(std::move(inBytes));
		auto texture = std::make_shared<Texture>(inName, file->pWidth(), file->pHeight(), file->pHasAlpha() ? TextureFormat::RGBA32 : TextureFormat::RGB24, true);
		texture->mFile = std::move(file);
		return texture;
	}
	catch (const std::exception& error)
	{
		Log::Error("The picture \"" + inName + "\" can't be read: " + error.what());
		auto texture = std::make_shared<Texture>(inName, 8, 8);
		texture->FillWithPlaceholder();
		return texture;
	}
}

/// Pink and black squares: nobody takes them for a picture of the game.
void Texture::FillWithPlaceholder() const
{
	const int bytes = BytesPerPixel();
	mPixels.resize(static_cast<size_t>(mWidth * mHeight * bytes));
	for (int y = 0; y < mHeight; ++y)
		for (int x = 0; x < mWidth; ++x)
		{
			// Makes eight squares a side at sizes that eight divides: in a width of 64, x = 7
			// still gives 0 and x = 8 gives 1.
			const bool pink = (x * 8 / mWidth + y * 8 / mHeight) % 2 == 0;
			const uint8_t pixel[4] = {static_cast<uint8_t>(pink ? 255 : 0), 0, static_cast<uint8_t>(pink ? 255 : 0), 255};
			std::memcpy(&mPixels[static_cast<size_t>((y * mWidth + x) * bytes)], pixel, static_cast<size_t>(bytes));
		}
}

const std::vector<uint8_t>& Texture::Pixels() const
{
	// Empty means not decoded yet, or given away by RowsToHandOver.
	if (!mPixels.empty())
		return mPixels;
	if (!mFile)
	{
		// A texture that was never filled reads as zeros.
		mPixels.resize(static_cast<size_t>(mWidth * mHeight * BytesPerPixel()));
		return mPixels;
	}
	try
	{
		// If this fails, the placeholder fills the list at the full size. The error is then not
		// logged again while these pixels are kept.
		mPixels = mFile->Pixels();
	}
	catch (const std::exception& error)
	{
		Log::Error("The picture \"" + mName + "\" can't be read: " + error.what());
		FillWithPlaceholder();
	}
	return mPixels;
}

void Texture::DecodeAhead()
{
	// Decoding early is only worth it when the pixels are still to be sent to the card and aren't
	// here already.
	const bool isOnCard = mOnCard && mOnCard->mTexture;
	if (mFile && mPixels.empty() && !isOnCard && Drawing::pIsStarted())
		mFile->DecodeAhead();
}

Texture::Rows Texture::RowsToHandOver(bool inAll)
{
	// Comes first, since a file may not have been decoded and the rows below are cut from mPixels.
	Pixels();
	// Leaves an empty range, from mHeight to 0, which ChangedRows can widen from either side. The
	// end is limited because the height may have shrunk: a change up to row 100 followed by a
	// resize to 50 still has 100 noted.
	const int first = std::exchange(mFirstChanged, mHeight), end = std::min(std::exchange(mEndChanged, 0), mHeight);
	// All rows go out, and mPixels is left empty to save memory, since the file can supply them
	// again.
	if (mFile)
		return {0, std::exchange(mPixels, {})};
	if (inAll)
		return {0, mPixels};
	// Rows 10 to 11 of a texture 64 wide with four bytes a pixel are bytes 2560 up to 3072. This
	// needs a change since the last hand-over, otherwise the range is empty the wrong way round.
	const auto row = static_cast<ptrdiff_t>(mWidth) * BytesPerPixel();
	return {first, {mPixels.begin() + first * row, mPixels.begin() + end * row}};
}

// inEnd is the row after the last. There is just one range, so changes in rows 2 and 90 hand over
// all from 2 to 90.
void Texture::ChangedRows(int inFrom, int inEnd)
{
	mFirstChanged = std::min(mFirstChanged, inFrom);
	mEndChanged = std::max(mEndChanged, inEnd);
	++mVersion;
}

std::vector<uint8_t>& Texture::Change()
{
	// Has to decode before the file is dropped. Whoever writes into the result must call
	// ChangedRows afterwards.
	Pixels();
	mFile.reset();													// it no longer tells how the picture looks
	return mPixels;
}

size_t Texture::pMemory() const
{
	const size_t pixels = static_cast<size_t>(mWidth) * mHeight * BytesPerPixel();
	// Each smaller level has a quarter of the pixels, and together they add a third: 262144 bytes
	// become 349525.
	return mMipMaps ? pixels * 4 / 3 : pixels;
}

Color Texture::At(int inX, int inY) const
{
	// Places outside give the nearest edge pixel, which Sample relies on at the borders.
	const int x = std::clamp(inX, 0, mWidth - 1), y = std::clamp(inY, 0, mHeight - 1);
	const uint8_t* pixel = &Pixels()[static_cast<size_t>((y * mWidth + x) * BytesPerPixel())];
	if (mFormat == TextureFormat::Alpha8)
		return {1.0f, 1.0f, 1.0f, pixel[0] / 255.0f};
	return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

void Texture::Set(int inX, int inY, Color inColor)
{
	// Unlike in At, places outside are ignored and the file is kept.
	if (inX < 0 || inY < 0 || inX >= mWidth || inY >= mHeight)
		return;
	uint8_t* pixel = &Change()[static_cast<size_t>((inY * mWidth + inX) * BytesPerPixel())];
	if (mFormat == TextureFormat::Alpha8)
		pixel[0] = Byte(inColor.a);
	else
	{
		const uint8_t bytes[4] = {Byte(inColor.r), Byte(inColor.g), Byte(inColor.b), Byte(inColor.a)};
		std::memcpy(pixel, bytes, 4);
	}
	ChangedRows(inY, inY + 1);
}

Color Texture::Sample(Vec2 inUv) const
{
	// Pixel centres lie at halves: in a width of 4, u = 0.125 is exactly pixel 0, and u = 0.25 is
	// midway between pixels 0 and 1.
	const float x = inUv.x * static_cast<float>(mWidth) - 0.5f, y = inUv.y * static_cast<float>(mHeight) - 0.5f;
	// A mere cast would round towards zero: at u = 0, x is -0.5, which must give pixel -1 with a
	// share of 0.5.
	const int left = static_cast<int>(std::floor(x)), low = static_cast<int>(std::floor(y));
	const float right = x - static_cast<float>(left), up = y - static_cast<float>(low);
	return Blend(Blend(At(left, low), At(left + 1, low), right), Blend(At(left, low + 1), At(left + 1, low + 1), right), up);
}

void Texture::SetPixels(std::vector<uint8_t> inPixels)
{
	// Checked before anything is replaced, so a refused call leaves the picture as it was.
	if (inPixels.size() != static_cast<size_t>(mWidth * mHeight * BytesPerPixel()))
		throw std::invalid_argument("\"" + mName + "\" is given pixels of another size");
	mPixels = std::move(inPixels);
	mFile.reset();
	ChangedRows(0, mHeight);
}

void Texture::SetPixels(int inX, int inY, int inWidth, int inHeight, const uint8_t* inPixels)
{
	if (inX < 0 || inY < 0 || inWidth < 0 || inHeight < 0 || inX + inWidth > mWidth || inY + inHeight > mHeight)
		throw std::invalid_argument("\"" + mName + "\" is given pixels outside of it");
	std::vector<uint8_t>& pixels = Change();
	// The given rows follow each other without gaps, while in the texture they lie mWidth pixels
	// apart; hence a copy for each row.
	const size_t row = static_cast<size_t>(inWidth * BytesPerPixel());
	for (int y = 0; y < inHeight; ++y)
		std::memcpy(&pixels[static_cast<size_t>(((inY + y) * mWidth + inX) * BytesPerPixel())], inPixels + static_cast<size_t>(y) * row, row);
	ChangedRows(inY, inY + inHeight);
}

void Texture::Resize(int inWidth, int inHeight)
{
	mWidth = std::clamp(inWidth, 1, cLargest);
	mHeight = std::clamp(inHeight, 1, cLargest);
	// The old content is not scaled but replaced by zeros.
	mPixels.assign(static_cast<size_t>(mWidth * mHeight * BytesPerPixel()), 0);
	mFile.reset();
	ChangedRows(0, mHeight);
}

Bytes Texture::ToPng() const
{
	// Pixels is virtual, so a Picture is read back from the card for this.
	return PictureFile::Write(Pixels(), mWidth, mHeight, BytesPerPixel());
}

const std::shared_ptr<TextureOnCard>& Texture::OnCard()
{
	// Made at the first request, which is why DecodeAhead tests the pointer before looking inside.
	if (!mOnCard)
		mOnCard = std::make_shared<TextureOnCard>();
	return mOnCard;
}
