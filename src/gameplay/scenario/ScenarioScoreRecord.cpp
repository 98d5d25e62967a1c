#include "gameplay/scenario/ScenarioScoreRecord.h"

#include "platform/core/Service.h"
#include "platform/core/Text.h"

#include <array>

namespace
{
	struct Scores
	{
		std::array<ScenarioScoreRecord::Zone, 4> mZones{{{0, 0}, {10, 0}, {20, 0}, {30, 0}}};
		Event<int, int> mOnRecorded;
	};

	const Value& Stored(const Value& inRecord, const char* inName)
	{
		const auto& members = inRecord.GetMap();
		const auto found = members.find(inName);
		if (found == members.end())
			throw std::out_of_range("a score record needs \"" + std::string(inName) + "\"");
		return found->second;
	}
}

ScenarioScoreRecord::Zone ScenarioScoreRecord::ZoneValue(int inZone)
{
	return inZone >= 1 && inZone <= 3 ? State<Scores>().mZones[static_cast<size_t>(inZone)] : Zone{0, 0};
}

void ScenarioScoreRecord::ZoneValue(int inZone, Zone inValue)
{
	State<Scores>().mZones.at(static_cast<size_t>(inZone)) = inValue;
}

Event<int, int>& ScenarioScoreRecord::OnScoreRecorded()			{ return State<Scores>().mOnRecorded; }

ScenarioScoreRecord::ScenarioScoreRecord(float inMultiplier, Vec2 inBallPos)
	: relBallPositionX(inBallPos.x), relBallPositionY(inBallPos.y), miss(false)
{
	ScenarioMultiplier(inMultiplier);
}

ScenarioScoreRecord::ScenarioScoreRecord(bool inGoal, float inMultiplier, Vec2 inBallPos, int inScenarioID, std::vector<PowerupType> inPowerupsUsed,
										 bool inBroadcastEvent, int inScoreRange, int inScoreBonus)
	: relBallPositionX(inBallPos.x), relBallPositionY(inBallPos.y), mScoreBonus(inScoreBonus), miss(!inGoal), scenarioID(inScenarioID)
{
	ScenarioMultiplier(inMultiplier);
	CalcScore(inScoreRange);
	UpdatePercentageValue(inScoreRange);
	if (inBroadcastEvent)
		OnScoreRecorded()(score, inScoreRange);
	powerupsUsed = std::move(inPowerupsUsed);
}

ScenarioScoreRecord::ScenarioScoreRecord(const Value& inStored)
	: relBallPositionX(static_cast<float>(Stored(inStored, "relBallPositionX").GetDouble())),
	  relBallPositionY(static_cast<float>(Stored(inStored, "relBallPositionY").GetDouble())),
	  score(static_cast<int>(Stored(inStored, "score").GetWhole())), miss(Stored(inStored, "miss").GetBool()),
	  scenarioID(static_cast<int>(Stored(inStored, "scenarioID").GetWhole()))
{
	ScenarioMultiplier(static_cast<float>(Stored(inStored, "ScenarioMultiplier").GetWhole()));
	Stored(inStored, "gestureResult");
	for (const Value& name : Stored(inStored, "powerupsUsed").GetList())
	{
		const auto type = EnumValue<PowerupType>(name.GetText());
		if (!type)
			throw std::invalid_argument("there is no power-up \"" + name.GetText() + "\"");
		powerupsUsed.push_back(*type);
	}
}

int ScenarioScoreRecord::CalcScore(int inZone)
{
	if (!miss)
		score = static_cast<int>(RoundHalfEven(static_cast<double>(ZoneValue(inZone).mPoints) * _scenarioMultiplier)) + mScoreBonus;
	return score;
}

void ScenarioScoreRecord::UpdatePercentageValue(int inZone)
{
	if (!miss && inZone >= 1 && inZone <= 3)
		percentageValue = ZoneValue(inZone).mPercentage;
}

float ScenarioScoreRecord::CalcScoringDistance(Vec2 inPosition)
{
	constexpr float cHalfWidth = 3.53f, cHeight = 2.38f, cCornerX = 2.34f, cCornerY = 1.19f;		// metres
	const float x = std::min(std::abs(inPosition.x), cHalfWidth), y = std::clamp(inPosition.y, 0.0f, cHeight);
	if (y > cCornerY)
		return x > cCornerX ? std::hypot(x - cCornerX, y - cCornerY) : y - cCornerY;
	if (cHalfWidth - x > y)
		return std::max(0.0f, ((x - cHalfWidth) + (cHeight - y)) * 0.70711f);
	return std::hypot(x - cCornerX, y - cCornerY);
}

std::string ScenarioScoreRecord::ToString() const
{
	return Format("Goal={0}, Scenario={1}, BallPos={2}", Goal(), scenarioID, relBallPosition());
}
