#pragma once

#include "platform/scene/Component.h"

class ApplicationStateBase;

/// A state of an `ApplicationStateMachine`. Bit i of a mask stands for the state at position i; after 31 they begin anew.
struct ApplicationState
{
	ApplicationState() = default;
	explicit ApplicationState(std::string inName) : name(std::move(inName))	{ }

	std::string name;												// found in any case
	int fromFlags = -1, toFlags = -1;								// from where it may be entered, and where it may go
	Event<> Enter, Exit;
	std::vector<Ref<ApplicationStateBase>> targets;					// its logic

	DESCRIBE(ApplicationState, name, fromFlags, toFlags)
};

/// States with rules about which may follow which, for any scene that needs some. The app itself runs on `TarrowFSM`.
class ApplicationStateMachine : public Component
{
public:
	// None without enough of a history.
	ApplicationState*	CurrentState()								{ return FromEnd(1); }
	ApplicationState*	PreviousState()								{ return FromEnd(2); }
	const std::vector<int>& History() const							{ return history; }		// positions, the current state's last

	void				Initialize();								// enters the default state, if there is one
	void				ChangeState(const std::string& inName);
	int					Index(const std::string& inName) const;		// -1: none
	static bool			LayerMaskContainsLayer(int inMask, int inLayer)		{ return (static_cast<uint32_t>(inMask) >> (inLayer % 32) & 1) != 0; }

	void				Register(const std::string& inName, const Callback<>& inEnter, const Callback<>& inExit, Ref<ApplicationStateBase> inTarget = {});
	void				UnRegister(const std::string& inName, const Callback<>& inEnter, const Callback<>& inExit, Ref<ApplicationStateBase> inTarget = {});

	Event<>				OnStateChanged;
	Event<>				OnStateChangeFromCancelled;					// the new state doesn't let itself be entered from here
	Event<>				OnStateChangeToCancelled;					// the current one doesn't let go there

	std::vector<ApplicationState> states;
	bool debugstates = true;										// says each change
	bool initDefault = true;
	int defaultState = 0;											// counted from 1; 0: none

	DESCRIBE(ApplicationStateMachine, states, debugstates, initDefault, defaultState, METHOD(ChangeState))

protected:
	void Started() override											{ Initialize(); }

private:
	ApplicationState*	FromEnd(size_t inSteps)						{ return history.size() < inSteps ? nullptr : &states[static_cast<size_t>(history[history.size() - inSteps])]; }
	ApplicationState*	Find(const std::string& inName, const char* inDoing);
	void				Say(const std::string& inText) const;

	std::vector<int> history;
};

/// The base of a state's logic. It registers itself when it is first enabled, and ends with being disabled.
class ApplicationStateBase : public Component
{
public:
	Ref<ApplicationStateMachine> stateMachine;						// the one above unless the scene sets it
	std::string stateName;											// "home" for an object "HomeLogic" unless the scene sets it
	bool isRunning = false;											// its state is the current one
	bool initialized = false;

	DESCRIBE(ApplicationStateBase, stateMachine, stateName)

protected:
	virtual void OnEnabled()										{ }
	virtual void Enter() = 0;
	virtual void Exit() = 0;

	void Created() override;
	void Enabled() override;
	void Disabled() override;
};
