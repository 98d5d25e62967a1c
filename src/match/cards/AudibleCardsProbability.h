#pragma once

#include "match/cards/AudibleType.h"
#include "platform/core/Describe.h"

/// How probable a card is among those that the opponent draws.
struct AudibleCardsProbability
{
	AudibleType CardType{};
	float Probability = 0.0f;										// a weight

	DESCRIBE(AudibleCardsProbability, CardType, Probability)
};
