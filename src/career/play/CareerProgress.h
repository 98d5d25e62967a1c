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

	void	SetBagAwarded(int inLevel);

	// Gates. The stage where the career begins has none.
	bool	IsGateOpen(Stage inStage);
	void	OpenGate(Stage inStage);								// and stores it

	// Levels that are played from the main screen are the first chapter. Chapters and their levels are counted from 1.
	/// Keeps the best score. Tells whether the level has been won for the first time.
	bool	RecordLevel(int inChapter, int inLevel, int inScore);
	void	FillChapters();											// lists the first one's next level, too
	/// How many can be played: each needs the one before and the arena of its number.
	int		OpenChapters();
}
