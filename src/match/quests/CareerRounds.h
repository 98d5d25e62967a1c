#pragma once

#include "match/quests/TDQuestData.h"

/// The rounds of a career match, with what each of them asks for.
class CareerRounds : public TDQuestData
{
public:
	std::vector<CampaignLevel> _Asks;								// one a round; energy counts for the first one only

	void	Link(int inMatch);										// hands it to the rounds; matches are counted from 1

	DESCRIBE(CareerRounds, BASE(TDQuestData), _Asks)
};

/// Why the rounds can't be played or won, or nothing.
std::string FaultOf(const TDQuestData& inRounds);
