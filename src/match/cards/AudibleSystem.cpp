#include "match/cards/AudibleSystem.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "gameplay/scenario/ScenarioData.h"
#include "match/ChapterStageMap.h"
#include "match/MatchData.h"

#include <algorithm>
#include <numeric>

REGISTER(AudibleSetUp)

AudibleSetUp::AudibleSetUp()
{
	for (const ChapterStageMap::Chapter& chapter : ChapterStageMap::MapStadium)
		mStadiumkeyList.emplace_back(chapter.mCity);
}

void AudibleSystem::Init()
{
	ResourceManager::Load("configassets/AudibleSetUp", {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inSetUp) {
		if (inEvent == ResourceEvent::COMPLETE)
			mAudibleSetUp = inSetUp;
	}});
}

void AudibleSystem::RefreshShotList()
{
	mShotsBeforeTie.clear();
	mShotsAfterTie.clear();
}

void AudibleSystem::ChooseScenarioNumbersToTriggerAudibles(const MatchData& inData)
{
	RefreshShotList();
	const AudibleSetUp* setUp = mAudibleSetUp.Get();
	if (!setUp || mArena < 0 || mArena >= std::ssize(setUp->_ArenaWiseAudible))
		return;
	const ArenaWiseAudibles& counts = setUp->_ArenaWiseAudible[static_cast<size_t>(mArena)];
	const int freeKicks = static_cast<int>(inData.scenarios.size());
	const auto choose = [](std::vector<int>& outShots, int inFrom, int inEnd, int inCount) {
		outShots.resize(static_cast<size_t>(std::max(inEnd - inFrom, 0)));
		std::iota(outShots.begin(), outShots.end(), inFrom);
		Utilities::ShuffleList(outShots);
		outShots.resize(std::min(outShots.size(), static_cast<size_t>(std::max(inCount, 0))));
	};
	choose(mShotsBeforeTie, 1, freeKicks, counts._AudibleCountBeforeTie);		// the first one is each side's own
	choose(mShotsAfterTie, freeKicks, freeKicks + counts._AudibleCountAfterTie, counts._AudibleCountAfterTie);		// at once: each one may be the last
}

void AudibleSystem::SetAudibleToTriggerForMatch(const MatchData& inData)
{
	ChooseScenarioNumbersToTriggerAudibles(inData);
	mAudiblesInMatch.clear();
	for (const auto* shots : {&mShotsBeforeTie, &mShotsAfterTie})
		for (const int shot : *shots)
			if (const AssetOf<ScenarioData>& scenario = inData.scenarios[static_cast<size_t>(shot) % inData.scenarios.size()]; scenario.Get())
				mAudiblesInMatch.push_back({shot, mAudibleCardSelector.GetAudibleCards(*scenario.Get())});
}

std::optional<AudibleType> AudibleSystem::GetCurrentAudibleCard(int inScenarioNumber) const
{
	const auto found = std::ranges::find(mAudiblesInMatch, inScenarioNumber, &AudibleInMatch::_ScenarioNumber);
	return isLocalPlayersTurn && found != mAudiblesInMatch.end() ? std::optional(found->_AudibleToTrigger) : std::nullopt;
}
