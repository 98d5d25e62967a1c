#include "career/chapters/LBMatchInfo.h"

LBMatchInfo LBMatchInfo::FromJson(const Value::Map& inStored)
{
	const auto number = [&](const char* inName) { return static_cast<int>(inStored.at(inName).GetWhole()); };
	LBMatchInfo info{number("highScore"), {}, number("matchID"), number("stageID"), number("index")};
	for (const Value& ball : inStored.at("matchBalls").GetList())
		info.matchBalls.push_back(ball.GetBool());
	return info;
}
