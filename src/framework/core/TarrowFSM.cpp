#include "framework/core/TarrowFSM.h"

#include "framework/log/TDDebug.h"

REGISTER(TarrowFSM)

namespace
{
	struct Machine
	{
		Ref<TarrowFSM> mInstance;
		Event<TarrowFSM&> OnCreated;
	};
}

void TarrowFiniteState::Init()
{
	_active = true;
	if (!OnInitialize.pHasListeners())
		TDDebug::LogWarning("State \"" + _name + "\" initialization event has no receiver!");
	OnInitialize();
}

void TarrowFiniteState::DeInit()
{
	_active = false;
	if (!OnDeInitialize.pHasListeners())
		TDDebug::LogWarning("State \"" + _name + "\" DeInitialization event has no receiver!");
	OnDeInitialize();
}

Ref<TarrowFSM> TarrowFSM::pInstance()
{
	return State<Machine>().mInstance;
}

std::string TarrowFSM::pCurrentStateName()
{
	TarrowFiniteState* state = pInstance() ? pInstance()->current() : nullptr;
	return state ? state->name() : std::string();
}

void TarrowFSM::AddOnCreateListener(const Callback<TarrowFSM&>& inCall)
{
	if (const auto machine = pInstance())
		inCall(*machine);
	else
		State<Machine>().OnCreated.Add(inCall);
}

void TarrowFSM::RemoveOnCreateListener(const Callback<TarrowFSM&>& inCall)
{
	State<Machine>().OnCreated.Remove(inCall);
}

void TarrowFSM::Created()
{
	State<Machine>().mInstance = *this;
	_currState = defaultState() ? _defaultState : -1;
	State<Machine>().OnCreated(*this);
}

void TarrowFSM::Started()
{
	if (_states.empty())
		return TDDebug::LogWarning("No states!");
	if (TarrowFiniteState* state = autoInit ? current() : nullptr)
		state->Init();
}

TarrowFiniteState* TarrowFSM::operator[](std::string_view inName)
{
	for (TarrowFiniteState& state : _states)
		if (state.name() == inName)
			return &state;
	TDDebug::LogWarning("No state with the name of \"" + std::string(inName) + "\" exists!");
	return nullptr;
}

TarrowFiniteState* TarrowFSM::pPreviousState()
{
	return history.size() < 2 ? nullptr : At(history[history.size() - 2]);
}

void TarrowFSM::ChangeState(const std::string& inName)
{
	TarrowFiniteState* target = (*this)[inName];
	if (!target)
		return;
	TarrowFiniteState* left = current();
	if (left && !left->CanTransitionToState(*target))
		return TDDebug::LogWarning("State \"" + left->name() + "\" cannot transition to state \"" + target->name() + "\". You should check your logic.");

	const auto enter = [&] {
		_currState = static_cast<int>(target - _states.data());
		history.push_back(_currState);
	};
	if (!left)
	{
		enter();
		target->Init();
		return OnStateChange();
	}
	left->DeInit();
	enter();
	OnStateChange();
	if (current() == target)										// a listener may have gone on already
		target->Init();
}

void TarrowFSM::Return()
{
	if (const TarrowFiniteState* previous = pPreviousState())
		ChangeState(previous->name());
}

void TarrowFSM::GoToPreviousState()
{
	const TarrowFiniteState* previous = pPreviousState();
	if (!previous || !current()->CanTransitionToState(*previous))
		return;
	history.resize(history.size() - 2);
	ChangeState(previous->name());
}
