#include "world/Sky.h"

#include "common/Noise.h"

// The picture shows a quarter of the way round and repeats; it reaches from below the horizon up to where nobody looks.
static constexpr float cWide = 90.0f, cLowest = -6.0f, cHighest = 42.0f;		// degrees
static constexpr int cWidth = 2048, cHeight = 1024;
static constexpr float cDistance = 190.0f;					// of the dome, metres

namespace
{
	struct Puff
	{
		Vec2 mMiddle;										// degrees to the right and up
		float mRadius;
	};
	struct Cloud
	{
		std::vector<Puff> mPuffs;
		float mBase = 0.0f, mLeft = 0.0f, mWidth = 0.0f, mHeight = 0.0f;
	};

	/// Heaps of round puffs on a flat base; the nearer the horizon, the smaller.
	std::vector<Cloud> Clouds(const Sky& inSky)
	{
		std::vector<Cloud> clouds;
		for (int i = 0; i < inSky._Clouds; ++i)
		{
			const auto chance = [&](uint32_t inWhat) { return Hash(static_cast<uint32_t>(i), inWhat, static_cast<uint32_t>(inSky._Seed)); };
			const float height = static_cast<float>(i) / static_cast<float>(inSky._Clouds);
			Cloud cloud;
			cloud.mBase = 3.5f + 26.0f * height * height + 2.0f * chance(1);
			const float size = (0.42f + 0.95f * height) * (0.75f + 0.6f * chance(2));
			cloud.mWidth = 15.0f * size;
			cloud.mLeft = std::fmod(static_cast<float>(i) * 0.618f + 0.17f * chance(3), 1.0f) * cWide;
			const int puffs = 9 + static_cast<int>(6.0f * chance(4));
			const float peak = 0.35f + 0.3f * chance(5);
			for (int p = 0; p < puffs; ++p)
			{
				const auto own = [&](uint32_t inWhat) { return Hash(static_cast<uint32_t>(p), static_cast<uint32_t>(i) + 40u, inWhat + static_cast<uint32_t>(inSky._Seed) * 9u); };
				const float share = (static_cast<float>(p) + 0.5f) / static_cast<float>(puffs), away = (share - peak) / (share < peak ? peak : 1.0f - peak);
				const float swell = 1.0f - 0.72f * away * away;
				const float radius = size * (1.15f + 1.15f * own(1)) * swell;
				cloud.mPuffs.push_back({{cloud.mLeft + share * cloud.mWidth, cloud.mBase + radius * 0.35f + size * 2.1f * swell * own(2)}, radius});
				cloud.mHeight = std::max(cloud.mHeight, cloud.mPuffs.back().mMiddle.y + radius - cloud.mBase);
			}
			clouds.push_back(std::move(cloud));
		}
		return clouds;
	}
}

Painting SkyPicture(const Sky& inSky)
{
	const std::vector<Cloud> clouds = Clouds(inSky);
	Painting picture(cWidth, cHeight);
	picture.Paint([&](Vec2 p, Color) {
		const Vec2 place{p.x / cWidth * cWide, cLowest + p.y / cHeight * (cHighest - cLowest)};
		const float up = Clamp01(place.y / cHighest);
		Color color = Blend(inSky._Horizon, inSky._Zenith, 1.0f - (1.0f - up) * (1.0f - up));

		// High thin veils.
		const float veil = TiledClouds({p.x / cWidth, p.y / cHeight * 2.3f}, 5, 5, static_cast<uint32_t>(inSky._Seed) + 11u);
		color = Blend(color, inSky._CloudLight, 0.35f * SmoothStep(0.52f, 0.85f, veil) * SmoothStep(0.05f, 0.4f, up));

		for (const Cloud& cloud : clouds)					// the far ones first
		{
			float x = place.x;
			if (x < cloud.mLeft - 6.0f)
				x += cWide;
			if (x > cloud.mLeft + cloud.mWidth + 6.0f || place.y < cloud.mBase - 1.0f || place.y > cloud.mBase + cloud.mHeight + 1.0f)
				continue;
			const float soft = 0.05f + 0.012f * cloud.mWidth;
			float cover = 0.0f, nearest = 0.0f, light = 0.0f;
			for (const Puff& puff : cloud.mPuffs)
			{
				const Vec2 from = (Vec2{x, place.y} - puff.mMiddle) / puff.mRadius;
				const float flat = from.LengthSquared();
				const float rim = soft / puff.mRadius;
				cover = std::max(cover, SmoothStep(1.0f + rim, 1.0f - rim, std::sqrt(flat)));
				if (flat >= 1.0f)
					continue;
				const float front = std::sqrt(1.0f - flat) * puff.mRadius;
				const Vec3 normal{from.x, from.y, -std::sqrt(1.0f - flat)};
				const float lit = Clamp01(0.42f + 0.58f * normal.Dot(Vec3{-0.45f, 0.78f, -0.44f}));
				const float weight = std::exp(3.0f * (front - nearest) / cloud.mWidth * 8.0f);		// the puffs in front, blended where they meet
				light = nearest == 0.0f && light == 0.0f ? lit : (light + lit * weight) / (1.0f + weight);
				nearest = std::max(nearest, front);
			}
			const float above = (place.y - cloud.mBase) / cloud.mHeight;
			cover *= SmoothStep(-0.10f, 0.07f, above);		// the flat base
			light = Clamp01(light * 0.75f + 0.45f * above);
			const float haze = 0.45f * (1.0f - Clamp01(cloud.mBase / 18.0f));
			Color puff = Blend(Blend(inSky._CloudShade, inSky._CloudLight, light), inSky._Horizon, haze);
			puff.a = cover;
			color = Over(color, puff);
		}
		const float grain = (Hash(static_cast<uint32_t>(p.x), static_cast<uint32_t>(p.y)) - 0.5f) / 255.0f;		// no bands in the soft colours
		return Color{color.r + grain, color.g + grain, color.b + grain, 1.0f};
	});
	return picture;
}

MeshData SkyDome()
{
	MeshBuilder mesh("sky");
	static constexpr int cAround = 48;
	static constexpr float cHeights[] = {cLowest, 0.0f, 6.0f, 12.0f, 20.0f, 30.0f, cHighest, 65.0f, 90.0f};
	std::vector<uint32_t> before;
	for (const float height : cHeights)
	{
		std::vector<uint32_t> row;
		for (int i = 0; i <= cAround; ++i)
		{
			const float turn = 360.0f * static_cast<float>(i) / cAround - 180.0f;
			const Vec3 direction = Quat::FromEuler(-height, turn, 0.0f) * Vec3::Forward();
			row.push_back(mesh.Corner(direction * cDistance, -direction, {turn / cWide + 0.5f, std::clamp((height - cLowest) / (cHighest - cLowest), 0.002f, 0.998f)}));
		}
		for (int i = 0; !before.empty() && i < cAround; ++i)
			mesh.Quad(before[i], row[i], row[i + 1], before[i + 1]);
		before = std::move(row);
	}
	return mesh.Finish();
}
