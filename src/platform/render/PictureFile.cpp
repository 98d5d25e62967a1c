/*
 * Turns PNG and JPEG bytes into RGBA pixels, and pixels into PNG bytes, with the stb libraries
 * compiled privately into this one source. The constructor reads just size and channels. Decoding
 * waits for Pixels, unless DecodeAhead has started it on another thread; then Pixels waits for
 * that result.
 */
#include "platform/render/PictureFile.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_FAILURE_USERMSG
#define STBI_NO_STDIO
#define STBI_WRITE_NO_STDIO
#include <stb_image.h>
#include <stb_image_write.h>

#include <stdexcept>

static constexpr int cLargest = 8192;								// pixels a side; more is a damaged file

PictureFile::PictureFile(Bytes inBytes) : mBytes(std::make_shared<Bytes>(std::move(inBytes)))
{
	int channels = 0;
	if (!stbi_info_from_memory(mBytes->data(), static_cast<int>(mBytes->size()), &mWidth, &mHeight, &channels))
		throw std::runtime_error(stbi_failure_reason());
	// Refused before any pixel is decoded: 8192 by 8192 at four bytes already takes 256 MiB.
	if (mWidth > cLargest || mHeight > cLargest)
		throw std::runtime_error("too large");
	// Two channels are grey with alpha, four are colour with alpha.
	mHasAlpha = channels == 4 || channels == 2;
}

static std::vector<uint8_t> Decode(const Bytes& inBytes)
{
	int width = 0, height = 0, channels = 0;
	// This setting belongs to the calling thread, so it is made at each decoding, which may run on
	// a new one.
	stbi_set_flip_vertically_on_load_thread(1);
	const std::unique_ptr<uint8_t, void (*)(void*)> pixels(
		stbi_load_from_memory(inBytes.data(), static_cast<int>(inBytes.size()), &width, &height, &channels, 4), stbi_image_free);
	if (!pixels)
		throw std::runtime_error(stbi_failure_reason());
	return {pixels.get(), pixels.get() + static_cast<size_t>(width) * static_cast<size_t>(height) * 4};
}

void PictureFile::DecodeAhead()
{
	// The task holds its own share of the bytes. A second call while a result is pending starts
	// nothing.
	if (!mAhead.valid())
		mAhead = std::async(std::launch::async, [bytes = mBytes] { return Decode(*bytes); });
}

std::vector<uint8_t> PictureFile::Pixels()
{
	// Taking the result empties the future, so the next call decodes again. An exception from the
	// other thread is thrown here.
	return mAhead.valid() ? mAhead.get() : Decode(*mBytes);
}

Bytes PictureFile::Write(const std::vector<uint8_t>& inPixels, int inWidth, int inHeight, int inBytesPerPixel)
{
	Bytes png;
	const auto write = [](void* outBytes, void* inData, int inSize) {
		const auto* bytes = static_cast<const uint8_t*>(inData);
		static_cast<Bytes*>(outBytes)->insert(static_cast<Bytes*>(outBytes)->end(), bytes, bytes + inSize);
	};
	stbi_flip_vertically_on_write(1);
	stbi_write_png_to_func(write, &png, inWidth, inHeight, inBytesPerPixel, inPixels.data(), inWidth * inBytesPerPixel);
	return png;
}
