#pragma once

#include "framework/ioc/InjectBindings.h"

/// A piece of work that a signal starts. It may end at once or later, with `Release` or `Abort`.
class AbstractCommand : public Tracked
{
public:
	const ClassInfo& GetClass() const								{ return mClass(); }
	const ClassInfo& (*mClass)() = nullptr;							// by the binder
	virtual void PerformExecution()									{ Reset(); }
	virtual void PerformRevertion()									{ Reset(); }

	/// The work is done; only the first call of an execution counts.
	virtual void Release();
	/// The work has failed; releases as well.
	void Abort();
	void Reset()													{ isReleased = isAborted = false; }

	std::function<void(AbstractCommand&)> OnRelease, OnAbort;		// set by the sequence while it waits for this command
	bool isReleased = false, isAborted = false;
};

/// The base of all commands. One object serves all runs of its sequence: a command that waits takes the values it still
/// needs along in its callbacks, since the next run writes the injected fields anew.
class Command : public AbstractCommand
{
public:
	void PerformExecution() final									{ Reset(); Execute(); }

protected:
	virtual void Execute()											{ Release(); }
};
