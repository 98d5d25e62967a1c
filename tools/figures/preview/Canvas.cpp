/*
 * Draws triangles in software, first from the sun and then from the camera. The pass from the sun
 * keeps only the nearest depth for each shadow pixel; the pass from the camera tests depth, shades
 * each sample at once and looks into those shadow depths. Both project through Screen and are
 * filled by the same routine. At the end the samples of each pixel are toned, averaged and encoded
 * for display. Triangles have to be added before drawing, which leaves the canvas unchanged.
 */
#include "Canvas.h"

#include <functional>

// The way the light travels, downwards; its negative points to the sun.
static const Vec3 cSunWay = Vec3{0.55f, -1.0f, 0.35f}.Normalised();
static constexpr Vec3 cSun{1.0f, 0.92f, 0.80f}, cSky{0.50f, 0.58f, 0.72f}, cLawn{0.22f, 0.30f, 0.14f};
static constexpr int cSamples = 3;										// along each side of a pixel
// The sun's view is 4 m wide, so one shadow pixel covers 2.5 mm.
static constexpr int cShadowSize = 1600;

namespace
{
	struct Screen														// of the camera, or of the sun
	{
		// Scale is in pixels per metre at the target, and a distance of 0 marks a parallel view.
		// The view must not run straight up or down, where the cross product with Up vanishes.
		Screen(Vec3 inPlace, Vec3 inTarget, float inHalfHeight, int inWidth, int inHeight, bool inPerspective)
			: mPlace(inPlace), mForward((inTarget - inPlace).Normalised()), mRight(Vec3::Up().Cross(mForward).Normalised()),
			  mUp(mForward.Cross(mRight)), mWidth(inWidth), mHeight(inHeight), mScale(inHeight * 0.5f / inHalfHeight),
			  mDistance(inPerspective ? Distance(inPlace, inTarget) : 0.0f)
		{
		}
		Vec3 Show(Vec3 p) const											// pixels and depth
		{
			const Vec3 to = p - mPlace;
			const float depth = to.Dot(mForward);
			// Things at the target's distance keep mScale, at twice that they are half as large.
			// The lower limit only avoids a division by zero; Fill drops triangles that near.
			const float scale = mDistance > 0.0f ? mScale * mDistance / std::max(depth, 0.01f) : mScale;
			return {mWidth * 0.5f + to.Dot(mRight) * scale, mHeight * 0.5f - to.Dot(mUp) * scale, depth};
		}

		// The order matters: members are initialised as declared, and mRight needs mForward, mUp
		// needs both.
		Vec3 mPlace, mForward, mRight, mUp;
		int mWidth, mHeight;
		float mScale, mDistance;
	};
}

/// Calls for each pixel whose middle lies in the triangle, with its shares and 1 / depth.
static void Fill(const Screen& inScreen, const Vec3 (&p)[3], const std::function<void(int, float, float, float, float)>& inPixel)
{
	// Twice the area, with a sign for the winding. Dividing by it makes the shares positive inside
	// for either winding, so triangles facing away from the sun cast shadows too.
	const float area = (p[1].x - p[0].x) * (p[2].y - p[0].y) - (p[1].y - p[0].y) * (p[2].x - p[0].x);
	if (area == 0.0f || std::min({p[0].z, p[1].z, p[2].z}) < 0.02f)
		return;
	const auto bound = [](float inValue, int inEnd) { return static_cast<int>(std::clamp(inValue, 0.0f, float(inEnd))); };
	// The end is exclusive: from 2.3 to 5.7 the columns 2 to 5 are tried.
	const int x0 = bound(std::min({p[0].x, p[1].x, p[2].x}), inScreen.mWidth), x1 = bound(std::max({p[0].x, p[1].x, p[2].x}) + 1.0f, inScreen.mWidth);
	const int y0 = bound(std::min({p[0].y, p[1].y, p[2].y}), inScreen.mHeight), y1 = bound(std::max({p[0].y, p[1].y, p[2].y}) + 1.0f, inScreen.mHeight);
	for (int y = y0; y < y1; ++y)
		for (int x = x0; x < x1; ++x)
		{
			const float px = x + 0.5f, py = y + 0.5f;
			const float b = ((px - p[0].x) * (p[2].y - p[0].y) - (py - p[0].y) * (p[2].x - p[0].x)) / area;
			const float c = ((p[1].x - p[0].x) * (py - p[0].y) - (p[1].y - p[0].y) * (px - p[0].x)) / area;
			const float a = 1.0f - b - c;
			if (a < 0.0f || b < 0.0f || c < 0.0f)
				continue;
			if (inScreen.mDistance > 0.0f)								// shares in space, not on the screen
			{
				// Halfway between corners at depths 2 and 6 the weights are 0.25 and 0.083, giving
				// shares of 0.75 and 0.25 and a depth of 3. What is handed on is this depth, so
				// smaller is nearer.
				const float wa = a / p[0].z, wb = b / p[1].z, wc = c / p[2].z, w = wa + wb + wc;
				inPixel(y * inScreen.mWidth + x, wa / w, wb / w, wc / w, 1.0f / w);
			}
			else
				inPixel(y * inScreen.mWidth + x, a, b, c, a * p[0].z + b * p[1].z + c * p[2].z);
		}
}

// Negative values are cut off first, as std::pow gives no number for them with this exponent.
static float Linear(float inValue)										{ return std::pow(std::max(inValue, 0.0f), 2.2f); }

void Canvas::AddGround()
{
	for (int stripe = -6; stripe < 6; ++stripe)
	{
		const Color color = Color::FromHex(stripe & 1 ? 0x5CB340 : 0x53A23A);
		const float z0 = stripe * 1.5f, z1 = z0 + 1.5f;
		const auto corner = [&](float x, float z) { return Corner{{x, 0.0f, z}, Vec3::Up(), color}; };
		// Wound so that the cross product of the edges points up; otherwise Draw would skip the
		// lawn as seen from behind.
		AddTriangle(corner(-8, z0), corner(-8, z1), corner(8, z1));
		AddTriangle(corner(-8, z0), corner(8, z1), corner(8, z0));
	}
}

Painting Canvas::Draw(const Camera& inCamera, int inWidth, int inHeight) const
{
	const Vec3 middle{0.0f, 0.9f, 0.0f};
	const Screen sun(middle - cSunWay * 10.0f, middle, 2.0f, cShadowSize, cShadowSize, false);
	std::vector<float> shadow(size_t(cShadowSize) * cShadowSize, 1e9f);
	const Screen screen(inCamera.mPlace, inCamera.mTarget, inCamera.mHalfHeight, inWidth * cSamples, inHeight * cSamples, true);
	std::vector<float> depths(size_t(screen.mWidth) * screen.mHeight, 1e9f);
	std::vector<Vec3> light(depths.size());
	// Samples that no triangle covers keep this sky, which runs from the top row to the bottom
	// one.
	for (size_t i = 0; i < light.size(); ++i)
		light[i] = Blend(Vec3{0.55f, 0.72f, 0.95f}, Vec3{0.80f, 0.88f, 0.97f}, float(i) / light.size());

	for (size_t i = 0; i < mCorners.size(); i += 3)
	{
		const Vec3 p[3] = {sun.Show(mCorners[i].mPosition), sun.Show(mCorners[i + 1].mPosition), sun.Show(mCorners[i + 2].mPosition)};
		Fill(sun, p, [&](int inAt, float, float, float, float inDepth) { shadow[inAt] = std::min(shadow[inAt], inDepth); });
	}

	for (size_t i = 0; i < mCorners.size(); i += 3)
	{
		const Corner* c = &mCorners[i];
		if ((c[1].mPosition - c[0].mPosition).Cross(c[2].mPosition - c[0].mPosition).Dot(c[0].mPosition - inCamera.mPlace) >= 0.0f)
			continue;													// seen from behind
		const Vec3 p[3] = {screen.Show(c[0].mPosition), screen.Show(c[1].mPosition), screen.Show(c[2].mPosition)};
		Fill(screen, p, [&](int inAt, float ka, float kb, float kc, float inDepth)
		{
			// With equal depths the first triangle stays, which settles samples on an edge that
			// two triangles share.
			if (inDepth >= depths[inAt])
				return;
			depths[inAt] = inDepth;
			const Vec3 place = c[0].mPosition * ka + c[1].mPosition * kb + c[2].mPosition * kc;
			const Vec3 normal = (c[0].mNormal * ka + c[1].mNormal * kb + c[2].mNormal * kc).Normalised();
			Color shown{c[0].mColor.r * ka + c[1].mColor.r * kb + c[2].mColor.r * kc,
						c[0].mColor.g * ka + c[1].mColor.g * kb + c[2].mColor.g * kc,
						c[0].mColor.b * ka + c[1].mColor.b * kb + c[2].mColor.b * kc};
			if (const Painting* picture = mPictures[i / 3])
				shown = Over(shown, picture->Smooth(c[0].mUv * ka + c[1].mUv * kb + c[2].mUv * kc));
			const Vec3 color{Linear(shown.r), Linear(shown.g), Linear(shown.b)};

			float sunlit = 0.0f;
			const float slope = std::max(normal.Dot(-cSunWay), 0.0f);
			if (slope > 0.0f)
			{
				// The step off the surface and the margin in depth below keep a surface from
				// shading itself through rounding.
				const Vec3 s = sun.Show(place + normal * 0.006f);
				for (int dy = -2; dy <= 2; ++dy)
					for (int dx = -2; dx <= 2; ++dx)
					{
						const int x = int(s.x) + dx, y = int(s.y) + dy;
						const bool isInside = x >= 0 && y >= 0 && x < cShadowSize && y < cShadowSize;
						// Places outside the shadow picture count as lit. If 10 of the 25 tries
						// are hidden, 0.6 of the sun remains, which softens the edge.
						sunlit += !isInside || s.z < shadow[size_t(y) * cShadowSize + x] + 0.008f;
					}
				sunlit /= 25.0f;
			}
			const Vec3 view = (inCamera.mPlace - place).Normalised();
			const float shine = std::pow(std::max((view - cSunWay).Normalised().Dot(normal), 0.0f), 40.0f) * 0.10f;
			// Light from around: lawn colour for normals pointing down, sky for those pointing up,
			// half of each for upright surfaces.
			const Vec3 fill = Blend(cLawn, cSky, normal.y * 0.5f + 0.5f);
			light[inAt] = color * (cSun * (slope * sunlit) + fill) + cSun * (shine * sunlit);
		});
	}

	Painting picture(inWidth, inHeight);
	for (int y = 0; y < inHeight; ++y)
		for (int x = 0; x < inWidth; ++x)
		{
			Vec3 sum;
			for (int sy = 0; sy < cSamples; ++sy)
				for (int sx = 0; sx < cSamples; ++sx)
				{
					const Vec3& l = light[size_t(y * cSamples + sy) * screen.mWidth + x * cSamples + sx];
					// Toned for each sample before averaging, so one very bright sample cannot
					// outweigh its neighbours at an edge. Light of 1 becomes about 0.77.
					const auto tone = [](float v) { v *= 0.85f; return Clamp01(v * (2.51f * v + 0.03f) / (v * (2.43f * v + 0.59f) + 0.14f)); };
					sum += {tone(l.x), tone(l.y), tone(l.z)};
				}
			const auto shown = [&](float v) { return std::pow(v / float(cSamples * cSamples), 1.0f / 2.2f); };
			// Rows were counted from the top, while the painting counts them from the bottom.
			picture.At(x, inHeight - 1 - y) = {shown(sum.x), shown(sum.y), shown(sum.z), 1.0f};
		}
	return picture;
}
