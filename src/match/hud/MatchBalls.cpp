#include "match/hud/MatchBalls.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "economy/balls/BallTemplate.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/hud/UIAbilityProgressTracker.h"
#include "platform/ui/Layout.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/panels/ScreenParts.h"

REGISTER(MatchBalls)

namespace
{
	constexpr const char* cKnown = "KnowsMatchBalls";				// in the profile

	PowerupType PowerOf(const BallTemplate& inBall)					{ return PowerupManager::GetPowerupTypeForGameItemType(inBall.pGameItemData()->abilityType); }
}

void MatchBalls::Created()
{
	BaseBehaviour::Created();
	for (const Ref<BallTemplate>& ball : _Balls)
		ball->OnSelected.Add(*this, &MatchBalls::HandleOnSelected);
	MatchLogic::StageLoaded().Add(*this, &MatchBalls::HandleOnStageLoaded);
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) { PutOut(); });
	ScenarioLogic::OnKick().Add(*this, &MatchBalls::HandleOnKick);
}

void MatchBalls::HandleOnStageLoaded()
{
	const bool isCareer = Occasion::Now().mType == MatchType::Career;
	PutOut();
	mHasChoice = false;
	if (!isCareer && Occasion::Now().mType != MatchType::TurnBasedMultiplayer)
		return;
	_Mana->OnMatchStart(isCareer && StageManager::pCurrentRound() > 0);
	std::vector<std::string> loadout = UserData::mPlayer().loadout;
	std::ranges::sort(loadout);										// the chosen one is its first: each ball keeps its place
	bool hasPower = false;
	for (size_t i = 0; i < _Balls.size(); ++i)
	{
		const GameItem* ball = i < loadout.size() ? BallSystemManager::GetDataFor(loadout[i]) : nullptr;
		ShowPart(_Balls[i]->pObject().pParent(), ball);
		if (!ball)
			continue;
		_Balls[i]->Init(*ball);
		hasPower |= _Balls[i]->pIsAbilityAvailable();
	}
	ShowPart(_Mana, hasPower);
	mHasChoice = hasPower || loadout.size() > 1;
}

void MatchBalls::Frame()
{
	const Occasion& now = Occasion::Now();
	const bool shows = mHasChoice && now.mIsOngoing && !now.mRivalKicks && !MatchLogic::pIsMatchingEndingNow();
	if (_Strip->pObject().pActive() != shows)
	{
		_Strip->pObject().pActive(shows);
		_Strip->LayOutLater();
		ShowPart(_Hint, shows && _Mana->pObject().pActive() && UserData::GetInt(cKnown, 0) == 0);	// it speaks of powers
	}
	if (!shows)
		return;
	const GameItem* chosen = BallSystemManager::GetEquippedBall();
	const bool canChoose = !PowerupManager::pScenarioLogic()->Kicked();
	for (const Ref<BallTemplate>& ball : _Balls)
	{
		ball->pObject().pActive(canChoose);							// while the ball flies only the mana is seen
		ball->Mark(ball->pGameItemData() != chosen ? BallTemplate::Look::Waits : CanLight(*ball) ? BallTemplate::Look::Ready : BallTemplate::Look::Chosen);
	}
}

void MatchBalls::HandleOnSelected(BallTemplate& inBall)
{
	if (inBall.pGameItemData() != BallSystemManager::GetEquippedBall())
	{
		PutOut();
		SwazzleWardrobe::Wear(inBall.pGameItemData()->_id);
	}
	else if (CanLight(inBall) && _Mana->CanConsumeAbilityAndUse())
	{
		mLit = PowerOf(inBall);
		PowerupManager::Instance()->Begin(mLit);
	}
}

bool MatchBalls::CanLight(const BallTemplate& inBall) const
{
	const Ref<PowerupManager> powers = PowerupManager::Instance();
	if (!powers || !inBall.pIsAbilityAvailable() || !_Mana->pHasUse() || mLit != PowerupType::Undefined)
		return false;
	const PowerupType power = PowerOf(inBall);
	return powers->CanBegin(power) && (power != PowerupType::AeroDynamic || PowerupManager::pScenarioLogic()->pScenarioData()->_WindForce != 0.0f);
}

/// What no kick has had costs nothing.
void MatchBalls::PutOut()
{
	if (mLit == PowerupType::Undefined)
		return;
	PowerupManager::Instance()->End(std::exchange(mLit, PowerupType::Undefined));
	_Mana->GiveBack();
}

void MatchBalls::HandleOnKick()
{
	mLit = PowerupType::Undefined;
	if (!_Hint || !_Hint->pActive())
		return;
	_Hint->pActive(false);
	UserData::AddData(cKnown, 1);
}
