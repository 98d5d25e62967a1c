#include "match/hud/MatchBalls.h"

#include "economy/balls/BallTemplate.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/hud/UIAbilityProgressTracker.h"
#include "match/quests/QuestManager.h"
#include "platform/ui/Layout.h"
#include "platform/ui/TextureWidget.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "ui/panels/ScreenParts.h"

REGISTER(MatchBalls)

namespace
{
	constexpr const char* cKnown = "KnowsMatchBalls";				// in the profile

	PowerupType PowerOf(const GameItem& inBall)						{ return PowerupManager::GetPowerupTypeForGameItemType(inBall.abilityType); }
}

void MatchBalls::Created()
{
	BaseBehaviour::Created();
	MatchLogic::StageLoaded().Add(*this, &MatchBalls::HandleOnStageLoaded);
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) { PutOut(); });
	ScenarioLogic::OnKick().Add(*this, &MatchBalls::HandleOnKick);
	MatchLogic::OnShotTakenBack().Add(*this, [this] {
		PutOut();
		_Mana->Restore(mManaBefore);
	});
}

void MatchBalls::HandleOnStageLoaded()
{
	const MatchType type = Occasion::Now().mType;
	PutOut();
	mHasChoice = false;
	if (type != MatchType::Career && type != MatchType::Vrask && type != MatchType::TurnBasedMultiplayer)
		return;
	if (type == MatchType::Career && StageManager::pCurrentRound() > 0)
		_Mana->OnMatchExtended();
	else
		_Mana->OnMatchStart();
	const std::vector<std::string>& loadout = UserData::mPlayer().loadout;
	mHasPower = false;
	for (size_t i = 0; i < _Balls.size(); ++i)
	{
		const GameItem* ball = i < loadout.size() ? BallSystemManager::GetDataFor(loadout[i]) : nullptr;
		ShowPart(_Balls[i]->pObject().pParent(), ball);
		_Balls[i]->DeInit();
		if (!ball)
			continue;
		_Balls[i]->Init(*ball, static_cast<int>(i));
		_Balls[i]->SubscribeOnClick(CallbackTo<&MatchBalls::HandleOnSelected>(*this));
		mHasPower |= _Balls[i]->pAbility()->pEnabled();
	}
	_Badges->Init();
	mHasChoice = mHasPower || loadout.size() > 1;
}

void MatchBalls::Frame()
{
	const Occasion& now = Occasion::Now();
	const bool shows = mHasChoice && now.mIsOngoing && !now.mRivalKicks && !MatchLogic::pIsMatchingEndingNow() && !CutsceneManager::IsMovieAlive();
	if (_Strip->pObject().pActive() != shows)
	{
		_Strip->pObject().pActive(shows);
		_Strip->LayOutLater();
	}
	const bool canKick = shows && PowerupManager::pScenarioLogic()->AcceptingSwipes();
	ShowPart(_Uses, canKick && mHasPower);
	ShowPart(_Hint, canKick && mHasPower && UserData::GetInt(cKnown, 0) == 0);		// it speaks of powers
	if (!shows)
		return;
	const GameItem* chosen = BallSystemManager::GetEquippedBall();
	const Ref<QuestManager> quests = QuestManager::Instance();
	const bool gainsMana = _Mana->pEnabled() && !(quests && quests->IsRoundComplete());		// by a goal, for the next kick
	for (const Ref<BallTemplate>& ball : _Balls)
	{
		ball->pObject().pActive(canKick || (gainsMana && ball->pAbility()->pEnabled()));
		if (chosen && ball->pGameItemData() == chosen)
			ball->MarkBallToActivatedState(CanLight(*chosen) ? _Mana->pTotalMana() : 0.0f);
		else
			ball->MarkBallToDefaultState();
	}
}

void MatchBalls::HandleOnSelected(const GameItem& inBall, int inPlace)
{
	if (&inBall != BallSystemManager::GetEquippedBall())
	{
		PutOut();
		AimControlManager::OnNewBallSelect(inBall._id);
	}
	else if (mLit != PowerupType::Undefined)						// a double tap may have lit it
		PutOut();
	else if (_Balls[static_cast<size_t>(inPlace)]->pCanAbilityActivate() && _Mana->CanConsumeAbilityAndUse())
	{
		mLit = PowerOf(inBall);
		PowerupManager::Instance()->Begin(mLit);
	}
}

bool MatchBalls::CanLight(const GameItem& inBall) const
{
	return mLit == PowerupType::Undefined && PowerupManager::Instance()->CanBegin(PowerOf(inBall));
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
	const bool hasPower = std::exchange(mLit, PowerupType::Undefined) != PowerupType::Undefined;
	mManaBefore = _Mana->pTotalMana() + (hasPower ? UIAbilityProgressTracker::cUse : 0.0f);
	if (_Hint->pActive())
		UserData::AddData(cKnown, 1);
}
