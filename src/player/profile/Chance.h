#pragma once

#include "platform/core/Random.h"

#include <algorithm>
#include <vector>

/// Choices by percentages, as the tables of reward bags give them.
namespace Chance
{
	inline int Roll()												{ return Random::Whole(1, 101); }		// 1 to 100

	/// The one on which a roll falls, the least likely first and equal ones in the order of their list. None when the percentages don't reach it.
	template <class T>
	const T* Choose(std::vector<const T*> inCandidates, int T::* inPercent, int inRoll)
	{
		std::sort(inCandidates.begin(), inCandidates.end(), [&](const T* a, const T* b) { return std::pair(a->*inPercent, a) < std::pair(b->*inPercent, b); });
		int sum = 0;
		for (const T* candidate : inCandidates)
			if ((sum += candidate->*inPercent) >= inRoll)
				return candidate;
		return nullptr;
	}
	template <class T>
	const T* Choose(const std::vector<T>& inCandidates, int T::* inPercent, int inRoll)
	{
		std::vector<const T*> candidates;
		for (const T& candidate : inCandidates)
			candidates.push_back(&candidate);
		return Choose(std::move(candidates), inPercent, inRoll);
	}

	/// The first one whose field has this value, or none.
	template <class T, class Field, class Wanted>
	const T* First(const std::vector<T>& inList, Field T::* inField, const Wanted& inValue)
	{
		const auto found = std::find_if(inList.begin(), inList.end(), [&](const T& item) { return item.*inField == inValue; });
		return found == inList.end() ? nullptr : &*found;
	}
}
