#pragma once

/// The road through the levels of all cities, which are its chapters. It alone knows which level is played and which one comes next.
///
/// Each level opens the next one, and the last of a city opens the next city, which the player's arena must allow. As long as
/// nothing new is open, levels of the first city come back by chance, under new numbers.
namespace LevelRoad
{
	struct Level
	{
		int mChapter = 1, mLevel = 1;								// whose file it is, counted from 1
		int mNumber = 1;											// as the player knows it
		bool operator==(const Level&) const = default;
	};

	Level&	Played();												// now, or as soon as the player is on the pitch
	Level	Next();													// that leads him further

	// Of the played one
	bool	IsNew();												// it leads on: he has neither won nor skipped it
	int		NumberAfter();											// of the level that it leads to
	int		Place();												// over all cities, from 1; a level that comes back counts anew
	bool	Win(int inScore);										// keeps the best score; tells whether it was new
	void	Skip();

	void	FillChapters();											// lists what is open in the first one, too
	/// How many can be played: each needs the one before and the arena of its number.
	int		OpenChapters();
	int		FrontOf(int inChapter);									// the level with which a city goes on; 0 when the player is through with it
	bool	NeedsMedals();											// a city is next that his arena doesn't allow yet
}
