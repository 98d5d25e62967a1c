#pragma once

#include "match/room/Player.h"
#include "match/room/TDMatchArenaSettings.h"

/// What a room service tells.
enum class TDNetworkEventCode
{
	InitComplete, InitFailed, ConnectedToServer, ConnectionLost, JoinedLobby, LeftLobby, CreatedRoom, JoinedRoom, JoinRoomFailed, LeftRoom, OtherPlayerConnected,
	OtherPlayerDisconnected, OnRecievingDataFromOthers
};

/// A match between players who each run their own copy of the game. It goes on when all of them have come equally far, and
/// ends with a winner, in a tie, or when too few are left.
///
/// Its owner sets arena, duration and number of players, calls `Init`, adds the players, and calls `StartMatch` when they have
/// counted down.
class TDMatch : public Tracked
{
public:
	enum class Status { WaitingForPlayers, PlayersReadyForMatch, BeginningMatch, PlayersReadyToPlay, Started, Aborted, Ended, Tied, Disconnected };
	enum class GameMode { Synchronous, Asynchronous, TurnBased };	// the last knows no tie: equal results end it

	// The match of this device, or none
	static Ref<TDMatch> pCurrentMatch();
	static void		PrivateSetLocalMatch(Ref<TDMatch> inMatch);
	static void		ResetLocalMatch()								{ PrivateSetLocalMatch({}); }

	Event<TDMatch&> OnMatchStatusChanged;
	Event<Player&>	OnAddingPlayerToMatch;

	virtual void	Init()											{ mStatus = Status::WaitingForPlayers; }
	virtual void	DeInit();
	virtual void	OnUpdate()										{ }
	virtual void	AddPlayersToMatch(Player& inPlayer);
	virtual void	RemovePlayerFromMatch(Player& inPlayer);
	void			StartMatch()									{ OnMatchStart(); }

	void			SetStatus(Status inStatus);
	Status			GetStatus() const								{ return mStatus; }
	void			SetWinner(Ref<Player> inWinner)					{ mWinner = inWinner; }
	Ref<Player>		GetWinner() const								{ return mWinner; }		// or none yet
	GameMode		pGameMode() const								{ return mGameType; }
	void			SetGameMode(GameMode inMode)					{ mGameType = inMode; }
	int				pPlayersCountInMatch() const					{ return mPlayersCountInMatch; }		// that have ever joined
	virtual int		MaxPlayersCount() const							{ return mMaxPlayersCount; }
	void			MaxPlayersCount(int inCount)					{ mMaxPlayersCount = inCount; }
	const TDMatchAreana& pArena() const								{ return mArena; }
	void			pArena(TDMatchAreana inArena)					{ mArena = std::move(inArena); }

	bool			ArePlayersInitialised() const;
	double			mMatchElapsedTime() const;						// seconds; 0 before it has started
	template <class T = Player>
	std::vector<Ref<T>> GetPlayersInMatch() const					{ return As<T>(mPlayers); }
	template <class T = Player>
	std::vector<Ref<T>> GetTiedPlayersInMatch() const				{ return As<T>(mScoreTiedPlayers); }
	bool			IsLocalPlayerTied() const;

	// All players have come as far as that.
	virtual void	OnPlayersReadyForMatch()						{ SetStatus(Status::PlayersReadyForMatch); }
	virtual void	OnPlayersEnteringGamePlay()						{ SetStatus(Status::BeginningMatch); }
	virtual void	OnPlayersReadyToPlay()							{ SetStatus(Status::PlayersReadyToPlay); }
	virtual void	OnPlayersCountDownDone()						{ }

	virtual void	OnMatchStart();
	virtual void	OnMatchAborted(Player&)							{ SetStatus(Status::Aborted); }
	virtual void	OnMatchEnded();
	virtual void	OnMatchTied();
	virtual void	IdentifyWinner(bool inIsMatchAborted)			{ static_cast<void>(inIsMatchAborted); }
	virtual void	OnPlayerStatusChanged(Player& inPlayerChanged);

	// The room
	void			NetworkEventsCallback(TDNetworkEventCode inEventCode);
	void			OnLocalPlayerFailedToRejoinMatch();
	void			ErrorFailingToJoinRoom();						// to the main menu, with a message

	virtual void	LogError(const std::string& inMessage, const std::string& inPrefix = "TDMatch") const;
	virtual void	LogVital(const std::string& inMessage, const std::string& inPrefix = "TDMatch") const;
	virtual void	Log(const std::string& inMessage, TDDebug::Mask inMask = TDDebug::Mask::Gameplay, const std::string& inPrefix = "TDMatch") const;

	float mMatchDuration = 0.0f;									// seconds, as planned

protected:
	using Players = std::vector<Ref<Player>>;
	const Players&	pConsidered() const								{ return mScoreTiedPlayers.empty() ? mPlayers : mScoreTiedPlayers; }		// who still play
	/// His connection, if it broke, held until the planned end.
	bool			WasPresentAtEnd(const Player& inPlayer) const;

	Players mPlayers;												// in the order of joining
	Players mScoreTiedPlayers;										// of a tie-break
	double mMatchStartedTime = -1.0;								// seconds since 0001-01-01, UTC

private:
	void			GoOn(Player::Status inStatus);					// all have reached it
	void			OnPlayerExited(Player& inPlayer);
	void			GoOnWithoutExited();

	template <class T>
	static std::vector<Ref<T>> As(const Players& inPlayers)
	{
		std::vector<Ref<T>> players;
		for (const Ref<Player>& player : inPlayers)
			players.push_back(player->GetAs<T>());
		return players;
	}

	int mPlayersCountInMatch = 0, mMaxPlayersCount = 0;
	Status mStatus = Status::WaitingForPlayers;
	GameMode mGameType = GameMode::Synchronous;
	TDMatchAreana mArena;
	Ref<Player> mWinner;
};
