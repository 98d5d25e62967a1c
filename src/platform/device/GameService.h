#pragma once

#include "platform/device/OutsideService.h"

/// Achievements and leaderboards of the platform. Absent: nobody can sign in, and nothing is reported.
class GameService : public OutsideService<GameService>
{
public:
	virtual void	Activate()										{ }
	virtual void	SignIn(const Callback<bool>& inAnswer)			{ Answers::Later(inAnswer, false); }

	virtual void	ShowAchievements()								{ }
	virtual void	RevealAchievement(const std::string& inId)		{ }
	virtual void	ReportAchievement(const std::string& inId, float inPercent) { }
	virtual void	ReportAchievementSteps(const std::string& inId, int inSteps) { }

	virtual void	ShowScores(const std::string& inBoard)			{ }
	virtual void	SendScore(const std::string& inBoard, int64_t inScore) { }
};
