#include "world/Recipes.h"

#include "common/Maker.h"
#include "common/MeshBuilder.h"
#include "common/Noise.h"
#include "common/Painting.h"

static constexpr float cRadius = 0.11f;
static constexpr int cFacePixels = 256, cRim = 8;			// the rim around each face shows what lies beyond its edge, for small mip maps

namespace
{
	/// The sphere is a swollen cube: six square faces, three beside each other in two rows of the picture.
	struct CubeFace
	{
		Vec3 mMiddle, mRight, mUp;
	};
	constexpr CubeFace cFaces[6] = {{{0, 0, -1}, {1, 0, 0}, {0, 1, 0}}, {{1, 0, 0}, {0, 0, 1}, {0, 1, 0}}, {{0, 0, 1}, {-1, 0, 0}, {0, 1, 0}},
									{{-1, 0, 0}, {0, 0, -1}, {0, 1, 0}}, {{0, 1, 0}, {1, 0, 0}, {0, 0, 1}}, {{0, -1, 0}, {1, 0, 0}, {0, 0, -1}}};

	/// A direction from a place on a face, -1 to 1; equal steps are equal angles.
	Vec3 Direction(const CubeFace& inFace, Vec2 inPlace)
	{
		return (inFace.mMiddle + inFace.mRight * std::tan(inPlace.x * cPi / 4.0f) + inFace.mUp * std::tan(inPlace.y * cPi / 4.0f)).Normalised();
	}

	struct Panel
	{
		Vec3 mMiddle;
		float mDistance;									// of its plane from the centre
		bool mIsPatch;
		std::vector<Vec3> mSeams;							// planes through the centre, one towards each neighbour
	};

	std::vector<Panel> Panels()
	{
		const float g = (1.0f + std::sqrt(5.0f)) / 2.0f;
		std::vector<Vec3> corners;							// of an icosahedron: the middles of the pentagons
		for (const float a : {-1.0f, 1.0f})
			for (const float b : {-g, g})
				for (const Vec3 corner : {Vec3{0, a, b}, Vec3{a, b, 0}, Vec3{b, 0, a}})
					corners.push_back(corner.Normalised());

		std::vector<Panel> panels;
		for (const Vec3 corner : corners)
			panels.push_back({corner, 2.327438f, true});
		const float near = 0.6f;							// cosine between neighbours is 0.447, between others negative
		for (size_t a = 0; a < corners.size(); ++a)
			for (size_t b = a + 1; b < corners.size(); ++b)
				for (size_t c = b + 1; c < corners.size(); ++c)
					if (corners[a].Dot(corners[b]) > 1.0f - near && corners[b].Dot(corners[c]) > 1.0f - near && corners[a].Dot(corners[c]) > 1.0f - near)
						panels.push_back({(corners[a] + corners[b] + corners[c]).Normalised(), 2.267284f, false});
		for (Panel& panel : panels)
			for (const Panel& other : panels)
				if (&other != &panel && other.mMiddle.Dot(panel.mMiddle) > 0.6f)
					panel.mSeams.push_back((panel.mMiddle * other.mDistance - other.mMiddle * panel.mDistance).Normalised());
		return panels;
	}
}

void BallRecipe::Make(MadeAssets& outAssets) const
{
	const std::vector<Panel> panels = Panels();
	const Quat turn = Quat::FromEuler(18.0f, 25.0f, 10.0f);	// a patch looks at the kicker, a little off the middle

	const auto colorAt = [&](Vec3 inDirection) {
		const Vec3 d = turn * inDirection;
		const Panel* own = nullptr;							// the panel whose plane the ray meets first
		for (const Panel& panel : panels)
			if (d.Dot(panel.mMiddle) > 0.0f && (!own || panel.mDistance / d.Dot(panel.mMiddle) < own->mDistance / d.Dot(own->mMiddle)))
				own = &panel;
		float edge = 1.0f;									// angle to the nearest seam
		for (const Vec3 seam : own->mSeams)
			edge = std::min(edge, std::abs(d.Dot(seam)));
		const float millimetres = edge * cRadius * 1000.0f;
		Color panel = own->mIsPatch ? _Patch : _Leather;
		if (!own->mIsPatch && _Ring.a > 0.0f)
		{
			const float away = std::acos(std::min(d.Dot(own->mMiddle), 1.0f)) * cRadius * 1000.0f;
			panel = Blend(panel, _Ring, SmoothStep(2.6f, 1.9f, std::abs(away - 15.0f)));
		}
		const float swell = own->mIsPatch ? 1.0f + 0.25f * (1.0f - SmoothStep(0.5f, 5.0f, millimetres))		// dark leather catches light at its edge
										  : 1.0f - 0.16f * (1.0f - SmoothStep(0.5f, 6.0f, millimetres));
		return Blend(_Seam, Shaded(panel, swell), SmoothStep(0.35f, 0.95f, millimetres));
	};

	Painting picture(3 * cFacePixels, 2 * cFacePixels);
	picture.Paint([&](Vec2 p, Color) {
		const int column = static_cast<int>(p.x) / cFacePixels, row = static_cast<int>(p.y) / cFacePixels;
		const Vec2 inCell = p - Vec2{static_cast<float>(column), static_cast<float>(row)} * static_cast<float>(cFacePixels);
		const float half = cFacePixels / 2.0f;
		Color color = colorAt(Direction(cFaces[row * 3 + column], (inCell - Vec2{half, half}) / (half - cRim)));
		color.a = 1.0f;
		return color;
	});

	MeshBuilder mesh(_Name);
	static constexpr int cSteps = 16;
	for (int f = 0; f < 6; ++f)
	{
		uint32_t corners[cSteps + 1][cSteps + 1];
		for (int y = 0; y <= cSteps; ++y)
			for (int x = 0; x <= cSteps; ++x)
			{
				const Vec2 place{2.0f * x / cSteps - 1.0f, 2.0f * y / cSteps - 1.0f};
				const Vec3 direction = Direction(cFaces[f], place);
				const float half = cFacePixels / 2.0f;
				const Vec2 pixel = Vec2{(f % 3 + 0.5f) * cFacePixels, (f / 3 + 0.5f) * cFacePixels} + place * (half - cRim);
				corners[y][x] = mesh.Corner(direction * cRadius, direction, {pixel.x / picture.pWidth(), pixel.y / picture.pHeight()});
			}
		for (int y = 0; y < cSteps; ++y)
			for (int x = 0; x < cSteps; ++x)
				mesh.Quad(corners[y][x], corners[y + 1][x], corners[y + 1][x + 1], corners[y][x + 1]);
	}
	outAssets.Add(mesh.Finish(), "balls/" + _Name + "_mesh");
	outAssets.Add(picture, "balls/" + _Name + "_picture");
	outAssets.Add("{\"shader\": \"Lit/Ball\", \"_MainTex\": \"balls/" + _Name + "_picture\", \"_Gloss\": 0.35}\n", "balls/" + _Name + ".material.json");
	outAssets.Add("{\"name\": \"" + _Name + "\", \"components\": [{\"class\": \"MeshRenderer\", \"_CastsShadows\": false, \"_Mesh\": \"balls/" + _Name + "_mesh\", \"_Materials\": [\"balls/" + _Name +
				  "\"]}], \"children\": [{\"name\": \"Trail\", \"layer\": \"Signs\", \"components\": [{\"class\": \"Trail\", \"enabled\": false, \"_Time\": 0.5, \"_StartWidth\": 0.26, \"_EndWidth\": 0.08, \"_EndColor\": \"FFFFFF\", \"_Materials\": [\"effects/ball_trail\"]}]}]}\n",
				  "balls/" + _Name + "_ball.object.json");
}
