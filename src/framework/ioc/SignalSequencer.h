#pragma once

#include "framework/ioc/Command.h"

/// The commands of one signal, run one after the other, and the plain signals that follow them.
class SignalSequencer
{
public:
	void Execute(AbstractSignal& inSignal);

	void AddCommand(std::unique_ptr<Command> inCommand)				{ mCommands.push_back(std::move(inCommand)); }
	void AddSignal(Ref<AbstractSignal> inSignal)					{ mSignals.push_back(inSignal); }
	void ContinueOnAbort()											{ mContinueOnAbort = true; }
	void ExecuteInParallel()										{ mExecuteInParallel = true; }
	void Once()														{ mOnce = true; }
	void SetBindings(const TypeTable& inBindings);

	std::shared_ptr<Command> OnFinish, OnFail;						// after the last release; after an abort

private:
	void Start(std::shared_ptr<Command> inCommand, bool inTracked);
	void MoveOn();
	void HandleRelease(AbstractCommand& inCommand);
	void HandleAbort(AbstractCommand& inCommand);
	void End(bool inRunOnceRule = true);

	std::vector<std::shared_ptr<Command>> mCommands;
	std::vector<std::shared_ptr<Command>> mSpent;					// by the once rule: one may still wait, or be the one that has just failed
	std::vector<Ref<AbstractSignal>> mSignals;
	Ref<AbstractSignal> mSignal;									// that started the current run
	int mIndex = 0;
	bool mIsAborted = false, mContinueOnAbort = false, mExecuteInParallel = false, mOnce = false;
};
