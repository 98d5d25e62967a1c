#pragma once

#include "platform/core/Maths.h"

// Distances to simple solids, negative inside. Metres.

/// Two balls and everything between them.
inline float RoundConeDistance(Vec3 p, Vec3 a, Vec3 b, float ra, float rb)
{
	const Vec3 axis = b - a;
	const float length2 = axis.LengthSquared(), narrowing = ra - rb;
	const float slope2 = length2 - narrowing * narrowing;
	if (slope2 <= 0.0f)												// one ball holds the other
		return ra > rb ? (p - a).Length() - ra : (p - b).Length() - rb;

	const Vec3 pa = p - a;
	const float y = pa.Dot(axis), z = y - length2;
	const float x2 = (pa * length2 - axis * y).LengthSquared();
	const float y2 = y * y * length2, z2 = z * z * length2;
	const float k = (narrowing < 0.0f ? -1.0f : 1.0f) * narrowing * narrowing * x2;
	if ((z < 0.0f ? -1.0f : 1.0f) * slope2 * z2 > k)
		return std::sqrt(x2 + z2) / length2 - rb;
	if ((y < 0.0f ? -1.0f : 1.0f) * slope2 * y2 < k)
		return std::sqrt(x2 + y2) / length2 - ra;
	return (std::sqrt(x2 * slope2 / length2) + y * narrowing) / length2 - ra;
}

/// An ellipsoid about the origin; good near its surface.
inline float EllipsoidDistance(Vec3 p, Vec3 r)
{
	const Vec3 q{p.x / r.x, p.y / r.y, p.z / r.z};
	const float k0 = q.Length();
	const float k1 = Vec3{q.x / r.x, q.y / r.y, q.z / r.z}.Length();
	return k1 > 1e-6f ? k0 * (k0 - 1.0f) / k1 : -std::min({r.x, r.y, r.z});
}

inline float BoxDistance(Vec3 p, Vec3 inHalfSize, float inEdge)		// edges rounded by the last one
{
	const Vec3 q = Vec3{std::abs(p.x), std::abs(p.y), std::abs(p.z)} - inHalfSize + Vec3::One() * inEdge;
	const Vec3 outside{std::max(q.x, 0.0f), std::max(q.y, 0.0f), std::max(q.z, 0.0f)};
	return outside.Length() + std::min(std::max({q.x, q.y, q.z}), 0.0f) - inEdge;
}

inline float RingDistance(Vec3 p, float inRadius, float inThickness)	// about the y axis
{
	return Vec2{Vec2{p.x, p.z}.Length() - inRadius, p.y}.Length() - inThickness;
}

/// The smaller of two distances, with the crease between them filled over a width.
inline float SoftMin(float a, float b, float inWidth)
{
	const float gap = std::max(inWidth - std::abs(a - b), 0.0f);
	return std::min(a, b) - (inWidth > 0.0f ? gap * gap * 0.25f / inWidth : 0.0f);
}
inline float SoftMax(float a, float b, float inWidth)					{ return -SoftMin(-a, -b, inWidth); }
