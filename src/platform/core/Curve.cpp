#include "platform/core/Curve.h"

#include <algorithm>
#include <cmath>

float Curve::At(float inTime) const
{
	if (mKeys.empty())
		return 0.0f;
	if (!(inTime > mKeys.front().mTime))
		return mKeys.front().mValue;
	if (inTime >= mKeys.back().mTime)
		return mKeys.back().mValue;

	const auto next = std::upper_bound(mKeys.begin(), mKeys.end(), inTime, [](float t, const Key& k) { return t < k.mTime; });
	const Key& b = *next;
	const Key& a = *(next - 1);
	if (std::isinf(a.mOut) || std::isinf(b.mIn))
		return a.mValue;

	const float length = b.mTime - a.mTime, t = (inTime - a.mTime) / length, u = 1.0f - t;
	return u * u * ((1.0f + 2.0f * t) * a.mValue + t * length * a.mOut) + t * t * ((3.0f - 2.0f * t) * b.mValue - u * length * b.mIn);
}

Curve Curve::Straight(float inFromTime, float inFrom, float inToTime, float inTo)
{
	const float slope = inToTime == inFromTime ? 0.0f : (inTo - inFrom) / (inToTime - inFromTime);
	return {{{inFromTime, inFrom, slope, slope}, {inToTime, inTo, slope, slope}}};
}
