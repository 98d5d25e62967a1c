#pragma once

#include "framework/device/ConnectivityMonitor.h"
#include "framework/log/TDDebug.h"
#include "match/room/EntityBase.h"

class TDNetworkPlayer;

/// One player of a live match, here or on another device.
class Player : public EntityBase
{
public:
	/// In the order of a match.
	enum class Status
	{
		None, Initialising, InitCompleted, WaitingGamePlaySetup, GamePlaySetupDone, EnteringGamePlay, ReadyToPlay, PlayerCountDownDone, StartedPlaying, InMenu,
		Exited, Ended, PostGamePlay, RematchAccepted, RematchRejected
	};
	enum class AppStatus { None, OutOfFocus, Disconnected };

	// Keys of the shared properties
	static constexpr const char* GMPY_PROPKEY_Score = "scr";
	static constexpr const char* PROPKEY_PlayerStatus = "pst";
	static constexpr const char* PROPKEY_AppStatus = "appst";
	static constexpr const char* PROPKEY_DisconnectedTime = "disconnected_time";
	static constexpr const char* PROPKEY_LastOutOfFocusEpoch = "last_out_of_focus";
	static constexpr const char* CURRENT_TURN_KEY = "CurrentTurnKey";

	static constexpr int pPlayerTtl = 25;							// seconds that a room keeps his place

	/// From now on his properties are shared through the room. Without one nothing is kept.
	void		EnterRoom(TDNetworkPlayer& inPlace);

	void		Init() override;
	void		Reset() override;

	Event<Player&> OnPlayerStatusChange, OnAppStatusChange;
	Event<Player&, const Value::Map&> OnPlayerPropertiesChanged;

	virtual int	Score() const										{ return GetScore(); }
	virtual void Score(int inScore)									{ SetScore(inScore); }
	int			GetScore() const									{ return GetProperty<int>(GMPY_PROPKEY_Score); }
	virtual void SetScore(int inScore)								{ SetProperty(GMPY_PROPKEY_Score, inScore); }
	virtual Status pStatus() const									{ return GetProperty(PROPKEY_PlayerStatus, Status::Initialising); }
	virtual void pStatus(Status inStatus);
	virtual bool pIsCurrentTurn() const								{ return GetProperty<bool>(CURRENT_TURN_KEY); }
	virtual void pIsCurrentTurn(bool inIs)							{ SetProperty(CURRENT_TURN_KEY, inIs); }

	virtual AppStatus pAppStatus() const							{ return mFocusStall ? AppStatus::OutOfFocus : GetProperty(PROPKEY_AppStatus, AppStatus::None); }
	virtual void pAppStatus(AppStatus inStatus);
	Date		pDisconnectedTime() const							{ return ReadDate(PROPKEY_DisconnectedTime); }		// UTC; the earliest date: never
	void		pDisconnectedTime(Date inTime);
	Date		pLastOutOfFocus() const								{ return ReadDate(PROPKEY_LastOutOfFocusEpoch); }
	void		pLastOutOfFocus(Date inTime);
	virtual void StartOutOfFocusSimulation(Date inFocusLost);
	virtual void StopOutOfFocusSimulation();
	void		OnInternetStateChange(ConnectivityMonitor::Status inStatus);

	virtual bool HasProperty(const std::string& inKey) const		{ return !ReadProperty(inKey).IsNone(); }
	template <class T>
	T&			GetAs()												{ return dynamic_cast<T&>(*this); }

	bool IsLocal = false;											// plays on this device
	bool IsMaster = false;
	bool IsBot = false;
	bool IsInactive = false;
	bool pIsFirstTurn = false;
	std::string NickName;

	// By the match
	virtual void OnMatchStarted()									{ }
	virtual void OnMatchEnded()										{ }
	virtual void OnMatchTied()										{ }
	virtual void OnOutOfFocusTimedOut()								{ }
	virtual void OnStatusChanged()									{ }

	std::string	ToString() const;
	std::string	ToStringFull() const;
	std::string	LogFormatter(const std::string& inMessage, const std::string& inPrefix) const;
	virtual void Log(const std::string& inMessage, TDDebug::Mask inMask = TDDebug::Mask::Gameplay, const std::string& inPrefix = "Player") const;
	virtual void LogError(const std::string& inMessage, const std::string& inPrefix = "Player") const;
	virtual void MasterSimulationLog(const std::string&, const std::string&) const			{ }

	DESCRIBE(Player, BASE(EntityBase))

protected:
	using EntityBase::SetProperty;
	void		SetProperty(Value::Map inChanges) override;
	Value		ReadProperty(const std::string& inKey) const override;
	void		OnPropertiesUpdated(const Value::Map& inProperties) override;
	void		AppFocused(bool inFocused) override;

private:
	Date		ReadDate(const char* inKey) const;
	void		StartOutOfFocusCounter();
	Routine		SimulationOutOfFocusCounter(float inSeconds);
	Routine		StallFocusReturnFor(float inSeconds);

	Ref<TDNetworkPlayer> mPlace;
	Status mPrevStatus = Status::None;								// the last ones that were reported
	AppStatus mPrevAppStatus = AppStatus::None;
	bool mFocusStall = false;										// he counts as away, whatever the room says
	RoutineHandle mOutOfFocusCounter;
};
