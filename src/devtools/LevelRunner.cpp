#include "devtools/LevelRunner.h"

#include "framework/assets/ResourceManager.h"
#include "modes/levels/CareerModeLevel.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/core/Engine.h"
#include "platform/core/Text.h"

static constexpr int cFramesToLoad = 600;

/// The round as if it began with this free kick: its colour comes first.
static CareerModeRoundData OnlyKick(CareerModeRoundData inRound, size_t inKick)
{
	if (!inRound._Objectives.empty() && inKick < inRound._Objectives.front()._ObjectiveSubType.size())
		inRound._Objectives.front()._ObjectiveSubType = {inRound._Objectives.front()._ObjectiveSubType[inKick]};
	return inRound;
}

/// A swipe that succeeds in all of them, whichever of them the player learnt it in.
static std::string FindRepeated(std::vector<KickRunner>& ioKicks)
{
	for (size_t first = 0; first < ioKicks.size(); ++first)
		for (const KickRunner::Try& learnt : ioKicks[first].pTries())
		{
			const auto succeeds = [&](size_t inStep) { return ioKicks[(first + inStep) % ioKicks.size()].Succeeds(learnt.mFinger); };
			size_t kicks = 1;										// the others first: they let less through
			while (learnt.mSucceeds && kicks <= ioKicks.size() && succeeds(kicks))
				++kicks;
			if (kicks > ioKicks.size())
				return learnt.mFinger;
		}
	return {};
}

int LevelRunner::Count(int inChapter)
{
	for (const std::string& bundle : {std::string("chapter1"), Format("chapter{0}", inChapter)})		// the first one holds all free kicks
		ResourceManager::Load(bundle, {}, ResourceType::AssetBundle);
	const auto has = [inChapter](int inLevel) { return static_cast<bool>(Assets::Find(Format("chapter{0}/level{1}", inChapter, inLevel))); };
	for (int frame = 0; frame < cFramesToLoad && !has(1); ++frame)
		Engine::Advance();
	int count = 0;
	while (has(count + 1))
		++count;
	return count;
}

LevelReport LevelRunner::Play(int inChapter, int inLevel, int inTries, int inShots)
{
	LevelReport report{Format("chapter{0}/level{1}", inChapter, inLevel)};
	const Asset asset = Assets::Find(report.level);
	const auto* level = asset ? asset.As<CareerModeLevel>() : nullptr;
	if (!level || level->_Rounds.empty())
		throw std::invalid_argument("there is no level " + report.level);
	const CareerModeRoundData& round = level->_Rounds.front();

	report.wins.assign(cShooters.size(), 1.0f);
	std::vector<KickRunner> kicks;
	for (size_t number = 0; number < round._ScenarioNames.size(); ++number)
	{
		KickRunner& kick = kicks.emplace_back(mShots, Assets::Find("chapter1/" + round._ScenarioNames[number]), OnlyKick(round, number), inTries);
		std::vector<float>& chances = report.kicks.emplace_back();
		for (size_t i = 0; i < cShooters.size(); ++i)
		{
			chances.push_back(kick.Chance(cShooters[i], inShots));
			report.wins[i] *= number == 0 ? 1.0f : chances.back();
		}
		int best = 0;
		for (const KickRunner::Try& shot : kick.pTries())
			best = std::max(best, shot.mSucceeds ? shot.mPoints : 0);
		report.score += best * static_cast<int>(number + 1);		// each goal in a row counts once more
	}
	report.stars = static_cast<int>(CareerModeUtility::GetStarForLevelWithScore(inChapter, inLevel, report.score));
	report.repeated = FindRepeated(kicks);
	return report;
}
