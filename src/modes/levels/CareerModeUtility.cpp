#include "modes/levels/CareerModeUtility.h"

#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeObjectiveTracker.h"
#include "platform/core/Service.h"
#include "player/configuration/GSConfiguration.h"

namespace
{
	struct Career
	{
		Ref<CareerModeMatch> mMatch;
		Ref<CareerModeObjectiveTracker> mTracker;
		int mLastLevelScore = 0, mTotalScore = 0, mVideosWatched = 0;
		float mLevelBegan = 0.0f, mLevelCompleteTime = 0.0f;
		bool mCanShowUnlock = false, mHasCashRewarded = false, mHasGoldRewarded = false;
		Event<> mOnStarted, mOnRestarted;
		Event<int, int, int> mOnStarsReceived;
	};

	/// Empty for a chapter that the catalogue doesn't know.
	const std::vector<CareerModeRewards::Level>& LevelsOf(int inChapter)
	{
		static const std::vector<CareerModeRewards::Level> none;
		const auto& chapters = GSConfiguration::mCatalog().careerModeRewards;
		const auto chapter = chapters.find(std::to_string(inChapter));
		return chapter == chapters.end() ? none : chapter->second.levels;
	}
}

Ref<CareerModeMatch>&	CareerModeUtility::_CareerModeMatch()			{ return State<Career>().mMatch; }
Ref<CareerModeObjectiveTracker>& CareerModeUtility::_CurrentObjectiveTracker()	{ return State<Career>().mTracker; }

int&					CareerModeUtility::_LastLevelScore()			{ return State<Career>().mLastLevelScore; }
int&					CareerModeUtility::_TotalScore()				{ return State<Career>().mTotalScore; }
int&					CareerModeUtility::_WatchVideoUsedCount()		{ return State<Career>().mVideosWatched; }
float&					CareerModeUtility::mLevelBegan()				{ return State<Career>().mLevelBegan; }
float&					CareerModeUtility::mLevelCompleteTime()			{ return State<Career>().mLevelCompleteTime; }
bool&					CareerModeUtility::_CanShowUnlockAnimation()	{ return State<Career>().mCanShowUnlock; }
bool&					CareerModeUtility::_HasCashRewarded()			{ return State<Career>().mHasCashRewarded; }
bool&					CareerModeUtility::_HasGoldRewarded()			{ return State<Career>().mHasGoldRewarded; }

Event<>&				CareerModeUtility::OnMatchStarted()				{ return State<Career>().mOnStarted; }
Event<>&				CareerModeUtility::OnMatchRestarted()			{ return State<Career>().mOnRestarted; }
Event<int, int, int>&	CareerModeUtility::OnStarsReceived()			{ return State<Career>().mOnStarsReceived; }

int CareerModeUtility::pCareerMatchContinueCost()					{ return CommonData::GetInt("LvlContinueCost", 2); }
int CareerModeUtility::pCareerMatchContinueExtraShotWithHC()		{ return CommonData::GetInt("LvlContinueExtraKickWithHC", 3); }
int CareerModeUtility::pCareerMatchContinueExtraTimeWithHC()		{ return CommonData::GetInt("LvlContinueExtraTimeWithHC", 15); }
int CareerModeUtility::pCareerMatchContinueExtraShotWithAd()		{ return CommonData::GetInt("LvlContinueExtraKickWithAd", 1); }
int CareerModeUtility::pCareerMatchContinueExtraTimeWithAd()		{ return CommonData::GetInt("LvlContinueExtraTimeWithAd", 5); }
int CareerModeUtility::pMaxWatchVideoPerMatchAllowed()				{ return CommonData::GetInt("MaxWatchVideoPerMatch", 2); }

float CareerModeUtility::GetStarForLevelWithScore(int inChapter, int inLevel, int inScore)
{
	const auto& levels = LevelsOf(inChapter);
	if (inLevel < 1 || inLevel > std::ssize(levels))
		return 0.0f;
	float stars = 0.0f;
	int previous = 0;
	for (const CareerModeRewards::StarRewards& star : levels[static_cast<size_t>(inLevel - 1)].starRewards)
	{
		if (star.scoreRequired > inScore)
		{
			stars += static_cast<float>(inScore - previous) / static_cast<float>(star.scoreRequired - previous);
			break;
		}
		stars += 1.0f;
		previous = star.scoreRequired;
	}
	OnStarsReceived()(inChapter, inLevel, static_cast<int>(stars));
	return stars;
}

int CareerModeUtility::GetNumberOfLevelsForChapter(int inChapter)
{
	return static_cast<int>(LevelsOf(inChapter).size());
}
