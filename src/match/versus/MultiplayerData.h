#pragma once

#include "match/versus/MultiplayerBotProfileData.h"
#include "platform/data/DataAsset.h"

/// A class of opponents, with its stake.
struct MultiplayerTier
{
	std::string _Name;
	int _Id = 0;
	int _BetAmount = 0;
	float _Duration = 0.0f;											// seconds of a match
	int _Reward = 0;
	std::string _Icon, _Background;
	std::vector<MultiplayerBotProfileData> _BotProfileData;
	IntRange _AvailableRoomsCount;									// that are shown as open

	DESCRIBE(MultiplayerTier, _Name, _Id, _BetAmount, _Duration, _Reward, _Icon, _Background, _BotProfileData, _AvailableRoomsCount)
};

/// The settings of matches against others: "configassets/MultiplayerData". Times are seconds.
class MultiplayerData : public DataAsset
{
public:
	std::vector<MultiplayerTier> _Tier;
	float _OpponentSearchDuration = 0.0f;
	float _PreMatchTime = 0.0f;
	int _MinRoundsForAvgScore = 0;									// before an average counts
	float _RematchAvailablityDuration = 0.0f;
	float _BotRematchWaitDurationMin = 0.0f, _BotRematchWaitDurationMax = 0.0f;		// until a bot answers
	IntRange _BotsCoinsRange;										// crowns that bots show
	float _AcceptRematchTimer = 0.0f;
	float _OpponentWaitTimer = 0.0f;
	float _BotRematchAcceptCount = 0.0f;							// rematches that a bot agrees to

	DESCRIBE(MultiplayerData, _Tier, _OpponentSearchDuration, _PreMatchTime, _MinRoundsForAvgScore, _RematchAvailablityDuration, _BotRematchWaitDurationMin,
		_BotRematchWaitDurationMax, _BotsCoinsRange, _AcceptRematchTimer, _OpponentWaitTimer, _BotRematchAcceptCount)
};
