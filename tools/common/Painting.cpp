/*
 * Brings pictures from SVG text into an array of colours, works on them there and packs them as
 * PNG. In the array, row 0 is the lowest and colours are not multiplied by their alpha; cairo and
 * PNG begin at the top, so FromSvg and ToPng both turn the rows over. The steps in between rely on
 * the separate alpha: they weight colours by it when they mix pixels, or give colour to pixels
 * that stay clear.
 */
#include "common/Painting.h"

#include <librsvg/rsvg.h>
#include <zlib.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>

/// Packs smaller and faster than the writer's own way.
static unsigned char* Compress(const unsigned char* inData, int inSize, int* outSize, int)
{
	uLongf size = compressBound(static_cast<uLong>(inSize));
	// Comes from malloc because the image writer releases it with free. Its size is the worst
	// case, which compress2 then replaces by the true one.
	auto* packed = static_cast<unsigned char*>(std::malloc(size));
	compress2(packed, &size, inData, static_cast<uLong>(inSize), 6);
	*outSize = static_cast<int>(size);
	return packed;
}

// Must stand before the include below, where the writer would otherwise choose its own packing.
#define STBIW_ZLIB_COMPRESS(data, size, packedSize, quality) Compress(data, size, packedSize, quality)
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBI_WRITE_NO_STDIO
#include <stb_image_write.h>

Color Over(Color inBelow, Color inAbove)
{
	// Half-clear over half-clear gives 0.5 + 0.5 * 0.5 = 0.75, and the upper colour gets a share
	// of 0.5 / 0.75, two thirds.
	const float alpha = inAbove.a + inBelow.a * (1.0f - inAbove.a);
	// Nothing visible on either side: returning here avoids a division by zero and keeps the lower
	// colour.
	if (alpha <= 0.0f)
		return {inBelow.r, inBelow.g, inBelow.b, 0.0f};
	const float share = inAbove.a / alpha;
	return {BlendUnclamped(inBelow.r, inAbove.r, share), BlendUnclamped(inBelow.g, inAbove.g, share), BlendUnclamped(inBelow.b, inAbove.b, share), alpha};
}

Color Shaded(Color inColor, float inFactor)
{
	return {inColor.r * inFactor, inColor.g * inFactor, inColor.b * inFactor, inColor.a};
}

Painting::Painting(int inWidth, int inHeight, Color inColor)
	: mWidth(inWidth), mHeight(inHeight), mPixels(static_cast<size_t>(inWidth) * inHeight, inColor)
{
}

Color Painting::Smooth(Vec2 inUv) const
{
	// The whole part is dropped, so the picture repeats. Pixel centres lie at halves: for x = 0
	// and a width of 4 this gives -0.5, which blends columns 3 and 0 equally.
	const float x = (inUv.x - std::floor(inUv.x)) * mWidth - 0.5f, y = (inUv.y - std::floor(inUv.y)) * mHeight - 0.5f;
	const float left = std::floor(x), low = std::floor(y);
	const int x0 = (static_cast<int>(left) + mWidth) % mWidth, y0 = (static_cast<int>(low) + mHeight) % mHeight;
	const int x1 = (x0 + 1) % mWidth, y1 = (y0 + 1) % mHeight;
	return BlendUnclamped(BlendUnclamped(At(x0, y0), At(x1, y0), x - left), BlendUnclamped(At(x0, y1), At(x1, y1), x - left), y - low);
}

void Painting::Lay(const Painting& inOther, int inX, int inY)
{
	// The limits cut off what would lie outside this picture: with inX = -3 the other one is read
	// from its column 3 on.
	for (int y = std::max(0, -inY); y < std::min(inOther.mHeight, mHeight - inY); ++y)
		for (int x = std::max(0, -inX); x < std::min(inOther.mWidth, mWidth - inX); ++x)
			At(x + inX, y + inY) = Over(At(x + inX, y + inY), inOther.At(x, y));
}

Painting Painting::Shrunk(int inTimes) const
{
	// Rounds down: a width of 10 shrunk 4 times gives 2, and the last two columns are not used.
	Painting small(mWidth / inTimes, mHeight / inTimes);
	small.Paint([&](Vec2 p, Color) {
		Color sum{0.0f, 0.0f, 0.0f, 0.0f};
		for (int y = 0; y < inTimes; ++y)
			for (int x = 0; x < inTimes; ++x)
			{
				const Color& c = At(static_cast<int>(p.x) * inTimes + x, static_cast<int>(p.y) * inTimes + y);
				// Weighted by alpha, so that clear pixels don't tint the result: one solid red
				// pixel among three clear ones gives pure red with an alpha of 0.25.
				sum = {sum.r + c.r * c.a, sum.g + c.g * c.a, sum.b + c.b * c.a, sum.a + c.a};
			}
		if (sum.a <= 0.0f)
			return Color{0.0f, 0.0f, 0.0f, 0.0f};
		return Color{sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, sum.a / static_cast<float>(inTimes * inTimes)};
	});
	return small;
}

// Gives clear pixels near the drawn ones the mean colour of their neighbours but leaves their
// alpha at 0. The picture looks the same, yet blending between pixels no longer pulls in a foreign
// colour at the edges.
void Painting::SpreadColors(int inPixels)
{
	std::vector<uint8_t> known(mPixels.size());
	for (size_t i = 0; i < known.size(); ++i)
		known[i] = mPixels[i].a > 0.0f;
	for (int step = 0; step < inPixels; ++step)
	{
		// Reading from a copy lets the colours grow by one pixel a step; otherwise a pixel filled
		// just now would feed the next one in the same pass.
		const std::vector<uint8_t> before = known;
		for (int y = 0; y < mHeight; ++y)
			for (int x = 0; x < mWidth; ++x)
			{
				const size_t here = static_cast<size_t>(y) * mWidth + x;
				if (before[here])
					continue;
				Color sum{0.0f, 0.0f, 0.0f, 0.0f};
				for (int ny = std::max(0, y - 1); ny <= std::min(mHeight - 1, y + 1); ++ny)
					for (int nx = std::max(0, x - 1); nx <= std::min(mWidth - 1, x + 1); ++nx)
						if (before[static_cast<size_t>(ny) * mWidth + nx])
						{
							const Color& c = At(nx, ny);
							// The last part counts neighbours here and is not an alpha.
							sum = {sum.r + c.r, sum.g + c.g, sum.b + c.b, sum.a + 1.0f};
						}
				if (sum.a > 0.0f)
				{
					mPixels[here] = {sum.r / sum.a, sum.g / sum.a, sum.b / sum.a, 0.0f};
					known[here] = 1;
				}
			}
	}
}

Bytes Painting::ToPng() const
{
	// A single pixel below full alpha is enough to make the file carry a fourth channel.
	const bool solid = std::all_of(mPixels.begin(), mPixels.end(), [](const Color& c) { return c.a >= 1.0f; });
	const int channels = solid ? 3 : 4;
	Bytes pixels(mPixels.size() * channels);
	// Clamped first, because a value such as 1.2 would not fit into a byte.
	const auto whole = [](float inValue) { return static_cast<uint8_t>(std::lround(Clamp01(inValue) * 255.0f)); };
	for (int y = 0; y < mHeight; ++y)
		for (int x = 0; x < mWidth; ++x)
		{
			const Color& c = At(x, mHeight - 1 - y);
			uint8_t* out = &pixels[(static_cast<size_t>(y) * mWidth + x) * channels];
			out[0] = whole(c.r), out[1] = whole(c.g), out[2] = whole(c.b);
			if (!solid)
				out[3] = whole(c.a);
		}
	Bytes png;
	// The writer hands its output to this function, which appends, so it may come in several
	// pieces.
	stbi_write_png_to_func([](void* out, void* inData, int inSize) {
		const auto* bytes = static_cast<const uint8_t*>(inData);
		static_cast<Bytes*>(out)->insert(static_cast<Bytes*>(out)->end(), bytes, bytes + inSize);
	}, &png, mWidth, mHeight, channels, pixels.data(), mWidth * channels);
	return png;
}

Painting Painting::FromSvg(const std::string& inSource, int inWidth, int inHeight)
{
	GError* error = nullptr;
	const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> picture(
		rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(inSource.data()), inSource.size(), &error), &g_object_unref);
	const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
		cairo_image_surface_create(CAIRO_FORMAT_ARGB32, inWidth, inHeight), &cairo_surface_destroy);
	const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> pen(cairo_create(surface.get()), &cairo_destroy);
	const RsvgRectangle whole{0.0, 0.0, static_cast<double>(inWidth), static_cast<double>(inHeight)};
	if (!picture || !rsvg_handle_render_document(picture.get(), pen.get(), &whole, &error))
	{
		// Copied before the error is cleared, since that frees the text.
		const std::string message = error ? error->message : "unreadable picture";
		g_clear_error(&error);
		throw std::runtime_error(message);
	}
	// Finishes pending drawing before the pixels are read directly.
	cairo_surface_flush(surface.get());

	Painting painting(inWidth, inHeight);
	const uint8_t* data = cairo_image_surface_get_data(surface.get());
	// Rows may be longer than four bytes for each pixel, so the step between them has to be asked
	// for.
	const int stride = cairo_image_surface_get_stride(surface.get());
	for (int y = 0; y < inHeight; ++y)
		for (int x = 0; x < inWidth; ++x)
		{
			const uint8_t* p = data + static_cast<size_t>(inHeight - 1 - y) * stride + x * 4;		// blue, green, red, alpha; multiplied by alpha
			// Dividing by alpha undoes the multiplication: 64 at an alpha of 128 becomes 0.5.
			// Clear pixels are skipped, as there is nothing to divide by.
			if (const float alpha = p[3]; alpha > 0.0f)
				painting.At(x, y) = {std::min(p[2] / alpha, 1.0f), std::min(p[1] / alpha, 1.0f), std::min(p[0] / alpha, 1.0f), alpha / 255.0f};
		}
	return painting;
}
