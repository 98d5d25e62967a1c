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

/// Fast movers leave few points: between two of them the ribbon bends from one's direction to the other's.
static Vec3 Bent(Vec3 inFrom, Vec3 inFromDirection, Vec3 inTo, Vec3 inToDirection, float inPart)
{
	const float t = inPart, length = Distance(inFrom, inTo), rest = 1.0f - t;
	return inFrom * (rest * rest * (1.0f + 2.0f * t)) + inTo * (t * t * (3.0f - 2.0f * t)) + (inFromDirection * (t * rest * rest) - inToDirection * (t * t * rest)) * length;
}

void Trail::Build(AirMesh& outMesh) const
{
	constexpr int cPieces = 4;										// between two points
	if (mPoints.empty() || _Time <= 0.0f)
		return;
	const double now = Time::pGameExact();
	std::vector<Point> way{{Head(), now}};
	for (const Point& point : mPoints)
		if (Distance(way.back().mPosition, point.mPosition) > 1e-4f)
			way.push_back(point);
	const auto direction = [&](size_t inPoint) {
		return (way[std::min(inPoint + 1, way.size() - 1)].mPosition - way[inPoint > 0 ? inPoint - 1 : 0].mPosition).Normalised();
	};

	std::vector<AirMesh::RibbonPoint> points;
	const auto add = [&](Vec3 inPosition, double inTime) {
		const float age = static_cast<float>((now - inTime) / _Time);
		points.push_back({inPosition, 0.5f * Blend(_StartWidth, _EndWidth, age), Blend(_StartColor, _EndColor, age)});
	};
	for (size_t i = 0; i + 1 < way.size(); ++i)
		for (int piece = 0; piece < cPieces; ++piece)
		{
			const float part = static_cast<float>(piece) / cPieces;
			add(Bent(way[i].mPosition, direction(i), way[i + 1].mPosition, direction(i + 1), part), std::lerp(way[i].mTime, way[i + 1].mTime, part));
		}
	add(way.back().mPosition, way.back().mTime);
	outMesh.AddRibbon(points);
}

AssetOf<Material> Trail::StandardMaterial() const
{
	return Material::Standard("Unlit/See-through");
}
