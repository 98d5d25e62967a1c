#pragma once

#include <string>
#include <vector>

/// How much the pictures may cost, in six named levels.
///
/// 0 "Fastest", 1 "Fast": no sun shadows. 2 "Simple", 3 "Good": with them. 4 "Beautiful", 5 "Fantastic": also
/// ambient occlusion, bloom and smooth edges, which 5 takes four samples a pixel for.
namespace Quality
{
	const std::vector<std::string>& pNames();
	int		pLevel();
	void	pLevel(int inLevel, bool inExpensiveChanges = true);	// without them, smoothing of edges stays as it is

	/// Somebody has chosen the level: the game leaves it alone.
	void	Choose(int inLevel);
	bool	pIsChosen();
}
