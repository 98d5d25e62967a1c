#pragma once

#include "platform/core/Describe.h"

/// The cards with which the opponent of a turn-based match makes a shot harder.
enum class AudibleType { Approach, Guard, Wall, Runner, Goalie, ReverseWind, StrongerWind, Rain, DeflateBall };

/// How likely a card is drawn in a free kick, compared with its others.
struct AudibleCardsProbability
{
	AudibleType CardType{};
	float Probability = 0.0f;

	DESCRIBE(AudibleCardsProbability, CardType, Probability)
};
