#include "platform/render/AirMesh.h"

uint32_t AirMesh::Packed(Color inColor)
{
	const auto byte = [](float inValue) { return static_cast<uint32_t>(Clamp01(inValue) * 255.0f + 0.5f); };
	return byte(inColor.r) | byte(inColor.g) << 8 | byte(inColor.b) << 16 | byte(inColor.a) << 24;
}

void AirMesh::AddQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d)
{
	const auto first = static_cast<uint32_t>(mVertices.size());
	mVertices.insert(mVertices.end(), {a, b, c, d});
	mIndices.insert(mIndices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void AirMesh::AddRibbon(const std::vector<RibbonPoint>& inPoints)
{
	if (inPoints.size() < 2)
		return;
	for (size_t i = 0; i < inPoints.size(); ++i)
	{
		const RibbonPoint& point = inPoints[i];
		const Vec3 before = inPoints[i > 0 ? i - 1 : 0].mPosition, after = inPoints[std::min(i + 1, inPoints.size() - 1)].mPosition;
		const Vec3 along = (after - before).Normalised();
		const float u = static_cast<float>(i) / static_cast<float>(inPoints.size() - 1);
		const uint32_t color = Packed(point.mColor);
		const auto first = static_cast<uint32_t>(mVertices.size());
		if (i > 0)
			mIndices.insert(mIndices.end(), {first - 2, first - 1, first, first, first - 1, first + 1});
		mVertices.push_back({point.mPosition, {u, 0.0f}, color, {along.x, along.y, along.z, -point.mHalfWidth}});
		mVertices.push_back({point.mPosition, {u, 1.0f}, color, {along.x, along.y, along.z, point.mHalfWidth}});
	}
}
