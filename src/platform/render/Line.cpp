#include "platform/render/Line.h"

#include "platform/render/AirMesh.h"

REGISTER(Line)

Bounds Line::pBounds() const
{
	Bounds bounds;
	for (const Vec3 point : _Points)
		bounds.Add(point);
	if (bounds.IsEmpty())
		return bounds;
	const float reach = std::max(_Width, _EndWidth) * 0.5f;
	bounds = {bounds.mMin - Vec3{reach, reach, reach}, bounds.mMax + Vec3{reach, reach, reach}};
	return _InWorld ? bounds : bounds.Transformed(pTransform().pShownMatrix());
}

void Line::Build(AirMesh& outMesh) const
{
	const Matrix place = _InWorld ? Matrix() : pTransform().pShownMatrix();
	std::vector<AirMesh::RibbonPoint> points;
	for (size_t i = 0; i < _Points.size(); ++i)
	{
		const float part = static_cast<float>(i) / static_cast<float>(std::max<size_t>(_Points.size() - 1, 1));
		const float width = Blend(_Width, _EndWidth < 0.0f ? _Width : _EndWidth, part);
		points.push_back({place.Point(_Points[i]), 0.5f * width, Blend(_StartColor, _EndColor, part)});
	}
	outMesh.AddRibbon(points);
}

AssetOf<Material> Line::StandardMaterial() const
{
	return Material::Standard("Unlit/See-through");
}
