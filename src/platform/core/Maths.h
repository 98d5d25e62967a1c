#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>

// Metres, degrees, seconds. Left-handed: +x right, +y up, +z towards the goal; a positive yaw turns +z towards +x.

constexpr float cPi = 3.14159265358979f;
constexpr float cDegToRad = cPi / 180.0f;
constexpr float cRadToDeg = 180.0f / cPi;

struct Vec2
{
	float x = 0.0f, y = 0.0f;

	constexpr Vec2 operator+(Vec2 v) const		{ return {x + v.x, y + v.y}; }
	constexpr Vec2 operator-(Vec2 v) const		{ return {x - v.x, y - v.y}; }
	constexpr Vec2 operator*(float s) const		{ return {x * s, y * s}; }
	constexpr Vec2 operator*(Vec2 v) const		{ return {x * v.x, y * v.y}; }
	constexpr Vec2 operator/(float s) const		{ return {x / s, y / s}; }
	constexpr Vec2 operator-() const			{ return {-x, -y}; }
	constexpr Vec2& operator+=(Vec2 v)			{ x += v.x; y += v.y; return *this; }
	constexpr Vec2& operator-=(Vec2 v)			{ x -= v.x; y -= v.y; return *this; }
	constexpr Vec2& operator*=(float s)			{ x *= s; y *= s; return *this; }
	constexpr bool operator==(const Vec2&) const = default;

	constexpr float Dot(Vec2 v) const			{ return x * v.x + y * v.y; }
	constexpr float LengthSquared() const		{ return Dot(*this); }
	float Length() const						{ return std::sqrt(LengthSquared()); }
	Vec2 Normalised() const						{ const float l = Length(); return l > 1e-5f ? *this / l : Vec2{}; }	// zero stays zero
};

struct Vec3
{
	float x = 0.0f, y = 0.0f, z = 0.0f;

	constexpr Vec3 operator+(Vec3 v) const		{ return {x + v.x, y + v.y, z + v.z}; }
	constexpr Vec3 operator-(Vec3 v) const		{ return {x - v.x, y - v.y, z - v.z}; }
	constexpr Vec3 operator*(float s) const		{ return {x * s, y * s, z * s}; }
	constexpr Vec3 operator*(Vec3 v) const		{ return {x * v.x, y * v.y, z * v.z}; }		// each member by its own
	constexpr Vec3 operator/(float s) const		{ return {x / s, y / s, z / s}; }
	constexpr Vec3 operator-() const			{ return {-x, -y, -z}; }
	constexpr Vec3& operator+=(Vec3 v)			{ x += v.x; y += v.y; z += v.z; return *this; }
	constexpr Vec3& operator-=(Vec3 v)			{ x -= v.x; y -= v.y; z -= v.z; return *this; }
	constexpr Vec3& operator*=(float s)			{ x *= s; y *= s; z *= s; return *this; }
	constexpr bool operator==(const Vec3&) const = default;

	constexpr float Dot(Vec3 v) const			{ return x * v.x + y * v.y + z * v.z; }
	constexpr Vec3 Cross(Vec3 v) const			{ return {y * v.z - z * v.y, z * v.x - x * v.z, x * v.y - y * v.x}; }
	constexpr float LengthSquared() const		{ return Dot(*this); }
	float Length() const						{ return std::sqrt(LengthSquared()); }
	Vec3 Normalised() const						{ const float l = Length(); return l > 1e-5f ? *this / l : Vec3{}; }	// zero stays zero
	constexpr Vec2 XY() const					{ return {x, y}; }
	constexpr Vec3 Flat() const					{ return {x, 0.0f, z}; }

	static constexpr Vec3 One()					{ return {1.0f, 1.0f, 1.0f}; }
	static constexpr Vec3 Right()				{ return {1.0f, 0.0f, 0.0f}; }
	static constexpr Vec3 Up()					{ return {0.0f, 1.0f, 0.0f}; }
	static constexpr Vec3 Forward()				{ return {0.0f, 0.0f, 1.0f}; }
};

struct Vec4
{
	float x = 0.0f, y = 0.0f, z = 0.0f, w = 0.0f;

	constexpr bool operator==(const Vec4&) const = default;
};

constexpr Vec2 operator*(float s, Vec2 v)		{ return v * s; }
constexpr Vec3 operator*(float s, Vec3 v)		{ return v * s; }
inline float Distance(Vec2 a, Vec2 b)			{ return (a - b).Length(); }
inline float Distance(Vec3 a, Vec3 b)			{ return (a - b).Length(); }

/// Red, green, blue and alpha, 0 to 1, as written on the screen (not linear).
struct Color
{
	float r = 1.0f, g = 1.0f, b = 1.0f, a = 1.0f;

	constexpr bool operator==(const Color&) const = default;
	constexpr Color operator*(Color c) const	{ return {r * c.r, g * c.g, b * c.b, a * c.a}; }
	static constexpr Color FromHex(uint32_t inRgb, float inAlpha = 1.0f)		// 0xF7F7F7
	{
		return {((inRgb >> 16) & 255) / 255.0f, ((inRgb >> 8) & 255) / 255.0f, (inRgb & 255) / 255.0f, inAlpha};
	}
};

// Numbers ------------------------------------------------------------------------------------------------------------

constexpr float Clamp01(float inValue)								{ return inValue > 0.0f ? (inValue < 1.0f ? inValue : 1.0f) : 0.0f; }	// not a number: 0
constexpr float BlendUnclamped(float a, float b, float t)			{ return a + (b - a) * t; }
constexpr float Blend(float a, float b, float t)					{ return BlendUnclamped(a, b, Clamp01(t)); }
constexpr Vec2 BlendUnclamped(Vec2 a, Vec2 b, float t)				{ return a + (b - a) * t; }
constexpr Vec2 Blend(Vec2 a, Vec2 b, float t)						{ return BlendUnclamped(a, b, Clamp01(t)); }
constexpr Vec3 BlendUnclamped(Vec3 a, Vec3 b, float t)				{ return a + (b - a) * t; }
constexpr Vec3 Blend(Vec3 a, Vec3 b, float t)						{ return BlendUnclamped(a, b, Clamp01(t)); }
constexpr Color BlendUnclamped(Color a, Color b, float t)
{
	return {BlendUnclamped(a.r, b.r, t), BlendUnclamped(a.g, b.g, t), BlendUnclamped(a.b, b.b, t), BlendUnclamped(a.a, b.a, t)};
}
constexpr Color Blend(Color a, Color b, float t)					{ return BlendUnclamped(a, b, Clamp01(t)); }
/// How far a value stands between two others, 0 to 1; equal ends give 0.
constexpr float BlendFactor(float a, float b, float inValue)		{ return a == b ? 0.0f : Clamp01((inValue - a) / (b - a)); }

float	Repeat(float inValue, float inLength);						// runs 0 to the length, again and again
float	PingPong(float inValue, float inLength);					// runs 0 to the length and back
float	AngleDifference(float inFrom, float inTo);					// degrees, -180 to 180
float	MoveTowards(float inFrom, float inTo, float inMostStep);
Vec2	MoveTowards(Vec2 inFrom, Vec2 inTo, float inMostStep);
Vec3	MoveTowards(Vec3 inFrom, Vec3 inTo, float inMostStep);
float	AngleBetween(Vec3 a, Vec3 b);								// degrees, 0 to 180
Vec3	QuadraticBezier(Vec3 inStart, Vec3 inControl, Vec3 inEnd, float t);
float	PerlinNoise(float x, float y);								// about 0 to 1, the same for the same place

// Rotations ----------------------------------------------------------------------------------------------------------

struct Quat
{
	float x = 0.0f, y = 0.0f, z = 0.0f, w = 1.0f;

	constexpr bool operator==(const Quat&) const = default;
	constexpr Quat operator*(Quat q) const							// turns by q first, then by this one
	{
		return {w * q.x + x * q.w + y * q.z - z * q.y, w * q.y + y * q.w + z * q.x - x * q.z,
				w * q.z + z * q.w + x * q.y - y * q.x, w * q.w - x * q.x - y * q.y - z * q.z};
	}
	constexpr Vec3 operator*(Vec3 v) const							// turns a vector
	{
		const Vec3 u{x, y, z};
		return v + 2.0f * u.Cross(u.Cross(v) + w * v);
	}
	constexpr Quat Inverse() const									{ return {-x, -y, -z, w}; }			// of a rotation of length 1
	constexpr float Dot(Quat q) const								{ return x * q.x + y * q.y + z * q.z + w * q.w; }
	Quat Normalised() const;
	Vec3 Euler() const;												// degrees, 0 to 360, as FromEuler takes them

	static Quat FromEuler(Vec3 inDegrees);							// turns about z first, then x, then y
	static Quat FromEuler(float x, float y, float z)				{ return FromEuler(Vec3{x, y, z}); }
	static Quat AboutAxis(Vec3 inAxis, float inDegrees);
	static Quat Between(Vec3 inFrom, Vec3 inTo);					// the shortest turn from one direction to another
	static Quat Look(Vec3 inForward, Vec3 inUp = Vec3::Up());		// along a zero vector: no rotation
};

Quat	Slerp(Quat a, Quat b, float t);								// clamped, by the shorter way
Quat	BlendNormalised(Quat a, Quat b, float t);					// clamped, by the shorter way; cheaper, not quite even
Quat	RotateTowards(Quat inFrom, Quat inTo, float inMostDegrees);
float	AngleBetween(Quat a, Quat b);								// degrees

/// A position and a rotation.
struct Pose
{
	Vec3 mPosition;
	Quat mRotation;

	constexpr bool operator==(const Pose&) const = default;
	constexpr Pose operator*(const Pose& inLocal) const				{ return {mPosition + mRotation * inLocal.mPosition, mRotation * inLocal.mRotation}; }
	constexpr Vec3 operator*(Vec3 inPoint) const					{ return mPosition + mRotation * inPoint; }
	constexpr Pose Inverse() const									{ const Quat r = mRotation.Inverse(); return {r * -mPosition, r}; }
};

/// Columns of a 4 by 4 matrix; the last column moves.
struct Matrix
{
	float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};		// m[column][row]

	Matrix operator*(const Matrix& inOther) const;
	Vec3 Point(Vec3 inPoint) const;									// with the move, without division by w
	Vec3 Direction(Vec3 inDirection) const;							// without the move
	Vec4 Project(Vec3 inPoint) const;								// all four rows
	Matrix Inverse() const;
	static Matrix From(Vec3 inPosition, Quat inRotation, Vec3 inScale = Vec3::One());
};

// Shapes -------------------------------------------------------------------------------------------------------------

struct Rect
{
	float x = 0.0f, y = 0.0f, mWidth = 0.0f, mHeight = 0.0f;		// x, y: the corner with the lowest values

	constexpr bool operator==(const Rect&) const = default;
	constexpr float Right() const									{ return x + mWidth; }
	constexpr float Top() const										{ return y + mHeight; }
	constexpr Vec2 Centre() const									{ return {x + mWidth * 0.5f, y + mHeight * 0.5f}; }
	constexpr bool Contains(Vec2 p) const							{ return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
	constexpr bool Overlaps(const Rect& r) const					{ return r.x < Right() && x < r.Right() && r.y < Top() && y < r.Top(); }
};

/// A box along the axes. A fresh one is empty and takes in what it is given.
struct Bounds
{
	Vec3 mMin{1e30f, 1e30f, 1e30f}, mMax{-1e30f, -1e30f, -1e30f};

	static constexpr Bounds Around(Vec3 inCentre, Vec3 inHalfSize)	{ return {inCentre - inHalfSize, inCentre + inHalfSize}; }
	constexpr bool IsEmpty() const									{ return mMin.x > mMax.x; }
	constexpr Vec3 Centre() const									{ return (mMin + mMax) * 0.5f; }
	constexpr Vec3 HalfSize() const									{ return (mMax - mMin) * 0.5f; }
	constexpr void Add(Vec3 p)
	{
		mMin = {std::min(mMin.x, p.x), std::min(mMin.y, p.y), std::min(mMin.z, p.z)};
		mMax = {std::max(mMax.x, p.x), std::max(mMax.y, p.y), std::max(mMax.z, p.z)};
	}
	constexpr void Add(const Bounds& b)								{ if (!b.IsEmpty()) { Add(b.mMin); Add(b.mMax); } }
	constexpr Vec3 Nearest(Vec3 p) const
	{
		return {std::clamp(p.x, mMin.x, mMax.x), std::clamp(p.y, mMin.y, mMax.y), std::clamp(p.z, mMin.z, mMax.z)};
	}
	constexpr bool Contains(Vec3 p) const							{ return Nearest(p) == p; }
	Bounds Transformed(const Matrix& inMatrix) const;
};

struct Ray
{
	Vec3 mOrigin;
	Vec3 mDirection;												// of length 1

	constexpr Vec3 At(float inDistance) const						{ return mOrigin + mDirection * inDistance; }
};

/// All points whose distance along the normal equals that of one of its points.
class Plane
{
public:
	Plane(Vec3 inPoint, Vec3 inNormal) : mNormal(inNormal.Normalised()), mOffset(mNormal.Dot(inPoint)) { }

	float SignedDistance(Vec3 inPoint) const						{ return mNormal.Dot(inPoint) - mOffset; }
	/// Distance along the ray, above 0; both faces count. None for a parallel ray or a plane behind it.
	std::optional<float> Hit(const Ray& inRay) const;

	Vec3 const mNormal;
	float const mOffset;
};
