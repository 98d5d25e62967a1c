#pragma once

#include "platform/scene/Component.h"

/// One place where the app can be: the main menu, the locker room, a match.
struct TarrowFiniteState
{
	Event<> OnInitialize, OnDeInitialize;							// entered and left

	TarrowFiniteState() = default;
	TarrowFiniteState(std::string inName, int inId) : _id(inId), _name(std::move(inName)) { }

	const std::string&	name() const								{ return _name; }
	int					id() const									{ return _id; }
	bool				isActive() const							{ return _active; }

	int					__maskID() const							{ return _id < 31 ? 1 << _id : INT32_MAX; }
	bool				CanTransitionToState(const TarrowFiniteState& inOther) const	{ return CanTransitionToState(inOther.__maskID()); }
	bool				CanTransitionToState(int inMask) const		{ return (inMask & _stateMask) != 0; }

	void				Subscribe(const Callback<>& inEntered, const Callback<>& inLeft)		{ OnInitialize.Add(inEntered); OnDeInitialize.Add(inLeft); }
	void				Unsubscribe(const Callback<>& inEntered, const Callback<>& inLeft)		{ OnInitialize.Remove(inEntered); OnDeInitialize.Remove(inLeft); }

	void				Init();
	void				DeInit();

	int _id = 0;													// 0 to 30; its bit in masks
	std::string _name;
	int _stateMask = -1;											// where the app may go from here; -1: anywhere

	DESCRIBE(TarrowFiniteState, _id, _name, _stateMask)

private:
	bool _active = false;
};

/// Where the app is. Screens and matches move on by asking for a state by its name; the logic components of the states
/// (`StateBase`) open and close what belongs to them.
class TarrowFSM : public Component
{
public:
	static Ref<TarrowFSM> pInstance();								// none before the main scene
	static std::string	pCurrentStateName();						// empty without a state

	/// Called when the machine is created, or at once when it exists.
	static void			AddOnCreateListener(const Callback<TarrowFSM&>& inCall);
	static void			RemoveOnCreateListener(const Callback<TarrowFSM&>& inCall);

	/// Leaves the current state and enters the other. A name that no state has, or a way that the current state's mask
	/// forbids, is a warning and changes nothing.
	void				ChangeState(const std::string& inName);
	void				GoToPreviousState();						// as if this one had never been
	void				Return();									// there, too; it can ask where the player comes from
	Event<>				OnStateChange;								// the new state is current, but not entered yet

	// None when there is no such state.
	TarrowFiniteState*	current()									{ return At(_currState); }
	TarrowFiniteState*	pPreviousState();
	TarrowFiniteState*	defaultState()								{ return At(_defaultState); }
	TarrowFiniteState*	operator[](std::string_view inName);		// warns
	TarrowFiniteState*	operator[](int inIndex)						{ return At(inIndex); }
	int					Length() const								{ return static_cast<int>(std::ssize(_states)); }
	void				MakeDefault(int inIndex)					{ _defaultState = inIndex; }

	std::vector<TarrowFiniteState> _states;							// set by the scene; never grows later
	int _defaultState = 0;
	bool autoInit = true;											// enters the default state at the start

	DESCRIBE(TarrowFSM, _states, _defaultState, autoInit, METHOD(ChangeState), METHOD(GoToPreviousState))

protected:
	void Created() override;
	void Started() override;

private:
	TarrowFiniteState*	At(int inIndex)								{ return inIndex >= 0 && inIndex < Length() ? &_states[static_cast<size_t>(inIndex)] : nullptr; }

	int _currState = -1;
	std::vector<int> history;										// all states that were asked for, the current one last
};

/// The states' names.
namespace States
{
	inline constexpr const char* SinglePlayer = "Single Player";
	inline constexpr const char* Home = "Home";
	inline constexpr const char* StageSelect = "Stage Select";
	inline constexpr const char* MatchSelect = "Match Select";
	inline constexpr const char* Vrask = "Vrask";
	inline constexpr const char* PostMatch = "Post Match";
	inline constexpr const char* PostMatchFail = "Post Match Fail";
	inline constexpr const char* LockerRoom = "Locker Room";
	inline constexpr const char* Leaderboard = "Leaderboard";
	inline constexpr const char* VraskPreMatch = "Vrask Pre Match";
	inline constexpr const char* QuestInfo = "Quest Info";
	inline constexpr const char* CareerMap = "Career Map";
	inline constexpr const char* Achievements = "Achievements";
	inline constexpr const char* Multiplayer = "Multiplayer";
	inline constexpr const char* OneVsOne = "OneVsOne";
	inline constexpr const char* KOTournament = "KOTournament";
	inline constexpr const char* MainMenu = "MainMenu";
	inline constexpr const char* ChallengeFriends = "ChallengeFriends";
	inline constexpr const char* PlayWithFriends = "PlayWithFriends";
	inline constexpr const char* TurnBased = "TurnBased";
	inline constexpr const char* CareerMode = "NewCareerMode";
	inline constexpr const char* CareerModeMap = "CareerModeMap";
	inline constexpr const char* ChallengeMode = "ChallengeMode";
	inline constexpr const char* PointCollectingMode = "PointCollectingMode";
	inline constexpr const char* FreeKick = "FreeKick";
}
