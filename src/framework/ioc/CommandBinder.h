#pragma once

#include "framework/ioc/SignalSequencer.h"

/// Which signals and models exist, and which commands run when a signal is dispatched:
///
///     On<SigPurchase>().Do<CmdPurchase>();
class CommandBinder : public Tracked
{
public:
	/// Replaces an earlier instance; who received that one goes on holding it.
	template <class T> T& BindSignal()								{ return Bind<T>(); }
	template <class T> T& BindModel()
	{
		T& model = Bind<T>();
		InjectBindings::Inject(&model, T::StaticClass(), _Bindings);
		return model;
	}
	template <class T> Ref<T> GetSignal() const
	{
		const Ref<T>* found = _Bindings.Get<Ref<T>>();
		return found ? *found : Ref<T>();
	}

	template <class T> CommandBinder& On()							{ return SetCurrent(GetSignal<T>().Get(), TypeNameOf<T>()); }
	template <class T> CommandBinder& Do()							{ return AddCommand(Make<T>()); }
	template <class T> CommandBinder& OnFinish()					{ return SetEnd(&SignalSequencer::OnFinish, Make<T>(), "assigning Final command"); }
	template <class T> CommandBinder& OnAbort()						{ return SetEnd(&SignalSequencer::OnFail, Make<T>(), "assigning Fail command"); }
	template <class T> CommandBinder& Dispatch()					{ return AddSignal(GetSignal<T>().Get(), TypeNameOf<T>()); }
	CommandBinder& ContinueOnAbort();
	CommandBinder& ExecuteParallel();
	CommandBinder& Once();

	/// Listens to every signal that has a sequence at this moment.
	void AddListeners();

	const TypeTable& pBindings() const								{ return _Bindings; }

private:
	template <class T> static std::unique_ptr<Command> Make()
	{
		auto command = std::make_unique<T>();
		command->mClass = &T::StaticClass;
		return command;
	}
	template <class T> T& Bind()
	{
		auto owned = std::make_unique<T>();
		T& made = *owned;
		mOwned.push_back(std::move(owned));
		_Bindings.Set(Ref<T>(made));
		return made;
	}
	CommandBinder& SetCurrent(AbstractSignal* inSignal, std::string_view inName);
	CommandBinder& AddCommand(std::unique_ptr<Command> inCommand);
	CommandBinder& AddSignal(AbstractSignal* inSignal, std::string_view inName);
	CommandBinder& SetEnd(std::shared_ptr<Command> SignalSequencer::* inPlace, std::unique_ptr<Command> inCommand, const char* inWhat);
	SignalSequencer* Sequence(const char* inWhat);					// of the current signal; reports when there is none
	bool HasCurrent() const;
	void OnSignal(AbstractSignal& inSignal);

	TypeTable _Bindings;											// signals and models, as `Ref` of their class
	std::vector<std::unique_ptr<Tracked>> mOwned;
	std::unordered_map<Ref<AbstractSignal>, std::unique_ptr<SignalSequencer>> _SignalBindings;
	Ref<AbstractSignal> mCurrentSignal;
};
