#pragma once

#include "match/room/TDMatch.h"

enum class TournamentStages { None, Final, SemiFinal, QuarterFinal, PreQuarter };

/// The match of one group in one stage of a knock-out tournament. The best score of those who stayed until the end wins;
/// equal ones play again. Its creator puts the players in their places.
class TDKOTournamentStageMatch : public TDMatch
{
public:
	static constexpr const char* LogIdentity = "[TDKOTournamentStageMatch] -";

	TournamentStages pStage{};
	int pGroupId = 0;												// within the stage

	void	AddPlayersToMatch(Player& inPlayer) override;
	void	OnPlayersReadyForMatch() override;
	void	OnPlayerStatusChanged(Player& inPlayer) override;
	void	OnMatchEnded() override;
	void	IdentifyWinner(bool inIsMatchAborted) override;
	virtual void OnRoomPropertiesUpdated(const Value::Map&)			{ }

	static void	Log(const std::string& inLog);
	static void	LogError(const std::string& inLog);

	/// Two seconds later; the interval doesn't matter.
	static Routine WaitAndDoWhenConnectionIsAvailable(float inUpdateEvery, Callback<const Value::List&> inAction, Value::List inParameters);
};

namespace PlayersCountInStages
{
	/// Where a tournament of so many players begins.
	TournamentStages FindTournamentStage(int inPlayersCount, int inPlayersPerMatch);
}

/// Keeps when a player has last shown the room that he is there.
class KOTournamentPlayerHeartBeat : public Component
{
public:
	float mLastHeartBeatSentAt = 0.0f;								// game seconds
	bool _IsLocalPlayer = false;

	DESCRIBE(KOTournamentPlayerHeartBeat, _IsLocalPlayer)

protected:
	void	Created() override;
};
