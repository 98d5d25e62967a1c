#pragma once

#include "match/room/TurnManager.h"
#include "platform/net/Room.h"

/// The players of a room kick one after the other. All devices hear of each move and each end, and so count the same turns.
class RoomTurnManager : public Tracked, public ITurnManager
{
public:
	RoomTurnManager(Room& inRoom, std::vector<Ref<Player>> inPlayers, ITurnBasedCallbacks& inListener);

	int		MaxTurns() const override								{ return mMaxTurns; }
	void	MaxTurns(int inCount) override							{ mMaxTurns = inCount; }
	int		Turn() const override									{ return mTurn; }
	float	RoundDuration() const override							{ return mRoundDuration; }
	void	RoundDuration(float inSeconds) override					{ mRoundDuration = inSeconds; }
	float	EachTurnDuration() const override						{ return mEachTurnDuration; }
	void	EachTurnDuration(float inSeconds) override				{ mEachTurnDuration = inSeconds; }
	float	ElapsedTimeInRound() const override						{ return mTimeInRound; }
	float	ElapsedTimeInPlayerTurn() const override				{ return mTimeInPlayerTurn; }
	float	RemainingSecondsInPlayerTurn() const override			{ return std::max(mEachTurnDuration - mTimeInPlayerTurn, 0.0f); }
	bool	IsCompletedByAll() const override						{ return mPlayerInTurn >= mPlayers.size(); }
	bool	IsFinishedByMe() const override;
	bool	IsMasterClient() const override;
	Ref<Player> CurrentPlayerInTurn() const override				{ return IsCompletedByAll() ? Ref<Player>() : mPlayers[mPlayerInTurn]; }
	void	CurrentPlayerInTurn(Ref<Player> inPlayer) override;
	bool	IsLocalPlayerTurn() const override;
	void	IsLocalPlayerTurn(bool inIs) override;

	void	StartTurn() override;
	void	OnAllPlayersCompletedMaxTurns() override;
	void	SendMove(Value inMove, bool inFinished) override;

	void	Update(float inSeconds);								// each frame in which the player in turn may kick

	// Codes of the messages. The content is the turn and the move.
	static constexpr int cMove = 1, cFinished = 2;

private:
	size_t	PlaceOf(bool inLocal) const;
	void	BeginPlayerTurn();
	void	HandleOnMessage(int inSender, int inCode, const Value& inContent);
	void	OnMove(int inPlayerId, bool inFinished, const Value& inMove);

	Room& mRoom;
	std::vector<Ref<Player>> mPlayers;								// in the order of their kicks
	ITurnBasedCallbacks& mListener;
	int mMaxTurns = 1, mTurn = 0;
	size_t mPlayerInTurn = 0;
	float mRoundDuration = 0.0f, mEachTurnDuration = 0.0f;			// 0: as long as it takes
	float mTimeInRound = 0.0f, mTimeInPlayerTurn = 0.0f;
};
