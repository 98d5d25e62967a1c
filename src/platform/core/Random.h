#pragma once

#include "platform/core/Maths.h"

#include <cstdint>
#include <iterator>
#include <utility>

/// Chance. One generator for the game, which tests seed.
namespace Random
{
	void	Seed(uint64_t inSeed);
	int		Whole(int inFrom, int inBelow);							// without the upper end; equal ends give that end
	float	Between(float inFrom, float inTo);						// with both ends
	float	Value();												// 0 to 1
	Vec3	InsideSphere();											// of radius 1

	template <class List>
	const auto& AnyOf(const List& inList)							// there must be some
	{
		return std::begin(inList)[Whole(0, static_cast<int>(std::size(inList)))];
	}

	template <class List>
	void Shuffle(List& ioList)
	{
		for (int i = static_cast<int>(ioList.size()) - 1; i > 0; --i)
			std::swap(ioList[i], ioList[Whole(0, i + 1)]);
	}
}

/// A generator of its own, seeded by the clock unless told otherwise.
class RandomGenerator
{
public:
	RandomGenerator();
	explicit RandomGenerator(uint64_t inSeed);

	uint64_t Next();
	int Whole(int inFrom, int inBelow);
	float Between(float inFrom, float inTo);
	float Value();

private:
	uint64_t mState[4];
};
