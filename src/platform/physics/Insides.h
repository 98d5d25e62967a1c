#pragma once

#include <cstdint>
#include <vector>

/// Who is inside whom: pairs of colliders, known by their numbers, of which one is a trigger.
class Insides
{
public:
	bool Has(uint32_t inOne, uint32_t inOther) const;
	/// False for a pair that is known already. One that was inside before it could enter ends without an exit.
	bool Enter(uint32_t inOne, uint32_t inOther, bool inIsTold = true);
	/// Tells whether the exit is to be told.
	bool Leave(uint32_t inOne, uint32_t inOther);
	void Forget(uint32_t inNumber);

	struct Pair
	{
		uint32_t mLower, mHigher;
		bool mIsTold;

		uint32_t Other(uint32_t inNumber) const						{ return mLower == inNumber ? mHigher : mLower; }
		bool Has(uint32_t inNumber) const							{ return mLower == inNumber || mHigher == inNumber; }
	};
	const std::vector<Pair>& pAll() const							{ return mPairs; }		// in order of the numbers

private:
	std::vector<Pair>::const_iterator Find(uint32_t inLower, uint32_t inHigher) const;

	std::vector<Pair> mPairs;
};
