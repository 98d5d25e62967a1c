#pragma once

/// The places where matches are played.
enum class Stage : int
{
	FTUE = -1, National, Street, CityPlayground, National_II, International_II, International, OverSea, SnowCliff, Career = 100, None = 200
};

enum class MatchType { Career, Vrask, Challenge, RealTimeMultiplayer, TurnBasedMultiplayer, FREEKICK, FTUE, TurnbasedTargetShooting, NewCareerMode };

/// Matches that a mode puts together at run time. Those that are neither this nor `Career` are timed.
constexpr bool IsCustomMatch(MatchType inType)
{
	return inType == MatchType::RealTimeMultiplayer || inType == MatchType::NewCareerMode || inType == MatchType::TurnBasedMultiplayer
		|| inType == MatchType::FREEKICK || inType == MatchType::FTUE;
}
