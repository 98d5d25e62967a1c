#include "modes/bonus/PointCollectingMode.h"

#include "framework/log/TDDebug.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "match/hud/EffectsPanel.h"
#include "match/quests/UIPointSystem.h"
#include "modes/levels/CareerModeLevel.h"
#include "modes/levels/CareerModeMatch.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/physics/Collider.h"
#include "platform/render/Text3D.h"
#include "presentation/sound/AudioGameplayController.h"
#include "ui/panels/MenuStrip.h"

REGISTER(PointCollectingModeMatchData)
REGISTER(PointManager)
REGISTER(PointCollectingModeMatch)
REGISTER(PointCollectingModeStateLogic)
REGISTER(ChallengeMatch)

namespace
{
	constexpr int cScenarios = 500;
	constexpr float cStartDelay = 0.1f, cCountDelay = 0.1f, cLeaveDelay = 2.0f;		// seconds
	constexpr float cInFrontOfGoal = -0.5f;							// metres

	struct Modes
	{
		Event<> mOnCompleted;
	};
}

// Points -------------------------------------------------------------------------------------------------------------

AssetOf<MatchData> PointCollectingModeMatchData::GetMatchData() const
{
	const auto match = std::make_shared<MatchData>();
	match->type = MatchType::NewCareerMode;
	const auto& stadium = CareerModeLevel::_StadiumChapterMap[0];
	match->stage = stadium._Stage;
	match->id = static_cast<int>(stadium._Stage);
	match->stageModel = stadium._BundledPrefabName;
	for (int i = 0; i < cScenarios && !_Scenarios.empty(); ++i)
		match->scenarios.push_back(Random::AnyOf(_Scenarios));
	return Asset("collecting points", AssetKind::Data, match);
}

void PointManager::Created()
{
	BaseBehaviour::Created();
	const auto hide = [this](auto&&...) {
		if (mPointAnim)
			mPointAnim->pActive(false);
	};
	hide();
	ScenarioLogic::OnScenarioStart().Add(*this, hide);
	CollisionAnnouncer::OnPointCollected().AddOnce(*this, &PointManager::OnPointCollected);
}

void PointManager::Reset(int)
{
	if (mTxtScore)
		mTxtScore->pText("");
	_TotalScore = 0;
}

void PointManager::OnPointCollected(Collider& inArea)
{
	const std::string& value = inArea.pObject().pName();
	const auto points = ParseNumber(value);
	if (!points)
		return TDDebug::LogError("The area \"" + value + "\" should be named after its points");
	if (mPointAnim)
	{
		mPointAnim->pActive(false);
		mPointAnim->pActive(true);
		const Vec3 place = inArea.pTransform().pPosition();
		mPointAnim->pTransform().pPosition({place.x, place.y, cInFrontOfGoal});
	}
	if (mTxtScore)
		mTxtScore->pText(value);
	_TotalScore += static_cast<int>(*points);
}

// The match ----------------------------------------------------------------------------------------------------------

Event<>& PointCollectingModeMatch::OnPointCollectingModeMatchCompleted()	{ return State<Modes>().mOnCompleted; }

void PointCollectingModeMatch::Init()
{
	mMatchLogic->Cover(true);
	pObject().pActive(true);
	CareerModeMatch::SetStats();									// all balls fly as in the levels
	Goal::OnGoal().AddOnce(*this, &PointCollectingModeMatch::OnGoal);
	mPointManager->Reset(mPointCollectingModeMatchData->_ScoreTarget);
	if (mUIPointSystem)
		mUIPointSystem->Init(mPointCollectingModeMatchData->_ScoreTarget);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->Hide(true);
	MatchLogic::StageLoaded().AddOnce(*this, &PointCollectingModeMatch::OnStageLoaded);
	ScenarioLogic::OnScenarioStart().AddOnce(*this, &PointCollectingModeMatch::OnScenarioStart);
}

void PointCollectingModeMatch::Enabled()							{ StartRoutine(WaitAndStartMatch(cStartDelay)); }

Routine PointCollectingModeMatch::WaitAndStartMatch(float inDelay)
{
	co_await Seconds{inDelay};
	StartMatch();
}

void PointCollectingModeMatch::StartMatch()
{
	mCurrentMatchData = mPointCollectingModeMatchData->GetMatchData();
	StageManager::CurrentMatchType(MatchType::NewCareerMode);
	StageManager::SetCustomMatchData(mCurrentMatchData);
	mMatchLogic->Initialize(StageManager::GetMatch(), "", true);
}

void PointCollectingModeMatch::OnStageLoaded()
{
	mMatchLogic->scenarioLogic->StartPlayerApproach();				// swipes count when it is over
}

/// A goal closes its areas until the run-up is over; what they are worth is read before.
void PointCollectingModeMatch::OnScenarioStart(const std::string&, bool)
{
	mMatchLogic->scenarioLogic->goal->Reset();
}

void PointCollectingModeMatch::OnGoal(Ref<Body>)					{ CallLater(cCountDelay, &PointCollectingModeMatch::UpdateScores, this); }

void PointCollectingModeMatch::UpdateScores()
{
	const int target = mPointCollectingModeMatchData->_ScoreTarget;
	if (mUIPointSystem)
		mUIPointSystem->OnScoreUpdated(mPointManager->TotalScore(), target);
	if (mPointManager->TotalScore() < target)
		return;
	ScenarioLogic::OnAcceptingSwipes().AddOnce(*this, &PointCollectingModeMatch::OnAcceptingSwipes);
	mMatchLogic->scenarioLogic->AcceptingSwipes(false);
	mMatchLogic->EndMatchWithDelay(cLeaveDelay);					// no further free kick hides the full bar
	EffectsPanel::Celebrate(&EffectsPanel::ShowLevelWonEffects);
	OnPointCollectingModeMatchCompleted()();
	CallLater(cLeaveDelay, &PointCollectingModeMatch::GoToMainMenu, this);
}

/// There is no further shot, whoever allows it.
void PointCollectingModeMatch::OnAcceptingSwipes(bool inIsSwipeAllowed)
{
	if (inIsSwipeAllowed)
		mMatchLogic->scenarioLogic->AcceptingSwipes(false);
}

void PointCollectingModeMatch::GoToMainMenu()
{
	mMatchLogic->scenarioLogic->AcceptingSwipes(false);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->ShowScreenType(MainScreenType::MAINMENU, StoreType::NONE);
}

void PointCollectingModeMatch::DeInit()
{
	pObject().pActive(false);
	CancelCalls();
	Goal::OnGoal().Remove(*this, &PointCollectingModeMatch::OnGoal);
	MatchLogic::StageLoaded().Remove(*this, &PointCollectingModeMatch::OnStageLoaded);
	ScenarioLogic::OnScenarioStart().Remove(*this, &PointCollectingModeMatch::OnScenarioStart);
	ScenarioLogic::OnAcceptingSwipes().Remove(*this, &PointCollectingModeMatch::OnAcceptingSwipes);
	if (mUIPointSystem)
		mUIPointSystem->DeInit();
	mMatchLogic->DeInitialize();
}

// The state ----------------------------------------------------------------------------------------------------------

void PointCollectingModeStateLogic::OnAwake()
{
	WayOut::Set(States::PointCollectingMode, CallbackTo<&PointCollectingModeMatch::GoToMainMenu>(*mPointCollectingModeMatch));
}

void PointCollectingModeStateLogic::CountByAreas(bool inByAreas)
{
	mNormalGoalCollider->pActive(!inByAreas);
	mPointSystemGoalCollider->pActive(inByAreas);
}

void PointCollectingModeStateLogic::Init()
{
	OwnScoreState::Init();
	mPointCollectingModeMatch->Init();
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->StopBackgroundMusic();
	CountByAreas(true);
}

void PointCollectingModeStateLogic::DeInit()
{
	OwnScoreState::DeInit();
	mPointCollectingModeMatch->DeInit();
	CountByAreas(false);
}
