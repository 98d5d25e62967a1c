#pragma once

#include "match/MatchData.h"
#include "match/quests/TDQuestData.h"

/// Whether a round of the match is played against dummies. Only the objectives of career matches know such ones.
inline bool IsTrainingRound(const MatchData& inMatch, int inRound)
{
	const TDQuestData* objectives = inMatch._QuestData.Get();
	return objectives && inRound >= 0 && inRound < objectives->GetNumberOfRounds() && objectives->_RoundData[static_cast<size_t>(inRound)]._TrainingRound();
}
