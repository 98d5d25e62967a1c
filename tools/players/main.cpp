#include "players/Balls.h"
#include "players/Matches.h"
#include "players/Shares.h"

#include "devtools/LevelRunner.h"
#include "gameplay/kick/BallSystemManager.h"
#include "platform/core/Arguments.h"
#include "platform/core/Engine.h"
#include "platform/core/Text.h"
#include "platform/data/Json.h"

#include <iostream>

/// What `--help` tells.
static constexpr const char* cHelp = R"(Shows how hard the game is for three players: a beginner, an average and a good one. They know the best way in, and shoot
more or less beside it. Whoever changes a number sees here what it does.

players levels [NAME]...     attempts of a hundred that win each level, or those that are named: level18, chapter2, chapter2/level3
players matches [NAME]...    the same for the matches of the career, with the balls that they bring, and for each kind of rival:
                             career, match11, versus, Legend
players balls [NAME]...      what a shot brings with each of the player's balls, or those that are named, and with its power: goals
                             of a hundred for who wants a goal, and points for who wants points: falcon

--processes N       that play at once (3)
--shots N           of each player at each free kick of the levels (100)
--times N           that each player plays each match (20)
--ball NAME         with which he plays the matches (classic); he lights its power whenever he can
--level N           of the balls that are tried (as soon as he has it, and its power)
)";

static constexpr int cUntilStarted = 300;							// frames; until then the game loads and closes bundles

static int Percent(float inPart)								{ return static_cast<int>(std::lround(100.0f * inPart)); }

/// What is asked for: all, or what bears one of the names, as a whole or as a part of its path.
struct Wish
{
	std::vector<std::string> mNames;

	bool Includes(const std::string& inPath) const
	{
		return mNames.empty() || std::ranges::any_of(mNames, [&](const std::string& n) { return ("/" + inPath + "/").find("/" + n + "/") != std::string::npos; });
	}
};

static void Levels(const Wish& inWish, int inProcesses, int inShots)
{
	constexpr int cTries = 300;										// different swipes for each free kick
	std::cout << "Of 100 attempts win, which begin with the first hit; in brackets, of 100 shots at each free kick do it" << std::endl;
	Shares<LevelReport>::Play(inProcesses, [&](Shares<LevelReport>& ioShare) {
		ShotRunner shots;
		LevelRunner levels(shots);
		for (int chapter = 1; chapter <= 3; ++chapter)
			for (int level = 1; level <= levels.Count(chapter); ++level)
				if (inWish.Includes(Format("chapter{0}/level{1}", chapter, level)) && ioShare.IsMine())
					ioShare.Tell(levels.Play(chapter, level, cTries, inShots));
	}, [](const LevelReport& inReport) {
		std::cout << Format("{0,-18}", inReport.level);
		for (size_t i = 0; i < cShooters.size(); ++i)
		{
			std::string kicks;
			for (const std::vector<float>& kick : inReport.kicks)
				kicks += Format("{0}{1}", kicks.empty() ? "" : " ", Percent(kick[i]));
			std::cout << Format(" {0} {1,3} {2,-13}", cShooters[i].mName, Percent(inReport.wins[i]), "(" + kicks + ")");
		}
		std::cout << Format(" best {0} stars", inReport.stars) << (inReport.repeated.empty() ? "" : ", won by repeating " + inReport.repeated) << std::endl;
	});
}

static void Print(const MatchReport& inReport)
{
	std::cout << Format("{0,-22}", inReport.name);
	for (size_t i = 0; i < cShooters.size(); ++i)
	{
		PlayedMatch all;
		float wins = 0.0f;
		for (const PlayedMatch& match : inReport.plays[i])
		{
			wins += match.won ? 1.0f : 0.0f;
			all.balls += match.balls;
			all.score += match.score;
			all.rivals += match.rivals;
			all.seconds += match.seconds;
		}
		const float plays = static_cast<float>(inReport.plays[i].size());
		std::cout << Format("  {0} {1,3} ({2:0.0} {3:0}:{4:0} {5:0})", cShooters[i].mName, Percent(wins / plays), static_cast<float>(all.balls) / std::max(wins, 1.0f),
							static_cast<float>(all.score) / plays, static_cast<float>(all.rivals) / plays, all.seconds / plays);
	}
	std::cout << std::endl;
}

static void Matches(const Wish& inWish, int inProcesses, int inTimes, const std::string& inBall)
{
	const auto names = [&](const char* inName) { return std::ranges::find(inWish.mNames, inName) != inWish.mNames.end(); };
	const bool ofCareer = names("career"), ofVersus = names("versus"), ofAll = ofCareer == ofVersus;
	std::cout << "First they learn the free kicks" << std::endl;
	const std::vector<WayIn> known = Shares<WayIn>::Play(inProcesses, [&](Shares<WayIn>& ioShare) {
		ShotRunner shots;
		Engine::Advance(cUntilStarted);
		for (const std::string& kick : MatchRunner::Kicks(ofCareer || ofAll, ofVersus || ofAll))
			if (ioShare.IsMine())
				ioShare.Tell(MatchRunner::Learn(shots, kick, inBall));
	});
	std::cout << "Of 100 matches are won; in brackets balls of a won one, points of one and the rival's, seconds" << std::endl;
	Shares<MatchReport>::Play(inProcesses, [&](Shares<MatchReport>& ioShare) {
		MatchRunner matches(known, inBall);
		for (const std::string& name : matches.Names())
			if (inWish.Includes(name) && ioShare.IsMine())
				ioShare.Tell(matches.Play(name, inTimes));
	}, &Print);
}

/// Of one ball, with or without its power, at all free kicks.
static void Print(const std::vector<BallReport>& inReports)
{
	const BallReport& ball = inReports.front();
	std::cout << Format("{0,-8} {1} {2,-10}", ball.ball, ball.level, ball.isLit ? "with power" : "");
	for (size_t i = 0; i < cShooters.size(); ++i)
	{
		float goals = 0.0f, points = 0.0f;
		for (const BallReport& report : inReports)
		{
			goals += report.goals[i] / static_cast<float>(inReports.size());
			points += report.points[i] / static_cast<float>(inReports.size());
		}
		std::cout << Format("  {0} {1,3} goals {2,4:0.0} points", cShooters[i].mName, Percent(goals), points);
	}
	std::cout << std::endl;
}

static void Balls(const Wish& inWish, int inProcesses, int inLevel)
{
	std::vector<BallReport> row;
	Shares<BallReport>::Play(inProcesses, [&](Shares<BallReport>& ioShare) {
		ShotRunner shots;
		Engine::Advance(cUntilStarted);
		for (const GameItem* ball : BallSystemManager::pBalls())
			if (inWish.Includes(ball->_id))
				for (const bool isLit : {false, true})
					if (!isLit || ball->abilityType != GameItem::AbilityType::None)
						for (const AssetOf<ScenarioData>& kick : BallReport::Kicks(ball->_id))
							if (ioShare.IsMine())
								ioShare.Tell(BallReport::Play(shots, kick, ball->_id, inLevel, isLit));
	}, [&](const BallReport& inReport) {
		if (!row.empty() && (row.front().ball != inReport.ball || row.front().isLit != inReport.isLit))
			Print(std::exchange(row, {}));
		row.push_back(inReport);
	});
	if (!row.empty())
		Print(row);
}

int main(int inCount, char** inArguments)
{
	Arguments arguments(inCount, inArguments);
	const int processes = std::max(std::atoi(arguments.Value("--processes").value_or("3").c_str()), 1);
	const int shots = std::max(std::atoi(arguments.Value("--shots").value_or("100").c_str()), 1);
	const int times = std::max(std::atoi(arguments.Value("--times").value_or("20").c_str()), 1);
	const std::string ball = arguments.Value("--ball").value_or("");
	const int level = std::atoi(arguments.Value("--level").value_or("0").c_str());
	const std::string what = arguments.Flag("--help") ? "" : arguments.Next().value_or("");
	Wish wish;
	while (const auto name = arguments.Next())
		wish.mNames.push_back(*name);
	if (what == "levels")
		Levels(wish, processes, shots);
	else if (what == "matches")
		Matches(wish, processes, times, ball);
	else if (what == "balls")
		Balls(wish, processes, level);
	else
		std::cout << cHelp;
	return arguments.AllKnown() ? 0 : 1;
}
