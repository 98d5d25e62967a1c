#include "framework/core/ApplicationStateMachine.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"

REGISTER(ApplicationStateMachine)

void ApplicationStateMachine::Say(const std::string& inText) const
{
	if (debugstates)
		TDDebug::Log(inText);
}

void ApplicationStateMachine::Initialize()
{
	if (initDefault && defaultState >= 1 && defaultState <= std::ssize(states))
		ChangeState(states[static_cast<size_t>(defaultState - 1)].name);
}

int ApplicationStateMachine::Index(const std::string& inName) const
{
	const std::string name = ToLower(inName);
	const auto found = std::find_if(states.begin(), states.end(), [&](const ApplicationState& state) { return ToLower(state.name) == name; });
	return found == states.end() ? -1 : static_cast<int>(found - states.begin());
}

void ApplicationStateMachine::ChangeState(const std::string& inName)
{
	const int position = Index(inName);
	if (position < 0)
		return TDDebug::LogError("No state by that name was found in the state machine!");
	ApplicationState& target = states[static_cast<size_t>(position)];

	if (ApplicationState* current = CurrentState())
	{
		const std::string refusal = "Transition from " + current->name + " to " + target.name + " is not allowed as set by ";
		if (!LayerMaskContainsLayer(target.fromFlags, history.back()))
		{
			Say(refusal + target.name + "'s list of valid from states. State change has been canceled.");
			return OnStateChangeFromCancelled();
		}
		if (!LayerMaskContainsLayer(current->toFlags, position))
		{
			Say(refusal + current->name + "'s list of valid destination states. State change has been canceled.");
			return OnStateChangeToCancelled();
		}
		Say("(-) Exited State: " + current->name);
		if (!current->Exit.pHasListeners())
			Say("No objects subscribed to exit phase of " + current->name);
		current->Exit();
		for (const Ref<ApplicationStateBase>& logic : current->targets)
			if (logic)
				logic->isRunning = false;
	}

	history.push_back(position);
	Say("(+) Entered State: " + target.name);
	if (!target.Enter.pHasListeners())
		Say("No objects subscribed to enter phase of " + inName);
	target.Enter();
	for (const Ref<ApplicationStateBase>& logic : target.targets)
		if (logic)
			logic->isRunning = true;
	OnStateChanged();
}

ApplicationState* ApplicationStateMachine::Find(const std::string& inName, const char* inDoing)
{
	const int position = Index(inName);
	if (position >= 0)
		return &states[static_cast<size_t>(position)];
	TDDebug::LogError("No state in state machine '" + pObject().pName() + "' by the name " + inName + " was found while " + inDoing + " a state!");
	return nullptr;
}

void ApplicationStateMachine::Register(const std::string& inName, const Callback<>& inEnter, const Callback<>& inExit, Ref<ApplicationStateBase> inTarget)
{
	ApplicationState* state = Find(inName, "registering");
	if (!state)
		return;
	state->Enter.Add(inEnter);
	state->Exit.Add(inExit);
	if (inTarget)
		state->targets.push_back(inTarget);
}

void ApplicationStateMachine::UnRegister(const std::string& inName, const Callback<>& inEnter, const Callback<>& inExit, Ref<ApplicationStateBase> inTarget)
{
	ApplicationState* state = Find(inName, "unregistering");
	if (!state)
		return;
	state->Enter.Remove(inEnter);
	state->Exit.Remove(inExit);
	if (const auto found = std::find(state->targets.begin(), state->targets.end(), inTarget); found != state->targets.end())
		state->targets.erase(found);
}

// A state's logic ----------------------------------------------------------------------------------------------------

void ApplicationStateBase::Created()
{
	const std::string& name = pObject().pName();
	if (stateName.empty())
	{
		const size_t logic = ToLower(name).find("logic");
		stateName = logic == 0 || logic == std::string::npos ? name : ToLower(name).substr(0, logic);
		TDDebug::LogWarning("Gameobject '" + name + "' registered name as state name since one was not provided.");
	}
	if (stateMachine)
		return;
	if (pObject().pParent())
		stateMachine = pObject().pParent()->Get<ApplicationStateMachine>();
	if (stateMachine)
		TDDebug::LogWarning("Gameobject '" + name + "' registered to parent's state machine since one was not provided.");
	else
		TDDebug::LogWarning("Gameobject '" + name + "' state machine not set and parent is not a state machine to allow for automatic setup.  This state will not respond to state changes.");
}

void ApplicationStateBase::Enabled()
{
	if (!std::exchange(initialized, true) && stateMachine)
		stateMachine->Register(stateName, CallbackTo<&ApplicationStateBase::Enter>(*this), CallbackTo<&ApplicationStateBase::Exit>(*this), *this);
	OnEnabled();
}

void ApplicationStateBase::Disabled()
{
	if (stateMachine)
		stateMachine->UnRegister(stateName, CallbackTo<&ApplicationStateBase::Enter>(*this), CallbackTo<&ApplicationStateBase::Exit>(*this), *this);
}
