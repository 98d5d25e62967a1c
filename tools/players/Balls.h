#pragma once

#include "devtools/KickRunner.h"

/// One of the player's balls, with which all shots are taken from now on.
class OwnBall
{
public:
	static void	Take(const std::string& inBall, int inLevel = 0 /* as soon as he has it, and its power */);

	OwnBall(ShotRunner& inShots, const std::string& inBall, int inLevel = 0);
	void		Light() const;										// its power, for each shot

private:
	ShotRunner& mShots;
	const struct GameItem& mBall;
};

/// What a ball is worth at one free kick.
struct BallReport
{
	std::string ball;
	int level = 1;
	bool isLit = false;
	std::vector<float> goals, points;								// of a shot of each of `cShooters`, when he wants a goal, or points

	static BallReport Play(ShotRunner& inShots, const AssetOf<ScenarioData>& inKick, const std::string& inBall, int inLevel, bool inIsLit);
	/// Free kicks of the matches at which that power can be lit, each of another kind.
	static std::vector<AssetOf<ScenarioData>> Kicks(const std::string& inBall);

	DESCRIBE(BallReport, ball, level, isLit, goals, points)
};
