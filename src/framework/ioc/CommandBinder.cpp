#include "framework/ioc/CommandBinder.h"

#include "framework/log/KDebug.h"

CommandBinder& CommandBinder::SetCurrent(AbstractSignal* inSignal, std::string_view inName)
{
	mCurrentSignal = inSignal;
	if (!inSignal)
		KDebug::LogException("No binding found for " + std::string(inName));
	return *this;
}

bool CommandBinder::HasCurrent() const
{
	if (!mCurrentSignal)
		KDebug::LogException("Current Signal is null");
	return static_cast<bool>(mCurrentSignal);
}

static SignalSequencer& Made(std::unique_ptr<SignalSequencer>& ioSequence)
{
	if (!ioSequence)
		ioSequence = std::make_unique<SignalSequencer>();
	return *ioSequence;
}

CommandBinder& CommandBinder::AddCommand(std::unique_ptr<Command> inCommand)
{
	if (HasCurrent())
		Made(_SignalBindings[mCurrentSignal]).AddCommand(std::move(inCommand));
	return *this;
}

CommandBinder& CommandBinder::AddSignal(AbstractSignal* inSignal, std::string_view inName)
{
	if (!HasCurrent())
		return *this;
	SignalSequencer& sequence = Made(_SignalBindings[mCurrentSignal]);
	if (inSignal)
		sequence.AddSignal(inSignal);
	else
		KDebug::LogException("Signal of " + std::string(inName) + " must be bind before it can be added to Signal dispatch sequence.");
	return *this;
}

SignalSequencer* CommandBinder::Sequence(const char* inWhat)
{
	if (!HasCurrent())
		return nullptr;
	const auto found = _SignalBindings.find(mCurrentSignal);
	if (found == _SignalBindings.end())
		Log::Error(std::string("You must add atlest one command before ") + inWhat);
	return found == _SignalBindings.end() ? nullptr : found->second.get();
}

CommandBinder& CommandBinder::SetEnd(std::shared_ptr<Command> SignalSequencer::* inPlace, std::unique_ptr<Command> inCommand, const char* inWhat)
{
	if (SignalSequencer* sequence = Sequence(inWhat))
		sequence->*inPlace = std::move(inCommand);
	return *this;
}

CommandBinder& CommandBinder::ContinueOnAbort()
{
	if (SignalSequencer* sequence = Sequence("assigning ContinueOnAbort"))
		sequence->ContinueOnAbort();
	return *this;
}

CommandBinder& CommandBinder::ExecuteParallel()
{
	if (SignalSequencer* sequence = Sequence("assigning ExecuteParallel"))
		sequence->ExecuteInParallel();
	return *this;
}

CommandBinder& CommandBinder::Once()
{
	if (SignalSequencer* sequence = Sequence("calling Once"))
		sequence->Once();
	return *this;
}

void CommandBinder::AddListeners()
{
	for (const auto& [signal, sequence] : _SignalBindings)
		if (signal)
			signal->AddReferencedListener(CallbackTo<&CommandBinder::OnSignal>(*this));
}

void CommandBinder::OnSignal(AbstractSignal& inSignal)
{
	if (const auto found = _SignalBindings.find(inSignal); found != _SignalBindings.end())
		found->second->Execute(inSignal);
}
