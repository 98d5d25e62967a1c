#pragma once

#include "framework/util/Ranges.h"

enum class MultiplayerBotDifficulty { InititalRounds, SemiPro, Pro, Expert, Legend, Godlike };

/// How a bot of one difficulty plays and presents itself.
struct MultiplayerBotProfileData
{
	MultiplayerBotDifficulty _BotType{};
	IntRange _PlayerScoreRange;										// of the players that it is for
	IntRange _LevelPlayedRange, _WinningStreakRange, _MatchesPlayedRange, _WinPercentageRange;		// that it shows
	IntRange _ScoreRange;											// of a whole match
	IntRange _ShotsRange;
	FloatRange _KickTimeRange;										// seconds between two results

	DESCRIBE(MultiplayerBotProfileData, AS_NAME(_BotType), _PlayerScoreRange, _LevelPlayedRange, _WinningStreakRange, _MatchesPlayedRange, _WinPercentageRange,
		_ScoreRange, _ShotsRange, _KickTimeRange)
};
