#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/core/Value.h"

class Player;

// Who kicks when, in a match in which players take turns.

struct ITurnManager
{
	virtual ~ITurnManager() = default;
	virtual int		MaxTurns() const = 0;
	virtual void	MaxTurns(int inCount) = 0;
	virtual int		Turn() const = 0;								// counted from 1; each player kicks once in it
	virtual float	RoundDuration() const = 0;						// seconds, as all of these
	virtual void	RoundDuration(float inSeconds) = 0;
	virtual float	EachTurnDuration() const = 0;
	virtual void	EachTurnDuration(float inSeconds) = 0;
	virtual float	ElapsedTimeInRound() const = 0;
	virtual float	ElapsedTimeInPlayerTurn() const = 0;
	virtual float	RemainingSecondsInPlayerTurn() const = 0;
	virtual bool	IsCompletedByAll() const = 0;					// the turn
	virtual bool	IsFinishedByMe() const = 0;
	virtual bool	IsMasterClient() const = 0;
	virtual Ref<Player> CurrentPlayerInTurn() const = 0;
	virtual void	CurrentPlayerInTurn(Ref<Player> inPlayer) = 0;
	virtual bool	IsLocalPlayerTurn() const = 0;
	virtual void	IsLocalPlayerTurn(bool inIs) = 0;

	virtual void	StartTurn() = 0;
	virtual void	OnAllPlayersCompletedMaxTurns() = 0;
	virtual void	SendMove(Value inMove, bool inFinished) = 0;	// of the local player
};

struct ITurnBasedCallbacks
{
	virtual ~ITurnBasedCallbacks() = default;
	virtual void	OnTurnBegins(int inTurn) = 0;
	virtual void	OnTurnCompleted(int inTurn) = 0;
	virtual void	OnPlayerMove(Player& inPlayer, int inTurn, const Value& inMove) = 0;
	virtual void	OnPlayerFinished(Player& inPlayer, int inTurn, const Value& inMove) = 0;
	virtual void	OnTurnTimeEnds(int inTurn) = 0;
	virtual void	OnPlayerTurnTimeEnds(int inPlayerId) = 0;
	virtual void	OnPlayerTurnBegins(int inPlayerId) = 0;
	virtual void	OnPlayerTurnEnds(int inPlayerId) = 0;
};

struct ITurnBasedPlayerCallback
{
	virtual ~ITurnBasedPlayerCallback() = default;
	virtual void	TurnBegan(int inTurn) = 0;
};

/// Holds the turns of a scene's match.
class TDTurnBasedGameplay : public Component
{
public:
	ITurnManager* Manager = nullptr;
	DESCRIBE(TDTurnBasedGameplay)
};
