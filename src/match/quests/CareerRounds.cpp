#include "match/quests/CareerRounds.h"

#include <algorithm>

REGISTER(CareerRounds)

void CareerRounds::Link(int inMatch)
{
	for (size_t i = 0; i < std::min(_Asks.size(), _RoundData.size()); ++i)
	{
		_Asks[i]._id = inMatch;
		_RoundData[i].SetQuestData(_Asks[i]);
	}
}

static std::string FaultOf(const RoundData& inRound)
{
	const int kicks = static_cast<int>(inRound._Scenarios.size());
	if (kicks == 0)
		return "has no free kicks";
	if (!std::ranges::all_of(inRound._Scenarios, [](const AssetOf<ScenarioData>& s) { return s.Get(); }))
		return "has a free kick that can't be read";
	if (inRound._Type() == Quest_Type::NONE)
		return "asks for nothing";
	if (inRound._Type() == Quest_Type::TIMER)
		return inRound._Timer() > 0.0f ? "" : "has no time";
	if (inRound._NumberOfShots() <= 0 || inRound._NumberOfShots() > kicks)
		return "has fewer free kicks than shots";
	if (inRound._Goals() > inRound._NumberOfShots())
		return "asks for more goals than it has shots";
	return inRound._CollectData().empty() ? "" : "asks for items, of which none are placed";
}

std::string FaultOf(const TDQuestData& inRounds)
{
	for (size_t i = 0; i < inRounds._RoundData.size(); ++i)
		if (const std::string fault = FaultOf(inRounds._RoundData[i]); !fault.empty())
			return "round " + std::to_string(i + 1) + " " + fault;
	return inRounds._RoundData.empty() ? "it has no rounds" : "";
}
