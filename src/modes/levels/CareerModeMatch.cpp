#include "modes/levels/CareerModeMatch.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "framework/util/JsonExtensions.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/NextLevel.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/SwazzleGamePlayHud.h"
#include "modes/levels/SwazzleLevelComplete.h"
#include "modes/levels/SwazzleLevelFail.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/data/Builtin.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PaidAhead.h"
#include "player/reports/TDAnalyticsManager.h"
#include "services/reports/TrackingManager.h"
#include "ui/messages/Notices.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/PauseManager.h"

REGISTER(CareerModeMatch)

namespace
{
	constexpr float cResultDelay = 0.5f;							// seconds

	struct Chosen
	{
		int mRound = 1;
		bool mIsFromMap = false;
		Event<> mOnLevelRevive, mOnMatchEnded, mOnNewLevelLoaded;
		bool isLevelCompletedCheatUsed = false;
	};

	void TellLevelEvent(const char* inWhat)
	{
		TDAnalyticsManager::SendCustomEvent("LevelEvents", {{"Level" + std::to_string(CareerModeMatch::mCurrentLevel()), inWhat}});
	}
}

int& CareerModeMatch::mCurrentRound()								{ return State<Chosen>().mRound; }
bool& CareerModeMatch::pIsFromMap()									{ return State<Chosen>().mIsFromMap; }
Event<>& CareerModeMatch::OnLevelRevive()							{ return State<Chosen>().mOnLevelRevive; }
Event<>& CareerModeMatch::OnMatchEnded()							{ return State<Chosen>().mOnMatchEnded; }
Event<>& CareerModeMatch::OnNewLevelLoaded()						{ return State<Chosen>().mOnNewLevelLoaded; }

void CareerModeMatch::SetCareerModeLevelAndRound(int inCurrentRound, int inCurrentLevel, int inNumber)
{
	CareerModeUtility::_TotalScore() = SwazzleManager::TotalScore();
	mCurrentRound() = inCurrentRound;
	LevelRoad::Played().mLevel = inCurrentLevel;
	LevelRoad::Played().mNumber = inNumber > 0 ? inNumber : inCurrentLevel;
	TellLevelEvent("LevelStart");
}

void CareerModeMatch::PlayFromMap()
{
	pIsFromMap() = true;
	CareerModeUtility::mLevelBegan() = 0.0f;						// it does with the first kick
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::CareerMode);
}

void CareerModeMatch::Leave()
{
	if (!pIsFromMap())
		NextLevel::Get().mGoOn();
	else if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::CareerModeMap);
}

void CareerModeMatch::SetStats()
{
	AimControlManager::OnAccuracySliderValueChange(CommonData::GetFloat("StrikoraAccuracy", 100.0f));
	AimControlManager::OnSpeedValueChanged(CommonData::GetFloat("StrikoraSpeed", 50.0f) / 100.0f);
	AimControlManager::OnCurveSliderValueChange(CommonData::GetFloat("StrikoraCurve", 50.0f) / 100.0f);
}

// The level ----------------------------------------------------------------------------------------------------------

void CareerModeMatch::Init()
{
	if (!mLevelMappings)
	{
		const Asset text = Builtin::Find("level_mappings");
		const auto* mappings = text ? text.As<TextAsset>() : nullptr;
		mLevelMappings = mappings ? FromJson<OrderedMap<int, int>>(mappings->mText) : std::nullopt;
		if (!mLevelMappings)
			mLevelMappings.emplace();
	}
	if (!pIsFromMap())												// else its energy has just been paid
		PaidAhead::GiveBack();
	CareerModeUtility::_LastLevelScore() = 0;
	CareerModeUtility::_CareerModeMatch() = *this;
	CurrentRound::Kicks() = 0;
	mCurrentRound() = 1;
	StageManager::shouldIntroduceStage(true);
	Listen(true);
	LoadLevel();
}

int CareerModeMatch::GetMappedLevel(int inLevel) const
{
	const auto mapped = mLevelMappings->find(inLevel);
	return mapped == mLevelMappings->end() ? inLevel : mapped->second;
}

void CareerModeMatch::LoadLevel()
{
	const int mapped = GetMappedLevel(mCurrentLevel());
	Log::Info(Format("1 mapped level from {0} to {1}", mCurrentLevel(), mapped));
	mAutoFirstShotRevive.Stop();
	mShowPostMatchFail.Stop();
	if (MatchLogic::pIsMatchOngoing() || !mCareerModeRoundHandler)	// left in its middle, or won
		mMatchLogic->DeInitialize(true);
	mMatchLogic->Cover(true);
	if (!mLevelPath.empty())
		ResourceManager::Unload(mLevelPath);
	mLevelPath = Format("chapter{0}/level{1}", mCurrentChapter(), mapped);
	ResourceManager::Load(mLevelPath, CallbackTo<&CareerModeMatch::OnLevelLoaded>(*this));
}

void CareerModeMatch::OnLevelLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inLevel)
{
	if (inEvent == ResourceEvent::PROGRESS || inPath != mLevelPath)	// another level has been chosen meanwhile, or none
		return;
	TDDebug::Log(" Level : " + (inLevel ? inLevel.pName() : ""));
	OnNewLevelLoaded()();
	const AssetOf<CareerModeLevel> level = inLevel;
	if (!level.Get() || level->_Rounds.empty())
		return LeaveBrokenLevel();
	mCurrentCareerModeLevel = level;
	CurrentRound::Data() = pRound();
	MatchLogic::StageLoaded().AddOnce(*this, &CareerModeMatch::OnStageLoaded);
	CareerModeUtility::BroadcastMatchStart();
	SwazzleGamePlayHud::Initialize(LevelRoad::Played().mNumber);
	StartMatch(false, 0);
}

/// Only damaged content gets here. The menu leads on from it.
void CareerModeMatch::LeaveBrokenLevel()
{
	TDDebug::LogError("There is no level " + mLevelPath, TDDebug::Mask::None, TDDebug::Priority::High);
	WayOut::TakeForMissingFile();
}

void CareerModeMatch::OnStageLoaded()
{
	MatchLogic::StageLoaded().Remove(*this, &CareerModeMatch::OnStageLoaded);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->Hide(true);
}

// Rounds -------------------------------------------------------------------------------------------------------------

const CareerModeRoundData& CareerModeMatch::pRound() const
{
	return mCurrentCareerModeLevel->_Rounds.at(static_cast<size_t>(mCurrentRound() - 1));
}

void CareerModeMatch::StartMatch(bool inIsExtendingRound, int inNumberOfShotOrTimeToExtend)
{
	mIsLevelFailed = false;
	mIsExtendingRound = inIsExtendingRound;
	mNumberOfShotOrTimeToExtend = inNumberOfShotOrTimeToExtend;
	const SwazzleLevelData* levels = SwazzleManager::pLevelData().Get();
	const SwazzleStadium stadium = mCurrentChapter() > 1 ? static_cast<SwazzleStadium>(mCurrentChapter() - 1)		// each further chapter is one city
		: levels ? levels->GetStadium(LevelRoad::Played().mNumber) : SwazzleStadium::National;
	mCurrentCareerModeLevel->CreateMatchData(mCurrentRound(), stadium, CallbackTo<&CareerModeMatch::OnMatchDataLoaded>(*this));
}

void CareerModeMatch::OnMatchDataLoaded(AssetOf<MatchData> inMatchData)
{
	mCurrentMatchData = std::move(inMatchData);
	if (!isOnGoalSubscribed)
		return;
	if (!mCurrentMatchData)
		return LeaveBrokenLevel();
	if (!mIsExtendingRound)
		CurrentRound::Placed() = pRound()._CollectibleType;
	StageManager::CurrentMatchType(MatchType::NewCareerMode);
	StageManager::SetCustomMatchData(mCurrentMatchData);

	if (!mIsExtendingRound)
	{
		DisposeCareerModeRoundHandler();
		CurrentRound::Data() = pRound();
		mBefore = {CurrentRound::Kicks(), CareerModeUtility::_LastLevelScore()};
		mCareerModeRoundHandler = std::make_unique<CareerModeRoundHandler>(pRound(), *mMatchLogic->scenarioLogic);
		mCareerModeRoundHandler->pTracker().AfterCollectablesCollected.Add(*this, &CareerModeMatch::OnCollectablesCollected);
	}
	mMatchLogic->OnStageReadyEvent.AddOnce(*this, &CareerModeMatch::InGameRoundAndStartMatch);
	mMatchLogic->Initialize(StageManager::GetMatch(), "", true);
}

void CareerModeMatch::InGameRoundAndStartMatch()
{
	mMatchLogic->OnStageReadyEvent.Remove(*this, &CareerModeMatch::InGameRoundAndStartMatch);
	if (mIsExtendingRound)
		mCareerModeRoundHandler->ExtendRound(mNumberOfShotOrTimeToExtend);
	StartRoutine(HideInGameRoundAndStartMatch(0.0f));
}

Routine CareerModeMatch::HideInGameRoundAndStartMatch(float inDelay)
{
	co_await Seconds{inDelay};
	PauseManager::pTimeScale(1.0f);
	mMatchLogic->scenarioLogic->StartPlayerApproach();
	if (mCareerModeRoundHandler)
		mCareerModeRoundHandler->OnRoundCompleted.AddOnce(*this, &CareerModeMatch::OnRoundCompleted);
}

void CareerModeMatch::OnRoundCompleted(bool inWon)
{
	const int level = LevelRoad::Played().mNumber;
	TrackingManager::SendEvent(Format("{0}_{1}", "level_attempts", level), "Strikora_" + std::to_string(level));
	mCareerModeRoundHandler->OnRoundCompleted.Remove(*this, &CareerModeMatch::OnRoundCompleted);
	ScoringSystem& scoring = mMatchLogic->scenarioLogic->pScoringSystem();
	mLastScoreMultiplier = scoring.pCurrentMultiplier();
	mLastMultiplierInProgress = scoring.pMultiplierInProgress();

	if (inWon)
	{
		++mCurrentRound();
		DisposeCareerModeRoundHandler();
	}
	if (inWon && mCurrentRound() > std::ssize(mCurrentCareerModeLevel->_Rounds))
	{
		mMatchLogic->SwazzleNextScenario(false, 0.0f);				// wall and keeper stay behind the result
		CountWin();
		CallLater(cResultDelay, {*this, [] { SwazzleLevelComplete::Initialize(); }});
		return OnMatchEnded()();
	}
	mMatchLogic->DeInitialize(true);
	checkDoRevive = false;
	if (inWon)
		StartMatch(false, 0);
	else															// its handler stays: the round may go on
		mShowPostMatchFail = CallLater(cResultDelay, CallbackTo<&CareerModeMatch::ShowPostMatchFail>(*this));
	OnMatchEnded()();
}

void CareerModeMatch::RestartOrExtendMatch(int inRoundToStart, bool inIsExtendingRound, int inNumberOfShotOrTimeToExtend)
{
	mCurrentRound() = inRoundToStart;
	if (!inIsExtendingRound)
	{
		DisposeCareerModeRoundHandler();
		CareerModeUtility::_WatchVideoUsedCount() = 0;
		CurrentRound::Kicks() = mBefore.mKicks;
		CareerModeUtility::_LastLevelScore() = mBefore.mScore;
		CareerModeUtility::BroadcastMatchRestart();
	}
	mMatchLogic->DeInitialize(true);
	if (inIsExtendingRound)
	{
		ScoringSystem& scoring = mMatchLogic->scenarioLogic->pScoringSystem();
		scoring.pCurrentMultiplier(mLastScoreMultiplier);
		scoring.pMultiplierInProgress(mLastMultiplierInProgress);
		CurrentRound::OnExtended()();
	}
	StartMatch(inIsExtendingRound, inNumberOfShotOrTimeToExtend);
}

void CareerModeMatch::ForceRoundFail()
{
	if (mCareerModeRoundHandler)
		mCareerModeRoundHandler->ForceRoundFail();
}

void CareerModeMatch::DisposeCareerModeRoundHandler()
{
	if (mCareerModeRoundHandler)
		mCareerModeRoundHandler->DeInit();
	mCareerModeRoundHandler.reset();
}

void CareerModeMatch::CompleteLevel()
{
	if (TarrowFSM::pCurrentStateName() != States::CareerMode || !mCareerModeRoundHandler || std::exchange(State<Chosen>().isLevelCompletedCheatUsed, true))
		return;
	mCurrentRound() = static_cast<int>(mCurrentCareerModeLevel->_Rounds.size());
	mMatchLogic->DeInitialize(true);								// no goal has ended the free kick
	OnRoundCompleted(true);
}

// The result ---------------------------------------------------------------------------------------------------------

/// At once: who leaves before the result shows has won, too.
void CareerModeMatch::CountWin()
{
	TellLevelEvent("LevelComplete");
	CareerModeUtility::_TotalScore() += CareerModeUtility::_LastLevelScore();
	SwazzleManager::TotalScore(CareerModeUtility::_TotalScore());
	CareerModeUtility::mLevelCompleteTime() = Time::pGame() - CareerModeUtility::mLevelBegan();
	SwazzleLevelComplete::Count(mLeaderBoardDataModel->_LeaderBoardPromotionData.TrophiesFor(CareerModeUtility::mLevelCompleteTime()));
}

void CareerModeMatch::ShowPostMatchFail()
{
	mIsLevelFailed = true;
	TellLevelEvent("LevelFailed");
	SwazzleLevelFail::Initialize();
}

void CareerModeMatch::DeInit()
{
	Listen(false);
	CancelCalls();
	if (!mLevelPath.empty())
		ResourceManager::Unload(std::exchange(mLevelPath, {}));
	mMatchLogic->DeInitialize();
	DisposeCareerModeRoundHandler();
	CurrentRound::Data() = {};										// other modes ask for nothing
	CurrentRound::Placed() = CollectibleType::NONE;
}
