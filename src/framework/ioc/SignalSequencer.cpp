#include "framework/ioc/SignalSequencer.h"

#include "framework/log/KDebug.h"

void AbstractCommand::Release()
{
	if (isReleased)
		return;
	isReleased = true;
	if (const auto call = OnRelease)
		call(*this);
}

void AbstractCommand::Abort()
{
	if (isAborted)
		return;
	isAborted = true;
	if (const auto call = OnAbort)
		call(*this);
	Release();
}

void SignalSequencer::Execute(AbstractSignal& inSignal)
{
	mSignal = inSignal;
	mIndex = 0;
	mIsAborted = false;
	if (mCommands.empty())
		return End(false);
	if (!mExecuteInParallel)
		return Start(mCommands.front(), true);
	const auto commands = mCommands;
	for (const auto& command : commands)
		Start(command, false);
}

void SignalSequencer::Start(std::shared_ptr<Command> inCommand, bool inTracked)
{
	if (!inCommand)
		return;
	if (inTracked)
	{
		inCommand->OnAbort = [this](AbstractCommand& c) { HandleAbort(c); };
		inCommand->OnRelease = [this](AbstractCommand& c) { HandleRelease(c); };
	}
	InjectBindings::Inject(*inCommand);
	if (mSignal)
		InjectBindings::InjectParameters(*inCommand, mSignal->InjectionBindings);
	inCommand->PerformExecution();
}

void SignalSequencer::MoveOn()
{
	if (++mIndex < static_cast<int>(mCommands.size()))
		return Start(mCommands[static_cast<size_t>(mIndex)], true);
	Start(OnFinish, false);
	End();
}

void SignalSequencer::HandleRelease(AbstractCommand& inCommand)
{
	inCommand.OnRelease = inCommand.OnAbort = nullptr;
	if (!mIsAborted)
		MoveOn();
}

void SignalSequencer::HandleAbort(AbstractCommand& inCommand)
{
	if (mContinueOnAbort)											// the release that follows moves the sequence on
		return;
	mIsAborted = true;
	Start(OnFail, false);
	End();
}

void SignalSequencer::End(bool inRunOnceRule)
{
	const auto signals = mSignals;
	for (const Ref<AbstractSignal>& signal : signals)
		if (auto* plain = dynamic_cast<Signal<>*>(signal.Get()))
			plain->Dispatch();
		else
			KDebug::LogException("Dispatching of Signals with arguments is not implemneted");

	if (mOnce && inRunOnceRule)
	{
		mSpent.insert(mSpent.end(), mCommands.begin(), mCommands.end());
		mSpent.insert(mSpent.end(), {OnFinish, OnFail});
		mCommands.clear();
		mSignals.clear();
		OnFinish = OnFail = nullptr;
	}
}

void SignalSequencer::SetBindings(const TypeTable& inBindings)
{
	for (const auto& command : mCommands)
		InjectBindings::Inject(dynamic_cast<void*>(command.get()), command->GetClass(), inBindings);
}
