#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

/// How a key leads to the next one.
enum class KeyEase : uint8_t { Smooth, Straight, Hold };

/// Rows of numbers at rising times, with ways between them. All numbers of a row share their times, so that a whole
/// posture costs one search.
class KeyTable
{
public:
	explicit KeyTable(size_t inWidth = 0) : mWidth(inWidth)			{ }

	void	Add(float inTime, KeyEase inEase, const std::vector<float>& inRow);		// of the table's width
	/// After the last key. A loop whose first and last row are equal runs smoothly through them.
	void	Finish(bool inLoop);

	void	Negate(size_t inNumber);								// in all rows

	size_t	pCount() const											{ return mTimes.size(); }
	size_t	pWidth() const											{ return mWidth; }
	float	pEnd() const											{ return mTimes.empty() ? 0.0f : mTimes.back(); }
	const float* Row(size_t inKey) const							{ return mValues.data() + inKey * mWidth; }

	void	At(float inTime, float* outRow) const;					// holds the first and last row outside its keys

private:
	size_t mWidth;
	std::vector<float> mTimes;
	std::vector<KeyEase> mEases;
	std::vector<float> mValues, mSlopes;							// row by row
};
