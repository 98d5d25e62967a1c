#pragma once

#include "match/MatchTypes.h"

/// How far the player has come on the career map. Levels are counted from 0, over all stages.
///
/// The map shows `StageManager::CurrentStageMatchInfo`, a copy of the profile's list with one entry for each level won.
namespace CareerProgress
{
	int		PlayedLevels();											// in order, so this is also the next one to play
	int		TotalLevels();
	int		CurrentLevel();											// the next one to play, or the last when all are won
	bool	IsAllUnlocked();										// for developers

	/// Levels are also won from the main screen. Those that the profile doesn't know yet count as won with one ball.
	void	CatchUp(int inLevels);
	/// Keeps the best result of the level, in the profile. Tells whether it has been won for the first time.
	bool	RecordWin(int inLevel, int inScore);
	void	SetBagAwarded(int inLevel);

	/// The player's record lists the levels by chapter, one for each that is unlocked. Fills it in from the profile.
	void	FillChapters();

	// Gates. The stage where the career begins has none.
	bool	IsGateOpen(Stage inStage);
	void	OpenGate(Stage inStage);
}
