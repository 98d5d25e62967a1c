#pragma once

#include "platform/data/DataAsset.h"

#include <set>

enum class SwazzleStadium { National, Street, PlayGround };

/// So many levels that are played in one stadium.
struct LevelData
{
	struct Range
	{
		int x = 0, y = 0;											// the first level and the last one
		bool Contains(int inLevel) const							{ return x <= inLevel && inLevel <= y; }
		DESCRIBE(Range, x, y)
	};

	Range MinMax;
	SwazzleStadium _LevelStadium{};

	DESCRIBE(LevelData, MinMax, AS_NAME(_LevelStadium))
};

/// Which level comes next, and where it is played. After the last one levels come back by chance, none twice before all
/// have been played.
class SwazzleLevelData : public DataAsset
{
public:
	static constexpr const char* RANDOM_BUCKET = "Random_Bucket";

	void				InitilizeRandomSystem(const std::vector<int>& inPlayedRandomLevels);
	std::vector<int>	SetPlayedLevels(int inLevelNo, bool& outChanged);	// gives all that have been played

	int					GetRandomLevel(int inNextLevel);			// the level itself while there are new ones
	int					LevelToLoad(int inNextLevel) const;			// the same in a fixed order
	SwazzleStadium		GetStadium(int inLevelNo) const;
	static int			GetInsideLevel(int inLevel, int inMax);
	void				TestLevelCalculation() const;				// writes the stadiums of the first 200 levels

	int _MaxLevels = 20;											// that were made
	int _LevelRotationAt = 5;										// the first one that comes back
	std::vector<LevelData> _LevelData;

	DESCRIBE(SwazzleLevelData, _MaxLevels, _LevelRotationAt, _LevelData)

private:
	int totalRotatingLevels() const									{ return _MaxLevels - _LevelRotationAt; }

	std::set<int> playedLevelsHash;									// since all had been played
};
