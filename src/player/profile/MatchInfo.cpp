#include "player/profile/MatchInfo.h"

#include <algorithm>

MatchInfo MatchInfo::FromJson(const Value& inStored)
{
	MatchInfo info;
	const auto number = [&](const char* inName) { return inStored.GetMap().at(inName).GetWhole(); };
	info.highScore = static_cast<uint32_t>(number("highScore"));
	for (const Value& ball : inStored.GetMap().at("matchBalls").GetList())
		info.matchBalls.emplace_back(ball.GetBool());
	info.matchID = static_cast<int>(number("matchID"));
	info.stageID = static_cast<int>(number("stageID"));
	info.index = static_cast<int>(number("index"));
	info.bagAwarded = inStored.GetMap().at("bagAwarded").GetBool();
	return info;
}

int MatchInfo::CountBalls() const
{
	return static_cast<int>(std::count_if(matchBalls.begin(), matchBalls.end(), [](const Value& b) { return b.AsBool(); }));
}
