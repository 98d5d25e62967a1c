#include "world/Fans.h"

#include "common/Noise.h"

#include <array>

// Each fan is a small round figure, modelled from solids and painted once from the front. The picture's channels say how much
// of the skin, the shirt and a third colour (hair, hat) a place shows; the crowd's shader fills in the colours.

namespace
{
	struct Solid
	{
		enum Kind { Ball, Bar, Ring } mKind;
		Vec3 mA, mB;										// middle and half size; ends of the bar; middle and axis
		float mRadius, mThickness;							// of a ring; a bar has a radius at each end
		int mChannel;										// of the picture; 3 is black
		float mBright = 1.0f;

		float Distance(Vec3 p) const
		{
			switch (mKind)
			{
			case Ball:
			{
				const Vec3 scaled{(p.x - mA.x) / mB.x, (p.y - mA.y) / mB.y, (p.z - mA.z) / mB.z};
				return (scaled.Length() - 1.0f) * std::min({mB.x, mB.y, mB.z});
			}
			case Bar:
			{
				const Vec3 along = mB - mA;
				const float t = Clamp01((p - mA).Dot(along) / along.LengthSquared());
				return ::Distance(p, mA + along * t) - Blend(mRadius, mThickness, t);
			}
			default:
			{
				const Vec3 from = p - mA;
				const float height = from.Dot(mB), flat = (from - mB * height).Length() - mRadius;
				return std::sqrt(height * height + flat * flat) - mThickness;
			}
			}
		}
	};

	constexpr int cShirt = 0, cSkin = 1, cThird = 2, cBlack = 3;
	using Figure = std::vector<Solid>;

	void Arm(Figure& outFigure, float inSide, Vec3 inElbow, Vec3 inHand, bool inLongSleeve)
	{
		const Vec3 shoulder{inSide * 0.19f, 0.41f, 0.0f};
		const Vec3 elbow{inSide * inElbow.x, inElbow.y, inElbow.z}, hand{inSide * inHand.x, inHand.y, inHand.z};
		outFigure.push_back({Solid::Bar, shoulder, elbow, 0.075f, 0.062f, cShirt});
		outFigure.push_back({Solid::Bar, elbow, hand, inLongSleeve ? 0.058f : 0.050f, 0.042f, inLongSleeve ? cShirt : cSkin});
		outFigure.push_back({Solid::Ball, hand, {0.055f, 0.06f, 0.05f}, 0.0f, 0.0f, cSkin});
	}

	/// The person stays the same in both postures.
	Figure FanFigure(uint32_t inPerson, bool inCheers)
	{
		const auto chance = [&](uint32_t inWhat) { return Hash(inPerson, inWhat, 77); };
		const float wide = 0.92f + 0.2f * chance(1), tilt = (chance(2) - 0.5f) * 0.05f;
		const bool longSleeve = chance(3) < 0.35f;
		Figure figure;
		for (const float side : {-1.0f, 1.0f})
			figure.push_back({Solid::Bar, {side * 0.075f * wide, 0.02f, 0.0f}, {side * 0.07f, 0.36f, 0.0f}, 0.125f * wide, 0.135f, cShirt});
		figure.push_back({Solid::Bar, {-0.13f, 0.41f, 0.0f}, {0.13f, 0.41f, 0.0f}, 0.095f, 0.095f, cShirt});
		figure.push_back({Solid::Bar, {0.0f, 0.44f, 0.0f}, {0.0f, 0.56f, 0.0f}, 0.055f, 0.055f, cSkin});

		const Vec3 head{tilt, 0.68f, -0.01f};
		figure.push_back({Solid::Ball, head, {0.125f, 0.145f, 0.13f}, 0.0f, 0.0f, cSkin});
		for (const float side : {-1.0f, 1.0f})
		{
			figure.push_back({Solid::Ball, head + Vec3{side * 0.048f, 0.012f, -0.118f}, {0.017f, 0.024f, 0.012f}, 0.0f, 0.0f, cBlack});
			figure.push_back({Solid::Ball, head + Vec3{side * 0.125f, -0.01f, 0.01f}, {0.022f, 0.032f, 0.02f}, 0.0f, 0.0f, cSkin});
		}
		if (inCheers)										// an open mouth
			figure.push_back({Solid::Ball, head + Vec3{0.0f, -0.062f, -0.108f}, {0.036f, 0.028f, 0.016f}, 0.0f, 0.0f, cBlack, 1.6f});
		else
			figure.push_back({Solid::Bar, head + Vec3{-0.03f, -0.055f, -0.112f}, head + Vec3{0.03f, -0.055f, -0.112f}, 0.008f, 0.008f, cBlack, 1.6f});

		switch (const int hair = static_cast<int>(chance(4) * 8.0f); hair)
		{
		case 0: break;										// none
		case 1:												// long
			for (const float side : {-1.0f, 1.0f})
				figure.push_back({Solid::Bar, head + Vec3{side * 0.10f, 0.03f, 0.03f}, head + Vec3{side * 0.125f, -0.19f, 0.04f}, 0.055f, 0.045f, cThird});
			figure.push_back({Solid::Ball, head + Vec3{0.0f, 0.05f, 0.025f}, {0.142f, 0.125f, 0.135f}, 0.0f, 0.0f, cThird});
			break;
		case 2:												// round and full
			figure.push_back({Solid::Ball, head + Vec3{0.0f, 0.075f, 0.03f}, {0.185f, 0.155f, 0.15f}, 0.0f, 0.0f, cThird});
			break;
		case 3:												// a cap with its peak
			figure.push_back({Solid::Ball, head + Vec3{0.0f, 0.055f, 0.01f}, {0.138f, 0.105f, 0.138f}, 0.0f, 0.0f, cShirt, 1.1f});
			figure.push_back({Solid::Ball, head + Vec3{0.0f, 0.05f, -0.14f}, {0.10f, 0.014f, 0.08f}, 0.0f, 0.0f, cShirt, 0.9f});
			break;
		case 4:												// a woollen hat with a bobble
			figure.push_back({Solid::Ball, head + Vec3{0.0f, 0.07f, 0.01f}, {0.14f, 0.12f, 0.14f}, 0.0f, 0.0f, cShirt});
			figure.push_back({Solid::Ring, head + Vec3{0.0f, 0.05f, 0.0f}, {0.0f, 1.0f, 0.0f}, 0.125f, 0.026f, cThird});
			figure.push_back({Solid::Ball, head + Vec3{0.0f, 0.21f, 0.01f}, {0.042f, 0.042f, 0.042f}, 0.0f, 0.0f, cThird});
			break;
		case 5:												// a bun
			figure.push_back({Solid::Ball, head + Vec3{0.0f, 0.17f, 0.05f}, {0.06f, 0.055f, 0.055f}, 0.0f, 0.0f, cThird});
			[[fallthrough]];
		default:											// short
			figure.push_back({Solid::Ball, head + Vec3{0.012f * (hair - 6), 0.055f, 0.03f}, {0.134f, 0.115f, 0.132f}, 0.0f, 0.0f, cThird});
		}

		const bool scarf = chance(5) < 0.45f;
		const float pose = chance(6);
		if (!inCheers)
		{
			if (pose < 0.35f)								// hands in the lap
				for (const float side : {-1.0f, 1.0f})
					Arm(figure, side, {0.27f, 0.18f, -0.02f}, {0.10f, 0.05f, -0.16f}, longSleeve);
			else if (pose < 0.6f)							// arms folded
				for (const float side : {-1.0f, 1.0f})
					Arm(figure, side, {0.25f, 0.20f, -0.08f}, {-0.04f * side, 0.27f + 0.03f * side, -0.19f}, longSleeve);
			else if (pose < 0.8f)							// clapping
				for (const float side : {-1.0f, 1.0f})
					Arm(figure, side, {0.27f, 0.22f, -0.08f}, {0.045f, 0.42f, -0.24f}, longSleeve);
			else											// one hand at the chin
			{
				Arm(figure, -1.0f, {0.26f, 0.18f, -0.05f}, {-0.02f, 0.20f, -0.18f}, longSleeve);
				Arm(figure, 1.0f, {0.24f, 0.20f, -0.14f}, {0.07f, 0.52f, -0.17f}, longSleeve);
			}
			if (scarf)
			{
				figure.push_back({Solid::Ring, {0.0f, 0.50f, -0.01f}, Vec3{0.0f, 1.0f, -0.25f}.Normalised(), 0.095f, 0.042f, cThird, 1.1f});
				figure.push_back({Solid::Bar, {0.07f, 0.46f, -0.12f}, {0.09f, 0.22f, -0.17f}, 0.038f, 0.042f, cThird, 1.1f});
			}
			return figure;
		}
		if (scarf && pose < 0.6f)							// the scarf stretched above the head
		{
			for (const float side : {-1.0f, 1.0f})
				Arm(figure, side, {0.27f, 0.64f, 0.0f}, {0.27f, 0.90f, -0.02f}, longSleeve);
			for (int i = 0; i < 6; ++i)
			{
				const float x = -0.30f + 0.10f * static_cast<float>(i);
				figure.push_back({Solid::Bar, {x, 0.92f, -0.03f}, {x + 0.10f, 0.92f, -0.03f}, 0.045f, 0.045f, i % 2 == 0 ? cShirt : cThird, 1.1f});
			}
		}
		else if (pose < 0.75f)								// both arms up
			for (const float side : {-1.0f, 1.0f})
				Arm(figure, side, {0.27f, 0.64f, -0.02f}, {0.25f + 0.05f * chance(7), 0.90f + 0.05f * chance(8), -0.04f}, longSleeve);
		else												// a fist in the air
		{
			Arm(figure, chance(9) < 0.5f ? -1.0f : 1.0f, {0.27f, 0.66f, -0.03f}, {0.22f, 0.94f, -0.06f}, longSleeve);
			Arm(figure, chance(9) < 0.5f ? 1.0f : -1.0f, {0.27f, 0.22f, -0.06f}, {0.14f, 0.40f, -0.20f}, longSleeve);
		}
		return figure;
	}

	/// The surface that is met first, seen along +z; none past the figure.
	std::optional<std::pair<Vec3, const Solid*>> Meet(const Figure& inFigure, Vec2 inPlace)
	{
		Vec3 p{inPlace.x, inPlace.y, -0.45f};
		while (p.z < 0.3f)
		{
			float nearest = 1.0f;
			const Solid* solid = nullptr;
			for (const Solid& one : inFigure)
				if (const float distance = one.Distance(p); distance < nearest)
					nearest = distance, solid = &one;
			if (nearest < 0.0015f)
				return std::pair(p, solid);
			p.z += std::max(nearest * 0.9f, 0.001f);
		}
		return std::nullopt;
	}

	float Nearest(const Figure& inFigure, Vec3 p)
	{
		float nearest = 1.0f;
		for (const Solid& one : inFigure)
			nearest = std::min(nearest, one.Distance(p));
		return nearest;
	}

	Color Shade(const Figure& inFigure, Vec3 p, const Solid& inSolid)
	{
		const float step = 0.002f, here = inSolid.Distance(p);
		const Vec3 normal = Vec3{inSolid.Distance(p + Vec3{step, 0, 0}) - here, inSolid.Distance(p + Vec3{0, step, 0}) - here,
								 inSolid.Distance(p + Vec3{0, 0, step}) - here}.Normalised();
		const Vec3 toSun = Vec3{-0.5f, 0.8f, -0.6f}.Normalised();
		const float sun = Clamp01(normal.Dot(toSun) * 0.75f + 0.25f), sky = 0.5f + 0.5f * normal.y;
		const float open = Clamp01(0.35f + Nearest(inFigure, p + normal * 0.06f) / 0.06f * 0.65f);		// folds are darker
		const float light = inSolid.mBright * open * (0.30f + 0.52f * sun + 0.18f * sky);
		Color color{0.0f, 0.0f, 0.0f, 1.0f};
		if (inSolid.mChannel == cBlack)
			color.g = 0.18f * inSolid.mBright;
		else
			(&color.r)[inSolid.mChannel] = std::min(light, 1.0f);
		return color;
	}
}

Painting FansPicture(const std::vector<Color>& inSkins, const std::vector<Color>& inThirds)
{
	static constexpr int cFine = 2, cPixels = Fans::cCellPixels * cFine;
	Painting picture(Fans::cColumns * cPixels, Fans::cColumns * cPixels);
	const int people = Fans::cColumns * Fans::cColumns / 2;
	InParallel(people * 2, [&](int inCell) {
		const Figure figure = FanFigure(static_cast<uint32_t>(inCell % people), inCell >= people);
		const int left = inCell % Fans::cColumns * cPixels, low = inCell / Fans::cColumns * cPixels;
		for (int y = 0; y < cPixels; ++y)
			for (int x = 0; x < cPixels; ++x)
			{
				const float metres = Fans::cCellSize / cPixels;
				const Vec2 place{(x + 0.5f) * metres - Fans::cCellSize * 0.5f, (y + 0.5f) * metres - Fans::cBelow};
				if (std::min(x, y) > 2 && std::max(x, y) < cPixels - 3)
					if (const auto met = Meet(figure, place))
						picture.At(left + x, low + y) = Shade(figure, met->first, *met->second);
			}
	});
	Painting small = picture.Shrunk(cFine);
	small.SpreadColors(4);

	// The lowest rows of the picture are free; they hold the colours of skins and of hair and hats.
	for (const auto& [colors, row] : {std::pair(&inSkins, 0), std::pair(&inThirds, 1)})
		for (int x = 0; x < small.pWidth(); ++x)
			small.At(x, row) = (*colors)[static_cast<size_t>(x) * colors->size() / static_cast<size_t>(small.pWidth())];
	return small;
}

Painting FansRowPicture(const Painting& inFans)
{
	static constexpr int cSeat = 64, cHeight = 128;			// pixels
	Painting row(Fans::cRowPeople * cSeat, cHeight);
	const float scale = static_cast<float>(Fans::cCellPixels) / cHeight;
	for (int person = 0; person < Fans::cRowPeople; ++person)
	{
		const auto chance = [&](uint32_t inWhat) { return Hash(static_cast<uint32_t>(person), inWhat, 60); };
		const bool wearsOther = chance(1) < 0.15f;
		const float skin = 0.55f + 0.45f * chance(2), hair = 0.15f + 0.3f * chance(3);
		const int cell = (person * 5 + 3) % Fans::cPeople, left = cell % Fans::cColumns * Fans::cCellPixels, low = cell / Fans::cColumns * Fans::cCellPixels;
		const int middle = person * cSeat + cSeat / 2;
		for (int y = 2; y < cHeight; ++y)
			for (int x = -cHeight / 2; x < cHeight / 2; ++x)
			{
				const Color& part = inFans.At(left + static_cast<int>((static_cast<float>(x) + cHeight * 0.5f) * scale), low + static_cast<int>(static_cast<float>(y) * scale));
				const Color color{wearsOther ? 0.0f : part.r, part.g * skin + part.b * hair, wearsOther ? part.r : 0.0f, part.a};
				Color& pixel = row.At((middle + x + row.pWidth()) % row.pWidth(), y);
				pixel = Over(pixel, color);
			}
	}
	row.SpreadColors(4);
	for (int x = 0; x < row.pWidth(); ++x)
		row.At(x, 0) = inFans.At(x * inFans.pWidth() / row.pWidth(), 0);
	return row;
}
