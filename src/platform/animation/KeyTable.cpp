#include "platform/animation/KeyTable.h"

#include <algorithm>
#include <cmath>

void KeyTable::Add(float inTime, KeyEase inEase, const std::vector<float>& inRow)
{
	mTimes.push_back(inTime);
	mEases.push_back(inEase);
	mValues.insert(mValues.end(), inRow.begin(), inRow.end());
}

/// The slope at a key between those of the ways to its neighbours. It is none where the value turns round, and never so
/// steep that the curve would swing over the key.
static float SlopeBetween(float inBefore, float inAfter, float inTimeBefore, float inTimeAfter)
{
	if (inBefore * inAfter <= 0.0f)
		return 0.0f;
	const float whole = inTimeBefore + inTimeAfter, first = whole + inTimeAfter, second = whole + inTimeBefore;
	return (first + second) / (first / inBefore + second / inAfter);
}

void KeyTable::Finish(bool inLoop)
{
	mSlopes.assign(mValues.size(), 0.0f);
	const size_t count = mTimes.size();
	if (count < 2)
		return;

	const auto way = [&](size_t inKey, size_t i) { return (Row(inKey + 1)[i] - Row(inKey)[i]) / (mTimes[inKey + 1] - mTimes[inKey]); };
	const auto time = [&](size_t inKey) { return mTimes[inKey + 1] - mTimes[inKey]; };
	for (size_t key = 1; key + 1 < count; ++key)
		for (size_t i = 0; i < mWidth; ++i)
			mSlopes[key * mWidth + i] = SlopeBetween(way(key - 1, i), way(key, i), time(key - 1), time(key));

	const bool closed = inLoop && std::equal(Row(0), Row(0) + mWidth, Row(count - 1), [](float a, float b) { return std::abs(a - b) < 1e-4f; });
	for (size_t i = 0; i < mWidth; ++i)
		if (closed)
			mSlopes[i] = mSlopes[(count - 1) * mWidth + i] = SlopeBetween(way(count - 2, i), way(0, i), time(count - 2), time(0));
		else
			mSlopes[i] = way(0, i);									// begins at speed, and comes to rest at its end
}

void KeyTable::Negate(size_t inNumber)
{
	for (size_t i = inNumber; i < mValues.size(); i += mWidth)
	{
		mValues[i] = -mValues[i];
		mSlopes[i] = -mSlopes[i];
	}
}

void KeyTable::At(float inTime, float* outRow) const
{
	if (mTimes.empty())
		return;
	const auto found = std::upper_bound(mTimes.begin(), mTimes.end(), inTime);
	const size_t next = static_cast<size_t>(found - mTimes.begin());
	if (next == 0 || next == mTimes.size() || mEases[next - 1] == KeyEase::Hold)
	{
		std::copy_n(Row(next == 0 ? 0 : next - 1), mWidth, outRow);
		return;
	}

	const size_t key = next - 1;
	const float length = mTimes[next] - mTimes[key], t = (inTime - mTimes[key]) / length, u = 1.0f - t;
	const float* from = Row(key);
	const float* to = Row(next);
	if (mEases[key] == KeyEase::Straight)
	{
		for (size_t i = 0; i < mWidth; ++i)
			outRow[i] = from[i] * u + to[i] * t;
		return;
	}
	const float a = u * u * (1.0f + 2.0f * t), b = t * t * (3.0f - 2.0f * t), c = u * u * t * length, d = -t * t * u * length;
	const float* slopeFrom = mSlopes.data() + key * mWidth;
	const float* slopeTo = mSlopes.data() + next * mWidth;
	for (size_t i = 0; i < mWidth; ++i)
		outRow[i] = from[i] * a + to[i] * b + slopeFrom[i] * c + slopeTo[i] * d;
}
