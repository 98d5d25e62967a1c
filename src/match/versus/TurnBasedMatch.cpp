#include "match/versus/TurnBasedMatch.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/sound/AudioController.h"
#include "framework/sound/Sounds.h"
#include "gameplay/input/SwipeTracker.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "match/cards/AudibleEffects.h"
#include "match/versus/BettingRematchPopUp.h"
#include "match/versus/BettingSystemUtilities.h"
#include "match/versus/MultiplayerMatch.h"
#include "match/versus/OtherPlayers.h"
#include "match/versus/ScenarioManager.h"
#include "match/versus/TurnBasedHud.h"
#include "match/versus/TurnBasedResult.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "presentation/cutscene/CutsceneManager.h"
#include "presentation/sound/AudioGameplayController.h"
#include "presentation/sound/CrowdAudioController.h"

#include <algorithm>

REGISTER(TurnBasedMatch)

namespace
{
	constexpr const char* cRoom = "TurnBased";
	constexpr const char* cForm = "VersusWins";						// in the profile
	constexpr float cResultDelay = 1.0f;							// seconds
	constexpr float cExtraKick = 1.0f;								// seconds for the sign that tells of it
	constexpr float cCheers = 1.6f;									// seconds in which nothing covers the players
	constexpr double cLongestLoading = 10.0;						// seconds

	struct Matches
	{
		Event<> mOnEnded;
	};

	SwazzleUserData& Profile()										{ return SwazzleManager::Instance().userData; }
}

Event<>& TurnBasedMatch::OnMatchEnded()								{ return State<Matches>().mOnEnded; }

int		TurnBasedMatch::pForm()										{ return static_cast<int>(Profile().GetMiscUserData(cForm).AsWhole()); }
void	TurnBasedMatch::pForm(int inForm)							{ Profile().SetMiscUserData(cForm, static_cast<int64_t>(inForm)); }

void ShootOut::IdentifyWinner(bool inIsMatchAborted)
{
	if (inIsMatchAborted)
	{
		const auto left = std::ranges::find_if(mPlayers, [](const Ref<Player>& p) { return p->pStatus() != Player::Status::Exited; });
		return SetWinner(left == mPlayers.end() ? Ref<Player>() : *left);
	}
	const auto score = [](const Ref<Player>& p) { return p->Score(); };
	const Ref<Player> best = *std::ranges::max_element(mPlayers, {}, score);
	if (std::ranges::count(mPlayers, best->Score(), score) == 1)
		SetWinner(best);
	else if (++mTies > pArena()._MaxExtraTimeAllowed)
		SetGameMode(GameMode::TurnBased);							// which ends with equal results
}

void TurnBasedMatch::Created()
{
	BaseBehaviour::Created();
	WayOut::Set(States::TurnBased, CallbackTo<&TurnBasedMatch::OnLeave>(*this));
}

// To the first kick --------------------------------------------------------------------------------------------------

void TurnBasedMatch::Init()
{
	mMatchLogic->Cover(true);
	Listen(true);
	if (!mCards)
		mCards = std::make_unique<AudibleManager>(mMatchLogic->scenarioLogic, mVisuals);
	mCards->Init();
	StartRoutine(Begin());
}

/// What is loaded before the first match stays for the others.
void TurnBasedMatch::LoadSettings()
{
	OtherPlayers::Load({*this, [this] { mSettings = OtherPlayers::pSettings(); }});
	ScenarioManager::pInstance()->LoadScenarioData(_ScenarioBundle);
	mCardsAgainstMe.Init();
	mCardsAgainstRival.Init();
}

Routine TurnBasedMatch::Begin()
{
	const Ref<ScenarioManager> stages = ScenarioManager::pInstance();
	const Stage stage = static_cast<Stage>(mArena);
	const auto isLoaded = [this, stages, stage] { return mSettings && !stages->ChooseScenarios(stage).empty(); };
	if (!isLoaded())
		LoadSettings();
	co_await Until{[isLoaded, end = Time::pReal() + cLongestLoading] { return isLoaded() || Time::pReal() > end; }};
	if (!isLoaded())
		co_return WayOut::TakeForMissingFile();
	mScenarios = stages->ChooseScenarios(stage);
	mRoom = Rooms::Join(cRoom, Profile().PlayerName);
	mRoom->OnMemberProperties.Add(*this, &TurnBasedMatch::HandleOnMemberProperties);
	MeetBot();
	mBot->Enter(cRoom, mScenarios);
	co_await NextFrame{};											// now both know each other
	BeginMatch();

	StageManager::CurrentMatchType(MatchType::TurnBasedMultiplayer);
	StageManager::SetMode(StageManager::Mode::PvP);
	MultiplayerMatch match;
	match.Init(MatchType::TurnBasedMultiplayer);
	match.GenerateRandomTurnbasedMatch(static_cast<int>(stage));
	const AssetOf<MatchData> data = match.GetMatchDataToSetup();
	data->scenarios = mScenarios;
	PlanCards(*data.Get());
	MatchLogic::StageLoaded().AddOnce(*this, &TurnBasedMatch::OnStageLoaded);
	mMatchLogic->Initialize(data, "", true);
}

/// The better the player has done, the harder his opponents.
const MultiplayerBotProfileData& TurnBasedMatch::ChooseProfile() const
{
	const auto& profiles = mSettings->_Tier.front()._BotProfileData;
	const auto fitting = std::ranges::find_if(profiles, [](const MultiplayerBotProfileData& p) { return p._PlayerScoreRange.IsInRange(static_cast<float>(pForm())); });
	return fitting == profiles.end() ? profiles.back() : *fitting;
}

void TurnBasedMatch::MeetBot()
{
	if (mBot)														// a rematch
		return;
	const MultiplayerBotProfileData& profile = ChooseProfile();
	mBot = std::make_unique<BotOpponent>(profile, std::vector<std::string>{}, mSettings->_BotsCoinsRange, OtherPlayers::ChooseRival(profile._BotType, mArena));
	mBot->mRematchWait = {mSettings->_BotRematchWaitDurationMin, mSettings->_BotRematchWaitDurationMax};
	mBot->mRematches = static_cast<int>(mSettings->_BotRematchAcceptCount);
}

void TurnBasedMatch::BeginMatch()
{
	const auto makePlayer = [&](const char* inName, std::unique_ptr<TDRoomNetworkPlayer>& outPlace, int inId) {
		SceneObject& object = SceneObject::Create(inName, pObject());
		outPlace = std::make_unique<TDRoomNetworkPlayer>(*mRoom, inId);
		Player& player = object.Add<Player>();
		player.EnterRoom(*outPlace);
		player.IsMaster = outPlace->pIsMaster();
		return Ref<Player>(player);
	};
	mHome = makePlayer("Home", mHomePlace, mRoom->pOwnId());
	mAway = makePlayer("Away", mAwayPlace, mBot->ID());
	mAway->IsBot = true;
	mHome->Name(Profile().PlayerName);
	mHome->Init();
	mAway->OnPlayerStatusChange.Add(*this, &TurnBasedMatch::HandleOnOpponentStatus);

	mMatch = std::make_unique<ShootOut>();
	mMatch->MaxPlayersCount(2);
	mMatch->SetGameMode(TDMatch::GameMode::Asynchronous);
	mMatch->pArena({._PlayersPerMatch = 2, ._MatchType = MatchType::TurnBasedMultiplayer});
	mMatch->OnMatchStatusChanged.Add(*this, &TurnBasedMatch::HandleOnMatchStatusChanged);
	mMatch->Init();
	mMatch->AddPlayersToMatch(*mHome);
	mMatch->AddPlayersToMatch(*mAway);
	TDMatch::PrivateSetLocalMatch(*mMatch);

	mTurns = std::make_unique<RoomTurnManager>(*mRoom, std::vector<Ref<Player>>{mHome, mAway}, *this);
	mTurns->MaxTurns(static_cast<int>(mScenarios.size()));
	mTurns->EachTurnDuration(mSettings->_Tier.front()._Duration);
	mCard = {};
	mCard._Name = mHome->NickName;
}

void TurnBasedMatch::OnStageLoaded()
{
	MatchLogic::StageLoaded().Remove(*this, &TurnBasedMatch::OnStageLoaded);
	mIsAtStake = ArenaStakes::Pay(mArena);
	if (!mRival)
		mRival = std::make_unique<RivalFigure>(mAway->NickName, _RivalKits);
	PlaceKick(1);
	mHud = TurnBasedHud::Open(*this);
	if (mHud)
		mHud->OnCardPicked.Add(*this, &TurnBasedMatch::HandleOnCardPicked);
	mHome->pStatus(Player::Status::GamePlaySetupDone);
}

/// The match has gone on because both have come as far; now we take the next step.
void TurnBasedMatch::HandleOnMatchStatusChanged(TDMatch& inMatch)
{
	switch (inMatch.GetStatus())
	{
		case TDMatch::Status::PlayersReadyForMatch:	return mHome->pStatus(Player::Status::EnteringGamePlay);
		case TDMatch::Status::BeginningMatch:		return mHome->pStatus(Player::Status::ReadyToPlay);
		case TDMatch::Status::PlayersReadyToPlay:	StartRoutine(CountDown()); break;
		case TDMatch::Status::Started:				return mTurns->StartTurn();
		case TDMatch::Status::Tied:
			mTurns->MaxTurns(mTurns->MaxTurns() + 1);
			return mHome->pStatus(Player::Status::GamePlaySetupDone);
		case TDMatch::Status::Aborted:
			StopRoutines();											// of the kick in play
			[[fallthrough]];
		case TDMatch::Status::Ended:				StartRoutine(ShowResult()); break;
		default: break;
	}
}

Routine TurnBasedMatch::CountDown()
{
	if (mTurns->Turn() > 0)											// nobody has won yet
	{
		if (mHud)
			mHud->ShowMessage("versus_extra");
		co_await Seconds{cExtraKick};
	}
	else
	{
		if (mHud)
			mHud->ShowMessage("versus_ready");
		AudioController::PlaySFX(Sounds::MatchFound);
		ShowPlayers({});
		if (mHud && mShowsPlayers)
			mHud->Introduce(UserData::GetInt(PlayerCard::cWon, 0), OtherPlayers::CardOf(mAway->NickName));
		co_await Seconds{mSettings->_PreMatchTime};
		if (mShowsPlayers)
		{
			HidePlayers();
			if (mHud)
				mHud->EndIntroduction();
			PlaceKick(1);
		}
	}
	mHome->pStatus(Player::Status::PlayerCountDownDone);
}

// From the last one --------------------------------------------------------------------------------------------------

Routine TurnBasedMatch::ShowResult()
{
	State<MatchFlags>().mPhase = MatchPhase::Over;					// nobody gives up what is decided
	const Ref<Player> winner = mMatch->GetWinner();
	const bool won = winner && winner->IsLocal;
	mCard._MatchStatus = won ? MultiplayerMatchResult::Won : winner ? MultiplayerMatchResult::Lost : MultiplayerMatchResult::Tie;
	mBot->pBot().EndMatch(winner ? (won ? MultiplayerMatchResult::Lost : MultiplayerMatchResult::Won) : MultiplayerMatchResult::Tie, 0);
	const int lead = won ? 1 : winner ? -1 : 0;
	const ArenaStakes::Outcome outcome = Settle(mCard._MatchStatus);
	mCard._Reward = outcome.mCoins;
	co_await Seconds{cResultDelay};
	if (const auto sound = AudioGameplayController::pInstance())
		sound->PlayWinLooseSound(lead);
	if (const auto crowd = CrowdAudioController::pInstance())
		crowd->PlayNewMusicIfNeeded();								// its murmur was an effect, too
	if (mHud)
		mHud->Hide(true);
	if (mMatch->GetStatus() != TDMatch::Status::Aborted)
	{
		ClearCard();												// its weather was the last kick's
		mMatchLogic->DisableNPCnPlayer(true);
		ShowPlayers(lead);
		if (mShowsPlayers)
			co_await Until{[end = Time::pGame() + cCheers] { return Time::pGame() > end || CutsceneManager::IsSkipped(); }};
	}
	TurnBasedResult::Open(mCard, mBot->pBot().pScoreCard(), outcome, CallbackTo<&TurnBasedMatch::OnLeave>(*this));
	if (mMatch->GetStatus() == TDMatch::Status::Aborted)
		TurnBasedResult::ShowMessage("versus_no_rematch");
	else
		BettingRematchPopUp::Load(BettingSystemUtilities::GetBettingAmountForArena(mArena), CallbackTo<&TurnBasedMatch::OnRematch>(*this), CallbackTo<&TurnBasedMatch::OnLeave>(*this));
}

void TurnBasedMatch::ShowPlayers(std::optional<int> inLead)
{
	const Ref<PrototypeChallenger> rival = CutsceneManager::pEnabled() && mRival ? mRival->BesidePlayer() : Ref<PrototypeChallenger>();
	if (!rival)
		return;
	mShowsPlayers = true;
	CutsceneManager::StartMovie("cutscenes/PfPlayer_Versus", {}, {.mStage = StageManager::currentStage(), .mPlayers = 2, .mRival = rival, .mLead = inLead});
}

void TurnBasedMatch::HidePlayers()
{
	if (std::exchange(mShowsPlayers, false))
		CutsceneManager::StopMovie();
}

/// Once, however the match ends.
ArenaStakes::Outcome TurnBasedMatch::Settle(MultiplayerMatchResult inResult)
{
	if (!std::exchange(mIsAtStake, false))
		return {};
	OtherPlayers::CountMatch(mAway->NickName, mBot->pBot().pScoreCard(), mCard, mArena);
	OnMatchEnded()();
	const int change = inResult == MultiplayerMatchResult::Won ? 1 : inResult == MultiplayerMatchResult::Lost ? -1 : 0;
	pForm(std::clamp(pForm() + change, 0, mSettings->_Tier.front()._BotProfileData.back()._PlayerScoreRange._Min));
	return ArenaStakes::Settle(mArena, inResult);
}

void TurnBasedMatch::OnRematch()
{
	BettingRematchPopUp::DisableOkayButton();
	if (!ArenaStakes::CanPay(mArena))
		return TurnBasedResult::ShowMessage("versus_no_coins");
	mHome->pStatus(Player::Status::RematchAccepted);				// now he must answer
}

void TurnBasedMatch::HandleOnOpponentStatus(Player& inOpponent)
{
	if (inOpponent.pStatus() == Player::Status::RematchRejected)
		TurnBasedResult::ShowMessage("versus_no_rematch");
	if (inOpponent.pStatus() != Player::Status::RematchAccepted)
		return;
	BettingRematchPopUp::HidePopUp();
	CallLater(0.0f, {*this, [this] {								// outside of the room's delivery
		std::unique_ptr<BotOpponent> opponent = std::move(mBot);
		opponent->Leave();
		mRival->TakesKick(false);
		std::unique_ptr<RivalFigure> figure = std::move(mRival);
		DeInit();
		mBot = std::move(opponent);
		mRival = std::move(figure);
		Init();
	}});
}

void TurnBasedMatch::OnLeave()
{
	BettingRematchPopUp::HidePopUp();
	if (const Ref<TarrowFSM> machine = TarrowFSM::pInstance())
		machine->Return();
}

void TurnBasedMatch::DeInit()
{
	Listen(false);
	Settle(MultiplayerMatchResult::Lost);							// who gives up
	if (mShowsPlayers)
	{
		HidePlayers();
		mMatchLogic->DisableNPCnPlayer(false);						// the ball is there again
	}
	MatchLogic::StageLoaded().Remove(*this, &TurnBasedMatch::OnStageLoaded);
	mKickStands = false;
	mCards->DeInit();
	mEffects->mCard = {};
	if (mRival)
		mRival->TakesKick(false);
	mRival.reset();
	StopRoutines();
	CancelCalls();
	TurnBasedResult::Close();
	if (mHud)
		mHud->pObject().DestroyNow();								// what it has hidden is back before the menu looks
	mMatchLogic->OpponentKicks(false);
	mMatchLogic->DeInitialize();
	mTurns.reset();
	if (mMatch)
		mMatch->DeInit();
	TDMatch::ResetLocalMatch();
	mMatch.reset();
	for (Ref<Player>& player : {std::ref(mHome), std::ref(mAway)})
		if (player)
			player->pObject().Destroy();
	mHomePlace.reset();
	mAwayPlace.reset();
	mBot.reset();
	mRoom.reset();
}

void TurnBasedMatch::Listen(bool inListens)
{
	const Listening each{*this, inListens};
	each(ScenarioLogic::OnAcceptingSwipes(), &TurnBasedMatch::HandleOnAcceptingSwipes);
	each(ScenarioLogic::OnKick(), &TurnBasedMatch::HandleOnKick);
	each(ScenarioLogic::OnGoal(), &TurnBasedMatch::HandleOnGoal);
	each(ScenarioLogic::OnMiss(), &TurnBasedMatch::HandleOnMiss);
}
