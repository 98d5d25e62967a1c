/*
 * Keeps pairs of numbers in a sorted list without duplicates, so that a pair is found by binary
 * search. Has, Enter and Leave first put the lower number in front, which makes (7, 3) and (3, 7)
 * the same pair. Enter stores whether the later exit is to be told, and Leave hands that back.
 */
#include "platform/physics/Insides.h"

#include <algorithm>
#include <tuple>

std::vector<Insides::Pair>::const_iterator Insides::Find(uint32_t inLower, uint32_t inHigher) const
{
	return std::lower_bound(mPairs.begin(), mPairs.end(), std::tuple(inLower, inHigher), [](const Pair& p, const std::tuple<uint32_t, uint32_t>& key) {
		return std::tuple(p.mLower, p.mHigher) < key;
	});
}

bool Insides::Has(uint32_t inOne, uint32_t inOther) const
{
	const auto [lower, higher] = std::minmax(inOne, inOther);
	const auto found = Find(lower, higher);
	return found != mPairs.end() && found->mLower == lower && found->mHigher == higher;
}

bool Insides::Enter(uint32_t inOne, uint32_t inOther, bool inIsTold)
{
	const auto [lower, higher] = std::minmax(inOne, inOther);
	if (Has(lower, higher))
		return false;
	// Find gives the place that keeps the list in order, on which the binary search depends.
	mPairs.insert(Find(lower, higher), {lower, higher, inIsTold});
	return true;
}

bool Insides::Leave(uint32_t inOne, uint32_t inOther)
{
	const auto [lower, higher] = std::minmax(inOne, inOther);
	if (!Has(lower, higher))
		return false;
	const auto found = Find(lower, higher);
	// Read before the erase, which invalidates the iterator.
	const bool isTold = found->mIsTold;
	mPairs.erase(found);
	return isTold;
}

void Insides::Forget(uint32_t inNumber)
{
	std::erase_if(mPairs, [&](const Pair& p) { return p.Has(inNumber); });
}
