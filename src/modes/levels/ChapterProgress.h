#pragma once

/// How far the player has come in the chapters, whose levels are played from the first screen. Chapters and their levels are
/// counted from 1.
namespace ChapterProgress
{
	/// Keeps the best score. Tells whether the level has been won for the first time.
	bool	RecordLevel(int inChapter, int inLevel, int inScore);
	void	FillChapters();											// lists the first one's next level, too
	/// How many can be played: each needs the one before and the arena of its number.
	int		OpenChapters();
}
