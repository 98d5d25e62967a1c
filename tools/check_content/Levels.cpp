#include "check_content/Checks.h"

#include "check_content/Table.h"
#include "match/MatchData.h"
#include "match/quests/CareerRounds.h"
#include "modes/levels/CareerModeLevel.h"

/// Each level has its coins, its stars, its place on the map of its chapter and its turn.
static void CheckCounts(const SourceTree& inSources, Faults& outFaults)
{
	Table stars(inSources, "offline/careerModeRewards.json", outFaults), order(inSources, "strikoradata/LevelData", outFaults);
	Table pay(inSources, "strikoradata/RewardData", outFaults);
	const Source& rewards = pay.Part(*pay, "_Rewards");
	for (size_t i = 0; i < rewards.Size(); ++i)
		if (const Source* coins = rewards[i].Find("_CurrencyToReward"); !coins || coins->pNumber() <= 0.0)
			pay.Fail(rewards[i], fmt::format("level {} brings no coins", i + 1));
	Table map(inSources, "levelselection/Panel - Level Selection screen Scrollable", outFaults);
	const Source& components = map.Part(*map, "components");
	const Source* places = nullptr;
	for (size_t i = 0; i < components.Size() && !places; ++i)
		places = components[i].Find("markerDatas");

	for (size_t chapter = 0;; ++chapter)
	{
		const std::string name = std::to_string(chapter + 1);
		const auto bundle = inSources.mBundles.find("chapter" + name);
		if (bundle == inSources.mBundles.end())
			return;
		const auto levels = static_cast<size_t>(std::ranges::count_if(bundle->second, [](const SourceFile& a) { return a.mName.starts_with("level"); }));
		const auto expect = [&](Table& inTable, const Source& inAt, size_t inCount, const char* inWhat) {
			if (inAt.pKind() != Source::Kind::None && inCount != levels)
				inTable.Fail(inAt, fmt::format("{} {}, but chapter {} has {} levels", inCount, inWhat, name, levels));
		};
		const Source& scores = stars.Part(stars.Part(*stars, name.c_str()), "levels");
		expect(stars, scores, scores.Size(), "levels with stars");
		if (places && chapter >= places->Size())
			map.Fail(*places, "there is no map for chapter " + name);
		else if (places)
			expect(map, (*places)[chapter], map.Part((*places)[chapter], "markers").Size(), "places on the map");
		if (chapter > 0)
			continue;
		const Source& last = order.Part(*order, "_MaxLevels"), &stadiums = order.Part(*order, "_LevelData");
		expect(order, last, static_cast<size_t>(last.pNumber()), "is the last level");
		for (size_t i = 0, next = 1; i < stadiums.Size(); ++i)
		{
			const Source& range = order.Part(stadiums[i], "MinMax");
			if (order.Part(range, "x").pNumber() != static_cast<double>(next))
				order.Fail(range, fmt::format("expected the stadium of level {}", next));
			next = static_cast<size_t>(order.Part(range, "y").pNumber()) + 1;
		}
		if (stadiums.Size() > 0)
		{
			const Source& end = order.Part(order.Part(stadiums[stadiums.Size() - 1], "MinMax"), "y");
			expect(order, end, static_cast<size_t>(end.pNumber()), "is the last level with a stadium");
		}
	}
}

/// A match that the game would refuse to begin, or whose stadium it wouldn't find or show behind the result.
static void CheckMatch(const SourceTree& inSources, const std::string& inPath, const MatchData& inMatch, Faults& outFaults)
{
	const std::string stadium = inMatch.stageModel.substr(0, inMatch.stageModel.find('.'));
	if (!inSources.Find(stadium))
		outFaults.AddAt(inPath, "stageModel", fmt::format("there is no stadium \"{}\"", stadium));
	if (const std::string behind = "stagebackgrounds/" + EnumName(inMatch.stage); !inSources.Find(behind))
		outFaults.AddAt(inPath, "\"stage\"", fmt::format("there is no picture \"{}\" for its result", behind));
	auto* rounds = dynamic_cast<CareerRounds*>(inMatch._QuestData.Get());
	if (!rounds)
		return outFaults.AddAt(inPath, "_QuestData", "a career match needs rounds");
	const std::string path = inMatch._QuestData.pPath();
	if (rounds->_Asks.size() != rounds->_RoundData.size())
		return outFaults.AddAt(path, "_Asks", fmt::format("{} of _Asks, but {} rounds", rounds->_Asks.size(), rounds->_RoundData.size()));
	rounds->Link(0);
	if (const std::string fault = FaultOf(*rounds); !fault.empty())
		outFaults.AddAt(path, "_Asks", fault);
}

void CheckLevels(const SourceTree& inSources, Faults& outFaults)
{
	CheckCounts(inSources, outFaults);
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
		{
			const std::string path = bundle + "/" + asset.mName;
			const Asset data = asset.mKind == AssetKind::Data ? Assets::Find(path) : Asset();
			if (const auto* match = data ? data.As<MatchData>() : nullptr; match && match->type == MatchType::Career)
				CheckMatch(inSources, path, *match, outFaults);
			const auto* level = data ? data.As<CareerModeLevel>() : nullptr;
			if (!level)
				continue;
			if (level->_Rounds.size() != 1)
				outFaults.AddAt(path, "_Rounds", "a level has exactly one round");
			for (const CareerModeRoundData& round : level->_Rounds)
			{
				const bool asksForTargets = !round._Objectives.empty() && round._Objectives.front()._Objective == Objective::ObjectiveType::Collectibles;
				if (asksForTargets && round._CollectibleType == CollectibleType::NONE)
					outFaults.AddAt(path, "_CollectibleType", "a level that asks for targets must say of which kind");
				for (const std::string& name : round._ScenarioNames)
				{
					const Asset found = Assets::Find("chapter1/" + name);
					const auto* kick = found ? found.As<ScenarioData>() : nullptr;
					if (!found)
						outFaults.AddAt(path, name, fmt::format("there is no free kick \"chapter1/{}\"", name));
					else if (asksForTargets && kick && kick->_CollectibleData.empty())
						outFaults.AddAt(path, name, fmt::format("the level asks for targets, but the free kick \"{}\" has none", name));
				}
				const int kicks = static_cast<int>(round._ScenarioNames.size());
				if (round._MaxNumberOfShotsAllowed != kicks || round._Objectives.empty() || round._Objectives.front()._TargetNumber != kicks)
					outFaults.AddAt(path, "_ScenarioNames", fmt::format("with {} free kicks, _MaxNumberOfShotsAllowed and _TargetNumber must be {}, too", kicks, kicks));
			}
		}
}
