#include "platform/core/Random.h"

#include "platform/core/Service.h"
#include "platform/core/Time.h"

RandomGenerator::RandomGenerator()
	: RandomGenerator(static_cast<uint64_t>(Clock::pUtc().mTicks))
{
}

RandomGenerator::RandomGenerator(uint64_t inSeed)
{
	for (uint64_t& word : mState)									// spreads similar seeds far apart
	{
		inSeed += 0x9E3779B97F4A7C15ull;
		uint64_t z = inSeed;
		z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9ull;
		z = (z ^ (z >> 27)) * 0x94D049BB133111EBull;
		word = z ^ (z >> 31);
	}
}

uint64_t RandomGenerator::Next()									// xoshiro256++
{
	const auto turn = [](uint64_t x, int k) { return (x << k) | (x >> (64 - k)); };
	const uint64_t result = turn(mState[0] + mState[3], 23) + mState[0], t = mState[1] << 17;
	mState[2] ^= mState[0];
	mState[3] ^= mState[1];
	mState[1] ^= mState[2];
	mState[0] ^= mState[3];
	mState[2] ^= t;
	mState[3] = turn(mState[3], 45);
	return result;
}

int RandomGenerator::Whole(int inFrom, int inBelow)
{
	if (inFrom == inBelow)
		return inFrom;
	if (inFrom > inBelow)
		std::swap(inFrom, inBelow);
	const auto range = static_cast<uint64_t>(static_cast<int64_t>(inBelow) - inFrom);
	return static_cast<int>(inFrom + static_cast<int64_t>((static_cast<unsigned __int128>(Next()) * range) >> 64));
}

float RandomGenerator::Value()
{
	return static_cast<float>(static_cast<double>(Next() >> 11) / static_cast<double>((1ull << 53) - 1));
}

float RandomGenerator::Between(float inFrom, float inTo)
{
	return inFrom + (inTo - inFrom) * Value();
}

static RandomGenerator& Generator()
{
	return State<RandomGenerator>();
}

void	Random::Seed(uint64_t inSeed)				{ Generator() = RandomGenerator(inSeed); }
int		Random::Whole(int inFrom, int inBelow)		{ return Generator().Whole(inFrom, inBelow); }
float	Random::Between(float inFrom, float inTo)	{ return Generator().Between(inFrom, inTo); }
float	Random::Value()								{ return Generator().Value(); }

Vec3 Random::InsideSphere()
{
	for (;;)
		if (const Vec3 point{Between(-1.0f, 1.0f), Between(-1.0f, 1.0f), Between(-1.0f, 1.0f)}; point.LengthSquared() <= 1.0f)
			return point;
}
