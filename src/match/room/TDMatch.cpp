#include "match/room/TDMatch.h"

#include "framework/core/TarrowFSM.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "ui/messages/UiFadeInOutTransition.h"
#include "ui/panels/GuiManager.h"

#include <algorithm>

namespace
{
	using PlayerStatus = Player::Status;
	constexpr double cEndTolerance = 1.0;							// seconds

	struct LocalMatch
	{
		Ref<TDMatch> mMatch;
	};

	double Now()													{ return static_cast<double>(Clock::pUtc().mTicks) / Date::cTicksPerSecond; }
}

Ref<TDMatch>	TDMatch::pCurrentMatch()							{ return State<LocalMatch>().mMatch; }
void			TDMatch::PrivateSetLocalMatch(Ref<TDMatch> inMatch)	{ State<LocalMatch>().mMatch = inMatch; }

// Players ------------------------------------------------------------------------------------------------------------

void TDMatch::AddPlayersToMatch(Player& inPlayer)
{
	inPlayer.OnPlayerStatusChange.Add(*this, &TDMatch::OnPlayerStatusChanged);
	inPlayer.Reset();
	mPlayers.push_back(inPlayer);
	OnAddingPlayerToMatch(inPlayer);
	++mPlayersCountInMatch;
}

void TDMatch::RemovePlayerFromMatch(Player& inPlayer)
{
	inPlayer.OnPlayerStatusChange.Remove(*this, &TDMatch::OnPlayerStatusChanged);
	std::erase(mPlayers, Ref<Player>(inPlayer));
}

void TDMatch::DeInit()
{
	for (const Ref<Player>& player : std::exchange(mPlayers, {}))
		if (player)
			player->OnPlayerStatusChange.Remove(*this, &TDMatch::OnPlayerStatusChanged);
}

bool TDMatch::ArePlayersInitialised() const
{
	return std::ranges::all_of(mPlayers, [](const Ref<Player>& p) { return p->pStatus() >= PlayerStatus::InitCompleted; });
}

bool TDMatch::IsLocalPlayerTied() const
{
	return std::ranges::any_of(mScoreTiedPlayers, [](const Ref<Player>& p) { return p->IsLocal; });
}

// From one status to the next ----------------------------------------------------------------------------------------

void TDMatch::SetStatus(Status inStatus)
{
	mStatus = inStatus;
	Log("Status set: " + EnumName(inStatus));
	OnMatchStatusChanged(*this);
}

double TDMatch::mMatchElapsedTime() const
{
	return mStatus < Status::Started ? 0.0 : Now() - mMatchStartedTime;
}

void TDMatch::OnMatchStart()
{
	mMatchStartedTime = Now();
	SetStatus(Status::Started);
	for (const Ref<Player>& player : Players(pConsidered()))
		player->OnMatchStarted();
}

void TDMatch::OnMatchEnded()
{
	SetStatus(Status::Ended);
	for (const Ref<Player>& player : Players(mPlayers))
	{
		player->OnPlayerStatusChange.Remove(*this, &TDMatch::OnPlayerStatusChanged);
		player->OnMatchEnded();
	}
}

void TDMatch::OnMatchTied()
{
	SetStatus(Status::Tied);
	for (const Ref<Player>& player : Players(mPlayers))
		player->OnMatchTied();
}

void TDMatch::OnPlayerStatusChanged(Player& inPlayerChanged)
{
	const PlayerStatus status = inPlayerChanged.pStatus();
	const Players considered = pConsidered();
	Log(Format("OnPlayerStatusChanged {0}\t{1}\t{2}\t{3}\t{4}", inPlayerChanged.Name(), EnumName(status), considered.size(), mPlayers.size(), MaxPlayersCount()));
	if (std::ranges::find(considered, &inPlayerChanged) != considered.end() && std::ssize(considered) == MaxPlayersCount())
	{
		bool inStep = true;
		for (const Ref<Player>& player : considered)
		{
			const PlayerStatus his = player->pStatus();
			Log("Player : " + player->Name() + "\t" + EnumName(his));
			inStep = inStep && (mStatus == Status::Tied ? his == status : his >= status);
		}
		Log(std::string("are players in same state") + (inStep ? "True" : "False"));
		if (inStep)
			GoOn(status);
	}
	if (status == PlayerStatus::Exited && (mStatus < Status::Aborted || mStatus == Status::Tied))
		OnPlayerExited(inPlayerChanged);
}

void TDMatch::GoOn(PlayerStatus inStatus)
{
	switch (inStatus)
	{
		case PlayerStatus::GamePlaySetupDone:
			if (mStatus == Status::WaitingForPlayers || mStatus == Status::Tied)
				OnPlayersReadyForMatch();
			break;
		case PlayerStatus::EnteringGamePlay:
			if (mStatus <= Status::PlayersReadyForMatch)
				OnPlayersEnteringGamePlay();
			break;
		case PlayerStatus::ReadyToPlay:
			if (mStatus <= Status::BeginningMatch)
				OnPlayersReadyToPlay();
			break;
		case PlayerStatus::PlayerCountDownDone:
			if (mStatus == Status::PlayersReadyToPlay)
				OnPlayersCountDownDone();
			break;
		case PlayerStatus::Ended:
		{
			if (mStatus > Status::Aborted)
				break;
			const bool several = pConsidered().size() >= 2;
			if (several)
				IdentifyWinner(false);
			if (several && !mWinner && mGameType != GameMode::TurnBased)
				OnMatchTied();
			else
				OnMatchEnded();
			break;
		}
		default:
			break;
	}
}

// Who leaves ---------------------------------------------------------------------------------------------------------

bool TDMatch::WasPresentAtEnd(const Player& inPlayer) const
{
	const Date end = Date().PlusSeconds(std::max(mMatchStartedTime + mMatchDuration, 0.0));
	return end.SecondsSince(inPlayer.pDisconnectedTime()) < cEndTolerance;
}

void TDMatch::OnPlayerExited(Player& inPlayer)
{
	const Players considered = pConsidered();
	const auto remaining = std::ranges::count_if(considered, [](const Ref<Player>& p) { return p->pStatus() != PlayerStatus::Exited; });
	if (remaining < 2 || inPlayer.IsLocal)
	{
		Log(Format("Match Ended By Player Exit: \n\t\t Was Aborted: \t{0} \n\t\t Aborted After Game Start: \t{1} \n\t\t Was Disconnected After Match End: \t{2} "
				   "\n\t\t Was Tied: \t{3} \n\t\t Player Who Disconnected: \t{4}",
			true, mStatus > Status::PlayersReadyToPlay, WasPresentAtEnd(inPlayer), false, inPlayer.ToStringFull()));
		if (remaining < 2 && considered.size() >= 2)
			IdentifyWinner(true);
		OnMatchAborted(inPlayer);
		if (remaining < 2)
			return;
	}
	inPlayer.pStatus(PlayerStatus::Ended);
	if (considered.size() >= 3)
		GoOnWithoutExited();
}

/// The others may have waited for nobody but him.
void TDMatch::GoOnWithoutExited()
{
	std::vector<PlayerStatus> present;
	for (const Ref<Player>& player : pConsidered())
		if (player->pStatus() < PlayerStatus::Exited)
			present.push_back(player->pStatus());
	if (present.empty())
		return;
	const PlayerStatus least = *std::ranges::min_element(present);
	if (mStatus == Status::Tied && least != *std::ranges::max_element(present))
		return;
	if (mStatus <= Status::PlayersReadyForMatch && least >= PlayerStatus::EnteringGamePlay)
		OnPlayersEnteringGamePlay();
	else if (mStatus == Status::BeginningMatch && least >= PlayerStatus::ReadyToPlay)
		OnPlayersReadyToPlay();
	else if (mStatus == Status::PlayersReadyToPlay && least >= PlayerStatus::PlayerCountDownDone)
		OnPlayersCountDownDone();
	else if (mStatus == Status::Tied && least == PlayerStatus::GamePlaySetupDone)
		OnPlayersReadyForMatch();
}

// The room -----------------------------------------------------------------------------------------------------------

void TDMatch::NetworkEventsCallback(TDNetworkEventCode inEventCode)
{
	if (inEventCode != TDNetworkEventCode::JoinRoomFailed || mStatus < Status::PlayersReadyForMatch || mStatus > Status::Started)
		return;
	if (mPlayers.size() < 2)
		OnMatchEnded();
	else
		SetStatus(Status::Disconnected);
}

void TDMatch::OnLocalPlayerFailedToRejoinMatch()
{
	ErrorFailingToJoinRoom();
	LogVital("Aborting to main menu, local client has disconnected permanently.");
}

void TDMatch::ErrorFailingToJoinRoom()
{
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::MainMenu);
	GuiManager& gui = GuiManager::Instance();
	gui.ShowApiInturrupted();
	if (gui._FadeInOutTransition && gui._FadeInOutTransition->isShown)
		gui.ShowFadingTransition(false);
}

// Log ----------------------------------------------------------------------------------------------------------------

void TDMatch::LogError(const std::string& inMessage, const std::string& inPrefix) const				{ TDDebug::LogError(inPrefix + " : " + inMessage); }
void TDMatch::LogVital(const std::string& inMessage, const std::string& inPrefix) const				{ ::Log::Info(inPrefix + " : " + inMessage); }
void TDMatch::Log(const std::string& inMessage, TDDebug::Mask inMask, const std::string& inPrefix) const	{ TDDebug::Log(inPrefix + " : " + inMessage, inMask); }
