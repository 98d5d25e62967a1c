#pragma once

#include "player/configuration/records/MatchTypes.h"

/// How far the player has come on the career map. Levels are counted from 0, over all stages.
///
/// The map shows `StageManager::CurrentStageMatchInfo`, a copy of the profile's list with one entry for each level won.
namespace CareerProgress
{
	int		PlayedLevels();											// in order, so this is also the next one to play
	int		TotalLevels();
	int		CurrentLevel();											// the next one to play, or the last when all are won
	bool	IsAllUnlocked();										// for developers

	bool	IsBagAwarded(int inLevel);
	void	SetBagAwarded(int inLevel);

	// Gates. The stage where the career begins has none.
	bool	IsGateOpen(Stage inStage);
	void	OpenGate(Stage inStage);								// and stores it
}
