#pragma once

#include "devtools/KickRunner.h"
#include "devtools/Visitor.h"

#include <random>

struct MultiplayerBotProfileData;

/// How each of `cShooters` gets in at a free kick.
struct WayIn
{
	std::string kick;												// "stage1/square"
	Vec3 from;														// where the ball lies
	std::vector<Aim> aims, litAims;									// without and with the power of his ball

	DESCRIBE(WayIn, kick, from, aims, litAims)
};

struct PlayedMatch
{
	bool won = false;
	int balls = 0;													// of a match of the career, 0 to 3
	int score = 0, rivals = 0;										// points; those of the career count only when it is won
	int kicks = 0;
	float seconds = 0.0f;

	DESCRIBE(PlayedMatch, won, balls, score, rivals, kicks, seconds)
};

struct MatchReport
{
	std::string name;												// "career/match4", "versus/Pro"
	std::vector<std::vector<PlayedMatch>> plays;					// of each of `cShooters`

	DESCRIBE(MatchReport, name, plays)
};

/// Whole matches in the running game, played by touches: with their films, clocks, bonus shots and cards.
class MatchRunner : Visitor
{
public:
	/// The free kicks of all matches of the career, and of those against others.
	static std::vector<std::string> Kicks(bool inOfCareer, bool inOfVersus);
	static WayIn Learn(ShotRunner& inShots, const std::string& inKick, const std::string& inBall /* or none */);

	MatchRunner(const std::vector<WayIn>& inKnown, std::string inBall /* or none */) : mKnown(inKnown), mBall(std::move(inBall))	{ }

	std::vector<std::string> Names();
	MatchReport	Play(const std::string& inName, int inTimes);

private:
	void		Open(const std::string& inState);
	PlayedMatch	PlayCareer(int inMatch /* from 1 */);
	PlayedMatch	PlayRival(const MultiplayerBotProfileData& inRival);
	void		Kick();
	const Aim&	Recall(const ScenarioData& inKick, bool inIsLit) const;

	const std::vector<WayIn>& mKnown;
	std::string mBall;
	size_t mShooter = 0;
	std::mt19937 mChance{1};
};
