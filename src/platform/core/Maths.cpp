#include "platform/core/Maths.h"

float Repeat(float inValue, float inLength)
{
	if (inLength <= 0.0f)
		return 0.0f;
	return std::clamp(inValue - std::floor(inValue / inLength) * inLength, 0.0f, inLength);
}

float PingPong(float inValue, float inLength)
{
	return inLength - std::abs(Repeat(inValue, inLength * 2.0f) - inLength);
}

float AngleDifference(float inFrom, float inTo)
{
	const float difference = Repeat(inTo - inFrom, 360.0f);
	return difference > 180.0f ? difference - 360.0f : difference;
}

float MoveTowards(float inFrom, float inTo, float inMostStep)
{
	return std::abs(inTo - inFrom) <= inMostStep ? inTo : inFrom + std::copysign(inMostStep, inTo - inFrom);
}

template <class V>
static V MoveVectorTowards(V inFrom, V inTo, float inMostStep)
{
	const V way = inTo - inFrom;
	const float length = way.Length();
	return length <= inMostStep || length == 0.0f ? inTo : inFrom + way * (inMostStep / length);
}

Vec2 MoveTowards(Vec2 inFrom, Vec2 inTo, float inMostStep)	{ return MoveVectorTowards(inFrom, inTo, inMostStep); }
Vec3 MoveTowards(Vec3 inFrom, Vec3 inTo, float inMostStep)	{ return MoveVectorTowards(inFrom, inTo, inMostStep); }

float AngleBetween(Vec3 a, Vec3 b)
{
	const float lengths = std::sqrt(a.LengthSquared() * b.LengthSquared());
	return lengths < 1e-15f ? 0.0f : std::acos(std::clamp(a.Dot(b) / lengths, -1.0f, 1.0f)) * cRadToDeg;
}

Vec3 QuadraticBezier(Vec3 inStart, Vec3 inControl, Vec3 inEnd, float t)
{
	const float u = 1.0f - t;
	return inStart * (u * u) + inControl * (2.0f * u * t) + inEnd * (t * t);
}

static float GradientAt(int inX, int inY, float inDx, float inDy)
{
	uint32_t hash = static_cast<uint32_t>(inX) * 374761393u + static_cast<uint32_t>(inY) * 668265263u;
	hash = (hash ^ (hash >> 13)) * 1274126177u;
	const float angle = static_cast<float>((hash ^ (hash >> 16)) & 0xFFFF) / 65536.0f * 2.0f * cPi;
	return std::cos(angle) * inDx + std::sin(angle) * inDy;
}

float PerlinNoise(float x, float y)
{
	const float floorX = std::floor(x), floorY = std::floor(y);
	const int cellX = static_cast<int>(floorX), cellY = static_cast<int>(floorY);
	const float dx = x - floorX, dy = y - floorY;
	const auto fade = [](float t) { return t * t * t * (t * (t * 6.0f - 15.0f) + 10.0f); };

	const float low = BlendUnclamped(GradientAt(cellX, cellY, dx, dy), GradientAt(cellX + 1, cellY, dx - 1.0f, dy), fade(dx));
	const float high = BlendUnclamped(GradientAt(cellX, cellY + 1, dx, dy - 1.0f), GradientAt(cellX + 1, cellY + 1, dx - 1.0f, dy - 1.0f), fade(dx));
	return 0.5f + BlendUnclamped(low, high, fade(dy)) * 0.7071f;
}

Quat Quat::Normalised() const
{
	const float length = std::sqrt(Dot(*this));
	return length > 1e-12f ? Quat{x / length, y / length, z / length, w / length} : Quat{};
}

Quat Quat::AboutAxis(Vec3 inAxis, float inDegrees)
{
	const Vec3 axis = inAxis.Normalised() * std::sin(inDegrees * cDegToRad * 0.5f);
	return Quat{axis.x, axis.y, axis.z, std::cos(inDegrees * cDegToRad * 0.5f)}.Normalised();
}

Quat Quat::FromEuler(Vec3 inDegrees)
{
	return AboutAxis(Vec3::Up(), inDegrees.y) * AboutAxis(Vec3::Right(), inDegrees.x) * AboutAxis(Vec3::Forward(), inDegrees.z);
}

Vec3 Quat::Euler() const
{
	const auto positive = [](float inRadians) {
		const float degrees = inRadians * cRadToDeg;
		return degrees < -1e-4f ? degrees + 360.0f : std::max(degrees, 0.0f);
	};

	const float sineX = 2.0f * (w * x - y * z);
	if (std::abs(sineX) > 0.99999f)								// looking straight up or down: all turn is yaw
		return {sineX > 0.0f ? 90.0f : 270.0f, positive(std::atan2(-2.0f * (x * z - w * y), 1.0f - 2.0f * (y * y + z * z))), 0.0f};

	return {positive(std::asin(sineX)), positive(std::atan2(2.0f * (x * z + w * y), 1.0f - 2.0f * (x * x + y * y))),
			positive(std::atan2(2.0f * (x * y + w * z), 1.0f - 2.0f * (x * x + z * z)))};
}

Quat Quat::Between(Vec3 inFrom, Vec3 inTo)
{
	const Vec3 from = inFrom.Normalised(), to = inTo.Normalised();
	const float cosine = from.Dot(to);
	if (cosine < -0.99999f)
		return AboutAxis(std::abs(from.x) < 0.9f ? from.Cross(Vec3::Right()) : from.Cross(Vec3::Up()), 180.0f);
	const Vec3 axis = from.Cross(to);
	return Quat{axis.x, axis.y, axis.z, 1.0f + cosine}.Normalised();
}

Quat Quat::Look(Vec3 inForward, Vec3 inUp)
{
	const Vec3 forward = inForward.Normalised();
	if (forward == Vec3{})
		return {};
	Vec3 right = inUp.Cross(forward).Normalised();
	if (right == Vec3{})										// looking along the up vector
		return Between(Vec3::Forward(), forward);
	const Vec3 up = forward.Cross(right);

	const float trace = right.x + up.y + forward.z;
	if (trace > 0.0f)
	{
		const float s = std::sqrt(trace + 1.0f) * 2.0f;
		return Quat{(up.z - forward.y) / s, (forward.x - right.z) / s, (right.y - up.x) / s, 0.25f * s}.Normalised();
	}
	if (right.x > up.y && right.x > forward.z)
	{
		const float s = std::sqrt(1.0f + right.x - up.y - forward.z) * 2.0f;
		return Quat{0.25f * s, (right.y + up.x) / s, (forward.x + right.z) / s, (up.z - forward.y) / s}.Normalised();
	}
	if (up.y > forward.z)
	{
		const float s = std::sqrt(1.0f + up.y - right.x - forward.z) * 2.0f;
		return Quat{(right.y + up.x) / s, 0.25f * s, (up.z + forward.y) / s, (forward.x - right.z) / s}.Normalised();
	}
	const float s = std::sqrt(1.0f + forward.z - right.x - up.y) * 2.0f;
	return Quat{(forward.x + right.z) / s, (up.z + forward.y) / s, 0.25f * s, (right.y - up.x) / s}.Normalised();
}

Quat BlendNormalised(Quat a, Quat b, float t)
{
	const float u = Clamp01(t), sign = a.Dot(b) < 0.0f ? -1.0f : 1.0f;
	return Quat{a.x + (b.x * sign - a.x) * u, a.y + (b.y * sign - a.y) * u, a.z + (b.z * sign - a.z) * u, a.w + (b.w * sign - a.w) * u}.Normalised();
}

Quat Slerp(Quat a, Quat b, float t)
{
	const float cosine = std::abs(a.Dot(b));
	if (cosine > 0.9995f)
		return BlendNormalised(a, b, t);
	const float angle = std::acos(cosine), u = Clamp01(t), sine = std::sin(angle);
	const float partA = std::sin((1.0f - u) * angle) / sine, partB = std::sin(u * angle) / sine * (a.Dot(b) < 0.0f ? -1.0f : 1.0f);
	return Quat{a.x * partA + b.x * partB, a.y * partA + b.y * partB, a.z * partA + b.z * partB, a.w * partA + b.w * partB}.Normalised();
}

float AngleBetween(Quat a, Quat b)
{
	return 2.0f * std::acos(std::min(std::abs(a.Dot(b)), 1.0f)) * cRadToDeg;
}

Quat RotateTowards(Quat inFrom, Quat inTo, float inMostDegrees)
{
	const float angle = AngleBetween(inFrom, inTo);
	return angle <= inMostDegrees ? inTo : Slerp(inFrom, inTo, inMostDegrees / angle);
}

Matrix Matrix::operator*(const Matrix& inOther) const
{
	Matrix result;
	for (int column = 0; column < 4; ++column)
		for (int row = 0; row < 4; ++row)
			result.m[column][row] = m[0][row] * inOther.m[column][0] + m[1][row] * inOther.m[column][1]
								  + m[2][row] * inOther.m[column][2] + m[3][row] * inOther.m[column][3];
	return result;
}

Vec4 Matrix::Project(Vec3 p) const
{
	const auto row = [&](int r) { return m[0][r] * p.x + m[1][r] * p.y + m[2][r] * p.z + m[3][r]; };
	return {row(0), row(1), row(2), row(3)};
}

Vec3 Matrix::Point(Vec3 inPoint) const
{
	const Vec4 p = Project(inPoint);
	return {p.x, p.y, p.z};
}

Vec3 Matrix::Direction(Vec3 d) const
{
	const auto row = [&](int r) { return m[0][r] * d.x + m[1][r] * d.y + m[2][r] * d.z; };
	return {row(0), row(1), row(2)};
}

Matrix Matrix::From(Vec3 inPosition, Quat inRotation, Vec3 inScale)
{
	const Vec3 x = inRotation * Vec3{inScale.x, 0, 0}, y = inRotation * Vec3{0, inScale.y, 0}, z = inRotation * Vec3{0, 0, inScale.z};
	return {{{x.x, x.y, x.z, 0}, {y.x, y.y, y.z, 0}, {z.x, z.y, z.z, 0}, {inPosition.x, inPosition.y, inPosition.z, 1}}};
}

Matrix Matrix::Inverse() const
{
	// Gauss-Jordan with the largest pivot; a matrix that can't be inverted gives the unit matrix.
	double a[4][8];
	for (int row = 0; row < 4; ++row)
		for (int column = 0; column < 4; ++column)
		{
			a[row][column] = m[column][row];
			a[row][column + 4] = row == column ? 1.0 : 0.0;
		}
	for (int i = 0; i < 4; ++i)
	{
		int pivot = i;
		for (int row = i + 1; row < 4; ++row)
			if (std::abs(a[row][i]) > std::abs(a[pivot][i]))
				pivot = row;
		if (std::abs(a[pivot][i]) < 1e-20)
			return {};
		std::swap(a[i], a[pivot]);
		const double factor = 1.0 / a[i][i];
		for (double& value : a[i])
			value *= factor;
		for (int row = 0; row < 4; ++row)
			if (const double times = a[row][i]; row != i && times != 0.0)
				for (int column = 0; column < 8; ++column)
					a[row][column] -= times * a[i][column];
	}
	Matrix result;
	for (int row = 0; row < 4; ++row)
		for (int column = 0; column < 4; ++column)
			result.m[column][row] = static_cast<float>(a[row][column + 4]);
	return result;
}

Bounds Bounds::Transformed(const Matrix& inMatrix) const
{
	if (IsEmpty())
		return {};
	Bounds result;
	for (int corner = 0; corner < 8; ++corner)
		result.Add(inMatrix.Point({corner & 1 ? mMax.x : mMin.x, corner & 2 ? mMax.y : mMin.y, corner & 4 ? mMax.z : mMin.z}));
	return result;
}

std::optional<float> Plane::Hit(const Ray& inRay) const
{
	const float slope = mNormal.Dot(inRay.mDirection);
	if (std::abs(slope) < 1e-6f)
		return {};
	const float distance = -SignedDistance(inRay.mOrigin) / slope;
	return distance > 0.0f ? std::optional(distance) : std::nullopt;
}
