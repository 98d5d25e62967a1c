#pragma once

#include "platform/core/Maths.h"
#include "platform/data/Asset.h"

#include <thread>
#include <vector>

/// Calls the work for 0 to below the count, on all processors. The work must not depend on the order.
template <class Work>
void InParallel(int inCount, const Work& inWork)
{
	const int threads = std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, std::max(inCount, 1));
	std::vector<std::jthread> running;
	for (int thread = 0; thread < threads; ++thread)
		running.emplace_back([&, thread] {
			for (int i = thread; i < inCount; i += threads)
				inWork(i);
		});
}

/// A picture that is being painted. Colours as written on the screen, the first row is the lowest one.
class Painting
{
public:
	Painting(int inWidth, int inHeight, Color inColor = {0.0f, 0.0f, 0.0f, 0.0f});

	int				pWidth() const							{ return mWidth; }
	int				pHeight() const							{ return mHeight; }
	Color&			At(int x, int y)						{ return mPixels[static_cast<size_t>(y) * mWidth + x]; }
	const Color&	At(int x, int y) const					{ return mPixels[static_cast<size_t>(y) * mWidth + x]; }
	Color			Smooth(Vec2 inUv) const;				// between the pixels; the picture repeats

	/// Sets each pixel to what the call makes of its middle, in pixels, and of its colour.
	template <class Call>
	void Paint(const Call& inCall)
	{
		InParallel(mHeight, [&](int y) {
			for (int x = 0; x < mWidth; ++x)
				At(x, y) = inCall(Vec2{x + 0.5f, y + 0.5f}, At(x, y));
		});
	}

	/// Lays another picture over this one, its lower left corner at the pixel.
	void			Lay(const Painting& inOther, int inX, int inY);
	Painting			Shrunk(int inTimes) const;				// each pixel the mean of a square of them
	/// See-through pixels take the colour of their neighbours, so that no dark rim shows when the picture is made smaller.
	void			SpreadColors(int inPixels);

	Bytes			ToPng() const;							// without see-through pixels it has three channels
	static Painting	FromSvg(const std::string& inSource, int inWidth, int inHeight);	// throws with what is wrong

private:
	int mWidth, mHeight;
	std::vector<Color> mPixels;
};

/// The colour below with the other one over it.
Color Over(Color inBelow, Color inAbove);
/// Lighter above 1, darker below; alpha stays.
Color Shaded(Color inColor, float inFactor);
