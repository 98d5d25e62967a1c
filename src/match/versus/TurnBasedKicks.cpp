// The kicks of both sides, one after the other.

#include "match/versus/TurnBasedMatch.h"

#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/versus/BotKickSwipeRenderer.h"
#include "match/versus/TurnBasedHud.h"
#include "platform/core/Time.h"
#include "presentation/sound/AudioGameplayController.h"
#include "presentation/sound/CrowdAudioController.h"

namespace
{
	constexpr float cTurnDelay = 0.8f;								// seconds for the sign that says whose turn it is
	constexpr float cAimTime = 0.6f;								// of an opponent who has run up
	constexpr float cVerdictTime = 1.6f;							// in which the ball and the score are watched

	Value::List Numbers(Vec3 inPoint)								{ return {inPoint.x, inPoint.y, inPoint.z}; }
	Vec3 PointOf(const Value& inNumbers)							{ return {inNumbers[size_t{0}].AsFloat(), inNumbers[size_t{1}].AsFloat(), inNumbers[size_t{2}].AsFloat()}; }
}

ScenarioLogic& TurnBasedMatch::pScenario() const					{ return *mMatchLogic->scenarioLogic; }
bool TurnBasedMatch::IsKicked() const								{ return mKickStands && pScenario().Kicked(); }

void TurnBasedMatch::OnTurnBegins(int inTurn)
{
	if (mHud)
		mHud->OnTurnBegins(inTurn, mTurns->MaxTurns());
}

void TurnBasedMatch::OnPlayerTurnBegins(int)
{
	mKickEnds = false;
	mMatchLogic->OpponentKicks(!IsMyTurn());
	if (mHud)
		mHud->ShowTurn(IsMyTurn());
	mKickStands = mTurns->Turn() == 1 && IsMyTurn();
	OfferCard();
	if (!mKickStands)
		StartRoutine(PrepareKick(mTurns->Turn()));
	else if (pScenario().AcceptingSwipes())							// the kicker has been waiting
		pScenario().AcceptingSwipes(true);
}

Routine TurnBasedMatch::PrepareKick(int inTurn)
{
	co_await Seconds{cTurnDelay};
	PlaceKick(inTurn);
}

void TurnBasedMatch::PlaceKick(int inTurn)
{
	if (mRival)
		mRival->TakesKick(mTurns->Turn() > 0 && !IsMyTurn());
	pScenario().Initialize(FreeKickOf(inTurn), nullptr, false, false);
	pScenario().StartPlayerApproach();
	LetCardWork();
	mKickStands = true;
}

/// Outside of the player's turn the finger does nothing.
void TurnBasedMatch::HandleOnAcceptingSwipes(bool inAccepts)
{
	if (inAccepts && !IsMyTurn())
		pScenario().flickInterpreter->Deinitialize();
	if (!inAccepts || !mTurns || mTurns->Turn() == 0)
		return;
	if (const auto crowd = CrowdAudioController::pInstance())
		crowd->StartAimToGoalCrowdAudio(pKick());
}

void TurnBasedMatch::Frame()
{
	if (!mTurns || !IsMyTurn() || mKickEnds || !pScenario().AcceptingSwipes())
		return;
	const float left = mTurns->RemainingSecondsInPlayerTurn();
	if (mHud)
		mHud->ShowTimeLeft(left);
	if (const auto sound = AudioGameplayController::pInstance(); sound && Time::pStep() > 0.0f)
	{
		sound->OnCameraAnimComplete(pKick());
		if (left <= TurnBasedHud::cLastSeconds)
			sound->OnTimerShot(left / mTurns->EachTurnDuration(), true);
	}
	mTurns->Update(Time::pStep());									// may end the kick, and the display with it
}

void TurnBasedMatch::OnPlayerTurnTimeEnds(int)
{
	pScenario().AcceptingSwipes(false);
	if (std::exchange(mKickEnds, true))
		return;
	StageManager::matchStateData().MissedKickResult();				// it ends a row of goals
	StartRoutine(EndKick(0, true));
}

/// The others see the same shot.
void TurnBasedMatch::HandleOnKick()
{
	mSwipe->Clear();
	if (mHud)
	{
		mHud->ShowTimeLeft({});
		mHud->HideCard();
	}
	if (IsMyTurn())
		mTurns->SendMove(Value::List{Numbers(pScenario().kickHandler->GetWorldTarget()), Numbers(pScenario().kickHandler->pCurrentCurlData())}, false);
}

void TurnBasedMatch::OnPlayerMove(Player& inPlayer, int, const Value& inMove)
{
	if (!inPlayer.IsLocal)
		StartRoutine(PlayShot({PointOf(inMove[size_t{0}]), PointOf(inMove[size_t{1}])}));
}

Routine TurnBasedMatch::PlayShot(BotKickData::ShotData inShot)
{
	co_await Until{[this] { return !mKickEnds && pScenario().AcceptingSwipes() && !(mHud && mHud->pOffersCard()); }};
	co_await Seconds{cAimTime};
	if (const auto sound = AudioGameplayController::pInstance())
		sound->OnAimShot(true);
	mSwipe->IntializeSwipe(inShot, pScenario().player->GhostBallPosition(), {*this, [this, inShot]() mutable {
		pScenario().kickHandler->Kick(inShot._IdleShotPosition, inShot.pCurlData());
	}});
}

void TurnBasedMatch::HandleOnGoal(ScenarioLogic&, float inMultiplier, Vec2, int inZone)
{
	const int least = ScenarioScoreRecord::ZoneValue(1).mPoints;	// a goal is a goal
	if (mTurns && !std::exchange(mKickEnds, true))
		StartRoutine(EndKick(static_cast<int>(inMultiplier) * std::max(ScenarioScoreRecord::ZoneValue(inZone).mPoints, least)));
}

void TurnBasedMatch::HandleOnMiss(ScenarioLogic&)
{
	if (mTurns && !std::exchange(mKickEnds, true))
		StartRoutine(EndKick(0));
}

Routine TurnBasedMatch::EndKick(int inScore, bool inIsLate)
{
	const bool mine = IsMyTurn();
	if (mHud)
		mHud->ShowTimeLeft({});
	if (mine)
	{
		mCard.Count(inScore, mBot->pBot()._MaxMultiplierAllowed);
		mHome->Score(mCard._Score);
		if (mHud)
			mHud->OnShot(true, mCard, inIsLate);
	}
	co_await Seconds{cVerdictTime};
	if (mine)
		mTurns->SendMove(inScore, true);
	else if (mAway->IsBot)											// others tell by themselves what they have seen
		mBot->OnShotSeen(inScore);
}

void TurnBasedMatch::OnPlayerFinished(Player& inPlayer, int, const Value&)
{
	if (!inPlayer.IsLocal && mHud)
		mHud->OnShot(false, mBot->pBot().pScoreCard());
}
