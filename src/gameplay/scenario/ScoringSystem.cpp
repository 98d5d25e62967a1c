#include "gameplay/scenario/ScoringSystem.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "platform/core/Service.h"

REGISTER(ScoringSetup)

namespace
{
	struct LoadedSetup
	{
		AssetOf<ScoringSetup> mSetup;
	};
}

const ScoringSetup* ScoringSystem::pScoreSetup()
{
	return State<LoadedSetup>().mSetup.Get();
}

void ScoringSystem::LoadScoreSetup()
{
	ResourceManager::Load("configassets/ScoringSystem", ResourceCallback::Free([](ResourceEvent inEvent, const std::string&, const Asset& inAsset) {
		if (inEvent == ResourceEvent::COMPLETE)
			Use(inAsset);
		else if (inEvent == ResourceEvent::ERROR)
			Log::Error("Failed to loading scoring system");
	}));
}

void ScoringSystem::Use(const AssetOf<ScoringSetup>& inSetup)
{
	State<LoadedSetup>().mSetup = inSetup;
	const ScoringSetup* setup = pScoreSetup();
	for (size_t zone = 1; setup && zone <= 3 && zone < setup->_ScorePoints.size(); ++zone)
		ScenarioScoreRecord::ZoneValue(static_cast<int>(zone), {setup->_ScorePoints[zone]._Points, setup->_ScorePoints[zone]._PercentageValueForPoints});
}

int ScoringSystem::GetMaxComboAllowed()
{
	if (const ScoringSetup* setup = pScoreSetup())
		return setup->_MaxCombo;
	TDDebug::LogError("Scoring system is not yet ready");
	return 1;
}

void ScoringSystem::OnKick()
{
	mPreviousMultiplier = mCurrentMultiplier;
	mPreviousShotMultiplayerProgress = mMultiplierInProgress;
}

int ScoringSystem::OnGoal(int inZone)
{
	const ScoringSetup* setup = pScoreSetup();
	if (!setup || setup->_ScorePoints.empty())
		return mCurrentMultiplier;
	mPreviousMultiplier = mCurrentMultiplier;
	if (mCurrentMultiplier < setup->_MaxCombo && HasStep())
		++mCurrentMultiplier;
	mPreviousShotMultiplayerProgress = mMultiplierInProgress;
	const size_t zone = static_cast<size_t>(std::clamp(inZone, 0, static_cast<int>(setup->_ScorePoints.size()) - 1));
	const float progress = setup->_ScorePoints[zone]._ComboProgress * (1.0f + mComboBonus / 100.0f);
	mMultiplierInProgress = std::min(mMultiplierInProgress + progress, static_cast<float>(setup->_MaxCombo));
	return mCurrentMultiplier;
}

void ScoringSystem::OnMiss()
{
	const ScoringSetup* setup = pScoreSetup();
	if (HasStep())
		++mCurrentMultiplier;
	mPreviousMultiplier = mCurrentMultiplier;
	mPreviousShotMultiplayerProgress = mMultiplierInProgress;
	mCurrentMultiplier = std::max(mCurrentMultiplier - (setup ? setup->_PenaltyComboReduction : 0), 1);
	mMultiplierInProgress = static_cast<float>(mCurrentMultiplier);
}

void ScoringSystem::OnShotRetake()
{
	mCurrentMultiplier = mPreviousMultiplier;
	mMultiplierInProgress = mPreviousShotMultiplayerProgress;
}
