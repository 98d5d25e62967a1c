#include "match/room/TDKOTournamentStageMatch.h"

#include "gameplay/powers/PowerupManager.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"

#include <algorithm>

REGISTER(KOTournamentPlayerHeartBeat)

void TDKOTournamentStageMatch::AddPlayersToMatch(Player&)
{
	TDDebug::LogError("AddPlayersToMatch called", TDDebug::Mask::None, TDDebug::Priority::High);
}

void TDKOTournamentStageMatch::OnPlayersReadyForMatch()
{
	TDMatch::OnPlayersReadyForMatch();
	Log(EnumName(pStage) + "Players are ready for match" + std::to_string(pGroupId));
}

void TDKOTournamentStageMatch::OnPlayerStatusChanged(Player& inPlayer)
{
	Log(Format("OnPlayerStatusChanged {0}\t{1}\t{2}", inPlayer.Name(), EnumName(pStage), pGroupId));
	TDMatch::OnPlayerStatusChanged(inPlayer);
}

void TDKOTournamentStageMatch::OnMatchEnded()
{
	TDMatch::OnMatchEnded();
	if (const Ref<PowerupManager> powers = PowerupManager::Instance())
		powers->Deinitialize();
}

void TDKOTournamentStageMatch::IdentifyWinner(bool inIsMatchAborted)
{
	if (inIsMatchAborted)
	{
		const auto left = std::ranges::find_if(mPlayers, [](const Ref<Player>& p) { return p->pStatus() != Player::Status::Exited; });
		return SetWinner(left == mPlayers.end() ? Ref<Player>() : *left);
	}
	const MatchType type = pArena()._MatchType;
	if (GetWinner() || (type != MatchType::RealTimeMultiplayer && type != MatchType::TurnbasedTargetShooting))
		return;
	int highest = 0;
	for (const Ref<Player>& player : mPlayers)
		if (WasPresentAtEnd(*player) || player->pAppStatus() != Player::AppStatus::Disconnected)
			highest = std::max(highest, player->Score());
	Players leaders;
	for (const Ref<Player>& player : mPlayers)
		if (player->Score() == highest)
			leaders.push_back(player);
	if (leaders.size() == 1)
		SetWinner(leaders.front());
	else
		mScoreTiedPlayers = leaders;
}

void TDKOTournamentStageMatch::Log(const std::string& inLog)		{ TDDebug::Log(LogIdentity + inLog, TDDebug::Mask::KOTournament); }
void TDKOTournamentStageMatch::LogError(const std::string& inLog)	{ TDDebug::LogError(LogIdentity + inLog, TDDebug::Mask::KOTournament, TDDebug::Priority::High); }

Routine TDKOTournamentStageMatch::WaitAndDoWhenConnectionIsAvailable(float, Callback<const Value::List&> inAction, Value::List inParameters)
{
	co_await Seconds{2.0f};
	inAction(inParameters);
}

TournamentStages PlayersCountInStages::FindTournamentStage(int inPlayersCount, int inPlayersPerMatch)
{
	double players = inPlayersPerMatch;
	for (const TournamentStages stage : {TournamentStages::Final, TournamentStages::SemiFinal, TournamentStages::QuarterFinal})
	{
		if (players == inPlayersCount)
			return stage;
		players *= inPlayersPerMatch;
	}
	return TournamentStages::PreQuarter;
}

void KOTournamentPlayerHeartBeat::Created()							{ mLastHeartBeatSentAt = Time::pGame(); }
