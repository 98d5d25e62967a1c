#pragma once

#include "platform/data/Bytes.h"

#include <future>
#include <memory>

/// The bytes of a PNG or JPEG file. They take far less room than the pixels, which can be had again at any time.
class PictureFile
{
public:
	/// Throws with what is wrong. Only the head is read; the pixels may still turn out to be damaged.
	explicit PictureFile(Bytes inBytes);

	int		pWidth() const											{ return mWidth; }
	int		pHeight() const											{ return mHeight; }
	bool	pHasAlpha() const										{ return mHasAlpha; }

	/// Four bytes a pixel, rows from the bottom. Throws with what is wrong.
	std::vector<uint8_t> Pixels();
	/// Begins with that on another thread: pictures take most of the time in which a scene appears.
	void	DecodeAhead();

	static Bytes Write(const std::vector<uint8_t>& inPixels, int inWidth, int inHeight, int inBytesPerPixel);

private:
	std::shared_ptr<const Bytes> mBytes;
	int mWidth = 0, mHeight = 0;
	bool mHasAlpha = false;
	std::future<std::vector<uint8_t>> mAhead;
};
