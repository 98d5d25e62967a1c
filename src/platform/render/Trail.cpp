#include "platform/render/Trail.h"

#include "platform/core/Time.h"
#include "platform/render/AirMesh.h"

REGISTER(Trail)

static constexpr size_t cMostPoints = 256;

void Trail::Enabled()
{
	Clear();
}

void Trail::Clear()
{
	mPoints.clear();
}

Vec3 Trail::Head() const
{
	return pTransform().pShownMatrix().Point({});
}

void Trail::Advance()
{
	const double now = Time::pGameExact();
	const Vec3 head = Head();
	if (mPoints.empty() || Distance(mPoints.front().mPosition, head) >= _LeastStep)
		mPoints.push_front({head, now});
	while (!mPoints.empty() && (now - mPoints.back().mTime > _Time || mPoints.size() > cMostPoints))
		mPoints.pop_back();
}

Bounds Trail::pBounds() const
{
	Bounds bounds;
	if (mPoints.empty())
		return bounds;
	bounds.Add(Head());
	for (const Point& point : mPoints)
		bounds.Add(point.mPosition);
	const float reach = std::max(_StartWidth, _EndWidth) * 0.5f;
	return {bounds.mMin - Vec3{reach, reach, reach}, bounds.mMax + Vec3{reach, reach, reach}};
}

void Trail::Build(AirMesh& outMesh) const
{
	if (mPoints.empty() || _Time <= 0.0f)
		return;
	const double now = Time::pGameExact();
	std::vector<AirMesh::RibbonPoint> points;
	const auto add = [&](Vec3 inPosition, float inAge) {
		if (points.empty() || Distance(points.back().mPosition, inPosition) > 1e-4f)
			points.push_back({inPosition, 0.5f * Blend(_StartWidth, _EndWidth, inAge), Blend(_StartColor, _EndColor, inAge)});
	};
	add(Head(), 0.0f);
	for (const Point& point : mPoints)
		add(point.mPosition, static_cast<float>((now - point.mTime) / _Time));
	outMesh.AddRibbon(points);
}

AssetOf<Material> Trail::StandardMaterial() const
{
	return Material::Standard("Unlit/See-through");
}
