#pragma once

#include "framework/util/Ranges.h"
#include "platform/data/DataAsset.h"
#include "player/configuration/records/MatchTypes.h"

/// Where live matches are played, and by which rules.
struct TDMatchAreana
{
	std::string _Name = "Beginner";
	int _Id = 0;
	int _PlayersCount = 8;
	int _PlayersPerMatch = 2;
	float _PlayDuration = -1.0f;									// seconds; below 0: until all kicks are taken
	float _ExtraTimeOnMatchTie = 15.0f;								// seconds
	int _MaxExtraTimeAllowed = 2;									// how often a tied match goes on
	float _CountDownTime = 3.0f;									// seconds, so the following
	std::optional<FloatRange> _BotJoinFrequency;					// between two bots
	int _BetAmount = 0, _WinnerAmount = 0, _RunnerUpAmount = 0;
	float _PreMatchDuration = 5.0f;
	std::string _IconPath, _TitleIcon;
	Color _NormalColor, _HoverColor, _PressedColor;					// of its button
	bool _IsAvailableToPlay = true;
	int _MinOnlinePlayers = 50, _MaxOnlinePlayers = 101;			// that are shown
	MatchType _MatchType = MatchType::RealTimeMultiplayer;

	TDMatchAreana Clone() const										{ return *this; }

	DESCRIBE(TDMatchAreana, _Name, _Id, _PlayersCount, _PlayersPerMatch, _PlayDuration, _ExtraTimeOnMatchTie, _MaxExtraTimeAllowed, _CountDownTime,
		_BotJoinFrequency, _BetAmount, _WinnerAmount, _RunnerUpAmount, _PreMatchDuration, _IconPath, _TitleIcon, _NormalColor, _HoverColor, _PressedColor,
		_IsAvailableToPlay, _MinOnlinePlayers, _MaxOnlinePlayers, AS_NAME(_MatchType))
};

class TDMatchArenaSettings : public DataAsset
{
public:
	std::vector<TDMatchAreana> _Arena;
	float _RefreshOnlinePlayersTimerInSeconds = 600.0f;

	DESCRIBE(TDMatchArenaSettings, _Arena, _RefreshOnlinePlayersTimerInSeconds)
};
