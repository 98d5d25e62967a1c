#include "player/levels/SwazzleLevelData.h"

#include "platform/core/Log.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"

REGISTER(SwazzleLevelData)

void SwazzleLevelData::InitilizeRandomSystem(const std::vector<int>& inPlayedRandomLevels)
{
	playedLevelsHash = {inPlayedRandomLevels.begin(), inPlayedRandomLevels.end()};
}

std::vector<int> SwazzleLevelData::SetPlayedLevels(int inLevelNo, bool& outChanged)
{
	outChanged = playedLevelsHash.insert(inLevelNo).second;
	return {playedLevelsHash.begin(), playedLevelsHash.end()};
}

int SwazzleLevelData::GetRandomLevel(int inNextLevel)
{
	if (inNextLevel <= _MaxLevels || totalRotatingLevels() <= 0)
		return inNextLevel;
	if (std::ssize(playedLevelsHash) >= totalRotatingLevels())
		playedLevelsHash.clear();
	for (;;)
		if (const int level = Random::Whole(_LevelRotationAt, _MaxLevels); !playedLevelsHash.contains(level))
			return level;
}

int SwazzleLevelData::LevelToLoad(int inNextLevel) const
{
	while (inNextLevel > _MaxLevels)
		inNextLevel -= _MaxLevels + 1 - _LevelRotationAt;
	return inNextLevel;
}

SwazzleStadium SwazzleLevelData::GetStadium(int inLevelNo) const
{
	const int last = _LevelData.empty() ? 0 : _LevelData.back().MinMax.y;
	const int level = last > 0 ? GetInsideLevel(inLevelNo, last) : inLevelNo;
	for (const int number : {inLevelNo, level})
		for (const LevelData& range : _LevelData)
			if (range.MinMax.Contains(number))
				return range._LevelStadium;
	return SwazzleStadium::National;
}

int SwazzleLevelData::GetInsideLevel(int inLevel, int inMax)
{
	return inLevel > inMax ? (inLevel - 1) % inMax + 1 : inLevel;
}

void SwazzleLevelData::TestLevelCalculation() const
{
	for (int level = 1; level <= 200; ++level)
		Log::Error(Format("{0}-->Stadium = {1}", level, GetStadium(level)));
}
