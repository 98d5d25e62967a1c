#include "world/Recipes.h"

#include "common/Maker.h"
#include "common/MeshBuilder.h"
#include "common/Noise.h"

void CurveConeRecipe::Make(MadeAssets& outAssets) const
{
	constexpr int cRows = 16;
	constexpr float cFrom = 0.35f, cTo = 5.0f, cHalfWidth = 0.16f;		// metres from the ball's middle
	static constexpr float cAcross[] = {-1.0f, -0.8f, 0.8f, 1.0f};		// it has soft edges

	MeshBuilder cone("curve_cone");
	std::vector<uint32_t> before;
	for (int row = 0; row <= cRows; ++row)
	{
		const float part = static_cast<float>(row) / cRows;
		std::vector<uint32_t> corners;
		for (const float x : cAcross)
		{
			cone.mColor = _Color;
			cone.mColor.a = std::abs(x) == 1.0f ? 0.0f : 0.75f * (1.0f - part) * SmoothStep(0.0f, 0.15f, part);
			corners.push_back(cone.Corner({x * cHalfWidth * (0.5f + part), 0.0f, Blend(cFrom, cTo, part)}, Vec3::Up()));
		}
		for (size_t i = 0; row > 0 && i + 1 < corners.size(); ++i)
			cone.Quad(before[i], corners[i], corners[i + 1], before[i + 1]);
		before = std::move(corners);
	}

	MeshData mesh = cone.Finish();
	for (const auto& [name, power] : {std::pair("Accuracy", 1.0f), std::pair("Curve", 2.0f)})		// wide from the start on, or more and more
	{
		MeshData::BlendShape shape{name};
		for (const MeshData::Vertex& vertex : mesh.mVertices)
		{
			const float part = (vertex.mPosition.z - cFrom) / (cTo - cFrom);
			shape.mMoves.push_back({vertex.mPosition.x / cHalfWidth * 0.7f * std::pow(part, power), 0.0f, 0.0f});
			shape.mNormalMoves.emplace_back();
		}
		mesh.mBlendShapes.push_back(std::move(shape));
	}
	outAssets.Add(mesh, "match/curve_cone_mesh");
}
